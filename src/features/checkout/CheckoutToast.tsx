/*
 * Shows at most one notification over the checkout. A message from the page goes first and stays
 * until it is dismissed, which clears it in the page. Without one, a failed load of the edits or
 * the services is shown with a retry, and it goes away only when neither is marked as failed.
 */
import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { CheckoutMessage, CheckoutPage } from '@/features/checkout/checkoutPage';
import { checkoutCopy } from '@/features/checkout/copy';
import type { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import type { Order } from '@/features/checkout/useOrder';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  page: CheckoutPage;
  message: CheckoutMessage | undefined;
  order: Order;
  edits: ReturnType<typeof useCheckoutEdits>;
  isKeyboardOpen: boolean;
};

/** A message above the dock, or below the header while the keyboard is open, where it covers no field. */
export function CheckoutToast({ page, message, order: { services }, edits, isKeyboardOpen }: Props) {
  const text = useTexts(TEXTS);
  // The offset is measured from an anchor without height: 8 lifts the notification above it, and
  // -72 drops it below.
  const bottom = isKeyboardOpen ? -72 : 8;
  // Retries only what failed, so data that has loaded isn't requested again. If both failed, one
  // press starts both.
  const reload = () => {
    if (edits.failed) edits.retry();
    if (services.failed) services.retry();
  };
  // A load failure hidden by a message appears after the message is dismissed, if it still holds.
  // Only 'noteSaved' and 'bookUpdated' count as success; a new kind of message is shown as an
  // error until it is added to that test.
  return (
    <View style={styles.anchor}>
      {message && (
        <CheckoutNotification
          bottom={bottom}
          message={text[message]}
          tone={message === 'noteSaved' || message === 'bookUpdated' ? 'success' : 'error'}
          onDismiss={() => page.show({ message: undefined })}
        />
      )}
      {!message && (edits.failed || services.failed) && (
        <CheckoutNotification bottom={bottom} message={text.loadFailed} onRetry={reload} />
      )}
    </View>
  );
}

/**
 * Messages are looked up by name, so each CheckoutMessage needs an entry here. The ones taken from
 * checkoutCopy keep the same wording as the rest of the checkout.
 */
const TEXTS = texts({
  unaccepted: ['Accept the terms and complete\nrequired service instructions.', '请同意条款并补全必填服务要求。'],
  invalidAddress: [checkoutCopy.en.invalidAddress, checkoutCopy.zh.invalidAddress],
  invalidEmail: [checkoutCopy.en.invalidEmail, checkoutCopy.zh.invalidEmail],
  failed: ['Order could not be submitted.\nYour selections are kept. Please retry.', '订单提交失败，已保留选择，请重试。'],
  offline: ['Could not connect. Please try again.', '网络连接失败，请重试。'],
  notStored: [checkoutCopy.en.notStored, checkoutCopy.zh.notStored],
  addressUnsaved: [
    'Your address could not be saved. No order was submitted.\nRetry or check your address book.',
    '地址保存失败，尚未提交订单。请重试或在地址簿中核实。',
  ],
  amountChanged: [
    'The order amount has changed.\nReview the updated total before submitting.',
    '订单金额已变化，请核对更新后的总额再提交。',
  ],
  amountUnknown: [
    'The amount changed, but the new total could not load.\nPlease retry before submitting.',
    '金额已变化，重新获取总额失败，请重试。',
  ],
  noteSaved: ['Note saved.', '备注已保存。'],
  bookUpdated: ['Address book updated.', '地址簿已更新。'],
  loadFailed: [
    'Order details could not load.\nYour selections are kept. Please retry.',
    '订单信息加载失败，已保留选择，请重试。',
  ],
});

/**
 * With a height of 0 the notification takes no room, so the page doesn't move when it appears. The
 * zIndex draws it over its neighbours.
 */
const styles = StyleSheet.create({ anchor: { height: 0, zIndex: 1 } });
