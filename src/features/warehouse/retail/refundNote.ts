import type { RetailFulfillmentDetail, RetailOrder } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { type Language, texts } from '@/core/rules/texts';

/**
 * What came back for an item that was refunded without a return, with all fees. The order has only the sum of all refunds,
 * so several such items have one amount. Nothing for an old order, which isn't loaded.
 */
export function refundNote(
  { fulfillment, itemReturn }: RetailFulfillmentDetail,
  items: readonly RetailFulfillmentDetail[],
  orders: readonly RetailOrder[],
  language: Language,
): string | undefined {
  const order = orders.find(({ id }) => id === fulfillment.orderId);
  if (fulfillment.status !== 'wallet_refunded' || itemReturn || !order) return undefined;
  const refunded = items.filter((item) => item.fulfillment.orderId === order.id && item.fulfillment.status === 'wallet_refunded');
  const returns = refunded.flatMap((item) => item.itemReturn ?? []);
  const amountMinor = returns.reduce(
    (rest, { goodsRefundAmountMinor }) => rest - goodsRefundAmountMinor,
    order.refundedTotalMinor,
  );
  if (amountMinor <= 0) return undefined;
  return TEXTS[language].refund(refunded.length - returns.length, moneyText(amountMinor, order.currency));
}

const TEXTS = texts({
  refund: [
    (count: number, amount: string) => `Wallet refund${count > 1 ? ` for ${count} items of this order` : ''}: ${amount}`,
    (count, amount) => `${count > 1 ? `本订单 ${count} 件商品的` : ''}钱包退款：${amount}`,
  ],
});
