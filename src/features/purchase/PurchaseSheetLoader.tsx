import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { ProductPurchase } from '@/features/purchase/useProductPurchase';
import type { PurchaseProps } from '@/features/purchase/usePurchase';
import { Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';

/** What the sheet buys with; the app's own unless a test says otherwise. */
export type PurchaseTools = Pick<PurchaseProps, 'cartStore' | 'sessionStore' | 'repository' | 'contentRepository'>;

type Props = PurchaseTools & { purchase: ProductPurchase; zh: boolean; onAdded(): void };

const COPY = {
  en: {
    title: 'Choose options',
    loading: 'Loading product options',
    failed: 'Could not load product options. Try again.',
  },
  zh: { title: '选择规格', loading: '正在加载商品规格', failed: '无法加载商品规格，请重试。' },
};

/** Stands in for the purchase sheet until the product's options are there. */
export function PurchaseSheetLoader(props: Props) {
  const { purchase, zh } = props;
  const { item, isOpen, close } = purchase;
  const copy = COPY[zh ? 'zh' : 'en'];
  // Nothing of it is needed before the first press, so a browser fetches its script only then.
  const load = () => import('@/features/purchase/ProductPurchaseSheet');
  const script = useLoad(['purchase-sheet'], load, { enabled: item !== null, isPublic: true });
  const PurchaseSheet = script.data?.ProductPurchaseSheet;
  const failed = purchase.failed || script.failed;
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
      {PurchaseSheet && <PurchaseSheet {...props} loginReturnTo="/" />}
    </>
  );
}

const styles = StyleSheet.create({
  body: { minHeight: 160 },
  title: { paddingHorizontal: 16, textAlign: 'center' },
  spinner: { height: 120 },
});
