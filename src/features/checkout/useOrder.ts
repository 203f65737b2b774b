import { useState } from 'react';
import type { CartLine } from '@/core/contracts/cart';
import type { AgreementAcceptance, CheckoutAddress, CheckoutSnapshot } from '@/core/contracts/checkout';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { checkoutLineKey, checkoutLines } from '@/core/rules/checkoutLines';
import { isSameWish, sentBy } from '@/core/rules/checkoutOrder';
import { includedServiceSelections } from '@/core/rules/retailServices';
import type { CartStore } from '@/core/state/cart';
import { useAccountStore } from '@/core/state/useStore';
import { isShort, summarizeCart } from '@/features/cart/cartSummary';
import { type CouponSource, loadCoupons, requireUsable } from '@/features/checkout/coupons';
import { type CheckoutEdits, checkoutServicesNeedReview, newestNotes } from '@/core/state/checkoutEdits';
import { appliedCoupon, estimatedAmounts, fingerprint, withDraftPrices } from '@/features/checkout/fees';
import { useLoad } from '@/ui/hooks/useLoad';

export type RetailSource = CouponSource & Pick<RetailOrderRepository, 'listCheckoutServices' | 'listServices'>;

type Sources = {
  cartStore: CartStore;
  retail: RetailSource;
  customerId: string;
  edits: Pick<CheckoutEdits, 'services' | 'notes'>;
  /** In the form in which the order contains it. */
  address: CheckoutAddress;
  agreementAcceptance: AgreementAcceptance | undefined;
  draft: CheckoutSnapshot;
};

export type Order = ReturnType<typeof useOrder>;

/** The selected lines with their services, coupons and amounts. */
export function useOrder({ cartStore, retail, customerId, edits, address, agreementAcceptance, draft }: Sources) {
  const { services: chosen } = edits;
  const cart = useAccountStore(cartStore, (state) => state.lines);
  const couponCode = useAccountStore(cartStore, (state) => state.couponCode);
  const lines = cart.filter(({ selected }) => selected);
  const currency = lines[0]?.currency ?? 'USD';

  // a change of the cart must not make the services disappear until they have been loaded again
  const services = useLoad(['checkout-services', currency, lines], () => loadServices(retail, currency), {
    enabled: lines.length > 0,
    keepOnNewKey: true,
  });
  const catalogue = services.data ?? [];
  const included = includedServiceSelections(catalogue);
  const coupons = useCoupons(retail, currency, lines);

  const coupon = appliedCoupon(coupons.list, { couponCode, currency });
  const priced = { customerId, currency, lines, services: chosen, couponCode };
  const now = fingerprint(priced);
  // the draft's amounts are used until something changes that affects the price
  const [confirmed, setConfirmed] = useState('');

  const notes = newestNotes(edits.notes, lines);
  const selectionsOf = (line: CartLine) => chosen[checkoutLineKey(line)] ?? included;
  const choices = {
    serviceSelections: Object.fromEntries(lines.map((line) => [checkoutLineKey(line), selectionsOf(line)])),
    notes,
  };
  const wish = { address, agreementAcceptance, couponCode, lines: checkoutLines(lines, currency, choices) };
  // this order may exist already, with its own prices and its own coupon
  const orders = sentBy(customerId, draft);
  const sent = orders.find(({ request }) => isSameWish(request, wish));
  const known = sent?.request ?? (confirmed === now && draft.ownerCustomerId === customerId ? draft : undefined);
  const amounts = known ?? estimatedAmounts(priced, catalogue, included, coupon);
  const needReview = services.data ? lines.filter((line) => checkoutServicesNeedReview(catalogue, selectionsOf(line), line)) : [];

  return {
    isCartEmpty: cart.length === 0,
    /** The selected lines. */
    lines,
    /** With the prices to show. */
    shownLines: known ? withDraftPrices(lines, known) : lines,
    count: lines.reduce((sum, { quantity }) => sum + quantity, 0),
    currency,
    amounts,
    /** The order as the customer sees it, for the checkout service. */
    request: { currency, ...choices, inspectionFeeMinor: amounts.inspectionFeeMinor, expectedPayableMinor: amounts.payableMinor },
    /** Shows the amounts of the draft until something changes. */
    trustDraft: () => setConfirmed(now),

    services,
    catalogue,
    selectionsOf,
    /** By line key. A line without an entry has the note from the cart. */
    notes,
    /** The first line with services that can't be ordered as they were chosen. */
    toReview: needReview[0],
    /** The backend would refuse these lines. An order that may exist already has them. */
    isBlocked: !sent && summarizeCart(lines).isBlocked,
    isAnother: orders.at(-1) !== sent,
    /** This order was sent, but no answer came. */
    isUnconfirmed: sent !== undefined && !sent.request.repositoryOrderId,
    /** The first line with more pieces than are left. */
    shortage: lines.find(isShort),

    couponCode,
    coupons,
    isCouponUnusable: couponCode !== null && !coupons.loading && !coupon && !sent,

    /** Whether the services and the applied coupon have been loaded and are valid. */
    isComplete:
      lines.length > 0 &&
      !services.loading &&
      services.data !== undefined &&
      (couponCode === null || sent !== undefined || (!coupons.loading && coupon !== undefined)),

    /** Loads the coupons again first, because this one may have expired. */
    async applyCoupon(code: string | null): Promise<void> {
      if (code !== null) requireUsable(await coupons.check(), code);
      await cartStore.getState().applyCoupon(code);
    },
  };
}

const loadServices = (retail: RetailSource, currency: string) =>
  retail.listCheckoutServices?.({ currency }) ?? retail.listServices({ type: 'inspection', currency });

function useCoupons(retail: CouponSource, currency: string, lines: CartLine[]) {
  const load = () => loadCoupons(retail, currency, lines);
  const loaded = useLoad(['checkout-coupons', currency, lines], load, { clearOnReload: true, enabled: lines.length > 0 });
  return {
    list: loaded.data ?? [],
    // on a return, the customer can go on with the known ones
    loading: loaded.loading && !loaded.data,
    failed: loaded.failed,
    retry: loaded.retry,
    /** Loads the coupons again and keeps showing the old list until then. */
    async check() {
      const coupons = await load();
      loaded.replace(coupons);
      return coupons;
    },
  };
}
