/*
 * Renders the store section of a product: a header with the marketplace mark, the shop name and a
 * button to enter the store, and below it a shelf of products. MerchantModule draws the header and
 * hands its remaining props to Shelf, which shows one of four states: loading, failed, filled or
 * empty. Nothing is fetched here; the caller supplies the products and both flags, and reacts to
 * the callbacks.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { platformIcon } from '@/features/products/marketplaces';
import { MerchantProducts } from '@/features/reviews/MerchantProducts';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  product: Pick<Product, 'sourcePlatform' | 'shopName'>;
  products: Product[];
  loading: boolean;
  failed: boolean;
  onEnter: () => void;
  onOpen: (product: Product) => void;
  onAdd: (product: Product) => void;
  onRetry: () => void;
};

/**
 * Apart from `product` and `onEnter`, the props travel on as `shelf`, so the header doesn't depend
 * on how the products load.
 */
export function MerchantModule({ product, onEnter, ...shelf }: Props) {
  const text = useTexts(TEXTS);
  // Without a mark the image is left out, and the name, which has `flex: 1`, takes its room.
  const mark = marketplaceMark(product);
  return (
    <View testID="pdp-store" style={styles.section}>
      <View style={styles.header}>
        {mark && <Image source={mark} contentFit="contain" style={styles.mark} />}
        <Text numberOfLines={1} style={[ui.heading, styles.name]}>
          {product.shopName || text.store}
        </Text>
        <Pressable role="button" hitSlop={12} onPress={onEnter} style={styles.enter}>
          <Image source={commerceAssets.enterStore} style={styles.icon} />
          <Text style={ui.link}>{text.enter}</Text>
        </Pressable>
      </View>
      <Shelf {...shelf} />
    </View>
  );
}

/**
 * The order of the checks sets the priority. `loading` wins over `failed`, so a retry shows the
 * spinner even if the caller hasn't reset `failed` yet. Both win over the list: with 3 products
 * and `loading` true, only the spinner appears.
 */
function Shelf({ products, loading, failed, onRetry, ...actions }: Omit<Props, 'product' | 'onEnter'>) {
  const text = useTexts(TEXTS);
  if (loading) {
    return <ActivityIndicator accessibilityLabel="Loading store products" color={commerceColors.ink} style={styles.line} />;
  }
  if (failed) {
    return (
      <Pressable role="button" onPress={onRetry} style={styles.line}>
        <Text style={ui.link}>{text.retry}</Text>
      </Pressable>
    );
  }
  // `actions` holds what is left of the props, `onOpen` and `onAdd`.
  if (products.length > 0) return <MerchantProducts products={products} {...actions} />;
  return <Text style={[ui.muted, styles.line]}>{text.none}</Text>;
}

/** The logo of the marketplace, if the app has one. */
export const marketplaceMark = ({ sourcePlatform }: Pick<Product, 'sourcePlatform'>) =>
  platformIcon(sourcePlatform, commerceAssets.merchantTaobao);

const TEXTS = texts({
  store: ['Store', '店铺'],
  enter: ['Enter Store', '进入店铺'],
  retry: ['Retry store products', '重新加载店铺商品'],
  none: ['No more products are currently available.', '暂无更多在售商品。'],
});

const styles = StyleSheet.create({
  section: { paddingTop: 32, paddingBottom: 24, gap: 16, backgroundColor: commerceColors.surface },
  header: { paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { width: 32, height: 32 },
  name: { flex: 1 },
  enter: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
  line: { paddingHorizontal: 16, paddingVertical: 16 },
});
