/*
 * Checks the limits of zooming, dragging and swiping for a picture 400 wide.
 */
import { transformOf, NOT_ZOOMED, swipedTo } from '@/ui/media/pinch';

const start = { ...NOT_ZOOMED, distance: 100 };

// Fingers that spread from 100 to 900 ask for scale 9 and get 4. At scale 2 the picture can move
// 400 × (2 − 1) / 2 = 200 each way.
test.each([
  ['a pinch beyond the largest', start, { dx: 0, dy: 0 }, 900, { scale: 4, x: 0, y: 0 }],
  ['a pinch below its frame', { ...start, scale: 2 }, { dx: 0, dy: 0 }, 10, { scale: 1, x: 0, y: 0 }],
  ['a drag of an unzoomed picture', { ...start, distance: 0 }, { dx: 50, dy: 50 }, 0, { scale: 1, x: 0, y: 0 }],
  ['a drag to the edge', { ...start, scale: 2, distance: 0 }, { dx: 500, dy: -500 }, 0, { scale: 2, x: 200, y: -200 }],
])('%s', (_, from, moved, distance, result) => expect(transformOf(from, moved, distance, 400)).toEqual(result));

// A swipe must exceed 18% of 400, which is 72.
test.each([
  [1, 1, -80, 2],
  [1, 1, -60, undefined],
  [0, 1, 80, undefined],
  [4, 1, -80, undefined],
  [1, 2, -80, undefined],
])('picture %d at %dx swiped by %d leads to %s', (index, scale, dx, next) =>
  expect(swipedTo(index, 5, scale, dx, 400)).toBe(next),
);
