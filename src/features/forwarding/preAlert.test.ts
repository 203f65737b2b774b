import { createAppError } from '@/backend/client/errors';
import type { IncomingParcel } from '@/core/contracts/forwarding';
import { announce, checkPreAlert, preAlertInput } from '@/features/forwarding/preAlert';

const form = {
  trackingNo: ' YT1 ',
  parcelName: 'Shoes',
  declaredValueCny: '12,5',
  category: 'fashion' as const,
  note: '',
  hasConfirmed: true,
};

test('names each field that is missing or wrong', () => {
  const wrong = (changes: object) =>
    Object.entries(checkPreAlert({ ...form, ...changes })).flatMap(([name, error]) => (error ? name : []));
  expect(preAlertInput(form)).toMatchObject({ trackingNo: ' YT1 ', declaredValueCnyMinor: 1250 });
  expect(wrong({})).toEqual([]);
  expect(wrong({ trackingNo: ' ', category: '', hasConfirmed: false })).toEqual(['trackingNo', 'category', 'hasConfirmed']);
  expect(wrong({ declaredValueCny: '1,230' })).toEqual(['declaredValueCny']);
});

const known = { id: '1', trackingNo: 'YT1' } as IncomingParcel;
const refused = createAppError('STATE_CONFLICT', 'errors.http.conflict', false, '', { status: 409 });

test.each([
  ['a parcel that was announced before', refused, [known], { ...known, isEarlier: true }],
  ['an announcement whose answer was lost', new Error('offline'), [known], { ...known, isEarlier: false }],
  ['nothing when the parcel is not announced', refused, [], refused],
])('finds %s', async (_, error, list, expected) => {
  const repository = { createPreAlert: async () => Promise.reject(error), list: async () => list };
  const request = { ...preAlertInput(form), idempotencyKey: 'k' };
  expect(await announce(repository, request).catch((thrown) => thrown)).toEqual(expected);
});
