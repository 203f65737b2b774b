/*
 * Draws the brand bar: a button with the current marketplace's icon and name, and a share button
 * at the right. It keeps no state, and both taps go to the caller. What the brand button does is
 * therefore the caller's choice: the platform menu passes its own `onClose` as `onMenu`, so there
 * the same button closes.
 */
import { StyleSheet, View } from 'react-native';
import { BRAND_ROW_HEIGHT } from '@/features/home/feed/feedRows';
import type { HomePlatform } from '@/features/products/marketplaces';
import { FittedText } from '@/platform/fittedText';
import { homeAssets } from '@/ui/assets/home';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = { platform: HomePlatform; onMenu(): void; onShare(): void };

/** The name of the current marketplace. It opens the menu of marketplaces. */
export function HomeBrandRow({ platform, onMenu, onShare }: Props) {
  // `VELMORA` stands for no single marketplace. Its name is drawn as a picture instead of text, so
  // the button's label has to name the platform for screen readers.
  const isOwn = platform.id === 'VELMORA';
  // Customers who asked for less motion get the still picture.
  const artwork = useReducedMotion() ? homeAssets.shareStill : homeAssets.share;
  return (
    <View style={styles.row}>
      <Pressable role="button" aria-label={`Choose shopping platform, ${platform.label}`} onPress={onMenu} style={styles.brand}>
        <View style={[styles.icon, isOwn && styles.disc]}>
          <RecoverableAssetImage source={platform.brandIcon} contentFit="contain" style={styles.icon} />
        </View>
        {isOwn ? (
          <RecoverableAssetImage source={homeAssets.wordmark} contentFit="contain" style={styles.wordmark} />
        ) : (
          <FittedText style={styles.label}>{platform.label}</FittedText>
        )}
        <RecoverableAssetImage source={homeAssets.dropdown} style={styles.dropdown} />
      </Pressable>
      <Pressable role="button" aria-label="Share and earn" onPress={onShare} style={styles.share}>
        <RecoverableAssetImage source={artwork} contentFit="contain" contentPosition="right" style={styles.artwork} />
      </Pressable>
    </View>
  );
}

/**
 * Both buttons take the full row height. The share button has a fixed width of 100, while the
 * brand and its label may shrink, so a long name gives way first.
 */
const styles = StyleSheet.create({
  row: {
    height: BRAND_ROW_HEIGHT,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    backgroundColor: homeColors.surface,
  },
  brand: { height: BRAND_ROW_HEIGHT, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 32, height: 32 },
  disc: { borderRadius: 16, backgroundColor: homeColors.accent },
  wordmark: { width: 104, height: 21 },
  label: { flexShrink: 1, ...homeFonts.semibold, fontSize: 20, lineHeight: 28, color: homeColors.ink },
  dropdown: { width: 16, height: 16 },
  share: { width: 100, height: BRAND_ROW_HEIGHT },
  artwork: { flex: 1 },
});
