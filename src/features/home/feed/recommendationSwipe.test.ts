/*
 * Checks the thresholds that tell a swipe from a scroll, and how far products move under the
 * finger.
 */
import { dragOffset, isScroll, isSwipe, swipedTo } from './recommendationSwipe';

const pan = (dx: number, dy = 0, vx = 0) => ({ dx, dy, vx, isSingleFinger: true });

// A swipe of 30 needs a speed of 0.35, one of 20 is too short at any speed, and 48 is enough
// alone. The last case fails because 60 isn't more than 1.5 × 40.
test.each([
  [pan(-30, 0, -0.4), 'Selection'],
  [pan(-30, 0, -0.3), undefined],
  [pan(-20, 0, -2), undefined],
  [pan(48), 'New Arrivals'],
  [pan(60, 40), undefined],
])('on the second tab, %j opens %s', (gesture, tab) => {
  expect(swipedTo('Best Seller', gesture)).toBe(tab);
});

test('there is no tab before the first or after the last one', () => {
  expect(swipedTo('New Arrivals', pan(200))).toBeUndefined();
  expect(swipedTo('Feature', pan(-200))).toBeUndefined();
});

test('products follow the finger, but only a little at the first and the last tab', () => {
  expect(dragOffset('Best Seller', 10, -100, 400)).toBe(-90);
  expect(dragOffset('Best Seller', 0, 390, 400)).toBe(340);
  expect(dragOffset('New Arrivals', 0, 100, 400)).toBe(18);
  expect(dragOffset('New Arrivals', 0, -100, 400)).toBe(-100);
  expect(dragOffset('Feature', 0, -390, 400)).toBe(-48);
});

// A diagonal such as 14 by 13 is neither, so the gesture stays undecided.
test.each([
  [pan(12, 13), true, false],
  [pan(14, 13), false, false],
  [pan(20, 13), false, true],
  [pan(-13, 0), false, true],
  [pan(12, 0), false, false],
])('%j scrolls: %s, swipes: %s', (gesture, scrolls, swipes) => {
  expect([isScroll(gesture), isSwipe(gesture)]).toEqual([scrolls, swipes]);
});
