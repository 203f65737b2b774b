/*
 * Turns the page's current layer into at most one sheet and connects it to the data it edits.
 * Starting values come from the order or the delivery. Services and notes are written through
 * `edits.change`, a coupon through `applyCoupon`, and an address through the address book. The
 * component has no state, so what is open depends only on `layer`, and every sheet closes through
 * the same call to the page.
 */
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { displayPhoneNumber } from '@/core/rules/phone';
import { noteInCart } from '@/core/state/checkoutEdits';
import { correctedAddress, savedAddressDraft } from '@/features/addresses/checkoutAddress';
import { ShipmentAddressSheet } from '@/features/addresses/ShipmentAddressSheet';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import { CheckoutCoupons } from '@/features/checkout/CheckoutCoupons';
import { CheckoutNote } from '@/features/checkout/CheckoutNote';
import type { CheckoutPage, Layer } from '@/features/checkout/checkoutPage';
import { CheckoutServiceCatalog } from '@/features/checkout/services/CheckoutServiceCatalog';
import type { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import type { Checkout } from '@/features/checkout/useCheckoutPage';
import type { Order } from '@/features/checkout/useOrder';

type Props = {
  page: CheckoutPage;
  layer: Layer | undefined;
  customerId: string;
  order: Order;
  edits: ReturnType<typeof useCheckoutEdits>;
  delivery: Checkout['delivery'];
  addressBook: AddressRepository | undefined;
};

/** The sheet that is open over the checkout, if any. */
export function CheckoutLayers({ page, layer, customerId, order, edits, delivery, addressBook }: Props) {
  // Hands over the layer that this render drew, so the page knows which one is meant. Without a
  // layer it does nothing.
  const onClose = () => layer && page.closeLayer(layer);
  // Without a layer the kind is undefined and the default case draws nothing. Inside a case,
  // TypeScript knows which fields that layer has, such as `line`.
  switch (layer?.kind) {
    case 'services': {
      // Used for storing and as part of the sheet's React key. Saving spreads the other entries
      // first, so only this line's selections are replaced.
      const key = checkoutLineKey(layer.line);
      // The sheet counts as loading only while there is no data, so a reload in the background
      // doesn't hide a catalogue that is already there.
      const { services, catalogue } = order;
      return (
        <CheckoutServiceCatalog
          // a changed list of services resets the sheet
          key={JSON.stringify([key, catalogue.map(({ id }) => id)])}
          line={layer.line}
          services={catalogue}
          selections={order.selectionsOf(layer.line)}
          initialServiceId={layer.serviceId}
          loading={services.loading && !services.data}
          loadError={services.failed}
          onRetry={services.retry}
          onSave={(selections) => edits.change({ services: { ...edits.services, [key]: selections } })}
          onClose={onClose}
        />
      );
    }
    case 'note': {
      const key = checkoutLineKey(layer.line);
      // Has two uses: it is the starting value when the order has no note for this line, and it is
      // stored with the new note to record which cart note was replaced.
      const replaced = noteInCart(layer.line);
      return (
        <CheckoutNote
          key={key}
          line={layer.line}
          value={order.notes[key] ?? replaced}
          repository={mobileProductCommerce}
          purpose={`checkout ${customerId} ${key}`}
          onSave={async (value) => {
            // Waits for the change to be stored, so the message below can't announce a note that
            // failed to save. A rejection passes on to CheckoutNote, which then stays open with
            // the draft.
            await edits.change({ notes: { ...edits.notes, [key]: { ...value, replaced } } });
            page.show({ message: 'noteSaved' });
          }}
          onClose={onClose}
        />
      );
    }
    case 'coupons': {
      const { coupons, couponCode, currency, applyCoupon } = order;
      return (
        <CheckoutCoupons
          coupons={coupons.list}
          selectedCode={couponCode}
          loading={coupons.loading}
          error={coupons.failed}
          currency={currency}
          onRetry={coupons.retry}
          onApply={applyCoupon}
          onClose={onClose}
        />
      );
    }
    case 'address': {
      const { address, addresses, selected } = delivery;
      // The corrected address fills the sheet and is also the base for the draft. The draft's
      // contact is set after the spread, so the phone number in its display form replaces the one
      // in `typed`.
      const corrected = correctedAddress(address, selected);
      const typed = savedAddressDraft(address, corrected, addresses.length === 0);
      // Nothing is drawn until there is an address book to save to. Selecting an address has no
      // effect here; only a saved book is passed on, to `page.takeBook`.
      return (
        addressBook && (
          <ShipmentAddressSheet
            mode="manage"
            requireEmail
            addresses={addresses}
            selectedId={selected?.id ?? ''}
            repository={addressBook}
            initialAddress={corrected}
            initialDraft={{ ...typed, contact: displayPhoneNumber(typed.contact, typed.countryCode) }}
            onSelect={() => {}}
            onSaved={page.takeBook}
            onClose={onClose}
          />
        )
      );
    }
    default:
      return null;
  }
}
