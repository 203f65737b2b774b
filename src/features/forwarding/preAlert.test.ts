/*
 * Tests the check of the form and what announceParcel makes of a failed request. The backends here
 * reject each createPreAlert, so a parcel can be found only through list.
 */
import { createAppError } from '@/backend/client/errors';
import type { IncomingParcel } from '@/core/contracts/forwarding';
import { createMemoryStorage } from '@/core/state/storage';
import { announceParcel, checkPreAlert, preAlertInput } from '@/features/forwarding/preAlert';
import { createUnsettled } from '@/features/payments/unsettled';

/**
 * Has spaces around the number and a decimal comma. The spaces survive preAlertInput, and 12,5
 * becomes 1250 minor units.
 */
const form = {
  trackingNo: ' YT1 ',
  parcelName: 'Shoes',
  declaredValueCny: '12,5',
  category: 'fashion' as const,
  note: '',
  hasConfirmed: true,
};

test('names each field that is missing or wrong', () => {
  // Gives the names of the fields with an error, in the order in which checkPreAlert lists them.
  const wrong = (changes: object) =>
    Object.entries(checkPreAlert({ ...form, ...changes })).flatMap(([name, error]) => (error ? name : []));
  expect(preAlertInput(form)).toMatchObject({ trackingNo: ' YT1 ', declaredValueCnyMinor: 1250 });
  expect(wrong({})).toEqual([]);
  expect(wrong({ trackingNo: ' ', category: '', hasConfirmed: false })).toEqual(['trackingNo', 'category', 'hasConfirmed']);
  // A comma before three digits isn't accepted as a decimal one.
  expect(wrong({ declaredValueCny: '1,230' })).toEqual(['declaredValueCny']);
});

const offline = new Error('offline');
/**
 * Unlike offline, this is an answer. announceParcel looks in the list after either.
 */
const refused = createAppError('STATE_CONFLICT', 'errors.http.conflict', false, '', { status: 409 });

/** The backend has this parcel, and answers like this. */
function announcing(error: unknown, ...list: Partial<IncomingParcel>[]) {
  const createPreAlert = jest.fn(async () => Promise.reject(error));
  const repository = { createPreAlert, list: async () => list as IncomingParcel[] };
  const storage = createMemoryStorage();
  // as after a restart of the app
  const send = (changes: object = {}) =>
    announceParcel(
      { ...preAlertInput({ ...form, ...changes }), idempotencyKey: 'k' },
      repository,
      createUnsettled('parcel', 'c', storage),
    ).catch((thrown) => thrown.message);
  // The array is the one that list reads, so a test can let a parcel arrive later by pushing to
  // it.
  return { send, createPreAlert, list };
}

const known = { trackingNo: 'YT1', parcelName: 'Shoes', declaredValueCnyMinor: 1250, category: 'fashion' as const, note: '' };

test.each([
  ['a parcel that was announced before', refused, known, false],
  ['one that was announced with another value', refused, { ...known, declaredValueCnyMinor: 1 }, true],
  ['an announcement whose answer was lost', offline, known, false],
  ['an earlier one with another note, although the answer was lost', offline, { ...known, note: 'Fragile' }, true],
])('finds %s', async (_, error, parcel, isEarlier) => {
  // The stored parcel is returned, not the request. isEarlier is true as soon as one detail
  // differs, such as a value of 1 instead of 1250.
  expect(await announcing(error, parcel).send()).toEqual({ ...parcel, isEarlier });
});

test('after a lost answer, a corrected number is sent only when the customer knows what became of the first', async () => {
  const { send, createPreAlert, list } = announcing(offline);
  // The list is still empty, so YT1 remains on record as unsettled.
  expect(await send()).toBe('offline');
  // it arrives late
  list.push(known);
  expect(await send({ trackingNo: 'YT2' })).toBe('OTHER_NUMBER_ANNOUNCED');
  expect(createPreAlert).toHaveBeenCalledTimes(1);
  // The attempt before has cleared the record of YT1, so this one gets through to the backend.
  await send({ trackingNo: 'YT2' });
  expect(createPreAlert).toHaveBeenCalledTimes(2);
});
