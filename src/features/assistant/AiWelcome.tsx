/*
 * Fills the empty conversation with an orb and a list of suggested questions. Pressing a
 * suggestion hands its text to onChoose, and the label above the list is left out when there are
 * none. The orb runs one animated value from 0 to 1, from which both its height on the page and
 * its size are worked out.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { Image } from '@/platform/image';
import { LARGE_ORB_SOURCE, STILL_ORB_SOURCE } from '@/ui/assets/navigation';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { Pressable } from '@/ui/Pressable';

/**
 * The text of a suggestion is also its React key, so the texts in one list must differ.
 */
type Props = { rises: boolean; suggestions: string[]; onChoose(suggestion: string): void };

/** Shown before the first message. */
export const AiWelcome = ({ rises, suggestions, onChoose }: Props) => (
  <View style={styles.welcome}>
    <View style={styles.above} />
    <Orb rises={rises} />
    <View style={styles.below} />
    {suggestions.length > 0 && <Text style={styles.label}>Suggested for you</Text>}
    {suggestions.map((suggestion) => (
      <Pressable key={suggestion} role="button" onPress={() => onChoose(suggestion)} style={styles.suggestion}>
        <Text style={styles.text}>{suggestion}</Text>
      </Pressable>
    ))}
  </View>
);

/**
 * With the scale of 0.39 the picture starts about 66 wide and grows to 168.
 */
const ORB = 168;
/** The orb in the bottom bar is smaller, and this much of the page is above it. */
const SMALL = 0.39;
/**
 * The height of the page that isn't available for the rise. It has to be adjusted if the layout
 * around the orb changes.
 */
const REST_OF_PAGE = 356;

/** Rises from the orb of the bottom bar, if the customer has just pressed that. */
function Orb({ rises }: { rises: boolean }) {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const reduced = useReducedMotion();
  // Made once and kept between renders. Without a rise it starts at 1, so the animation goes from
  // 1 to 1 and nothing moves. A later change of rises has no effect on it.
  const [progress] = useState(() => new Animated.Value(rises ? 0 : 1));
  useEffect(() => {
    // Reduced motion gives a duration of 0, so the orb goes straight to its place. The native
    // driver isn't available on the web.
    const motion = { toValue: 1, duration: reduced ? 0 : 900, useNativeDriver: Platform.OS !== 'web' };
    const animation = Animated.timing(progress, motion);
    animation.start();
    return () => animation.stop();
  }, [progress, reduced]);
  // On a page 800 high with insets of 50 and 34 the orb starts 360 below its place. On a low page
  // the result would be negative, and 0 keeps the orb from starting above it.
  const way = Math.max(0, height - top - bottom - REST_OF_PAGE);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [way, 0] });
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [SMALL, 1] });
  return (
    <Animated.View aria-hidden style={[styles.orb, { transform: [{ translateY }, { scale }] }]}>
      <Image source={reduced ? STILL_ORB_SOURCE : LARGE_ORB_SOURCE} style={styles.orbPicture} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  welcome: { flex: 1, paddingHorizontal: 16, paddingBottom: 12, alignItems: 'flex-start' },
  // a low page has less space around the orb
  above: { flexShrink: 1, flexBasis: 134 },
  orb: { alignSelf: 'center', pointerEvents: 'none' },
  orbPicture: { width: ORB, height: ORB },
  below: { flex: 1 },
  label: { marginBottom: 8, ...aiFonts.medium, fontSize: 13, lineHeight: 18, color: aiColors.muted },
  suggestion: {
    minHeight: 40,
    marginTop: 8,
    paddingVertical: 9,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: aiColors.border,
    borderRadius: 20,
  },
  text: { ...aiFonts.regular, fontSize: 14, lineHeight: 20, color: aiColors.ink },
});
