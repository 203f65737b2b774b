import type { RetailFulfillmentDetail, RetailOrder } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { paidRetailItemValueMinor } from '@/core/rules/refunds';
import { type Language, texts } from '@/core/rules/texts';

/** What goes back and what is refunded when the customer returns this item. Nothing if it can't be returned. */
export function returnNote(
  { item, allowedActions }: RetailFulfillmentDetail,
  orders: readonly RetailOrder[],
  language: Language,
): string | undefined {
  if (!allowedActions.includes('request_return')) return undefined;
  const text = TEXTS[language];
  const order = orders.find(({ items }) => items.some(({ id }) => id === item.id));
  // the order knows what was paid with a coupon, and an old one isn't loaded
  const refundMinor = order && paidRetailItemValueMinor(order, item.id);
  if (refundMinor === undefined) return text.refund(item.quantity, text.price);
  const amount = moneyText(refundMinor, item.currency);
  return text.refund(item.quantity, refundMinor < item.totalPriceMinor ? text.afterCoupon(amount) : text.amount(amount));
}

const TEXTS = texts({
  refund: [
    (pieces: number, amount: string) =>
      `Return: when ${pieces > 1 ? `all ${pieces} pieces are` : 'it is'} back, ${amount} goes to your wallet. Service fees are not refunded.`,
    (pieces, amount) => `退货：${pieces > 1 ? `全部 ${pieces} 件` : '商品'}退回后，${amount}将退回钱包，服务费不退。`,
  ],
  price: ['its price', '商品金额'],
  amount: [(amount: string) => amount, (amount) => `${amount} `],
  afterCoupon: [(amount: string) => `${amount} (its price less your coupon)`, (amount) => `${amount}（已扣优惠券）`],
});
