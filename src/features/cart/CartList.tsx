/*
 * Shows the cart as one flat list in which shop headers and cart lines are both rows. `cartRows`
 * builds the rows from the lines, and `isShop` tells the two kinds apart wherever a key, a
 * recycling type or a component is chosen. Rows change nothing themselves: headers and lines call
 * the page, and the new lines come back through the props. Without rows the list shows a spinner
 * or the empty cart, and the payment card follows in either case.
 */
import { FlashList } from '@shopify/flash-list';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { checkoutLineKey } from '@/core/rules/checkoutLines';
import { texts } from '@/core/rules/texts';
import type { CartPage } from '@/features/cart/cartPage';
import { CartRow, type CartRowActions } from '@/features/cart/CartRow';
import { type CartListRow, cartRows, type CartShop, isShop, shopKey } from '@/features/cart/cartRows';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { BuyForMeLink } from '@/features/procurement/BuyForMeLink';
import { Image } from '@/platform/image';
import { emptyCartAssets } from '@/ui/assets/cart';
import { commerceAssets } from '@/ui/assets/commerce';
import { Check } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ListCell } from '@/ui/ListCell';

type Props = {
  lines: CartLine[];
  disabled: boolean;
  /**
   * Has an effect just while there are no rows, when it chooses the spinner over the empty text. A
   * cart with lines stays visible during loading.
   */
  loading: boolean;
  refreshing: boolean;
  /**
   * Without a handler the list offers no pull to refresh.
   */
  onRefresh?: () => void;
  page: CartPage;
};

export function CartList({ lines, disabled, loading, refreshing, onRefresh, page }: Props) {
  // The item type keeps the list from reusing a header's view for a cart line, whose layout is
  // quite different. The padding and the gap above the payment card apply just when there are
  // lines, so the empty state is not shifted.
  return (
    <FlashList
      CellRendererComponent={ListCell}
      data={cartRows(lines)}
      keyExtractor={(row) => (isShop(row) ? row.shop : checkoutLineKey(row))}
      getItemType={rowType}
      renderItem={({ item }) =>
        isShop(item) ? (
          <ShopHeader shop={item} disabled={disabled} page={page} />
        ) : (
          <CartRow line={item} disabled={disabled} {...rowActions(page, item)} />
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

/** `row` can be undefined, because the list also asks about removed rows. */
const rowType = (row?: CartListRow) => (row && isShop(row) ? 'shop' : 'line');

/**
 * Binds one line to the page's methods, so that `CartRow` needs to know neither the page nor how
 * lines are identified. `void` drops the results, because the row's callbacks return nothing.
 */
const rowActions = (page: CartPage, line: CartLine): CartRowActions => ({
  // The line is matched by its key and not by object identity, so the match still holds if the
  // cart has been replaced by new objects. The new value is the opposite of the rendered one: a
  // selected line passes `false`.
  onSelect: () => void page.select((other) => checkoutLineKey(other) === checkoutLineKey(line), !line.selected),
  onQuantity: (quantity) => void page.setQuantity(line, quantity),
  // `CartToast` uses the kind to pick its text. Clearing the failure in the same call keeps an
  // older error from staying next to the new message.
  onBoundary: (quantityResult) => page.show({ quantityResult, failure: undefined }),
  onRemove: () => void page.remove(line),
  onEdit: () => void page.changeOption(line),
  onFavorite: () => void page.save(line),
  onShare: () => page.show({ shared: line }),
  onSimilar: () => void page.findSimilar(line),
});

/**
 * The check acts on the lines whose `shopKey` equals this header's key. If `checked` is anything
 * but `true`, a press selects all of them; a fully selected shop is deselected.
 */
function ShopHeader({ shop, disabled, page }: { shop: CartShop; disabled: boolean; page: CartPage }) {
  const t = useTexts(TEXTS);
  // `name` can be empty, in which case the header falls back to a general title and the check's
  // label to "store".
  const { name, platform, checked, isFirst } = shop;
  return (
    <View style={[styles.shop, !isFirst && styles.nextShop]}>
      <Check
        checked={checked}
        label={`Select all from ${name || 'store'}`}
        disabled={disabled}
        onPress={() => void page.select((line) => shopKey(line) === shop.shop, checked !== true)}
      />
      <Image source={commerceAssets[MARKS.get(platform) ?? 'store']} style={styles.mark} />
      <Text numberOfLines={1} style={styles.shopName}>
        {name || t.products}
      </Text>
    </View>
  );
}

/**
 * Two platforms share one mark: both TAOBAO and TMALL give 'taobao'. A platform that is not listed
 * gets the 'store' mark. The cast widens the key type to `string`, since `get` on the literal map
 * would reject an arbitrary platform.
 */
const MARKS = new Map([
  ['JD', 'jd'],
  ['TAOBAO', 'taobao'],
  ['TMALL', 'taobao'],
] as const) as ReadonlyMap<string, 'jd' | 'taobao'>;

/**
 * While loading, the lines may still arrive, so the spinner takes the place of the text that calls
 * the cart empty.
 */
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
          <BuyForMeLink />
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

/**
 * In `nextShop` the border counts towards the height: 56 minus the 8 point band leaves 48, the
 * same as the first header. The two `layer` images are absolute and have no offsets, so the
 * centring of `picture` stacks them on each other.
 */
const styles = StyleSheet.create({
  filled: { paddingTop: 8, paddingBottom: 24 },
  guarantee: { marginTop: 8 },
  shop: {
    minHeight: 48,
    paddingHorizontal: 16,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: surface,
  },
  nextShop: { minHeight: 56, borderTopWidth: 8, borderColor: divider },
  mark: { width: 16, height: 16 },
  shopName: { flex: 1, ...medium, fontSize: 14, lineHeight: 20, color: ink },
  empty: { minHeight: 240, padding: 16, gap: 12, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute', width: 24, height: 24 },
  emptyTitle: { ...medium, fontSize: 18, lineHeight: 24, color: ink },
  emptyText: { color: muted, textAlign: 'center' },
});
