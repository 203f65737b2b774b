/*
 * Draws the block of buttons at the end of an order page and decides which ones fit the order. The
 * order's status picks the main button and the one beside it, while allowedActions decides whether
 * paying, cancelling and refunding are possible. Nothing is changed here: payment, cancelling and
 * refunds go to the parent's callbacks, which answer through busy and error, and the other buttons
 * open pages or support. The progress of the items, once known, feeds the refund parts.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailItemExecution, RetailOrderDetail } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { statusBucket } from '@/features/orders/ordersList';
import { orderPageMoney } from '@/features/orders/orderView';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { RefundOffer, RefundProgress } from '@/features/orders/RefundOffer';
import { isAllBack, refundOf } from '@/features/orders/returningItems';
import { useColumn } from '@/ui/Column';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  detail: RetailOrderDetail;
  busy: boolean;
  /** The last action failed. */
  error: boolean;
  onPay: () => void;
  onCancel: () => void;
  /**
   * When undefined, the refund offer and its button are left out, whatever allowedActions says.
   */
  onRefund: (() => void) | undefined;
  /** How far each item is. Undefined until it is known. */
  executions: RetailItemExecution[] | undefined;
};

export function OrderActions({ detail: { order, allowedActions }, busy, error, onPay, onCancel, onRefund, executions }: Props) {
  const text = useTexts(TEXTS);
  const bucket = statusBucket(order.status);
  const isToPay = bucket === 'toPay';
  // This is false for an order that isn't completed and undefined for a completed one without
  // items, so a single truth test below covers both. The review is for the first item only.
  const productId = order.status === 'completed' && order.items[0]?.catalogSnapshotId;

  // If paying isn't allowed, the button stays in place, disabled, instead of turning into Buy
  // again: only the bucket chooses the label.
  const main = isToPay
    ? { label: text.pay, onPress: onPay, disabled: !allowedActions.includes('pay') }
    : { label: text.buyAgain, onPress: () => openPage('/shop'), disabled: false };
  // The first match wins. The exact status shipped is tested before the bucket paid, so a shipped
  // order opens its parcels even if its bucket is paid too. Results without disabled fall back to
  // false in SideButton.
  const second = () => {
    if (isToPay) return { label: text.cancel, onPress: onCancel, disabled: !allowedActions.includes('cancel') };
    if (order.status === 'shipped') return { label: text.track, onPress: () => openPage('/parcels') };
    if (bucket === 'paid') return { label: text.track, onPress: () => openPage('/warehouse') };
    if (productId) {
      return { label: text.review, onPress: () => openPage({ pathname: '/reviews/[productId]', params: { productId } }) };
    }
    return { label: text.backToOrders, onPress: () => openPage('/orders') };
  };

  // Until executions is known, allowedActions decides alone. Once it is known, isAllBack can take
  // the refund button away even if refund is still among the allowed actions.
  const canRefund = allowedActions.includes('refund') && !(executions && isAllBack(order, executions));
  // What is still owed, in minor units: a total of 1000 with 400 already paid gives 600. It is
  // worked out for each order but shown only while the order is to be paid.
  const amount = orderPageMoney(order.payableTotalMinor - order.paidTotalMinor, order.currency);
  // busy also blocks a second press while the first action runs. The visible label then changes to
  // Processing…, but aria-label keeps the action's name.
  const isMainOff = busy || main.disabled;
  return (
    <View style={receiptLayout.actions}>
      {isToPay && (
        <View style={styles.next}>
          <MaterialIcon name="assignment" size={20} color={commerceColors.ink} />
          <View style={styles.nextText}>
            <Text style={ui.heading}>{text.nextTitle}</Text>
            <Text style={ui.muted}>{text.nextBody}</Text>
          </View>
        </View>
      )}
      <RefundProgress order={order} executions={executions} />
      {error && <Notice style={receiptLayout.notice} message={text.failed} />}
      <Pressable
        role="button"
        aria-label={main.label}
        aria-valuetext={isToPay ? amount : undefined}
        aria-busy={busy}
        disabled={isMainOff}
        onPress={main.onPress}
        style={[styles.main, isMainOff && styles.off]}
      >
        <Text style={styles.mainText}>{busy ? text.processing : main.label}</Text>
        {isToPay && (
          <>
            <Text style={styles.mainText}>{amount}</Text>
            <MaterialIcon name="chevron-right" size={20} color={commerceColors.ink} />
          </>
        )}
      </Pressable>
      <View style={styles.row}>
        <SideButton {...second()} busy={busy} />
        <SideButton label={text.contact} icon="headset-mic" onPress={openSupport} />
      </View>
      {onRefund && canRefund && (
        <>
          <RefundOffer order={order} outcome={executions && refundOf(order, executions)} />
          <View style={styles.row}>
            <SideButton label={text.refund} icon="undo" busy={busy} onPress={onRefund} />
          </View>
        </>
      )}
      <View style={styles.promise}>
        <MaterialIcon name="verified-user" size={16} color={commerceColors.muted} />
        <Text style={[ui.muted, styles.promiseText]}>{isToPay ? text.secure : text.needHelp}</Text>
      </View>
    </View>
  );
}

type SideButtonProps = { label: string; icon?: MaterialIconName; onPress: () => void; disabled?: boolean; busy?: boolean };

/**
 * The support button passes neither disabled nor busy, so it can be pressed while an order action
 * runs.
 */
function SideButton({ label, icon, onPress, disabled = false, busy = false }: SideButtonProps) {
  const isOff = disabled || busy;
  const column = useColumn(110);
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={isOff}
      onPress={onPress}
      style={[styles.side, column, isOff && styles.off]}
    >
      {icon && <MaterialIcon name={icon} size={18} color={commerceColors.ink} />}
      <Text style={styles.sideText}>{label}</Text>
    </Pressable>
  );
}

const TEXTS = texts({
  pay: ['Pay now', '立即付款'],
  buyAgain: ['Buy again', '再次购买'],
  processing: ['Processing…', '处理中…'],
  cancel: ['Cancel order', '取消订单'],
  track: ['Track parcel', '追踪包裹'],
  review: ['Leave a review', '评价商品'],
  backToOrders: ['Back to orders', '返回订单'],
  contact: ['Contact support', '联系客服'],
  refund: ['Request refund', '申请退款'],
  nextTitle: ['What happens next?', '接下来会怎样？'],
  nextBody: [
    'After successful payment, we will process your product order. You can track its status in Your product orders.',
    '付款成功后，我们会处理您的商品订单。您可以在商品订单中跟踪状态。',
  ],
  failed: ['The order action failed. Refresh and try again.', '订单操作失败，请刷新后重试。'],
  secure: ['Your payment is protected by Velmora Secure Checkout', '您的付款受到 Velmora 安全结账保护'],
  needHelp: ['Need help? Contact our support team.', '需要帮助？联系我们的客服团队。'],
});

/**
 * StyleSheet.create runs as soon as the module loads, so these names have to be declared above it.
 * The components further up read the styles only when they are drawn, so they can come first.
 */
const { ink, surface, accent, border } = commerceColors;

const styles = StyleSheet.create({
  next: { padding: 12, gap: 12, flexDirection: 'row', borderRadius: 8, backgroundColor: surface },
  nextText: { flex: 1, gap: 4 },
  main: {
    minHeight: 50,
    paddingVertical: 8,
    paddingHorizontal: 16,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: accent,
  },
  mainText: { ...commerceFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  off: { opacity: 0.5 },
  row: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  side: {
    minHeight: 46,
    paddingVertical: 8,
    paddingHorizontal: 8,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 8,
    backgroundColor: surface,
  },
  sideText: { flexShrink: 1, ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink, textAlign: 'center' },
  promise: { gap: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  promiseText: { flexShrink: 1 },
});
