import type { RetailFulfillmentDetail, RetailOrder, RetailOrderItem } from '@/core/contracts/retail';
import { ITEM_STATES } from '@/core/rules/retailStates';

type PricedOrder = Pick<RetailOrder, 'merchandiseTotalMinor' | 'discountTotalMinor'> & {
  items: readonly Pick<RetailOrderItem, 'id' | 'totalPriceMinor'>[];
};

/**
 * What a customer gets back for one item of an order: its price, less its part of the coupon. The last item gets the
 * rounding difference. The service fee and extra services are not refunded.
 */
export function paidRetailItemValueMinor(order: PricedOrder, itemId: string): number {
  const { items, merchandiseTotalMinor, discountTotalMinor } = order;
  if (merchandiseTotalMinor === 0) return 0;
  const netMinor = merchandiseTotalMinor - discountTotalMinor;
  let leftMinor = netMinor;
  for (const [index, { id, totalPriceMinor }] of items.entries()) {
    const shareMinor = Math.floor((totalPriceMinor * netMinor) / merchandiseTotalMinor);
    if (id === itemId) return index === items.length - 1 ? leftMinor : shareMinor;
    leftMinor -= shareMinor;
  }
  throw new Error('RETAIL_ITEM_NOT_FOUND');
}

/** The customer has the item at home, and must send it back for a refund. Before that, we return it to the seller. */
export const isAtHome = ({ fulfillment }: Pick<RetailFulfillmentDetail, 'fulfillment'>): boolean =>
  ITEM_STATES[fulfillment.status].place === 'home';
