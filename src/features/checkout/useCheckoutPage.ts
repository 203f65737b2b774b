/*
 * Wires the checkout page together: a delivery address store and a page controller that live as
 * long as the screen, and the hooks that load saved addresses, edits, terms and the order. The
 * address goes from the delivery store into both the form and the order. Pressing submit first
 * leaves the current field, then asks the controller whether the page is ready. Only then does the
 * form check the address and place the order, and the failure that comes back decides what is
 * loaded again.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileCloudCart } from '@/backend/app/cart';
import type { AccountRepository } from '@/core/contracts/account';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { sentBy } from '@/core/rules/checkoutOrder';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import type { CheckoutService } from '@/core/state/checkoutService';
import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { orderAddress } from '@/features/addresses/checkoutAddress';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import { checkDelivery, DELIVERY_FIELDS } from '@/features/checkout/checkDelivery';
import { createCheckoutPage } from '@/features/checkout/checkoutPage';
import { createDeliveryAddress } from '@/features/checkout/deliveryAddress';
import { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import { type RetailSource, useOrder } from '@/features/checkout/useOrder';
import { useTerms } from '@/features/checkout/useTerms';
import { useForm } from '@/ui/hooks/useForm';
import { useLoad } from '@/ui/hooks/useLoad';
import { useOnFocus } from '@/ui/hooks/useOnFocus';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { useLanguage } from '@/ui/hooks/useTexts';
import { useLeave } from '@/ui/navigation/useLeave';

export type CheckoutSources = {
  cartStore: CartStore;
  checkoutStore: CheckoutStore;
  checkoutService: Pick<CheckoutService, 'start' | 'confirm'>;
  retailRepository: RetailSource;
  /** Without the address book operations, the address of the order is not saved. */
  accountRepository: Pick<AccountRepository, 'listAddresses'> & Partial<AddressRepository>;
  contentRepository: Pick<ContentRepository, 'getAgreement'>;
  sessionStore: SessionStore;
  editsStorage: KeyValueStorage;
};

export type Checkout = ReturnType<typeof useCheckoutPage>;

/** The checkout page for the current screen, with everything that it has loaded. */
export function useCheckoutPage({ customerId, ...sources }: CheckoutSources & { customerId: string }) {
  const { checkoutStore, sessionStore, accountRepository, editsStorage } = sources;
  // Stays undefined unless the repository has all the address book operations, and the controller
  // then gets no address book to save to.
  const addressBook = isAddressBook(accountRepository) ? accountRepository : undefined;
  // The address of this customer's last sent order, if the selection still holds every line of
  // that order. With A and B sent, selecting A, B and C gives its address, but selecting only A
  // gives null. Without a sent order the result is null too. It reads the stores when called, not
  // when the page is drawn.
  const lastSentTo = () => {
    const last = sentBy(customerId, checkoutStore.getState()).at(-1)?.request;
    const selected = sources.cartStore.getState().lines.filter((line) => line.selected);
    const keys = selected.map(checkoutLineKey);
    return last?.lines.every((line) => keys.includes(checkoutLineKey(line))) ? last.address : null;
  };
  // The initializer runs once per mount, so the store keeps the customer, storage and cart of the
  // first render. Another customer needs a new mount of the screen.
  const [delivery] = useState(() => createDeliveryAddress(editsStorage, customerId, lastSentTo));
  const leave = useLeave();
  // Does nothing without a cloud cart. Being async, it turns even an immediate throw into a
  // rejection, which the caller can catch.
  const refreshCart = async () => mobileCloudCart?.refresh();
  // Created once like the delivery store, so that drawing the page again doesn't replace a
  // controller with an order under way. It too keeps the values of the first render.
  const [page] = useState(() =>
    createCheckoutPage({
      service: sources.checkoutService,
      sessionStore,
      customerId,
      delivery,
      addressBook,
      refreshCart,
      openOrder: (params) => leave({ pathname: '/orders/[id]', params }),
    }),
  );
  // The page object stays the same, so the cleanup runs when the screen goes away. React calls
  // close without its object, so close must not rely on "this".
  useEffect(() => page.close, [page]);
  // another phone may have ordered the cart
  const lookAgain = () => void refreshCart().catch(() => {});
  useOnFocus(lookAgain);
  useOnForeground(lookAgain);
  const state = useStore(page.store);
  const { address, selected, ...chosen } = useStore(delivery.store);
  const draft = useStore(checkoutStore);

  const language = useLanguage();
  const saved = useLoad(['checkout-addresses'], () => delivery.load(accountRepository.listAddresses));
  const edits = useCheckoutEdits(editsStorage, sessionStore, customerId);
  const terms = useTerms(sources.contentRepository);
  // Undefined until the terms have loaded. Both the order request and the comparison with sent
  // orders depend on it.
  const agreementAcceptance = terms.agreement && acceptanceOf(terms.agreement);
  // The address is passed as the order would contain it, because useOrder compares it with the
  // requests that were already sent.
  const order = useOrder({
    cartStore: sources.cartStore,
    retail: sources.retailRepository,
    customerId,
    edits,
    address: orderAddress(address, selected),
    agreementAcceptance,
    draft,
  });

  /** After a refusal, the same order would be refused again: the page must show what has changed. */
  function reload() {
    order.services.retry();
    order.coupons.retry();
    terms.reload();
  }

  const form = useForm({
    values: address,
    onChange: page.typeAddress,
    order: DELIVERY_FIELDS,
    check: (typed) => checkDelivery(typed, selected, language),
    onRefused: page.refuseAddress,
    async submit() {
      // Without loaded terms no order is placed and failure stays undefined, so none of the
      // branches below runs.
      const failure = agreementAcceptance && (await page.placeOrder({ ...order.request, agreementAcceptance }));
      // Remembers the current fingerprint of the cart, so the draft's new amounts are shown until
      // something that affects the price changes.
      if (failure === 'amount-changed') order.trustDraft();
      // the next try needs the current versions of the saved addresses
      if (failure === 'address-unsaved') saved.retry();
      if (failure === 'failed') reload();
      // the page said before the press that this order is not confirmed, and would look the same
      if (failure === 'unanswered' && order.isUnconfirmed) page.show({ message: 'offline' });
    },
  });

  // Saved addresses may fail to load, because the customer can still type one. Edits may not:
  // without them the order could lack the chosen services or notes.
  const isLoaded = terms.agreement !== undefined && !saved.loading && !edits.loading && !edits.failed;
  const isComplete = isLoaded && order.isComplete && !order.isBlocked;
  // until then, the same order looks like another one
  const isWishKnown = agreementAcceptance !== undefined && !edits.loading && (saved.data !== undefined || saved.failed);

  return {
    page,
    state,
    draft,
    order,
    edits,
    terms,
    addressBook,
    delivery: { ...chosen, address, selected, form, leaveField: delivery.leaveField, saved },
    isComplete,
    /** The last order may exist, and this is another one. */
    isAnother: isWishKnown && order.isAnother,
    submit() {
      // Must come before the checks, since the customer may press the button while a field still
      // has the focus.
      delivery.leaveField();
      const needsReview = order.toReview !== undefined;
      if (page.isReady({ isAccepted: terms.isAccepted, needsReview, isComplete })) void form.submit();
    },
  };
}

/**
 * All four operations must exist. A repository with three of them counts as having no address
 * book.
 */
const isAddressBook = (repository: CheckoutSources['accountRepository']): repository is AddressRepository =>
  [repository.createAddress, repository.updateAddress, repository.deleteAddress, repository.setDefaultAddress].every(Boolean);

/**
 * Picks just what identifies the accepted version, so the text of the agreement doesn't travel
 * with the order.
 */
const acceptanceOf = ({ id, versionNo, contentHash }: Agreement) => ({ id, versionNo, contentHash });
