import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { type Language, texts } from '@/core/rules/texts';
import type { ItemAction } from '@/features/warehouse/retail/itemCommands';
import { monthlyFeeMinor } from '@/features/warehouse/retail/itemFacts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { ask } from '@/ui/QuestionDialog';

/** Asks before an action that costs money or gives the item away. */
export async function isMeant(
  action: ItemAction,
  { item, fulfillment }: RetailFulfillmentDetail,
  language: Language,
): Promise<boolean> {
  const text = { ...retailFulfillmentCopy[language], ...TEXTS[language] };
  const no = { label: text.no, value: false, role: 'cancel' } as const;
  if (action === 'store') {
    const message = `${text.estimatedFee}: ${moneyText(monthlyFeeMinor(item.totalPriceMinor), item.currency)}`;
    return (await ask({ title: text.store, message, actions: [no, { label: text.pay, value: true }] })) ?? false;
  }
  if (action === 'return') {
    const yes = { label: text.returnItem, value: true, role: 'destructive' } as const;
    const isHere = fulfillment.status !== 'delivered' && fulfillment.status !== 'completed';
    return (await ask({ title: text.return, message: isHere ? text.refund : text.sendBack, actions: [no, yes] })) ?? false;
  }
  return true;
}

const TEXTS = texts({
  store: ['Pay for 30 days of storage?', '支付 30 天仓储费？'],
  pay: ['Pay', '支付'],
  return: ['Return this item?', '确认退货？'],
  refund: [
    'Its value will be credited to your wallet. Extra service fees are non-refundable.',
    '商品金额将退回钱包，增值服务费用不予退还。',
  ],
  sendBack: [
    'We review your request first, and then send you a message with the address. When the item is back, its value will be credited to your wallet. Extra service fees are non-refundable.',
    '审核通过后，会通过消息告知寄回地址。收到商品后，商品金额将退回钱包，增值服务费用不予退还。',
  ],
  no: ['Cancel', '取消'],
});
