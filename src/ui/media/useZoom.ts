import { useEffect, useState } from 'react';
import { type GestureResponderEvent, PanResponder } from 'react-native';
import { fingerDistance, transformOf, NOT_ZOOMED, swipedTo, type Transform } from '@/ui/media/pinch';

type Shown = { index: number; count: number; width: number; transform: Transform; onSwipe: (index: number) => void };

/** Recognises pinch, drag and swipe together, so that they can't take the gesture from each other. */
export function useZoom(picture: Omit<Shown, 'transform'>) {
  const [transform, setTransform] = useState(NOT_ZOOMED);
  const [recogniser] = useState(() => createRecogniser(setTransform));
  useEffect(() => recogniser.watch({ ...picture, transform }));
  return { transform, setTransform, panHandlers: recogniser.panHandlers };
}

/** Created once for the viewer, because a new one during a gesture would forget where the fingers started. */
function createRecogniser(setTransform: (transform: Transform) => void) {
  let shown: Shown = { index: 0, count: 0, width: 0, transform: NOT_ZOOMED, onSwipe: () => {} };
  let start = { ...NOT_ZOOMED, distance: 0 };
  const fingers = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches;

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: (event) => fingers(event).length > 1,
    onMoveShouldSetPanResponder: (event, { dx, dy }) => fingers(event).length > 1 || Math.abs(dx) + Math.abs(dy) > 8,
    onPanResponderGrant: (event) => {
      start = { ...shown.transform, distance: fingerDistance(fingers(event)) };
    },
    onPanResponderMove: (event, moved) => {
      const distance = fingerDistance(fingers(event));
      // one finger was lifted first: the other one continues as a drag from here
      if (start.distance > 0 && distance === 0) {
        const { scale, x, y } = shown.transform;
        start = { scale, x: x - moved.dx, y: y - moved.dy, distance };
      }
      // measure from the moment when the second finger touches the screen
      start.distance ||= distance;
      setTransform(transformOf(start, moved, distance, shown.width));
    },
    onPanResponderRelease: (_, { dx }) => {
      const next = swipedTo(shown.index, shown.count, shown.transform.scale, dx, shown.width);
      if (next !== undefined) shown.onSwipe(next);
    },
  });
  return {
    panHandlers,
    watch(now: Shown) {
      shown = now;
    },
  };
}
