import { createAppError } from '@/backend/client/errors';
import type { IncomingParcel } from '@/core/contracts/forwarding';
import { announce, EMPTY_PRE_ALERT, isComplete, preAlertInput } from '@/features/forwarding/preAlert';

const form = { ...EMPTY_PRE_ALERT, trackingNo: ' YT1 ', parcelName: 'Shoes', category: 'fashion' as const };

test.each([
  ['12', 1200],
  ['12.500', 1250],
  ['-0', 0],
])('a value of %s yuan is %s fen', (declaredValueCny, fen) =>
  expect(preAlertInput({ ...form, declaredValueCny })).toMatchObject({ trackingNo: ' YT1 ', declaredValueCnyMinor: fen }),
);

test.each(['', '12.345', '1,000', '+12', ' 5', '-1', '99999999999999999'])('refuses a value of "%s"', (declaredValueCny) =>
  expect(() => preAlertInput({ ...form, declaredValueCny })).toThrow(/decimal|range|domain/i),
);

test('needs a number, a name and a category', () => {
  expect([form, { ...form, trackingNo: ' ' }, { ...form, category: '' as const }].map(isComplete)).toEqual([true, false, false]);
});

const known = { id: '1', trackingNo: 'YT1' } as IncomingParcel;
const refused = createAppError('STATE_CONFLICT', 'errors.http.conflict', false, '', { status: 409 });

test.each([
  ['a parcel that was announced before', refused, [known], { ...known, isEarlier: true }],
  ['an announcement whose answer was lost', new Error('offline'), [known], { ...known, isEarlier: false }],
  ['nothing when the parcel is not announced', refused, [], refused],
])('finds %s', async (_, error, list, expected) => {
  const repository = { createPreAlert: async () => Promise.reject(error), list: async () => list };
  const request = { ...preAlertInput({ ...form, declaredValueCny: '12' }), idempotencyKey: 'k' };
  expect(await announce(repository, request).catch((thrown) => thrown)).toEqual(expected);
});
