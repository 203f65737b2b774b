import { mobileProductCommerce } from '@/backend/app/productCommerce';
import type { CartLine } from '@/core/contracts/cart';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { displayPhoneNumber } from '@/core/rules/phone';
import { texts } from '@/core/rules/texts';
import { savedAddressDraft } from '@/features/addresses/checkoutAddress';
import { ShipmentAddressSheet } from '@/features/addresses/ShipmentAddressSheet';
import type { AddressRepository } from '@/features/addresses/useAddressBook';
import { CheckoutCoupons } from '@/features/checkout/CheckoutCoupons';
import { CheckoutNote } from '@/features/checkout/CheckoutNote';
import { CheckoutServiceCatalog } from '@/features/checkout/services/CheckoutServiceCatalog';
import type { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import type { DeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import type { Order } from '@/features/checkout/useOrder';
import { useTexts } from '@/ui/hooks/useTexts';

export type Layer =
  | { kind: 'services'; line: CartLine; serviceId?: string }
  | { kind: 'note'; line: CartLine }
  | { kind: 'coupons' }
  | { kind: 'address' };

type Props = {
  layer: Layer | undefined;
  customerId: string;
  order: Order;
  edits: ReturnType<typeof useCheckoutEdits>;
  delivery: DeliveryAddress;
  addressBook: AddressRepository | undefined;
  onClose: () => void;
  onSaved: (message: string) => void;
  /** The address book was changed. `isFound`: it contains an address for the order. */
  onAddress: (isFound: boolean) => void;
};

/** The sheet that is open over the checkout, if any. */
export function CheckoutLayers({ layer, order, edits, delivery, addressBook, onClose, onSaved, ...props }: Props) {
  const text = useTexts(TEXTS);
  switch (layer?.kind) {
    case 'services': {
      const key = checkoutLineKey(layer.line);
      const { services, catalogue } = order;
      return (
        <CheckoutServiceCatalog
          // a changed list of services resets the sheet
          key={JSON.stringify([key, catalogue.map(({ id }) => id)])}
          line={layer.line}
          services={catalogue}
          selections={order.selectionsOf(layer.line)}
          initialServiceId={layer.serviceId}
          loading={services.loading}
          loadError={services.failed}
          onRetry={services.retry}
          onSave={(selections) => edits.change({ services: { ...edits.services, [key]: selections } })}
          onClose={onClose}
        />
      );
    }
    case 'note': {
      const key = checkoutLineKey(layer.line);
      const { note = '', mediaIds = [] } = edits.notes[key] ?? layer.line;
      return (
        <CheckoutNote
          key={key}
          line={layer.line}
          value={{ note, mediaIds }}
          repository={mobileProductCommerce}
          purpose={`checkout ${props.customerId} ${key}`}
          onSave={async (value) => {
            await edits.change({ notes: { ...edits.notes, [key]: value } });
            onSaved(text.noteSaved);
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
      const typed = savedAddressDraft(address, selected, addresses.length === 0);
      return (
        addressBook && (
          <ShipmentAddressSheet
            mode="manage"
            requireEmail
            addresses={addresses}
            selectedId={selected?.id ?? ''}
            repository={addressBook}
            initialAddress={selected}
            initialDraft={{ ...typed, contact: displayPhoneNumber(typed.contact, typed.countryCode) }}
            onSelect={() => {}}
            onSaved={(book, id) => {
              delivery.takeBook(book, id);
              props.onAddress(book.some((saved) => saved.id === id));
              onClose();
              onSaved(text.bookUpdated);
            }}
            onClose={onClose}
          />
        )
      );
    }
    default:
      return null;
  }
}

const TEXTS = texts({
  noteSaved: ['Note saved.', '备注已保存。'],
  bookUpdated: ['Address book updated.', '地址簿已更新。'],
});
