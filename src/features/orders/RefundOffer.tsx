/*
 * Explains in words what a refund does: `RefundOffer` before it is requested, and `RefundProgress`
 * while money or items are on their way back. The amounts come from `refundOf`, through the
 * `outcome` prop, and from `returningMinor`; the code here only picks and joins the sentences.
 * Both components link to the same returns page through `toReturns`.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailItemExecution, RetailOrder } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { piecesOf } from '@/features/orders/orderFacts';
import { orderPageMoney } from '@/features/orders/orderView';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { type refundOf, returningMinor } from '@/features/orders/returningItems';
import { LinkButton, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/**
 * `outcome` may be undefined, and the offer then falls back to a sentence without an amount. Its
 * type is taken from `refundOf`, so the two can't drift apart.
 */
type Props = { order: RetailOrder; outcome: ReturnType<typeof refundOf> | undefined };

/** Says what "Request refund" does, because it acts at once, and on the whole order. */
export function RefundOffer({ order, outcome }: Props) {
  const text = useTexts(TEXTS);
  const ordered = piecesOf(order.items);
  // Counts lines, not pieces: a single line with quantity 3 gives 1, and the hint about returning
  // only some items stays hidden.
  const lines = outcome?.lines ?? order.items.length;
  // Compares pieces to choose the wording. With 5 ordered, an outcome of 5 says "all 5 items", and
  // one of 3 says "the remaining 3 items".
  const explain = () => {
    if (!outcome) return text.unknown;
    const goods = outcome.pieces === ordered ? text.all(ordered) : text.rest(outcome.pieces);
    return text.returns(goods, orderPageMoney(outcome.amountMinor, order.currency));
  };
  return (
    <View style={styles.offer}>
      <Text style={[ui.muted, styles.words]}>{explain() + text.fees}</Text>
      {lines > 1 && (
        <View style={styles.other}>
          <Text style={[ui.muted, styles.words]}>{text.single}</Text>
          <LinkButton label={text.page} onPress={toReturns} />
        </View>
      )}
    </View>
  );
}

/** Says how much comes back, when, and where to follow it. Nothing while no item is on its way back. */
export function RefundProgress({ order, executions = [] }: { order: RetailOrder; executions?: readonly RetailItemExecution[] }) {
  const text = useTexts(TEXTS);
  // Missing executions count as an empty list.
  const amountMinor = returningMinor(order, executions);
  // we also return what the customer hasn't decided about in time
  const isRequested = order.status === 'refunding';
  // Either sign is enough. A refunding order with amount 0 still gets "Refund requested. You can
  // follow its progress here."; an amount without that status gets the amount sentence alone.
  if (amountMinor === 0 && !isRequested) return null;
  const outcome = amountMinor > 0 ? text.after(orderPageMoney(amountMinor, order.currency)) + text.fees : text.follow;
  return (
    <Notice
      style={receiptLayout.notice}
      message={isRequested ? text.requested + outcome : outcome}
      retryLabel={text.page}
      onRetry={toReturns}
    />
  );
}

/**
 * The wrapper keeps arguments of the press handler from reaching `openPage`.
 */
const toReturns = () => openPage('/after-sales');

/**
 * The sentences are joined without a separator, so the English `fees` starts with a space and
 * `requested` ends with one. `all` and `rest` fill the middle of `returns`, hence their lower
 * case, and amounts arrive already formatted.
 */
const TEXTS = texts({
  returns: [
    (goods: string, amount: string) => `“Request refund” cancels ${goods}, and refunds ${amount} to your wallet.`,
    (goods, amount) => `点击“申请退款”将取消${goods}，${amount} 退至钱包。`,
  ],
  unknown: [
    '“Request refund” cancels the whole order, and refunds the price of its items to your wallet.',
    '点击“申请退款”将取消整个订单，商品价款退至钱包。',
  ],
  all: [(n: number) => (n === 1 ? 'the item' : `all ${n} items`), (n) => (n === 1 ? '商品' : `全部 ${n} 件商品`)],
  rest: [(n: number) => (n === 1 ? 'the remaining item' : `the remaining ${n} items`), (n) => `其余 ${n} 件商品`],
  fees: [' Service fees are not refunded.', '服务费不退。'],
  single: ['To return only some items, open', '如只退部分商品，请打开'],
  page: ['Returns & Refunds', '退货退款'],
  requested: ['Refund requested. ', '已申请退款。'],
  after: [(amount: string) => `${amount} goes to your wallet after the return.`, (amount) => `退货后，${amount} 将退至钱包。`],
  follow: ['You can follow its progress here.', '可在此查看进度。'],
});

/**
 * `flexWrap` moves the link to the next line when it doesn't fit beside the hint.
 */
const styles = StyleSheet.create({
  offer: { gap: 4 },
  words: { flexShrink: 1 },
  other: { gap: 4, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
