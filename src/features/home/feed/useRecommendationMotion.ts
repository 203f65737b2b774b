/*
 * Drives two animated positions, one for the products of the selected tab and one for those that
 * leave. `select` takes a snapshot of the old products, stores it as `transition` and reports the
 * new tab; a layout effect then starts both animations, and their end clears the transition and
 * opens a waiting tab. A drag moves only the incoming position, and a slide starts from wherever
 * the drag left it. Refs hold the slide and drag state, because handlers need the current values
 * before the next render.
 */
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform } from 'react-native';
import { dragOffset, type RecommendationTab, tabIndex } from '@/features/home/feed/recommendationSwipe';

export const RECOMMENDATION_SLIDE_MS = 300;

/** The old products during a slide, and their position in the window. */
type Snapshot = { top: number; content: ReactNode };

type Inputs = {
  selected: RecommendationTab;
  width: number;
  enabled: boolean;
  onSelect(tab: RecommendationTab): void;
  snapshot(): Snapshot;
};

/**
 * `fromX` is where a drag left the products, and `setting` is the width and `enabled` under which
 * the slide began.
 */
type Transition = Snapshot & { direction: number; width: number; fromX: number; setting: string };

/**
 * Moves the products when the tab changes: they follow the finger, return, or slide out while the new ones slide in. A
 * tab that is chosen during a slide waits for its end. If there are several, only the last one counts.
 */
export function useRecommendationMotion({ selected, width, enabled, onSelect, snapshot }: Inputs) {
  const [{ incomingX, outgoingX }] = useState(() => ({
    incomingX: new Animated.Value(0),
    outgoingX: new Animated.Value(0),
  }));
  const [transition, setTransition] = useState<Transition>();
  // a slide ends when the width changes or when slides are switched off
  const setting = [width, enabled].join();
  // Setting state during render makes React render again before it shows anything, so the old
  // products don't appear with the new setting.
  if (transition && transition.setting !== setting) setTransition(undefined);
  const slide = useRef<{ running: boolean; waiting?: RecommendationTab }>({ running: false });
  const drag = useRef({ from: 0, x: 0 });

  // Keeps the latest reported position, from which the next drag or slide starts.
  useEffect(() => {
    const listener = incomingX.addListener(({ value }) => {
      drag.current.x = value;
    });
    return () => incomingX.removeListener(listener);
  }, [incomingX]);

  // Does nothing during a slide, whose animation moves the same value.
  const springBack = () => {
    if (slide.current.running) return;
    if (enabled) moveTo(incomingX, 0, 220).start();
    else incomingX.setValue(0);
  };

  const select = (tab: RecommendationTab) => {
    if (slide.current.running) {
      slide.current.waiting = tab;
      return;
    }
    if (tab === selected) {
      springBack();
      return;
    }
    incomingX.stopAnimation();
    if (enabled && width > 0) {
      slide.current.running = true;
      const direction = Math.sign(tabIndex(tab) - tabIndex(selected));
      // The snapshot must be taken before `onSelect`, while the old products are still the
      // selected ones.
      setTransition({ ...snapshot(), direction, width, fromX: drag.current.x, setting });
    } else {
      incomingX.setValue(0);
    }
    onSelect(tab);
  };

  // An effect event sees the latest `selected` without being a dependency that would restart the
  // slide. `slide` is reset before `select`, which would otherwise put the tab back into waiting.
  const onSlideEnd = useEffectEvent(() => {
    const { waiting } = slide.current;
    slide.current = { running: false };
    setTransition(undefined);
    if (waiting) select(waiting);
  });
  // Places both lists before the first paint. With width 400, direction 1 and a drag to -90, the
  // new products go from 310 to 0 and the old ones from -90 to -400, side by side at the start.
  useLayoutEffect(() => {
    if (!transition) return undefined;
    const { direction, fromX } = transition;
    incomingX.setValue(direction * transition.width + fromX);
    outgoingX.setValue(fromX);
    const both = Animated.parallel([
      moveTo(incomingX, 0, RECOMMENDATION_SLIDE_MS),
      moveTo(outgoingX, -direction * transition.width, RECOMMENDATION_SLIDE_MS),
    ]);
    // A stopped animation reports `finished: false`, so the cleanup doesn't count as the end of a
    // slide.
    both.start(({ finished }) => finished && onSlideEnd());
    return () => both.stop();
  }, [transition, incomingX, outgoingX]);

  // Also forgets a waiting tab, and puts both lists back at 0.
  useLayoutEffect(() => {
    slide.current = { running: false };
    for (const value of [incomingX, outgoingX]) {
      value.stopAnimation();
      value.setValue(0);
    }
  }, [setting, incomingX, outgoingX]);

  return {
    incomingX,
    outgoingX,
    transition,
    select,
    startDrag() {
      incomingX.stopAnimation();
      drag.current.from = drag.current.x;
    },
    // `dx` counts from the start of the drag, so it is added to the position where the products
    // were caught.
    drag(dx: number) {
      if (enabled && !slide.current.running) incomingX.setValue(dragOffset(selected, drag.current.from, dx, width));
    },
    cancelDrag: springBack,
  };
}

const moveTo = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, {
    toValue,
    duration,
    easing: Easing.out(Easing.cubic),
    useNativeDriver: Platform.OS !== 'web',
  });
