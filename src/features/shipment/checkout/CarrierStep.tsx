/*
 * Draws the step where the customer picks a carrier. The component keeps no state of its own: it
 * reads the address, the quote and the lock from the checkout state, and each tap goes back to the
 * page, whose new state draws it again. Address and customs come before the carriers, with
 * warnings next to the part they concern. What the step shows depends on whether quotes are
 * loading, have failed, or came back without an eligible route.
 */
import { Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { isFilled } from '@/core/rules/values';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import {
  chosenAddress,
  chosenQuote,
  customsStatus,
  isLocked,
  mustCorrect,
  selectedRows,
} from '@/features/shipment/checkout/checkoutState';
import { QuoteStatus, quoteTexts } from '@/features/shipment/checkout/QuoteStatus';
import { ShipmentDestinationSummary } from '@/features/shipment/checkout/ShipmentDestinationSummary';
import { ShipmentCustomsModes } from '@/features/shipment/customs/ShipmentCustomsModes';
import { ShipmentCarriers } from '@/features/shipment/routes/ShipmentCarriers';
import { validAddress } from '@/features/shipment/rules/estimate';
import { declarationCurrencyOf, mustDeclareValue } from '@/features/shipment/rules/validation';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { ShipmentButton, ShipmentLink, ShipmentSection } from '@/ui/shipment/controls';
import { Revealed } from '@/ui/shipment/FieldScroll';
import { s } from '@/ui/shipment/styles';

export function CarrierStep({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const { retry } = useTexts(quoteTexts);
  const { routes, routeId, choice, customs, quoting, quoteFailed } = state;
  // The address and the quote can both be undefined, so each use below handles the missing case.
  // Without a quote, customs is shown as pending.
  const [address, quote, disabled] = [chosenAddress(state), chosenQuote(state), isLocked(state)];
  const editAddress = () => page.show({ sheet: 'address' });
  // An empty route list also counts, because some() is false for it. Loading and failure are
  // excluded first, so that "no route" isn't claimed before an answer: two routes that are both
  // ineligible give true once quoting has ended, but false while it still runs.
  const hasNoRoute = !quoting && !quoteFailed && !routes.some(({ eligible }) => eligible);
  // The rows are cut down to five fields for the carriers. The destination joins country and
  // postal code, so "US" and "10001" become "US 10001", and it is empty without an address. Route
  // issues get a loader only if the page can diagnose and the address is valid. The value notice
  // needs a quote, the SYSTEM mode and a value that must be declared; the tax notice needs a route
  // that asks for the number and an address without one.
  return (
    <>
      <Revealed when={mustCorrect(state, 'address', 'taxNumber')}>
        <ShipmentDestinationSummary address={address} disabled={disabled} onEdit={editAddress} />
      </Revealed>
      <QuoteStatus page={page} state={state} />
      <Revealed when={mustCorrect(state, 'declaredValue', 'customs')}>
        <ShipmentCustomsModes
          mode={customs.mode}
          status={customsStatus(state)}
          disabled={disabled}
          pendingRoute={!quote}
          onSelect={page.setCustomsMode}
          onView={() => page.show({ sheet: 'customs' })}
        />
        {quote && customs.mode === 'SYSTEM' && mustDeclareValue(quote, choice) && (
          <View style={s.notice}>
            <Text style={s.body}>{text.ownValue(declarationCurrencyOf(quote))}</Text>
          </View>
        )}
      </Revealed>
      <ShipmentCarriers
        routes={routes}
        isPending={quoting || quoteFailed}
        costPromisePlacement={page.sources.costPromisePlacement}
        packagingType={choice.packagingType}
        selected={routeId}
        issueItems={selectedRows(state).map(({ id, title, spec, image, quantity }) => ({ id, title, spec, image, quantity }))}
        destination={address ? `${address.countryCode} ${address.postalCode}` : ''}
        loadRouteIssues={page.canDiagnose && validAddress(address) ? page.diagnose : undefined}
        onSelect={page.chooseRoute}
        onEditAddress={editAddress}
        onReviewItems={() => page.show({ step: 0 })}
        onDetails={(route) => page.show({ detail: { of: 'route', route } })}
        onRemoveItem={page.removeItem}
        onRestoreItem={page.restoreItem}
      />
      {hasNoRoute && (
        <ShipmentSection>
          <ShipmentButton secondary onPress={page.retryQuotes}>
            {retry}
          </ShipmentButton>
          <ShipmentLink title={text.support} onPress={() => openPage('/warehouse/support')} />
        </ShipmentSection>
      )}
      {quote?.tax?.requireTaxNo && !isFilled(address?.customsCode) && (
        <View style={s.notice}>
          <Text style={s.body}>{text.taxNumber}</Text>
        </View>
      )}
    </>
  );
}

/**
 * Each entry is English first, then Chinese. The first one is a pair of functions because the
 * currency is known only once there is a quote.
 */
const TEXTS = texts({
  ownValue: [
    (currency: string) => `The value of your items isn’t known in ${currency}. Choose “Self” and enter it.`,
    (currency) => `没有商品的 ${currency} 价值，请选择“自行”并填写。`,
  ],
  support: ['Contact shipping support', '联系物流客服'],
  taxNumber: ['This route requires a customs tax number. Edit the shipping address.', '此线路要求清关税号，请编辑收货地址补充。'],
});
