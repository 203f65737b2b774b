/*
 * Shows a welcome picture for one second and then opens the location page. The picture is a
 * component of its own, so it can be drawn without starting the timer.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import { velmoraColors } from '@/ui/brand/tokens';
import { startWith } from '@/ui/navigation/openPage';

export function LaunchIllustrationScreen() {
  useEffect(() => {
    const timer = setTimeout(() => startWith('/onboarding/location'), 1000);
    // Without this, leaving within the second would still send the customer to the location page.
    return () => clearTimeout(timer);
  }, []);
  return <LaunchIllustration />;
}

export const LaunchIllustration = () => (
  <View accessible aria-label="Welcome to Velmora" style={styles.page}>
    <Image source={authAssets.launchIllustration} contentFit="contain" style={styles.picture} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: velmoraColors.accent },
  picture: { width: 267, height: 291 },
});
