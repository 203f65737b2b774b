/*
 * Fills its parent with the brand colour, a logo and a slogan while the app is loading. Logo and
 * slogan are placed independently of each other, one from the top and one from the bottom. Screen
 * readers get the whole page as one element, "Loading Velmora", instead of its parts.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

/** Covers the app until it can be shown. Its text must not need our fonts, which may not be loaded yet. */
export function BrandSplash() {
  // Customers who asked their phone for less motion get the still picture.
  const reduced = useReducedMotion();
  return (
    <View aria-label="Loading Velmora" accessible style={styles.page}>
      <Image source={reduced ? authAssets.splashStill : authAssets.splash} contentFit="contain" style={styles.logo} />
      <View style={styles.slogan}>
        <Image source={authAssets.lightning} style={styles.lightning} />
        <Text maxFontSizeMultiplier={1.1} style={styles.text}>
          Pennies on the Dollar
        </Text>
      </View>
    </View>
  );
}

/**
 * The logo's distance is a share of the height and the slogan's is fixed, so on a taller screen
 * the space between them grows. The text may grow by only a tenth with the system font size, which
 * keeps the slogan close to its designed shape.
 */
const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, backgroundColor: velmoraColors.accent },
  logo: { position: 'absolute', top: '38.56%', alignSelf: 'center', width: 282, height: 100 },
  slogan: {
    position: 'absolute',
    bottom: 90.37,
    alignSelf: 'center',
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
  },
  lightning: { width: 17.9994, height: 21.9984 },
  text: {
    ...velmoraFonts.logo,
    fontSize: 24,
    lineHeight: 28,
    letterSpacing: -0.24,
    color: '#000000',
    transform: [{ skewX: '-18deg' }, { scaleY: 0.95 }],
  },
});
