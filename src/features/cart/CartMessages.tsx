import { texts } from '@/core/rules/texts';
import type { CartPage } from '@/features/cart/useCartPage';
import { MessageBar } from '@/ui/commerce/MessageBar';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { page: CartPage; isEmpty: boolean };

/** What was just done, and the way back from a removal. An empty cart offers it among its shortcuts. */
export function CartMessages({ page, isEmpty }: Props) {
  return (
    <>
      {!isEmpty && <UndoBar page={page} />}
      <NewsBar page={page} />
    </>
  );
}

export function UndoBar({ page: { undo, busy } }: { page: CartPage }) {
  const t = useTexts(TEXTS);
  return undo && <MessageBar message={t.removed} action={{ label: t.undo, disabled: busy, onPress: undo }} />;
}

export function NewsBar({ page: { message, forgetMessage } }: { page: CartPage }) {
  const t = useTexts(TEXTS);
  return (
    message && <MessageBar key={message.turn} message={t[message.name]} showsFor={3500} onEnd={forgetMessage} />
  );
}

const TEXTS = texts({
  removed: ['Item removed', '商品已移除'],
  undo: ['Undo', '撤销'],
  added: ['Added to cart', '已加入购物车'],
  copied: ['Link copied', '链接已复制'],
  saved: ['Saved to favorites', '已加入收藏'],
});
