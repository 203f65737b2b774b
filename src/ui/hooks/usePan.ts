import { useLayoutEffect, useState } from 'react';
import { PanResponder, type PanResponderGestureState, Platform, type ViewStyle } from 'react-native';

/** How far the finger has come since it touched the screen, its speed in points a millisecond, and whether it is alone. */
export type Pan = { dx: number; dy: number; vx: number; alone: boolean };

type Handlers = {
  /** Asked on every move until the gesture is ours: true takes it from whatever lies inside. */
  claims(pan: Pan): boolean;
  onTouch?(pan: Pan): void;
  onStart?(): void;
  onMove(pan: Pan): void;
  onEnd(pan: Pan): void;
  /** Somebody else has taken the gesture over. */
  onLost(): void;
};

/** Follows a finger sideways. One responder serves for good: a new one would forget how far the finger has come. */
export function usePan(handlers: Handlers) {
  const [{ panHandlers, report }] = useState(createPan);
  useLayoutEffect(() => report(handlers));
  return panHandlers;
}

function createPan() {
  let handlers: Handlers;
  // The system counts anew from the moment at which the gesture became ours.
  let before = { dx: 0, dy: 0 };
  const read = ({ dx, dy, vx, numberActiveTouches }: PanResponderGestureState): Pan => ({
    dx: before.dx + dx,
    dy: before.dy + dy,
    vx,
    alone: numberActiveTouches === 1,
  });

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture(_event, gesture) {
      before = { dx: 0, dy: 0 };
      handlers.onTouch?.(read(gesture));
      return false;
    },
    onMoveShouldSetPanResponderCapture(_event, gesture) {
      const pan = read(gesture);
      const isOurs = handlers.claims(pan);
      if (isOurs) before = pan;
      return isOurs;
    },
    onPanResponderGrant: () => handlers.onStart?.(),
    onPanResponderMove: (_event, gesture) => handlers.onMove(read(gesture)),
    onPanResponderRelease: (_event, gesture) => handlers.onEnd(read(gesture)),
    onPanResponderTerminate: () => handlers.onLost(),
  });
  return {
    panHandlers,
    report(to: Handlers) {
      handlers = to;
    },
  };
}

/** A browser would scroll by itself, were it not told that it may do so up and down only. */
export const panStyle: ViewStyle | undefined = Platform.select({ web: { touchAction: 'pan-y' } as ViewStyle });
