import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import type { CheckoutService } from '@/core/state/checkoutService';
import type { SessionStore } from '@/core/state/session';
import type { AddressWriter } from '@/features/addresses/checkoutAddress';
import { DELIVERY_FIELDS } from '@/features/checkout/checkDelivery';
import type { DeliveryAddress } from '@/features/checkout/deliveryAddress';
import { type OrderRequest, type Outcome, preparePayment } from '@/features/checkout/preparePayment';

/** The sheet that is open over the page. */
export type Layer =
  | { kind: 'services'; line: CartLine; serviceId?: string }
  | { kind: 'note'; line: CartLine }
  | { kind: 'coupons' }
  | { kind: 'address' }
  | { kind: 'terms' };

export type CheckoutMessage =
  | 'unaccepted'
  | 'invalidAddress'
  | 'invalidEmail'
  | 'failed'
  | 'offline'
  | 'notStored'
  | 'addressUnsaved'
  | 'amountChanged'
  | 'amountUnknown'
  | 'noteSaved'
  | 'bookUpdated';

export type CheckoutPageState = {
  /** An order is being placed. Stays true until the order's page has opened. */
  busy: boolean;
  /** Why no order was placed. Shown until the customer changes something. */
  error?: 'invalidEmail' | 'invalidRegion' | 'invalidAddress' | 'notStored' | 'submitFailed';
  message?: CheckoutMessage;
  layer?: Layer;
  /** The form for the delivery address is open. */
  isEditing: boolean;
  showsConsent: boolean;
};

/** What must be right, apart from the address, before the order can be sent. */
type Readiness = {
  isAccepted: boolean;
  /** Some services can't be ordered as they were chosen. */
  needsReview: boolean;
  /** Everything that the order needs has been loaded. */
  isComplete: boolean;
};

type Sources = {
  service: Pick<CheckoutService, 'start' | 'confirm'>;
  sessionStore: SessionStore;
  customerId: string;
  delivery: DeliveryAddress;
  /** Without it, the address of the order is not saved. */
  addressBook: AddressWriter | undefined;
  refreshCart(): Promise<unknown>;
  openOrder(order: { id: string; confirmed: '1'; paymentReview?: '1' }): void;
};

export type CheckoutPage = ReturnType<typeof createCheckoutPage>;

/** The state and the actions of the checkout page. It is created again for every customer. */
export function createCheckoutPage(sources: Sources) {
  const { service, sessionStore, customerId, delivery, addressBook, refreshCart, openOrder } = sources;
  const store = createStore<CheckoutPageState>()(() => ({ busy: false, isEditing: false, showsConsent: true }));
  const show = (state: Partial<CheckoutPageState>) => store.setState(state);
  const runs = createLatest();

  function follow(outcome: Exclude<Outcome, { kind: 'placed' }>) {
    switch (outcome.kind) {
      case 'amount-changed':
        return show({ message: 'amountChanged' });
      case 'amount-unknown':
        return show({ message: 'amountUnknown' });
      case 'address-unsaved':
        return show({ message: 'addressUnsaved', isEditing: true });
      case 'invalid-address':
        return show({ message: 'failed', error: 'invalidAddress', isEditing: true });
      case 'not-stored':
        return show({ message: 'notStored', error: 'notStored' });
      case 'unanswered':
      case 'failed':
        // the terms may have changed
        return show({ message: 'failed', error: 'submitFailed', showsConsent: true });
    }
  }

  return {
    store,
    show,

    /** When the page has closed, late answers change nothing. */
    close: runs.close,

    /** Another sheet may have opened while this one was closing. */
    closeLayer: (closed: Layer) => store.setState(({ layer }) => (layer === closed ? { layer: undefined } : {})),

    typeAddress(changes: Partial<CheckoutAddress>) {
      delivery.type(changes);
      show({ error: undefined });
    },

    chooseAddress(saved: Parameters<typeof delivery.choose>[0]) {
      delivery.choose(saved);
      show({ error: undefined, isEditing: false });
    },

    /** Takes the address book after a change in its sheet. */
    takeBook(...book: Parameters<typeof delivery.takeBook>) {
      const isFound = delivery.takeBook(...book);
      show({ error: undefined, isEditing: !isFound, layer: undefined, message: 'bookUpdated' });
    },

    /** False if the order can't be sent yet. The submit button is disabled while something loads, so that needs no message. */
    isReady({ isAccepted, needsReview, isComplete }: Readiness): boolean {
      const hasObjection = !isAccepted || needsReview;
      if (hasObjection) show({ message: 'unaccepted', showsConsent: true });
      return !hasObjection && isComplete;
    },

    /** Opens the form with the fields that must be corrected. */
    refuseAddress(errors: { [field in keyof CheckoutAddress]?: string }) {
      const { address } = delivery.store.getState();
      const missing = DELIVERY_FIELDS.filter((name) => errors[name] && !address[name]?.trim());
      if (missing.some((name) => name !== 'email')) show({ error: 'invalidAddress', message: 'invalidAddress', isEditing: true });
      else if (errors.email) show({ error: 'invalidEmail', message: 'invalidEmail', isEditing: true });
      else if (errors.region) show({ error: 'invalidRegion', isEditing: true });
      else show({ error: 'invalidAddress', message: 'failed', isEditing: true });
    },

    /** Places the order and opens its page. If there is no order, returns the reason, unless the page has closed. */
    async placeOrder(request: Omit<OrderRequest, 'address'>) {
      if (store.getState().busy) return undefined;
      const { isCurrent } = runs.begin();
      const { address, selected } = delivery.store.getState();
      show({ busy: true, error: undefined });
      const outcome = await preparePayment(
        { ...request, address },
        {
          service,
          addressBook,
          selected,
          onAddressSaved: delivery.takeSaved,
          refreshCart,
          isCurrent: () => isCurrent() && sessionStore.getState().customerId === customerId,
        },
      );
      if (outcome?.kind === 'placed') {
        const { orderId: id, priceChanged } = outcome;
        openOrder({ id, confirmed: '1', ...(priceChanged && { paymentReview: '1' }) });
        return undefined;
      }
      show({ busy: false });
      if (outcome) follow(outcome);
      return outcome?.kind;
    },
  };
}
