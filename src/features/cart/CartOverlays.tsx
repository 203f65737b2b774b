import { CartEmptyShortcuts } from '@/features/cart/CartEmptyShortcuts';
import { ShareSheet } from '@/features/cart/ShareSheet';
import { SimilarProducts } from '@/features/cart/SimilarProducts';
import type { CartPage } from '@/features/cart/useCartPage';
import { ProductPurchaseSheet } from '@/features/purchase/ProductPurchaseSheet';
import type { PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import { useLanguage } from '@/ui/hooks/useTexts';

type Props = { page: CartPage; isEmpty: boolean; tools: PurchaseTools };

/** What opens over the cart. */
export function CartOverlays({ page, isEmpty, tools }: Props) {
  const { changes, purchase, say } = page;
  const { turn, line } = page.sheet;
  const change = line && {
    initialLine: line,
    onSave: (changed: Parameters<typeof changes.replace>[1]) => changes.replace(line, changed),
  };
  return (
    <>
      <CartEmptyShortcuts visible={page.isEmptied && isEmpty} page={page} />
      <SimilarProducts page={page} />
      <ProductPurchaseSheet
        key={turn}
        {...tools}
        {...change}
        purchase={purchase}
        zh={useLanguage() === 'zh'}
        onAdded={() => line ?? say('added')}
      />
      <ShareSheet page={page} />
    </>
  );
}
