/*
 * Draws the title bar of the cart with buttons for search, messages and a menu. The first two
 * navigate at once, while the third opens a sheet whose actions close it and then navigate.
 * Whether that sheet is open is the one piece of state held here.
 */
import { type Href } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { cartAssets } from '@/ui/assets/cart';
import { Action } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

export function CartHeader() {
  const t = useTexts(TEXTS);
  // The inset pads the outer band and not the bar, so the surface colour reaches the top edge and
  // the bar keeps its height. With an inset of 47 the band is 47 + 44 = 91 points high.
  const { top } = useSafeAreaInsets();
  const [isOpen, setOpen] = useState(false);
  // Called during render, this returns the press handler. Nothing closes or opens until that
  // handler runs.
  const closeAndOpen = (path: Href) => () => {
    // The header can stay mounted under the page that opens, so a sheet left open would still be
    // there on return.
    setOpen(false);
    openPage(path);
  };
  return (
    <View style={[styles.band, { paddingTop: top }]}>
      <View style={styles.bar}>
        <Text role="heading" numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
          {t.title}
        </Text>
        <HeaderButton icon="search" label={t.search} onPress={() => openPage('/search')} />
        <HeaderButton icon="notifications" label={t.notifications} onPress={() => openPage('/messages')} />
        <HeaderButton icon="more" label={t.options} onPress={() => setOpen(true)} />
      </View>
      <Sheet visible={isOpen} title={t.options} onClose={() => setOpen(false)}>
        <View style={styles.options}>
          <Action label={t.orders} onPress={closeAndOpen('/orders')} />
          <Action label={t.favorites} onPress={closeAndOpen('/wishlist')} />
          <Action label={t.shop} onPress={closeAndOpen('/')} />
        </View>
      </Sheet>
    </View>
  );
}

type ButtonProps = { icon: 'search' | 'notifications' | 'more'; label: string; onPress(): void };

/**
 * The button contains nothing but an image, so `label` is what a screen reader has to announce.
 */
const HeaderButton = ({ icon, label, onPress }: ButtonProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={styles.button}>
    <Image source={cartAssets[icon]} contentFit="contain" style={styles.icon} />
  </Pressable>
);

const TEXTS = texts({
  title: ['Shopping Cart', '购物车'],
  search: ['Search products', '搜索商品'],
  notifications: ['Notifications', '消息'],
  options: ['Cart options', '购物车菜单'],
  orders: ['My orders', '我的订单'],
  favorites: ['Favorites', '我的收藏'],
  shop: ['Continue shopping', '继续购物'],
});

/**
 * The icon sits centred in a wider button, with (40 - 24) / 2 = 8 points on each side. Together
 * with the bar's right padding of 6, the last icon ends 14 points from the edge.
 */
const styles = StyleSheet.create({
  band: { backgroundColor: commerceColors.surface },
  bar: { height: 44, paddingLeft: 16, paddingRight: 6, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...commerceFonts.medium, fontSize: 20, lineHeight: 28, color: commerceColors.ink },
  button: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
  options: { padding: 16, gap: 12 },
});
