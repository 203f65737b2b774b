import { FlashList } from '@shopify/flash-list';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { texts } from '@/core/rules/texts';
import { CartRow } from '@/features/cart/CartRow';
import { cartRows, type CartShop } from '@/features/cart/cartRows';
import { checkedState } from '@/features/cart/cartSummary';
import type { CartPage } from '@/features/cart/useCartPage';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { Image } from '@/platform/image';
import { emptyCartAssets } from '@/ui/assets/cart';
import { commerceAssets } from '@/ui/assets/commerce';
import { Check } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  lines: CartLine[];
  disabled: boolean;
  loading: boolean;
  refreshing: boolean;
  onRefresh?: () => void;
  page: Pick<CartPage, 'rowActions' | 'select'>;
};

/** The shops and their lines. */
export function CartList({ lines, disabled, loading, refreshing, onRefresh, page }: Props) {
  return (
    <FlashList
      data={cartRows(lines)}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      renderItem={({ item }) =>
        item.kind === 'shop' ? (
          <ShopHeader shop={item.shop} isFirst={item.isFirst} disabled={disabled} onSelect={page.select} />
        ) : (
          <CartRow line={item.line} disabled={disabled} {...page.rowActions(item.line)} />
        )
      }
      ListEmptyComponent={<EmptyCart loading={loading} />}
      ListFooterComponent={PaymentGuaranteeCard}
      ListFooterComponentStyle={lines.length > 0 && styles.guarantee}
      refreshing={refreshing}
      onRefresh={onRefresh}
      contentContainerStyle={lines.length > 0 ? styles.filled : undefined}
    />
  );
}

type ShopProps = {
  shop: CartShop;
  isFirst: boolean;
  disabled: boolean;
  onSelect(lines: CartLine[], selected: boolean): void;
};

function ShopHeader({ shop: { name, platform, lines }, isFirst, disabled, onSelect }: ShopProps) {
  const t = useTexts(TEXTS);
  const checked = checkedState(lines);
  return (
    <View style={[styles.shop, !isFirst && styles.nextShop]}>
      <Check
        checked={checked}
        label={`Select all from ${name || 'store'}`}
        disabled={disabled}
        onPress={() => onSelect(lines, checked !== true)}
      />
      <Image source={commerceAssets[MARKS.get(platform) ?? 'store']} style={styles.mark} />
      <Text numberOfLines={1} style={styles.shopName}>
        {name || t.products}
      </Text>
    </View>
  );
}

const MARKS = new Map([
  ['JD', 'jd'],
  ['TAOBAO', 'taobao'],
  ['TMALL', 'taobao'],
] as const) as ReadonlyMap<string, 'jd' | 'taobao'>;

function EmptyCart({ loading }: { loading: boolean }) {
  const t = useTexts(TEXTS);
  return (
    <View style={styles.empty}>
      {loading ? (
        <ActivityIndicator color={commerceColors.ink} />
      ) : (
        <>
          <View style={styles.picture}>
            <Image source={emptyCartAssets.fill} style={styles.layer} />
            <Image source={emptyCartAssets.line} style={styles.layer} />
          </View>
          <Text style={styles.emptyTitle}>{t.emptyTitle}</Text>
          <Text style={[ui.body, styles.emptyText]}>{t.emptyText}</Text>
        </>
      )}
    </View>
  );
}

const TEXTS = texts({
  products: ['Products', '商品'],
  emptyTitle: ['Your cart is empty', '购物车是空的'],
  emptyText: ['Add items to your cart to start shopping.', '添加商品到购物车，开始购物。'],
});

const { medium } = commerceFonts;
const { ink, muted, surface, divider } = commerceColors;

const styles = StyleSheet.create({
  filled: { paddingTop: 8, paddingBottom: 24 },
  guarantee: { marginTop: 8 },
  shop: {
    height: 48,
    paddingHorizontal: 16,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: surface,
  },
  nextShop: { height: 56, borderTopWidth: 8, borderColor: divider },
  mark: { width: 16, height: 16 },
  shopName: { flex: 1, ...medium, fontSize: 14, lineHeight: 20, color: ink },
  empty: { minHeight: 240, padding: 16, gap: 12, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute', width: 24, height: 24 },
  emptyTitle: { ...medium, fontSize: 18, lineHeight: 24, color: ink },
  emptyText: { color: muted, textAlign: 'center' },
});
