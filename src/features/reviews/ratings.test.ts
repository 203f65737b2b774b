/*
 * Checks how a rating becomes five drawn stars at each size, and how review counts become
 * percentages.
 */
import { starStates, ratingShares } from '@/features/reviews/ratings';

// The same 4.5 shows the three ways of rounding. A whole rating such as 4 must not produce a half
// star.
test.each([
  [4.5, 16, 'full full full full half'],
  [4.5, 12, 'full full full full full'],
  [4.5, 24, 'full full full full empty'],
  [4, 16, 'full full full full empty'],
  [0, 16, 'empty empty empty empty empty'],
])('a rating of %d at size %d', (rating, size, stars) => expect(starStates(rating, size).join(' ')).toBe(stars));

// Three equal shares give 33 each, so the sum may be 99. Without reviews the shares are 0 and not
// the result of a division by zero.
test.each([
  [3, { 5: 1, 4: 1, 3: 1 }, [33, 33, 33, 0, 0]],
  [15, { 5: 12, 4: 1, 3: 2 }, [80, 7, 13, 0, 0]],
  [0, {}, [0, 0, 0, 0, 0]],
])('the shares among %d reviews', (total, distribution, percent) =>
  expect(ratingShares({ total, distribution }).map((share) => share.percent)).toEqual(percent),
);
