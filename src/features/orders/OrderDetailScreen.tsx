/*
 * Loads one order and chooses what to show for it: the cancelling view, the receipt to be paid,
 * the details of any other order, or a waiting, missing or failed state. useOrderPage supplies the
 * order, its notes and the running change; this code adds the question before cancelling. Pressing
 * cancel opens that question, and only its confirmation runs the change, while a refund runs
 * directly.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { isNotFound } from '@/core/rules/failure';
import { decimalOf } from '@/core/rules/money';
import { texts } from '@/core/rules/texts';
import { OrderDetails } from '@/features/orders/OrderDetails';
import { OrderFlowState } from '@/features/orders/OrderFlowState';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { UnpaidOrderReceipt } from '@/features/orders/UnpaidOrderReceipt';
import { useOrderPage } from '@/features/orders/useOrderPage';
import { paymentCopy } from '@/features/payments/paymentCopy';
import { VelmoraError } from '@/ui/brand/status';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { leaveTo, openPage } from '@/ui/navigation/openPage';

export function OrderDetailScreen() {
  const { id = '' } = useParams('id');
  // The key makes another id start with fresh state, so an open cancel question or the title of a
  // new order can't carry over.
  return <OrderDetailContent key={id} orderId={id} />;
}

type Props = { orderId: string; repository?: typeof mobileRepositories.retail };

export function OrderDetailContent({ orderId, repository = mobileRepositories.retail }: Props) {
  const text = useTexts(TEXTS);
  const { priceChanged } = useTexts(paymentCopy);
  const params = useParams('confirmed', 'paymentReview');
  // Kept from the first render, so a later change of the parameters doesn't alter the title. The
  // confirmed title also needs the status unpaid, so it turns into the normal one after payment.
  const [isJustPlaced] = useState(params.confirmed === '1');
  const { detail, reading, extras, change, hasFailed } = useOrderPage(orderId, repository);

  const order = detail?.order;
  const isCancelled = order?.status === 'cancelled';
  const canCancel = detail?.allowedActions.includes('cancel') ?? false;
  // Setting state during render makes React draw again at once. It doesn't loop, as isConfirming
  // is false the next time.
  const [isConfirming, setConfirming] = useState(false);
  // otherwise the question could appear again later
  if (isConfirming && !canCancel) setConfirming(false);

  // A cancelled order takes the whole page, whether it was cancelled now or earlier. canCancel is
  // tested again because in the render that resets isConfirming the old value is still true.
  if (isCancelled || (isConfirming && canCancel)) {
    return (
      <OrderFlowState
        canceled={isCancelled}
        busy={change.busy}
        isPaid={detail?.payments.some((payment) => payment.status === 'succeeded')}
        error={hasFailed}
        onBack={isCancelled ? toOrders : () => setConfirming(false)}
        onCancel={() => void change.run('cancel')}
        onKeep={() => setConfirming(false)}
        onCart={() => leaveTo('/cart')}
      />
    );
  }

  const actions = {
    busy: change.busy,
    error: hasFailed,
    onPay: () => openPage({ pathname: '/payment', params: { orderId: order?.id ?? orderId } }),
    // The question is given the same hasFailed as the page, so the last failure is dismissed
    // before it opens.
    onCancel: () => {
      change.dismiss();
      setConfirming(true);
    },
  };
  const notes = { instructions: extras.data?.notes ?? [], notesError: extras.failed, onRetryNotes: extras.retry };

  const content = () => {
    // A failure takes the page only while detail is missing: with an order at hand, a failed
    // reading doesn't replace it. An order that isn't found offers the way to the orders instead
    // of a retry.
    if (!detail && reading.failed) {
      const { error, retry } = reading;
      if (!isNotFound(error)) return <VelmoraError description={text.unread} onRetry={retry} />;
      return (
        <View style={styles.centred}>
          <Text role="heading" style={ui.heading}>
            {text.notFound}
          </Text>
          <Text style={[ui.body, styles.explanation]}>{text.notFoundBody}</Text>
          <Action label={text.backToOrders} onPress={toOrders} />
        </View>
      );
    }
    if (!detail) {
      return (
        <View style={styles.centred}>
          <ActivityIndicator size="large" accessibilityLabel={text.loading} color={commerceColors.ink} />
        </View>
      );
    }
    if (detail.order.status === 'unpaid') {
      return (
        <UnpaidOrderReceipt
          {...actions}
          {...notes}
          detail={detail}
          checkoutContext={extras.data?.context}
          onOrders={() => openPage({ pathname: '/orders', params: { checkoutOrderId: orderId } })}
        />
      );
    }
    // If the repository has no refund method, onRefund is undefined, and the refund button isn't
    // drawn.
    return (
      <OrderDetails
        {...actions}
        {...notes}
        detail={detail}
        repository={repository}
        onRefund={repository.refund && (() => void change.run('refund'))}
      />
    );
  };

  return (
    <View style={receiptLayout.page}>
      <CommerceHeader title={isJustPlaced && order?.status === 'unpaid' ? text.confirmed : text.title} />
      {params.paymentReview === '1' && order && (
        <Notice message={priceChanged.replace('{amount}', `${order.currency} ${decimalOf(order.payableTotalMinor)}`)} />
      )}
      {content()}
    </View>
  );
}

const toOrders = () => leaveTo('/orders');

const TEXTS = texts({
  title: ['Order details', '订单详情'],
  confirmed: ['Order confirmed', '订单已确认'],
  loading: ['Loading order', '正在加载订单'],
  unread: ['We could not load this order. Please try again.', '订单加载失败，请重试。'],
  notFound: ['Order not found', '未找到订单'],
  notFoundBody: ['This order may belong to another account or is no longer available.', '该订单可能属于其他账户，或已不可用。'],
  backToOrders: ['Back to orders', '返回订单'],
});

const styles = StyleSheet.create({
  centred: { flex: 1, padding: 24, gap: 16, alignItems: 'center', justifyContent: 'center' },
  explanation: { textAlign: 'center' },
});
