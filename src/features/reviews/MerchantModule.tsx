import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { MerchantProducts } from '@/features/reviews/MerchantProducts';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { homePlatforms } from '@/ui/commerce/homeTables';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';

type Props = {
  product: Pick<Product, 'sourcePlatform' | 'shopName'>;
  products: Product[];
  loading: boolean;
  failed: boolean;
  zh: boolean;
  onEnter: () => void;
  onOpen: (product: Product) => void;
  onAdd: (product: Product) => void;
  onRetry: () => void;
};

/** The shop behind a product, and what else it sells. */
export function MerchantModule({ product, zh, onEnter, ...shelf }: Props) {
  const mark = markOf(product);
  return (
    <View testID="pdp-store" style={styles.section}>
      <View style={styles.header}>
        {mark && <Image source={mark} contentFit="contain" style={styles.mark} />}
        <Text numberOfLines={1} style={[ui.heading, styles.name]}>
          {product.shopName || (zh ? '店铺' : 'Store')}
        </Text>
        <Pressable role="button" hitSlop={12} onPress={onEnter} style={styles.enter}>
          <Image source={commerceAssets.enterStore} style={styles.icon} />
          <Text style={ui.link}>{zh ? '进入店铺' : 'Enter Store'}</Text>
        </Pressable>
      </View>
      <Shelf {...shelf} zh={zh} />
    </View>
  );
}

function Shelf({ products, loading, failed, zh, onRetry, ...actions }: Omit<Props, 'product' | 'onEnter'>) {
  if (loading) {
    return <ActivityIndicator accessibilityLabel="Loading store products" color={commerceColors.ink} style={styles.line} />;
  }
  if (failed) {
    return (
      <Pressable role="button" onPress={onRetry} style={styles.line}>
        <Text style={ui.link}>{zh ? '重新加载店铺商品' : 'Retry store products'}</Text>
      </Pressable>
    );
  }
  if (products.length > 0) return <MerchantProducts products={products} {...actions} />;
  return (
    <Text style={[ui.muted, styles.line]}>{zh ? '暂无更多在售商品。' : 'No more products are currently available.'}</Text>
  );
}

function markOf({ sourcePlatform }: Props['product']) {
  const code = sourcePlatform?.toUpperCase();
  return code === 'TAOBAO' ? commerceAssets.merchantTaobao : homePlatforms.find(({ id }) => id === code)?.icon;
}

const styles = StyleSheet.create({
  section: { paddingTop: 32, paddingBottom: 24, gap: 16, backgroundColor: commerceColors.surface },
  header: { paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { width: 32, height: 32 },
  name: { flex: 1 },
  enter: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
  line: { paddingHorizontal: 16, paddingVertical: 16 },
});
