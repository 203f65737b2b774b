/*
 * Shows five beating points over a photo, and below them a status line whose turning spinner is
 * the cancel button. `useMotion` owns two animated values: `pulse` drives the points through
 * `pulsing`, and `spin` turns the spinner. Its effect starts both loops and stops them when the
 * cover goes away or the customer's motion setting changes. The height of the status line is
 * exported, so that the photo behind can end where that line begins.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/** The height of the line below the photo. */
export const STATUS_HEIGHT = 90;

/** Covers a photo while the assistant looks at it. */
export function PhotoRecognitionMotion({ onCancel }: { onCancel(): void }) {
  const text = useTexts(TEXTS);
  const { pulse, spin } = useMotion();
  // A `spin` of 0.25 gives 90 degrees. Since 0 and 360 degrees look the same, the jump back to 0
  // after a turn can't be seen.
  const rotate = spin.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <View testID="photo-recognition-animation" style={styles.cover}>
      <View style={styles.field}>
        {POINTS.map(({ left, top, isLarge }) => (
          <Animated.View key={left} style={[styles.point, { left, top }, pulse && pulsing(pulse, isLarge)]}>
            <Image
              source={isLarge ? searchAssets.scanPointLarge : searchAssets.scanPoint}
              style={isLarge ? styles.large : styles.small}
            />
          </Animated.View>
        ))}
      </View>
      <View style={styles.status}>
        <Text accessibilityLiveRegion="polite" style={styles.text}>
          {text.recognising}
        </Text>
        <Pressable role="button" aria-label={text.cancel} onPress={onCancel} style={styles.cancel}>
          <Animated.View style={{ transform: [{ rotate }] }}>
            <Image source={searchAssets.recognitionSpinner} tintColor={searchColors.iconOnDark} style={styles.spinner} />
          </Animated.View>
        </Pressable>
      </View>
    </View>
  );
}

/** `pulse` goes from 0 to 1 and back. It is missing for customers who want less motion. */
function useMotion() {
  const isStill = useReducedMotion();
  // Created once and kept in state. New values on each render would restart the effect below,
  // which depends on them, and the motion would never get going.
  const [{ pulse, spin }] = useState(() => ({ pulse: new Animated.Value(0), spin: new Animated.Value(0) }));
  useEffect(() => {
    // Comes before the check for less motion, so that switching the setting on in the middle of a
    // turn leaves the spinner upright.
    pulse.setValue(0);
    spin.setValue(0);
    if (isStill) return undefined;
    // 700 ms in one direction, so a full beat there and back takes 1400 ms. The easing slows down
    // at both ends, which hides the turn.
    const beat = (toValue: number) => move(pulse, toValue, 700, Easing.inOut(Easing.sin));
    // Without a number of iterations these loops run until they are stopped. A beat ends at 0,
    // where the next one begins. The spinner is linear, since easing would make it stutter once
    // per turn.
    const loops = [Animated.loop(Animated.sequence([beat(1), beat(0)])), Animated.loop(move(spin, 1, 1000, Easing.linear))];
    for (const loop of loops) loop.start();
    return () => {
      for (const loop of loops) loop.stop();
    };
  }, [isStill, pulse, spin]);
  // `spin` is returned in both cases, because the spinner stays visible as the cancel button.
  // Without motion it rests at 0.
  return { pulse: isStill ? undefined : pulse, spin };
}

/**
 * An endless animation that counted as an interaction would hold up work that waits for
 * interactions to end. The web has no native driver, so there the animation runs in JavaScript.
 */
const move = (value: Animated.Value, toValue: number, duration: number, easing: (time: number) => number) =>
  Animated.timing(value, { toValue, duration, easing, isInteraction: false, useNativeDriver: Platform.OS !== 'web' });

/** The large points are bright while the small ones are pale. */
function pulsing(pulse: Animated.Value, isLarge: boolean) {
  // At `pulse` 0 a small point has opacity 1 and scale 1.2, a large one 0.4 and 0.8. At 0.5 both
  // have 0.7 and 1, and at 1 they have swapped.
  const between = (bright: number, pale: number) =>
    pulse.interpolate({ inputRange: [0, 1], outputRange: isLarge ? [pale, bright] : [bright, pale] });
  return { opacity: between(1, 0.4), transform: [{ scale: between(1.2, 0.8) }] };
}

/**
 * Shares of the field, so the pattern fits photos of different sizes. `left` is also the React key
 * and must differ between points. `as const` keeps the percentages as literals, which the style
 * types ask for.
 */
const POINTS = [
  { left: '19.9%', top: '15.8%', isLarge: false },
  { left: '50.2%', top: '29.1%', isLarge: true },
  { left: '80.1%', top: '43.7%', isLarge: false },
  { left: '24.4%', top: '68%', isLarge: true },
  { left: '73.6%', top: '82.3%', isLarge: false },
] as const;

const TEXTS = texts({
  recognising: ['Recognizing your photo…', '正在识别你的照片…'],
  cancel: ['Cancel recognition', '取消识别'],
});

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, top: 12 },
  field: { flex: 1, pointerEvents: 'none', backgroundColor: searchColors.overlay },
  // without a size, so that the picture's centre is at this place
  point: { position: 'absolute', width: 0, height: 0, alignItems: 'center', justifyContent: 'center' },
  large: { width: 12, height: 12 },
  small: { width: 8, height: 8 },
  status: {
    height: STATUS_HEIGHT,
    paddingHorizontal: 20,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: searchColors.dark,
  },
  text: { flex: 1, ...searchFonts.medium, fontSize: 16, lineHeight: 22, color: searchColors.iconOnDark },
  cancel: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  spinner: { width: 32, height: 32 },
});
