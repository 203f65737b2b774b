/*
 * Draws a row with a back or language button at the left, the brand in the middle, and messages
 * and the cart at the right. The language and the cart's count come from their stores, so a page
 * passes only `back` and `title`. Each store is read in the small component that shows its value,
 * so a change there needn't redraw the whole row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { cartCount } from '@/core/state/cart';
import { mobileCartStore, useCommerceStore } from '@/core/state/commerceStores';
import { useAccountStore } from '@/core/state/useStore';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { VELMORA_LOGO_SOURCE } from '@/ui/assets/brand';
import { oneLineTitle, velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { goBack, openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /** Shows a back button, and no language button. */
  back?: boolean;
  /**
   * Shown beside the logo, inside the button that leads to Home. That button's spoken name stays
   * "Velmora home" whatever the title is.
   */
  title?: string;
};

export function VelmoraHeader({ back = false, title = 'Velmora' }: Props) {
  return (
    <View style={styles.row}>
      {back ? <IconButton label="Back" icon="arrow-back" hitSlop={8} onPress={goBack} /> : <LanguageToggle />}
      <Pressable role="button" aria-label="Velmora home" onPress={() => openPage('/')} style={styles.brand}>
        <Image aria-hidden source={VELMORA_LOGO_SOURCE} contentFit="contain" style={styles.mark} />
        <FittedText {...oneLineTitle} style={styles.title}>
          {title}
        </FittedText>
      </Pressable>
      <View style={styles.actions}>
        <IconButton label="Messages" icon="notifications-none" size={23} onPress={() => openPage('/messages')}>
          <View style={styles.dot} />
        </IconButton>
        <CartButton />
      </View>
    </View>
  );
}

function LanguageToggle() {
  const locale = useAccountStore(mobileSessionStore, (state) => state.locale);
  // The name of the current language, not of the one that a press brings. Each locale other than
  // `en-US` is shown as Chinese, and a press then sets `en-US`; from `en-US` it sets `zh-CN`. The
  // name follows the store, so it changes once the store has the new locale.
  const name = locale === 'en-US' ? 'English' : '简体中文';
  // change only the language: sending the currency too would mark it as the customer's choice
  const toggle = () => void mobileSessionStore.getState().setPreferences({ locale: locale === 'en-US' ? 'zh-CN' : 'en-US' });
  return (
    <Pressable role="button" aria-label="Change language" aria-valuetext={name} onPress={toggle} style={styles.language}>
      <MaterialIcon name="language" size={18} color={velmoraColors.ink} />
      <Text maxFontSizeMultiplier={1.3} style={styles.languageName}>
        {name}
      </Text>
      <MaterialIcon name="keyboard-arrow-down" size={16} color={velmoraColors.secondary} />
    </Pressable>
  );
}

function CartButton() {
  // `cartCount` works out the number from the cart's state, so no count is kept here that could
  // differ from the cart.
  const count = useCommerceStore(mobileCartStore, cartCount);
  // An empty cart has neither a badge nor a spoken value. The badge stops at `99+` to stay small,
  // but the spoken value is exact: with 120, the badge shows `99+` and a screen reader gets 120.
  // Keep the comparison `count > 0`: with `count &&`, a zero would be rendered as text outside a
  // `Text`, which React Native doesn't allow.
  return (
    <IconButton label="Cart" value={count > 0 ? String(count) : undefined} icon="shopping-cart" onPress={() => openPage('/cart')}>
      {count > 0 && (
        <View style={styles.badge}>
          <Text allowFontScaling={false} style={styles.badgeText}>
            {count > 99 ? '99+' : count}
          </Text>
        </View>
      )}
    </IconButton>
  );
}

type IconButtonProps = {
  label: string;
  /**
   * A state for screen readers beside the label, such as the cart's count.
   */
  value?: string;
  icon: MaterialIconName;
  size?: number;
  hitSlop?: number;
  onPress: () => void;
  /**
   * Drawn over the icon: the dot and the badge are positioned absolutely within the button.
   */
  children?: ReactNode;
};

function IconButton({ label, value, icon, size = 22, hitSlop, onPress, children }: IconButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-valuetext={value}
      hitSlop={hitSlop}
      onPress={onPress}
      style={styles.iconButton}
    >
      <MaterialIcon name={icon} size={size} color={velmoraColors.ink} />
      {children}
    </Pressable>
  );
}

/**
 * `language` and `actions` have the same minimum width of 92, which keeps the brand centred
 * between them while neither grows. The two action buttons need 76 of it and stand at the right.
 * `title` may shrink, so a long one leaves room for the logo.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, gap: 4, flexDirection: 'row', alignItems: 'center' },
  iconButton: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center' },
  language: { minWidth: 92, height: 38, gap: 3, flexDirection: 'row', alignItems: 'center' },
  languageName: { fontSize: 12, fontWeight: '500', color: velmoraColors.ink },
  brand: { flex: 1, gap: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  mark: { width: 30, height: 30 },
  title: {
    flexShrink: 1,
    fontSize: 20,
    fontWeight: '900',
    fontStyle: 'italic',
    letterSpacing: -0.4,
    color: velmoraColors.ink,
  },
  actions: { minWidth: 92, flexDirection: 'row', justifyContent: 'flex-end' },
  dot: {
    position: 'absolute',
    top: 4,
    right: 5,
    width: 6,
    height: 6,
    borderRadius: 3,
    borderWidth: 1,
    borderColor: velmoraColors.surface,
    backgroundColor: velmoraColors.accent,
  },
  badge: {
    position: 'absolute',
    top: 1,
    right: 0,
    minWidth: 15,
    paddingHorizontal: 3,
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.surface,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  badgeText: { fontSize: 8, lineHeight: 11, fontWeight: '800', color: velmoraColors.ink },
});
