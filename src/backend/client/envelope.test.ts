/*
 * Runs the readers of answer bodies over tables of sample bodies, without a client or a network.
 * The tables go from plain data and pages to answers whose total or list is missing.
 */
import { requireList, unwrapDetail, unwrapPage } from '@/backend/client/envelope';

test.each([
  [{ code: 200, msg: '' }, undefined],
  [{ data: null }, null],
  [[1], [1]],
])('reads the data in %j', (body, payload) => expect(unwrapDetail(body)).toEqual(payload));

// The body's own numbers win over the requested ones: page 3 stays 3 although 1 was asked for.
// Size 0 means unknown, so three bare items give size 3.
test.each([
  [{ code: 0, msg: '', rows: [1, 2], total: 7 }, 2, 20, { items: [1, 2], page: 2, size: 20, total: 7 }],
  [{ data: [1], meta: { page: 3, size: 10, total: 21 } }, 1, 0, { items: [1], page: 3, size: 10, total: 21 }],
  [[1, 2, 3], 1, 0, { items: [1, 2, 3], page: 1, size: 3, total: 3 }],
  ['text', 1, 0, { items: [], page: 1, size: 0, total: 0 }],
])('reads a page from %j', (body, page, size, result) => expect(unwrapPage(body, page, size)).toEqual(result));

// The first two bodies name no total, 1 is less than the two rows, and 2.5 is no whole number.
test.each([
  [[1]],
  [{ data: [1] }],
  [{ code: 200, msg: '', rows: [1, 2], total: 1 }],
  [{ code: 200, msg: '', rows: [], total: 2.5 }],
])('refuses %j where a total is needed', (body) => {
  // The thrown value is a plain object, so it is caught here to compare its `details`. If nothing
  // is thrown, this stays undefined and the expectation fails.
  let failure: unknown;
  try {
    unwrapPage(body, 1, 20, true);
  } catch (error) {
    failure = error;
  }
  expect(failure).toMatchObject({ details: { reason: 'missing-or-invalid-page-total' } });
});

test.each([
  ['', false],
  [{ code: 200, msg: '' }, false],
  [{ code: 200, msg: null, rows: [1], total: 1 }, false],
  [{ code: 200, msg: '', rows: null, total: 0 }, true],
  [{ code: 200, msg: '', data: null }, true],
  [{ data: [] }, true],
  [[], true],
])('%j tells which entries there are: %s', (body, tells) => {
  const refused = () => {
    try {
      requireList(body);
      return false;
    } catch {
      return true;
    }
  };
  expect(refused()).toBe(!tells);
});
