/*
 * Lists a checked payment as rows of label and value, from the order number to the time of the
 * check. The amounts go through one helper with the payment's currency, including those taken from
 * the order. Rows about the order appear only if the check also brought its details.
 */
import { StyleSheet, Text, View } from 'react-native';
import { writeDate } from '@/core/rules/dates';
import { decimalOf } from '@/core/rules/money';
import { texts } from '@/core/rules/texts';
import { paymentCopy } from '@/features/payments/paymentCopy';
import { paymentMoney } from '@/features/payments/paymentMoney';
import { PaymentRow } from '@/features/payments/paymentParts';
import { type CheckedPayment, isSettled, stateOf } from '@/features/payments/paymentStatus';
import { paymentStyles } from '@/features/payments/paymentStyles';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/** The details of a payment after the last check. */
export function PaymentFacts({ result: { payment, detail, checkedAt } }: { result: CheckedPayment }) {
  const t = useTexts(TEXTS);
  const copy = useTexts(paymentCopy);
  const language = useLanguage();
  const money = (amount: string) => paymentMoney(amount, payment.currency);
  const order = detail?.order;
  // The payment amount is a decimal text, while the order total is in minor units. Rounding is
  // needed because 19.99 * 100 gives 1998.9999999999998, which would not equal 1999. If the
  // payment doesn't match the order's total, the order amount and the savings are left out, since
  // they wouldn't add up to the amount below them.
  const paysAll = order && Math.round(Number(payment.amount) * 100) === order.payableTotalMinor;
  // With a payable total of 1800 and a discount of 200, the order amount is written from 2000 and
  // the savings from 200. A missing fee is shown as zero, and a missing total falls back to the
  // payment amount. The total is called paid only in a settled state.
  return (
    <View style={styles.facts}>
      {order && <PaymentRow label={t.orderNo} value={order.orderNo} />}
      {paysAll && (
        <>
          <PaymentRow label={t.orderAmount} value={money(decimalOf(order.payableTotalMinor + order.discountTotalMinor))} />
          <PaymentRow label={t.couponSavings} value={money(decimalOf(order.discountTotalMinor))} />
        </>
      )}
      <PaymentRow label={t.amount} value={money(payment.amount)} />
      <PaymentRow label={t.fee} value={money(payment.serviceFeeAmount || '0')} />
      {Number(payment.refundedAmount) > 0 && <PaymentRow label={copy.refundedAmount} value={money(payment.refundedAmount)} />}
      <PaymentRow
        total
        label={isSettled(stateOf(payment)) ? t.totalPaid : t.totalToConfirm}
        value={money(payment.totalAmount || payment.amount)}
      />
      <PaymentRow label={t.reference} value={payment.paymentNo} />
      <Text style={paymentStyles.caption}>{`${t.lastChecked}: ${writeDate(checkedAt, '4:05:09 PM', language)}`}</Text>
    </View>
  );
}

const TEXTS = texts({
  orderNo: ['Order No.', '订单编号'],
  orderAmount: ['Order Amount', '订单金额'],
  couponSavings: ['Coupon Savings', '优惠券抵扣'],
  amount: ['Payment Amount', '支付金额'],
  fee: ['Payment Transaction Fee', '支付渠道手续费'],
  totalPaid: ['Total Paid', '已付总额'],
  totalToConfirm: ['Total to Confirm', '待确认总额'],
  reference: ['Payment Reference', '支付单号'],
  lastChecked: ['Last checked', '上次核验'],
});

const styles = StyleSheet.create({ facts: { gap: 12 } });
