/*
 * Feeds the customs sheet from one of two sources, depending on whether the checkout is locked.
 * Before that it shows the declaration being edited with the route and address chosen now;
 * afterwards it prefers what the draft has captured.
 */
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import {
  chosenAddress,
  chosenQuote,
  draftQuoteOf,
  isLocked,
  selectedParcels,
  selectedRows,
} from '@/features/shipment/checkout/checkoutState';
import { ShipmentCustomsSheet } from '@/features/shipment/customs/ShipmentCustomsSheet';
import { declarationCurrencyOf } from '@/features/shipment/rules/validation';

/** The declaration. After the shipment was created, this is the one that was sent. */
export function CustomsSheet({ page, state, onClose }: StepProps & { onClose(): void }) {
  const { customs, draft } = state;
  const locked = isLocked(state);
  // Once locked, the quote stored with the draft goes first, because currency and route name must
  // match the declaration that was sent. The current choice is only the fallback.
  const quote = locked ? (draftQuoteOf(state) ?? chosenQuote(state)) : chosenQuote(state);
  // Undefined while unlocked, so that the `??` fallbacks below pick the editable declaration and
  // the chosen address.
  const captured = locked ? draft?.customerSnapshot : undefined;
  return (
    <ShipmentCustomsSheet
      readOnly={locked}
      value={captured?.customsDeclaration ?? customs}
      items={selectedParcels(state)}
      currency={quote ? declarationCurrencyOf(quote) : ''}
      destination={captured?.country ?? chosenAddress(state)?.countryCode ?? ''}
      routeName={quote?.channelDetails?.customerDetails?.title || quote?.routeName || ''}
      itemDetails={
        new Map(
          selectedRows(state).flatMap(({ id, title, spec, retail }) =>
            retail ? [[id, { title, spec, unitValueMinor: retail.item.unitPriceMinor, currency: retail.item.currency }]] : [],
          ),
        )
      }
      onSave={page.saveCustoms}
      onClose={onClose}
    />
  );
}
