import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { useTexts } from '@/ui/hooks/useTexts';

export type Toast = { message: string; tone: 'error' | 'success' };

type Props = {
  toast: Toast | undefined;
  /** The choices or the services could not be loaded. Shown when there is no toast. */
  loadFailed: boolean;
  isKeyboardOpen: boolean;
  onDismiss: () => void;
  onReload: () => void;
};

/** A message above the dock, or below the header while the keyboard is open, where it covers no field. */
export function CheckoutToast({ toast, loadFailed, isKeyboardOpen, onDismiss, onReload }: Props) {
  const text = useTexts(TEXTS);
  const bottom = isKeyboardOpen ? -72 : 8;
  return (
    <View style={styles.anchor}>
      {toast && <CheckoutNotification bottom={bottom} {...toast} onDismiss={onDismiss} />}
      {!toast && loadFailed && <CheckoutNotification bottom={bottom} message={text.loadFailed} onRetry={onReload} />}
    </View>
  );
}

const TEXTS = texts({
  loadFailed: [
    'Order details could not load.\nYour selections are kept. Please retry.',
    '订单信息加载失败，已保留选择，请重试。',
  ],
});

const styles = StyleSheet.create({ anchor: { height: 0, zIndex: 1 } });
