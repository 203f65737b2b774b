/*
 * Covers the screen with a list of shortcuts to other pages, an undo bar and, if an action failed,
 * a notice with a retry. The caller decides when it is visible, and the component keeps no state
 * of its own: closing goes through `page.show`, and the undo bar and the notice read the shared
 * page state. The shortcut names tie the parts together, since one name picks the label, the
 * detail text and the icon.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { UndoBar } from '@/features/cart/CartMessages';
import { FailureNotice } from '@/features/cart/CartNotices';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { Image } from '@/platform/image';
import { cartShortcutAssets } from '@/ui/assets/cart';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = { visible: boolean; page: CartPage; state: CartPageState };

/** Shown after the customer has emptied the cart: other pages to open, and an undo. */
export function CartEmptyShortcuts({ visible, page, state }: Props) {
  const t = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  // `CartNotices` shows this same failure with the same retry, but this surface fills the screen,
  // so the notice is repeated here.
  const { failure } = state;
  // Clears the flag that `CartOverlays` turns into `visible`. The removal itself is left alone, so
  // closing is not the same as undoing.
  const close = () => page.show({ isEmptied: false });
  return (
    <ModalSurface label={t.title} visible={visible} onClose={close} enter="slide" place="full" backdrop={commerceColors.surface}>
      <View style={ui.page}>
        <CommerceHeader title={t.title} titleStyle={styles.title} onBack={close} />
        {failure && <FailureNotice failure={failure} onRetry={failure.retry} />}
        <Text style={[ui.muted, styles.hint]}>{t.hint}</Text>
        {SHORTCUTS.map(({ name, href }) => (
          <Pressable
            key={name}
            role="button"
            aria-label={t[name]}
            aria-valuetext={t.details[name]}
            onPress={() => {
              // Close before navigating. Otherwise the flag would stay true, and the surface would
              // still be open when the customer comes back to an empty cart.
              close();
              openPage(href);
            }}
            style={styles.shortcut}
          >
            <Image source={cartShortcutAssets[name]} tintColor={commerceColors.ink} style={styles.icon} />
            <View>
              <Text style={styles.name}>{t[name]}</Text>
              <Text style={styles.detail}>{t.details[name]}</Text>
            </View>
          </Pressable>
        ))}
        <View style={[styles.undo, { bottom }]}>
          <UndoBar {...state} onUndo={page.undo} />
        </View>
      </View>
    </ModalSurface>
  );
}

/**
 * `as const` keeps each name a literal type, which lets it index the texts, the details and the
 * icons. A new entry therefore needs a label, a detail in both languages and an image. The name is
 * also the React key, so it must be unique.
 */
const SHORTCUTS = [
  { name: 'warehouse', href: '/warehouse' },
  { name: 'search', href: '/search' },
  { name: 'wishlist', href: '/wishlist' },
  { name: 'orders', href: '/orders' },
] as const;

/**
 * `details` pairs two whole objects, one per language, where the other entries pair two strings.
 * Both objects need the same keys as `SHORTCUTS`.
 */
const TEXTS = texts({
  title: ['Cart', '购物车'],
  hint: ['Add a product to your cart or pick one of the shortcuts.', '添加商品到购物车，或选择以下快捷入口。'],
  warehouse: ['Browse warehouse', '浏览仓库'],
  search: ['Search products', '搜索商品'],
  wishlist: ['Wishlist', '我的收藏'],
  orders: ['Track orders', '跟踪订单'],
  details: [
    {
      warehouse: "See what's in stock now",
      search: 'Find items by name or SKU',
      wishlist: 'Saved items you can add later',
      orders: 'Follow packing and delivery',
    },
    {
      warehouse: '查看当前库存',
      search: '按名称或 SKU 查找商品',
      wishlist: '稍后购买已收藏商品',
      orders: '查看打包与配送进度',
    },
  ],
});

/**
 * `undo` has no `bottom` here because the component adds it from the safe area inset at render
 * time.
 */
const styles = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 28 },
  hint: { padding: 16 },
  shortcut: {
    minHeight: 56,
    paddingHorizontal: 16,
    paddingVertical: 8,
    gap: 16,
    flexDirection: 'row',
    alignItems: 'center',
  },
  icon: { width: 24, height: 24 },
  name: { ...commerceFonts.medium, fontSize: 14, lineHeight: 21, color: commerceColors.ink },
  detail: { ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: commerceColors.secondary },
  undo: { position: 'absolute', left: 4, right: 4 },
});
