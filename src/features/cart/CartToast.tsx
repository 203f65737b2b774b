/*
 * Picks one notification from the page state. A quantity result comes first, and a failed load is
 * reported when there is none.
 */
import { isRefused } from '@/core/rules/failure';
import { texts } from '@/core/rules/texts';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { failureText } from '@/ui/failureText';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = Pick<CartPageState, 'quantityResult' | 'failure'> & {
  page: CartPage;
  loadFailed: boolean;
  onReload(): void;
};

/**
 * The result of a change of quantity, or that the server's cart could not be loaded. Shown at the end of the list,
 * above the bars.
 */
export function CartToast({ quantityResult, failure, page, loadFailed, onReload }: Props) {
  const t = useTexts(TEXTS);
  const language = useLanguage();
  if (!quantityResult) return loadFailed && <CheckoutNotification bottom={8} message={t.notLoaded} onRetry={onReload} />;
  // The failure may belong to another action, such as a removal. It is used just when the quantity
  // result is 'failed'.
  const failed = quantityResult === 'failed' ? failure : undefined;
  // A refusal adds its reason to the message. If the failure is no refusal, or its text is empty,
  // the general text for the result is shown.
  const reason = isRefused(failed?.error) && failureText(failed?.error, '', language);
  // A failure held in the state gets its retry and no dismissal. Other results, such as 'maximum',
  // can be dismissed, which clears the result.
  return (
    <CheckoutNotification
      bottom={8}
      message={reason ? t.refused(reason) : t[quantityResult]}
      tone={quantityResult === 'updated' ? 'success' : 'error'}
      onRetry={failed?.retry}
      onDismiss={failed ? undefined : () => page.show({ quantityResult: undefined })}
    />
  );
}

const TEXTS = texts({
  updated: ['Quantity updated.', '数量已更新。'],
  failed: ['Quantity could not be updated.\nPlease try again.', '数量更新失败，请重试。'],
  refused: [(reason: string) => `Quantity could not be updated.\n${reason}`, (reason) => `数量更新失败。\n${reason}`],
  minimum: ['At least 1 item is required.', '至少需要 1 件商品。'],
  maximum: ['Maximum available quantity reached.', '已达到可购买数量上限。'],
  notLoaded: ['Your cart could not load.\nYour saved items are unchanged.', '购物车加载失败，已保存商品未改变。'],
});
