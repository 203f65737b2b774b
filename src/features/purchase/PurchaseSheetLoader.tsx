/*
 * Loads the code of the purchase sheet on demand and shows a simple sheet with a spinner or an
 * error until it can take over. Two things have to arrive, in either order: the product, which
 * `purchase` loads, and the script, which `useLoad` imports. The simple sheet goes away when
 * `isOpen` is set and the script is there.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { ProductPurchase } from '@/features/purchase/useProductPurchase';
import type { PurchaseProps } from '@/features/purchase/usePurchase';
import { Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';

/** Replaced only in tests. */
export type PurchaseTools = Pick<PurchaseProps, 'cartStore' | 'sessionStore' | 'repository' | 'contentRepository'>;

type Props = PurchaseTools & Pick<PurchaseProps, 'loginReturnTo' | 'onAdded'> & { purchase: ProductPurchase };

const TEXTS = texts({
  title: ['Choose options', '选择规格'],
  loading: ['Loading product options', '正在加载商品规格'],
  failed: ['Could not load product options. Try again.', '无法加载商品规格，请重试。'],
});

/** Shown until the product and its options are loaded. */
export function PurchaseSheetLoader(props: Props) {
  const { purchase } = props;
  const { item, isOpen, close } = purchase;
  const copy = useTexts(TEXTS);
  // `item` is `null` until a product is picked, and that keeps the import from starting.
  const script = useLoad(['purchase-sheet'], loadSheet, { enabled: item !== null, isPublic: true });
  const PurchaseSheet = script.data?.ProductPurchaseSheet;
  // Both failures show the same message, so the customer needn't know which part is missing.
  const failed = purchase.failed || script.failed;
  // Repeats only what failed. If the script is there and the product isn't, just the product is
  // requested again; if both failed, one press restarts both.
  const retry = () => {
    if (script.failed) script.retry();
    if (purchase.failed) void purchase.retry();
  };
  return (
    <>
      <Sheet visible={item !== null && !(isOpen && PurchaseSheet)} title={copy.title} onClose={close}>
        <View style={styles.body}>
          <Text style={[ui.body, styles.title]}>{item?.title}</Text>
          {failed ? (
            <Notice message={copy.failed} onRetry={retry} />
          ) : (
            <ActivityIndicator accessibilityLabel={copy.loading} color={commerceColors.ink} style={styles.spinner} />
          )}
        </View>
      </Sheet>
      {PurchaseSheet && <PurchaseSheet {...props} />}
    </>
  );
}

/** Called at the first press, because the first screen doesn't need it. */
const loadSheet = () => import('@/features/purchase/ProductPurchaseSheet');

const styles = StyleSheet.create({
  body: { minHeight: 160 },
  title: { paddingHorizontal: 16, textAlign: 'center' },
  spinner: { height: 120 },
});
