/*
 * Shows one of two full pages for an order: the question whether to cancel it, or, once `canceled`
 * is true, the notice that it is closed. The component keeps no state: the parent passes the
 * flags, and presses go back to it through the callbacks. While `busy` is true, the two page
 * buttons are disabled and the shared back handler does nothing.
 */
import { texts } from '@/core/rules/texts';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { Notice } from '@/ui/commerce/controls';
import { FlowPage } from '@/ui/commerce/FlowPage';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  /** False: the page asks whether to cancel the order. */
  canceled: boolean;
  busy: boolean;
  /** Money was received for the order, at least a part. */
  isPaid?: boolean;
  /** The last attempt to cancel failed. */
  error: boolean;
  onBack: () => void;
  onCancel: () => void;
  onKeep: () => void;
  onCart: () => void;
};

export function OrderFlowState({ canceled, busy, isPaid = false, error, onBack, onCancel, onKeep, onCart }: Props) {
  const text = useTexts(TEXTS);
  // Shared by the page's back control and the back layer. The `second` button of the canceled page
  // calls `onBack` directly, because its `disabled` already covers the busy case.
  const back = () => {
    if (!busy) onBack();
  };
  // The layer is open only while the question shows. This hook has to stay above the early return:
  // React needs the same hooks on each render, and `canceled` can change while the component is
  // mounted.
  useBackLayers([{ open: !canceled, close: back }]);
  if (canceled) {
    return (
      <FlowPage
        {...text.canceled}
        {...(isPaid && { description: text.paid })}
        page={text.orders}
        onBack={back}
        second={{ label: text.back, onPress: onBack, disabled: busy }}
        main={{ label: text.cart, onPress: onCart, disabled: busy }}
      />
    );
  }
  // `isPaid` is spread after the texts so that it replaces only their description; when it is
  // false, the spread adds nothing. Keeping the order is the main action here, and canceling the
  // second.
  return (
    <FlowPage
      {...text.question}
      {...(isPaid && { description: text.partlyPaid })}
      page={text.orders}
      isWarning
      onBack={back}
      second={{ label: busy ? text.canceling : text.cancel, onPress: onCancel, disabled: busy }}
      main={{ label: text.keep, onPress: onKeep, disabled: busy }}
    >
      {error && <Notice style={receiptLayout.notice} message={text.failed} onRetry={onCancel} />}
    </FlowPage>
  );
}

const TEXTS = texts({
  orders: ['Orders', '订单'],
  question: [
    {
      status: 'Confirm cancellation',
      title: 'Cancel this order?',
      description: 'The order has not been paid. Canceling closes this order; you can return to your cart to place another.',
    },
    {
      status: '确认取消',
      title: '取消此订单？',
      description: '订单尚未付款。取消后将关闭此订单，您可以返回购物车重新下单。',
    },
  ],
  partlyPaid: [
    'You have already paid a part of this order. Canceling closes it. If you don’t get the money back, contact support.',
    '此订单已支付部分款项，取消后订单将关闭。如未收到退款，请联系客服。',
  ],
  canceled: [
    {
      status: 'Canceled',
      title: 'Order canceled',
      description: 'This unpaid order is closed. No payment has been taken.',
    },
    { status: '已取消', title: '订单已取消', description: '此待付款订单已关闭，未收取款项。' },
  ],
  paid: [
    'This order is closed, but we received a payment for it. If you don’t get the money back, contact support.',
    '此订单已关闭，但我们收到了一笔付款。如未收到退款，请联系客服。',
  ],
  failed: ['Could not cancel this order. Try again.', '取消失败，请重试。'],
  cancel: ['Cancel order', '取消订单'],
  canceling: ['Canceling…', '取消中…'],
  back: ['Back', '返回'],
  keep: ['Keep order', '保留订单'],
  cart: ['Return to cart', '返回购物车'],
});
