/*
 * Draws the frame around a designed state: a header that is a mere picture, and a bottom bar whose
 * tabs do open pages. The bar is told which tab to mark and how high the safe area at the bottom
 * is; it reads neither itself. It lies over the content at the lower edge, so whoever uses it must
 * leave room for it.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { VelmoraStatePage } from '@/features/states/statePages';
import { Image } from '@/platform/image';
import { VELMORA_LOGO_SOURCE } from '@/ui/assets/brand';
import { velmoraColors } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** A picture of the app's header. Nothing in it can be pressed. */
export const StateHeader = () => (
  <View style={styles.header}>
    <Text numberOfLines={1} style={styles.side}>
      🇺🇸 United States
    </Text>
    <Image aria-hidden source={VELMORA_LOGO_SOURCE} contentFit="contain" style={styles.logo} />
    <Text style={styles.name}>Velmora</Text>
    <View style={styles.icons}>
      <MaterialIcon name="notifications-none" size={22} color={velmoraColors.ink} />
      <MaterialIcon name="shopping-cart" size={22} color={velmoraColors.ink} />
    </View>
  </View>
);

/**
 * The ids are compared with a state's nav, so the two sets of names must stay in step. The
 * constant assertion keeps icon names and paths as literal types instead of plain strings.
 */
const ITEMS = [
  { id: 'home', label: 'Home', icon: 'home', href: '/' },
  { id: 'warehouse', label: 'Warehouse', icon: 'inventory-2', href: '/warehouse' },
  { id: 'affiliate', label: 'Affiliate', icon: 'hub', href: '/affiliate' },
  { id: 'cart', label: 'Cart', icon: 'shopping-cart', href: '/cart' },
  { id: 'me', label: 'Me', icon: 'person-outline', href: '/account' },
] as const;

/**
 * The bar is 57 for the tabs, 1 for the border and at least 4 below: 62 without a safe area, 92
 * with one of 34. StateSheet computes the same height for its margin, so both have to change
 * together.
 */
export const StateBottomNav = ({ active, bottom }: { active: VelmoraStatePage['nav']; bottom: number }) => (
  <View role="tablist" style={[styles.bar, { paddingBottom: Math.max(bottom, 4) }]}>
    {ITEMS.map(({ id, label, icon, href }) => {
      // An id that matches no entry leaves the tabs unmarked.
      const isActive = id === active;
      return (
        <Pressable
          key={id}
          role="tab"
          aria-label={label}
          aria-selected={isActive}
          onPress={() => openPage(href)}
          style={styles.item}
        >
          <MaterialIcon name={icon} size={21} color={isActive ? accentPressed : secondary} />
          <Text maxFontSizeMultiplier={1.3} style={[styles.label, isActive && styles.active]}>
            {label}
          </Text>
        </Pressable>
      );
    })}
  </View>
);

const { accentPressed, border, ink, secondary, surface } = velmoraColors;

/**
 * In the header, side and icons both have flex 1 and take equal widths, which keeps the logo and
 * name in the middle however long the text on the left is.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 54,
    paddingHorizontal: 16,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: border,
    backgroundColor: surface,
  },
  side: { flex: 1, fontSize: 12, color: ink },
  logo: { width: 28, height: 28 },
  name: { fontSize: 18, fontWeight: '900', fontStyle: 'italic', color: ink },
  icons: { flex: 1, gap: 12, flexDirection: 'row', justifyContent: 'flex-end' },
  bar: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: border,
    backgroundColor: 'rgba(255,255,255,0.98)',
  },
  // with the border as high as the space that a sheet leaves for the bar
  item: { flex: 1, minHeight: 57, gap: 2, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 9, lineHeight: 12, color: secondary },
  active: { fontWeight: '700', color: accentPressed },
});
