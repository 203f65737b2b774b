/*
 * Moves a row of items slowly to the right without an end, or shows a plain scrolling list under
 * reduced motion. `spotlightLoop` repeats the items until one loop covers the row, and the track
 * holds two such loops, so the jump from the end to the start can't be seen. `useDrift` keeps the
 * place as a fraction of one loop, which both the timed movement and a finger change.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { panStyle, usePan } from '@/ui/hooks/usePan';

type Props = {
  items: { id: string; content: ReactNode }[];
  playing: boolean;
  reducedMotion: boolean;
  row: number;
};

const SLOT = 124;
const POINTS_PER_SECOND = 22;

/** How often the items are repeated to fill the row, and how long they are together. */
export function spotlightLoop(count: number, rowWidth: number) {
  // Three items are 372 long, so a row of 390 needs two copies and the loop is 744. Without items,
  // the inner `Math.max` prevents a division by zero.
  const copies = Math.max(1, Math.ceil(rowWidth / Math.max(SLOT, count * SLOT)));
  return { copies, length: count * copies * SLOT };
}

/** An endless row that moves slowly and that the customer can push. */
export function HomeSpotlightRow({ items, playing, reducedMotion, row }: Props) {
  const screen = useWindowDimensions();
  const [width, setWidth] = useState(0);
  // Until the first layout the width is 0, so the screen's width stands in for it.
  const { copies, length } = spotlightLoop(items.length, width || screen.width);
  const { progress, handlers } = useDrift(row === 1 ? 0.38 : 0, length, playing);

  if (reducedMotion) {
    return (
      <ScrollView
        horizontal
        testID={`home-spotlight-row-${row}`}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.still}
      >
        {items.map(({ id, content }) => (
          <View key={id}>{content}</View>
        ))}
      </ScrollView>
    );
  }
  // At 0 the second loop fills the row and at 1 the first one does. Both look the same, so
  // `progress` can wrap unseen.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-length, 0] });
  return (
    <View
      {...handlers}
      testID={`home-spotlight-row-${row}`}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.row, panStyle]}
    >
      <Animated.View style={[styles.track, { width: 2 * length, transform: [{ translateX }] }]}>
        {Array.from({ length: 2 * copies }, (_, repeat) =>
          items.map(({ id, content }) => (
            <View key={`${repeat}:${id}`} aria-hidden={repeat > 0} style={styles.slot}>
              {content}
            </View>
          )),
        )}
      </Animated.View>
    </View>
  );
}

/** The position of the row, from 0 to 1. Time or a finger changes it. */
function useDrift(start: number, length: number, playing: boolean) {
  const [{ base, travelled, progress }] = useState(() => {
    const base = new Animated.Value(start);
    const travelled = new Animated.Value(0);
    // The sum can pass 1 when the drift starts from a later place, so the modulo brings it back.
    return { base, travelled, progress: Animated.modulo(Animated.add(base, travelled), 1) };
  });
  const [held, setHeld] = useState(false);
  const position = useRef(start);
  const dragStart = useRef(start);
  const isMoving = playing && !held && length > 0;

  useEffect(() => {
    if (!isMoving) return undefined;
    // The time for one loop in milliseconds: a length of 496 takes about 22,545, so the speed
    // doesn't depend on the number of items.
    const round = (length * 1000) / POINTS_PER_SECOND;
    const startedAt = performance.now();
    const drift = Animated.loop(
      Animated.timing(travelled, {
        toValue: 1,
        duration: round,
        easing: Easing.linear,
        isInteraction: false,
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    drift.start();
    return () => {
      drift.stop();
      // The phone moves the row natively, so this calculates from the time how far it has moved.
      position.current = wrapPosition(position.current + (performance.now() - startedAt) / round);
      base.setValue(position.current);
      travelled.setValue(0);
    };
  }, [isMoving, length, base, travelled]);

  const release = () => setHeld(false);
  const panHandlers = usePan({
    claims: ({ dx, dy }) => length > 0 && Math.abs(dx) > 8 && Math.abs(dx) > Math.abs(dy),
    onStart() {
      dragStart.current = position.current;
    },
    onMove({ dx }) {
      // Dragging 124 points along a loop of 496 adds 0.25. `claims` refuses a length of 0, which
      // would make this division fail.
      position.current = wrapPosition(dragStart.current + dx / length);
      base.setValue(position.current);
    },
    onEnd: release,
    onLost: release,
  });
  // A touch stops the drift before the finger has moved the 8 points that a pan needs. The
  // effect's cleanup then stores the place that `onStart` reads.
  const touch = { onTouchStart: () => setHeld(true), onTouchEnd: release, onTouchCancel: release };
  return { progress, handlers: { ...panHandlers, ...touch } };
}

/** Keeps the position between 0 and 1. */
export const wrapPosition = (place: number) => ((place % 1) + 1) % 1;

const styles = StyleSheet.create({
  row: { height: 116, overflow: 'hidden' },
  track: { flexDirection: 'row' },
  slot: { width: SLOT },
  still: { gap: 8 },
});
