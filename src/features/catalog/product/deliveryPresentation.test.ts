/*
 * Checks the delivery texts at a fixed moment, so the results do not depend on the clock. Each
 * case changes a few fields of the same usable facts, or moves the moment, and compares seller and
 * arrival as one string.
 */
import type { ProductDelivery } from '@/core/contracts/catalog';
import { deliveryPresentation } from '@/features/catalog/product/deliveryPresentation';

/** In China, it is midnight, and 7 July begins. */
const now = Date.parse('2026-07-06T16:00:00Z');

/**
 * Usable for one second after `now`. 9 July minus 2 days is 7 July, the day that has just begun in
 * China.
 */
const facts: ProductDelivery = {
  freshness: 'FRESH',
  validUntil: '2026-07-06T16:00:01Z',
  sellerShipping: 'COVERED',
  arrivalStatus: 'ESTIMATED',
  minDays: 2,
  estimatedFrom: '2026-07-09',
  estimatedTo: '2026-07-12',
  domesticShippingCharge: 'INCLUDED_IN_SERVICE_FEE',
  separatelyCharged: false,
};

// A minute before `now` it is still 6 July in China, so the dates are dropped but the seller's
// policy stays. At `now + 1000` the moment equals `validUntil`, which already counts as expired.
test.each<[string, ProductDelivery, number, string]>([
  ['two dates', {}, now, 'COVERED, Jul 9 – Jul 12'],
  ['one date', { estimatedTo: '2026-07-09' }, now, 'COVERED, Jul 9'],
  ['a minute before midnight in China', {}, now - 60_000, 'COVERED, Date pending'],
  ['expired facts', {}, now + 1000, 'PENDING, Checking seller policy'],
  ['old facts', { freshness: 'STALE' }, now, 'PENDING, Checking seller policy'],
  ['facts without an end', { validUntil: undefined }, now, 'PENDING, Checking seller policy'],
  ['no number of days', { minDays: null }, now, 'COVERED, Date pending'],
  ['a time instead of a date', { estimatedFrom: '2026-07-09T00:00:00Z' }, now, 'COVERED, Date pending'],
  ['a date that does not exist', { estimatedTo: '2026-02-30' }, now, 'COVERED, Date pending'],
  ['no facts from the seller', { sellerShipping: undefined, arrivalStatus: 'PENDING' }, now, 'PENDING, Checking seller policy'],
])('shows the right delivery for %s', (_, change, moment, shown) => {
  const { seller, arrival, estimated } = deliveryPresentation({ ...facts, ...change }, 'en', moment);
  expect(`${seller}, ${arrival}`).toBe(shown);
  // The flag must be true exactly when dates are shown.
  expect(estimated).toBe(arrival.startsWith('Jul'));
});

test('the fee is included only if the backend says so in both fields', () => {
  const isIncluded = (delivery?: ProductDelivery) => deliveryPresentation(delivery, 'zh', now).feeIncluded;
  // Stale facts still count for the fee, but a missing `separatelyCharged` is not taken as false.
  expect(
    [facts, { ...facts, freshness: 'STALE' as const }, { ...facts, separatelyCharged: undefined }, undefined].map(isIncluded),
  ).toEqual([true, true, false, false]);
  expect(deliveryPresentation(facts, 'zh', now)).toMatchObject({ sellerLabel: '卖家包邮', arrival: '7月9日 – 7月12日' });
});
