/*
 * Renders an order that still has to be paid: its items, the amounts, the accepted terms, and a
 * bottom bar with the next step. The order itself comes in through the props, and the only state
 * kept here is whether the terms sheet is open. The actions allowed for the order, not its
 * amounts, decide which buttons the bar offers. Payment, cancelling and navigation are left to the
 * callbacks of the parent, which reports back through the busy and error props.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RetailCheckoutContext, RetailItemNote, RetailOrderDetail } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { PolicyParagraph } from '@/features/agreements/PolicyParagraph';
import { policyParagraphs } from '@/features/agreements/published';
import { AmountRow, TotalRow } from '@/features/orders/AmountRow';
import { piecesOf } from '@/features/orders/orderFacts';
import { ReceiptItem } from '@/features/orders/ReceiptItem';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { FittedText } from '@/platform/fittedText';
import { Action, LinkButton, Notice } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /**
   * Supplies both the order and the list of allowed actions. The amounts in the order are integers
   * in minor units, and they all go through one formatter with the currency of the order.
   */
  detail: RetailOrderDetail;
  /**
   * The full list goes to every receipt item, so picking the notes that belong to an item is left
   * to that component.
   */
  instructions: RetailItemNote[];
  /**
   * Puts a notice with a retry below the items. It is separate from the error prop, so notes that
   * failed to load neither hide the order nor block payment.
   */
  notesError: boolean;
  onRetryNotes: () => void;
  /**
   * May be undefined. The items are then drawn without a source, and the link to the terms and its
   * sheet are both left out, while paying stays possible.
   */
  checkoutContext: RetailCheckoutContext | undefined;
  /**
   * Reached through the main button, and only while the allowed actions include 'pay'. Without
   * that action the same button calls onOrders instead.
   */
  onPay: () => void;
  onCancel: () => void;
  onOrders: () => void;
  /**
   * Marks the main button as busy and disables the two link buttons, so that cancelling or leaving
   * through them can't overlap a running action. The terms and the retry of the notes don't depend
   * on it.
   */
  busy: boolean;
  /**
   * Shows a general failure message below the summary. It carries no retry of its own, because the
   * customer can press the button in the bar again.
   */
  error: boolean;
};

/** The customer checks the order once more before paying it. */
export function UnpaidOrderReceipt(props: Props) {
  // The safe area inset is applied to the bottom bar with a minimum of 8: an inset of 34 gives a
  // padding of 34, and an inset of 0 still gives 8.
  const { detail, instructions, notesError, onRetryNotes, checkoutContext, onPay, onCancel, onOrders, busy, error } = props;
  const { order, allowedActions } = detail;
  const text = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  const [isReading, setReading] = useState(false);
  // Takes minor units, so sums and differences must be made on the integers before calling it. The
  // result is text for display and can't be calculated with.
  const money = (minor: number) => commerceMoney(minor, order.currency);
  // What is left to pay, not the full price. With a payable total of 12000 and 2000 already paid,
  // this formats 10000. The summary and the bottom bar both show this one value, so they can't
  // disagree. The other rows of the summary print the amounts of the order as given, without
  // checking that they add up to it.
  const due = money(order.payableTotalMinor - order.paidTotalMinor);
  const agreement = checkoutContext?.agreement;
  // Changes the bar in two places. When true, the main button pays and a separate link leads to
  // the orders. When false, the main button itself leads to the orders and the extra link
  // disappears, so the same target isn't offered twice.
  const canPay = allowedActions.includes('pay');
  return (
    <>
      <ScrollView contentContainerStyle={receiptLayout.content}>
        <View style={receiptLayout.status}>
          <Text role="heading" style={receiptLayout.statusTitle}>
            {text.confirmed}
          </Text>
          <Text selectable style={receiptLayout.orderNo}>
            {order.orderNo}
          </Text>
          <Text style={ui.body}>{text.created}</Text>
        </View>

        {order.items.map((item) => (
          <ReceiptItem
            key={item.id}
            item={item}
            services={order.itemServices}
            notes={instructions}
            source={checkoutContext?.lines.find(({ itemId }) => itemId === item.id)}
            currency={order.currency}
          />
        ))}
        {notesError && <Notice message={text.notesFailed} onRetry={onRetryNotes} />}

        <View style={receiptLayout.summary}>
          <Text role="heading" style={receiptLayout.title}>
            {text.summary}
          </Text>
          <AmountRow label={text.subtotal(piecesOf(order.items))} value={money(order.merchandiseTotalMinor)} />
          <AmountRow label={text.serviceFee} value={money(order.serviceFeeTotalMinor)} />
          <AmountRow label={text.extraFee} value={money(order.inspectionFeeTotalMinor)} />
          <AmountRow
            label={text.domestic}
            value={order.shippingFeeTotalMinor === 0 ? text.covered : money(order.shippingFeeTotalMinor)}
          />
          <Text style={receiptLayout.freight}>{text.freight}</Text>
          {order.couponCode && <AmountRow discount label={order.couponCode} value={`−${money(order.discountTotalMinor)}`} />}
          {order.paidTotalMinor > 0 && <AmountRow label={text.alreadyPaid} value={`−${money(order.paidTotalMinor)}`} />}
          <TotalRow label={text.total} value={due} />
          <Text style={[ui.muted, styles.currency]}>{text.payableIn + order.currency}</Text>
        </View>
        {error && <Notice message={text.failed} />}
        <PaymentGuaranteeCard />
        {agreement && (
          <Pressable role="button" onPress={() => setReading(true)} style={styles.terms}>
            <Text style={ui.body}>{`${text.terms} · v${agreement.versionNo} ›`}</Text>
          </Pressable>
        )}
      </ScrollView>

      <View style={[styles.bottom, { paddingBottom: Math.max(bottom, 8) }]}>
        {canPay && <LinkButton label={text.orders} disabled={busy} onPress={onOrders} style={styles.orders} />}
        <View style={styles.dock}>
          <View style={styles.due}>
            <Text style={ui.muted}>{text.total}</Text>
            <FittedText style={styles.amount}>{due}</FittedText>
            {allowedActions.includes('cancel') && <LinkButton label={text.cancel} disabled={busy} onPress={onCancel} />}
          </View>
          <Action label={canPay ? text.pay : text.orders} busy={busy} onPress={canPay ? onPay : onOrders} style={styles.action} />
        </View>
      </View>

      {agreement && (
        <Sheet visible={isReading} title={text.terms} height={700} onClose={() => setReading(false)}>
          {policyParagraphs(agreement.body).map((paragraph, index) => (
            <PolicyParagraph key={index} paragraph={paragraph} />
          ))}
        </Sheet>
      )}
    </>
  );
}

/**
 * Each entry holds the English wording first and the Chinese wording second. The subtotal is a
 * function in both languages, since the number of pieces stands in the middle of the phrase: 3
 * pieces give "Subtotal (3 items)". The text for the currency ends with a space because the
 * currency code is appended directly to it.
 */
const TEXTS = texts({
  confirmed: ['Order confirmed', '订单已确认'],
  created: [
    'Your order has been created. Review its items and services before proceeding to payment.',
    '订单已创建，可查看商品及服务后继续付款。',
  ],
  notesFailed: ['Order notes could not be loaded', '备注加载失败'],
  summary: ['Order Summary', '订单汇总'],
  subtotal: [(pieces: number) => `Subtotal (${pieces} items)`, (pieces) => `商品小计（${pieces} 件）`],
  serviceFee: ['Service fee', '服务费'],
  extraFee: ['Extra service fee', '增值服务费'],
  domestic: ['Domestic shipping (Velmora Warehouse)', '国内运费（至 Velmora 仓库）'],
  covered: ['Covered', '已包含'],
  freight: [
    'International shipping is not included in this total and is paid after you consolidate at the Velmora warehouse.',
    '国际运费不包含在当前总额中，到仓合箱后另行支付。',
  ],
  alreadyPaid: ['Already paid', '已付'],
  total: ['Total Due', '应付总额'],
  payableIn: ['Payable in ', '结算币种 '],
  failed: ['The order action failed. Try again.', '订单操作失败，请重试。'],
  terms: ['Accepted Purchasing Terms', '已同意的购买条款'],
  orders: ['My orders', '我的订单'],
  cancel: ['Cancel order', '取消订单'],
  pay: ['Pay now', '立即付款'],
});

/**
 * The bar lies outside the scroll view, so it needs its own background and top border. In the
 * dock, the amount and the button both have flex 1 and share the width.
 */
const styles = StyleSheet.create({
  currency: { textAlign: 'right' },
  terms: { minHeight: 48, paddingHorizontal: 16, justifyContent: 'center', backgroundColor: commerceColors.surface },
  bottom: {
    paddingTop: 8,
    paddingHorizontal: 16,
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: commerceColors.border,
    backgroundColor: commerceColors.surface,
  },
  orders: { alignSelf: 'center' },
  dock: { gap: 16, flexDirection: 'row', alignItems: 'center' },
  due: { flex: 1, alignItems: 'flex-start' },
  amount: { ...commerceFonts.semibold, fontSize: 20, lineHeight: 28, color: commerceColors.ink },
  action: { flex: 1 },
});
