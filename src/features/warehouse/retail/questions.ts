/*
 * Gets the customer's consent before an item action is sent, and gives back whether to go on.
 * Paying for storage and returning an item each open a dialog, while other actions pass at once.
 * The question about a return names the amount that `refundOf` finds in the loaded orders.
 */
import type { RetailFulfillmentDetail, RetailOrder, RetailOrderItem } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { isAtHome, paidRetailItemValueMinor } from '@/core/rules/refunds';
import { type Language, texts } from '@/core/rules/texts';
import type { ItemAction } from '@/features/warehouse/retail/itemCommands';
import { monthlyFeeMinor } from '@/features/warehouse/retail/itemFacts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { ask } from '@/ui/QuestionDialog';

/** Asks before an action that costs money or gives the item away. */
export async function isMeant(
  action: ItemAction,
  detail: RetailFulfillmentDetail,
  orders: RetailOrder[],
  language: Language,
): Promise<boolean> {
  const { item } = detail;
  // The texts from `TEXTS` would win over page texts of the same name. No name is in both now.
  const text = { ...retailFulfillmentCopy[language], ...TEXTS[language] };
  const no = { label: text.no, value: false, role: 'cancel' } as const;
  if (action === 'store') {
    // The same calculation as the fee in `itemFacts`: a price of 125 cents gives $0.13.
    const message = `${text.estimatedFee}: ${moneyText(monthlyFeeMinor(item.totalPriceMinor), item.currency)}`;
    // An answer of null or undefined counts as a no, so nothing is paid without a tap on the pay
    // button.
    return (await ask({ title: text.store, message, actions: [no, { label: text.pay, value: true }] })) ?? false;
  }
  if (action === 'return') {
    const yes = { label: text.returnItem, value: true, role: 'destructive' } as const;
    // An item at home has to be sent back by the customer, so its text speaks of the address. The
    // fees text is joined on directly, which is why the English one starts with a space.
    const message = (isAtHome(detail) ? text.sendBack : text.refund)(refundOf(item, orders, text)) + text.fees;
    return (await ask({ title: text.return(item.quantity), message, actions: [no, yes] })) ?? false;
  }
  return true;
}

/** The order knows what the customer has paid with a coupon. An old order isn't there. */
function refundOf(
  item: RetailOrderItem,
  orders: RetailOrder[],
  text: Pick<(typeof TEXTS)['en'], 'price' | 'amount' | 'afterCoupon'>,
): string {
  // Found by the item's own id, as an order lists its items.
  const order = orders.find(({ items }) => items.some(({ id }) => id === item.id));
  // Without the order the coupon is unknown, so the text names no number.
  if (!order) return text.price;
  const refundMinor = paidRetailItemValueMinor(order, item.id);
  // If 100 of 125 cents were paid, it says "$1.00 (its price less your coupon)".
  return (refundMinor < item.totalPriceMinor ? text.afterCoupon : text.amount)(moneyText(refundMinor, item.currency));
}

const TEXTS = texts({
  store: ['Pay for 30 days of storage?', '支付 30 天仓储费？'],
  pay: ['Pay', '支付'],
  return: [
    (pieces: number) => (pieces > 1 ? `Return all ${pieces} pieces?` : 'Return this item?'),
    (pieces) => (pieces > 1 ? `确认退回全部 ${pieces} 件？` : '确认退货？'),
  ],
  refund: [
    (amount: string) => `We return it to the seller. ${amount} goes to your wallet when the seller has it.`,
    (amount) => `商品将退回卖家。卖家收到后，${amount}将退回钱包。`,
  ],
  sendBack: [
    (amount: string) =>
      `We review your request first, and then send you a message with the address. ${amount} goes to your wallet when the item is back.`,
    (amount) => `审核通过后，会通过消息告知寄回地址。收到商品后，${amount}将退回钱包。`,
  ],
  price: ['Its price', '商品金额'],
  amount: [(amount: string) => amount, (amount) => `${amount} `],
  afterCoupon: [(amount: string) => `${amount} (its price less your coupon)`, (amount) => `${amount}（已扣优惠券）`],
  fees: [' Service fees are not refunded.', '服务费不退。'],
  no: ['Cancel', '取消'],
});
