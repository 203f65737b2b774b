import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  /** False: the page asks whether to cancel the order. */
  canceled: boolean;
  busy: boolean;
  /** The last attempt to cancel failed. */
  error: boolean;
  onBack: () => void;
  onCancel: () => void;
  onKeep: () => void;
  onCart: () => void;
};

export function OrderFlowState({ canceled, busy, error, onBack, onCancel, onKeep, onCart }: Props) {
  const text = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  const back = () => {
    if (!busy) onBack();
  };
  useBackLayers([{ open: !canceled, close: back }]);
  const plain = canceled ? { label: text.back, onPress: onBack } : { label: busy ? text.canceling : text.cancel, onPress: onCancel };
  return (
    <View style={ui.page}>
      <CommerceHeader title={text.orders} titleStyle={styles.pageTitle} onBack={back} />
      <View style={styles.content}>
        <Text style={[styles.status, !canceled && styles.question]}>{canceled ? text.canceled : text.confirm}</Text>
        <Text role="heading" style={styles.title}>
          {canceled ? text.canceledTitle : text.confirmTitle}
        </Text>
        <Text style={styles.body}>{canceled ? text.canceledBody : text.confirmBody}</Text>
      </View>
      {error && <Notice message={text.failed} onRetry={onCancel} />}
      <View style={[styles.buttons, { marginBottom: Math.max(bottom, 12) }]}>
        <Pressable
          role="button"
          aria-disabled={busy}
          aria-busy={busy}
          disabled={busy}
          onPress={plain.onPress}
          style={[styles.button, styles.plain]}
        >
          <Text style={styles.plainText}>{plain.label}</Text>
        </Pressable>
        <Action
          label={canceled ? text.cart : text.keep}
          disabled={busy}
          onPress={canceled ? onCart : onKeep}
          style={styles.button}
          textStyle={styles.actionText}
        />
      </View>
    </View>
  );
}

const TEXTS = texts({
  orders: ['Orders', '订单'],
  confirm: ['Confirm cancellation', '确认取消'],
  canceled: ['Canceled', '已取消'],
  confirmTitle: ['Cancel this order?', '取消此订单？'],
  canceledTitle: ['Order canceled', '订单已取消'],
  confirmBody: [
    'The order has not been paid. Canceling closes this order; you can return to your cart to place another.',
    '订单尚未付款。取消后将关闭此订单，您可以返回购物车重新下单。',
  ],
  canceledBody: ['This unpaid order is closed. No payment has been taken.', '此待付款订单已关闭，未收取款项。'],
  failed: ['Could not cancel this order. Try again.', '取消失败，请重试。'],
  cancel: ['Cancel order', '取消订单'],
  canceling: ['Canceling…', '取消中…'],
  back: ['Back', '返回'],
  keep: ['Keep order', '保留订单'],
  cart: ['Return to cart', '返回购物车'],
});

const { ink, muted, danger, divider } = commerceColors;

const styles = StyleSheet.create({
  pageTitle: { fontSize: 20, lineHeight: 28 },
  content: { flex: 1, padding: 16, paddingTop: 70, gap: 16 },
  status: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: muted },
  question: { color: danger },
  title: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 24, color: ink },
  body: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  buttons: { padding: 16, gap: 8, flexDirection: 'row' },
  // so both have the same width
  button: { flex: 1, flexBasis: 0, minHeight: 50, borderRadius: 10 },
  plain: { paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center', backgroundColor: divider },
  plainText: { ...commerceFonts.regular, fontSize: 16, lineHeight: 24, color: muted, textAlign: 'center' },
  actionText: { fontSize: 16, lineHeight: 24 },
});
