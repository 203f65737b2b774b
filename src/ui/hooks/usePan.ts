import { useLayoutEffect, useState } from 'react';
import { PanResponder, type PanResponderGestureState, Platform, type ViewStyle } from 'react-native';

/**
 * The movement since the finger touched the screen, its speed
 * in points per millisecond, and whether it is the only finger.
 */
export type Pan = { dx: number; dy: number; vx: number; isSingleFinger: boolean };

type Handlers = {
  /**
   * Called on every move until it returns true. Then this component
   * gets the gesture, and the elements inside it lose it.
   */
  claims(pan: Pan): boolean;
  onTouch?(pan: Pan): void;
  onStart?(): void;
  onMove(pan: Pan): void;
  onEnd(pan: Pan): void;
  /** Another component has taken the gesture. */
  onLost(): void;
};

/**
 * Follows a horizontal finger movement. It creates one responder and keeps it, because a new one would forget the
 * distance so far.
 */
export function usePan(handlers: Handlers) {
  const [{ panHandlers, report }] = useState(createPan);
  useLayoutEffect(() => report(handlers));
  return panHandlers;
}

function createPan() {
  let handlers: Handlers;
  // The system counts from the moment when we got the gesture, so add the distance before it.
  let before = { dx: 0, dy: 0 };
  const read = ({ dx, dy, vx, numberActiveTouches }: PanResponderGestureState): Pan => ({
    dx: before.dx + dx,
    dy: before.dy + dy,
    vx,
    isSingleFinger: numberActiveTouches === 1,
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

/** Tells the browser to scroll only vertically here, so that horizontal movements reach us. */
export const panStyle: ViewStyle | undefined = Platform.select({ web: { touchAction: 'pan-y' } as ViewStyle });
