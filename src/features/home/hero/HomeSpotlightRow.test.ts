/*
 * Checks that whole copies of the items cover the row, even without items, and that positions
 * outside 0 to 1 wrap round.
 */
import { spotlightLoop, wrapPosition } from './HomeSpotlightRow';

test.each([
  [4, 390, { copies: 1, length: 496 }],
  [1, 360, { copies: 3, length: 372 }],
  [0, 390, { copies: 4, length: 0 }],
])('%d photos fill a row of %d points', (count, width, loop) => {
  expect(spotlightLoop(count, width)).toEqual(loop);
});

test('a row can be pushed beyond both ends', () => {
  expect(wrapPosition(1.25)).toBeCloseTo(0.25);
  expect(wrapPosition(-0.25)).toBeCloseTo(0.75);
});
