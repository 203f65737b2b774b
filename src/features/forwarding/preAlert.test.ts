import { EMPTY_PRE_ALERT, isComplete, preAlertInput } from '@/features/forwarding/preAlert';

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
