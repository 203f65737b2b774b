import { texts } from '@/core/rules/texts';
import type { CartPage } from '@/features/cart/useCartPage';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { page: CartPage; loadFailed: boolean; onReload(): void };

/** Above the foot of the cart: how a change of quantity went, or else that the server's cart could not be reached. */
export function CartToast({ page, loadFailed, onReload }: Props) {
  const t = useTexts(TEXTS);
  const { quantityNews: news, failure, forgetQuantityNews } = page;
  if (!news) return loadFailed && <CheckoutNotification bottom={74} message={t.notLoaded} onRetry={onReload} />;
  const retry = news === 'failed' ? failure?.retry : undefined;
  return (
    <CheckoutNotification
      bottom={74}
      message={t[news]}
      tone={news === 'updated' ? 'success' : 'error'}
      onRetry={retry}
      onDismiss={retry ? undefined : forgetQuantityNews}
    />
  );
}

const TEXTS = texts({
  updated: ['Quantity updated.', '数量已更新。'],
  failed: ['Quantity could not be updated.\nPlease try again.', '数量更新失败，请重试。'],
  minimum: ['At least 1 item is required.', '至少需要 1 件商品。'],
  maximum: ['Maximum available quantity reached.', '已达到可购买数量上限。'],
  notLoaded: ['Your cart could not load.\nYour saved items are unchanged.', '购物车加载失败，已保存商品未改变。'],
});
