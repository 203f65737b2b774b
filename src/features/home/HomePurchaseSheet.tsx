/*
 * Opens a sheet for one product and requests its details by slug, with a spinner during the wait
 * and a notice with a retry on failure.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import { Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';

/**
 * `item` supplies both the slug for the request and the title, so the title can be read before the
 * request ends.
 */
type Props = {
  item: Product;
  catalog: Pick<CatalogRepository, 'getBySlug'>;
  zh: boolean;
  onClose(): void;
};

/**
 * Both languages need the same keys, because `copy` is read without a fallback.
 */
const COPY = {
  en: {
    title: 'Choose options',
    loading: 'Loading product options',
    failed: 'Could not load product options. Try again.',
  },
  zh: { title: '选择规格', loading: '正在加载商品规格', failed: '无法加载商品规格，请重试。' },
};

/** A tile knows a product's price and picture; what it can be ordered in has to be fetched first. */
export function HomePurchaseSheet({ item, catalog, zh, onClose }: Props) {
  const copy = COPY[zh ? 'zh' : 'en'];
  // The slug is part of the key, so each product has a load of its own. `retry` runs the request
  // again from the notice.
  const product = useLoad(['product', item.slug], () => catalog.getBySlug(item.slug), { isPublic: true });
  return (
    <Sheet visible title={copy.title} onClose={onClose}>
      <View style={styles.body}>
        <Text style={[ui.body, styles.title]}>{item.title}</Text>
        {product.failed ? (
          <Notice message={copy.failed} onRetry={product.retry} />
        ) : (
          <ActivityIndicator aria-label={copy.loading} color={commerceColors.ink} style={styles.spinner} />
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { minHeight: 160 },
  title: { paddingHorizontal: 16, textAlign: 'center' },
  spinner: { height: 120 },
});
