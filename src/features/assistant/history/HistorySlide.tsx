/*
 * Draws a page and a panel in the same space and slides between them with one animated value, 0
 * for the page and 1 for the panel. The open prop sets the target, an effect runs the animation,
 * and both transforms are interpolated from that value, so the two move together. The panel is
 * mounted from the moment of opening until a closing animation has run to its end.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { aiColors } from '@/features/assistant/tokens';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

type Props = { open: boolean; panel: ReactNode; children: ReactNode };

/** Moves the page to the left, and shows the history beside it. */
export function HistorySlide({ open, panel, children }: Props) {
  const { width } = useWindowDimensions();
  const reduced = useReducedMotion();
  // The initializer function makes one value for the whole life of the component, so a new render
  // never resets a slide that is under way.
  const [progress] = useState(() => new Animated.Value(0));
  const [isGone, setGone] = useState(true);
  // Setting state while rendering makes React render again at once, so the panel is mounted before
  // the effect starts the slide. The check of isGone keeps this from looping.
  if (open && isGone) setGone(false);
  useEffect(() => {
    const toValue = open ? 1 : 0;
    // A duration of 0 still goes through start and its callback, so the panel is also unmounted
    // with reduced motion.
    const motion = { toValue, duration: reduced ? 0 : 250, useNativeDriver: Platform.OS !== 'web' };
    const animation = Animated.timing(progress, motion);
    // The cleanup below stops the animation and so reports finished as false. Opening again
    // halfway through a close therefore keeps the panel mounted.
    animation.start(({ finished }) => finished && !open && setGone(true));
    return () => animation.stop();
  }, [open, reduced, progress]);

  const from = (start: number, end: number) => progress.interpolate({ inputRange: [0, 1], outputRange: [start, end] });
  // On a width of 390 the page moves by 70 - 390 = -320 and shrinks to 0.96 around its centre,
  // which leaves a strip of about 62 of it at the left.
  const page = { transform: [{ translateX: from(0, 70 - width) }, { scale: from(1, 0.96) }] };
  return (
    <View style={styles.all}>
      <Animated.View aria-hidden={open} style={[styles.page, !isGone && styles.rounded, page, open && styles.untouchable]}>
        {children}
      </Animated.View>
      {!isGone && (
        <Animated.View style={[styles.panel, { transform: [{ translateX: from(width, 0) }] }, !open && styles.untouchable]}>
          {panel}
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1, overflow: 'hidden', backgroundColor: aiColors.canvas },
  page: { flex: 1, overflow: 'hidden', backgroundColor: aiColors.surface },
  rounded: { borderRadius: 24 },
  panel: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  untouchable: { pointerEvents: 'none' },
});
