/*
 * Draws a country's flag in a small frame that cuts off whatever sticks out. The United States
 * have their own picture for each shape; other codes are looked up in the shared flag map.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import { countryFlags } from '@/ui/assets/flags';

/** The flag of a region, as a small rectangle or in a circle. */
export function CountryFlag({ code, round = false }: { code: string; round?: boolean }) {
  // False for other countries, so it selects both the picture and its size below.
  const american = code === 'US' && (round ? authAssets.usRoundFlag : authAssets.usFlag);
  return (
    <View aria-hidden style={round ? styles.circle : styles.box}>
      <Image
        source={american || countryFlags.get(code)}
        contentFit={round ? 'cover' : 'contain'}
        style={american ? (round ? styles.americanCircle : styles.americanBox) : round ? styles.inCircle : styles.inBox}
      />
    </View>
  );
}

/**
 * Centres the picture and trims it evenly: a 26 by 26 picture in the box of 26 by 19 loses 3.5
 * points at the top and bottom.
 */
const clipped = { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  circle: { ...clipped, width: 24, height: 24, borderRadius: 12 },
  box: { ...clipped, width: 26, height: 19, borderRadius: 2 },
  inCircle: { width: 24, height: 24 },
  inBox: { width: 26, height: 26 },
  americanCircle: { width: 45.6005, height: 24.0002 },
  americanBox: { width: 26, height: 19 },
});
