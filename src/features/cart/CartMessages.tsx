/*
 * Turns page state into two short bars, one offering an undo and one confirming an action. Each
 * renders nothing while its part of the state is unset.
 */
import { texts } from '@/core/rules/texts';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { MessageBar } from '@/ui/commerce/MessageBar';
import { useTexts } from '@/ui/hooks/useTexts';

type UndoProps = Pick<CartPageState, 'removed' | 'busy'> & { onUndo: CartPage['undo'] };

/** Offers to undo the last removal. */
export function UndoBar({ removed, busy, onUndo }: UndoProps) {
  const t = useTexts(TEXTS);
  if (!removed) return null;
  // Disabled while the page is busy, so an undo cannot be pressed during another action.
  return <MessageBar message={t.removed} action={{ label: t.undo, disabled: busy, onPress: () => void onUndo() }} />;
}

/** Tells what the customer has just done. */
export function CartMessageBar({ message, page }: { message: CartPageState['message']; page: CartPage }) {
  const t = useTexts(TEXTS);
  if (!message) return null;
  const dismiss = () => page.show({ message: undefined });
  // A new `turn` remounts the bar, so the same message shown twice gets its full time again. When
  // it ends, the message is cleared from the page state.
  return <MessageBar key={message.turn} message={t[message.name]} showsFor={3500} onEnd={dismiss} />;
}

const TEXTS = texts({
  removed: ['Item removed', '商品已移除'],
  undo: ['Undo', '撤销'],
  added: ['Added to cart', '已加入购物车'],
  copied: ['Link copied', '链接已复制'],
  saved: ['Saved to favorites', '已加入收藏'],
});
