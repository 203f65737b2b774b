/*
 * Draws a small dot and animates its vertical offset in an endless loop. When reduced motion or
 * the page's visibility changes, the effect ends the old loop and starts a new one only if both
 * allow it.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { useInFront } from '@/ui/hooks/useInFront';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

/**
 * The pause between two jumps, in milliseconds.
 */
const REST = 1280;
/**
 * React Native has no native animation driver on the web.
 */
const useNativeDriver = Platform.OS !== 'web';

/** The dot of the second step. It jumps from time to time, but only while the page is visible. */
export function SecondStep() {
  // Created once and kept, so that the loop and the view share one value over all renders.
  const [height] = useState(() => new Animated.Value(0));
  const isStill = useReducedMotion();
  const isInFront = useInFront();
  const hops = !isStill && isInFront;
  useEffect(() => {
    if (!hops) return undefined;
    // The dot is lifted by 8 almost at once, and the low damping lets it swing past 0 before it
    // rests. isInteraction is off because an endless loop would otherwise hold up work that waits
    // for animations to end.
    const hop = Animated.sequence([
      Animated.timing(height, { toValue: -8, duration: 1, useNativeDriver, isInteraction: false }),
      Animated.spring(height, { toValue: 0, stiffness: 150, damping: 9, useNativeDriver, isInteraction: false }),
      Animated.delay(REST),
    ]);
    const loop = Animated.loop(hop);
    loop.start();
    return () => {
      loop.stop();
      // A loop stopped in the middle of a jump would leave the dot in the air.
      height.setValue(0);
    };
  }, [height, hops]);
  return (
    <Animated.View style={{ transform: [{ translateY: height }] }}>
      <Image source={commerceAssets.secondStep} style={styles.dot} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ dot: { width: 16, height: 16 } });
