import { forwardingPreAlertSchema } from '@/core/rules/forwardingInput';

const valid = { trackingNo: 'SF1234', parcelName: 'Shoes', declaredValueCnyMinor: 1, category: 'fashion', note: '' };

const brokenFields = (change: object) => {
  try {
    forwardingPreAlertSchema.parse({ ...valid, ...change });
    return [];
  } catch (error) {
    return (error as { violations: { field: string }[] }).violations.map(({ field }) => field);
  }
};

test('trims the names, fills in the note and drops the rest', () =>
  expect(
    forwardingPreAlertSchema.parse({
      trackingNo: '\u3000SF1234 \n',
      parcelName: ' Shoes ',
      declaredValueCnyMinor: 10_000_000,
      category: 'fashion',
      idempotencyKey: 'key',
    }),
  ).toEqual({ ...valid, declaredValueCnyMinor: 10_000_000 }));

test('keeps the note as it is written', () =>
  expect(forwardingPreAlertSchema.parse({ ...valid, note: '  ' }).note).toBe('  '));

test.each([
  [{ trackingNo: ' 12345 ' }, ['trackingNo']],
  [{ parcelName: 'x'.repeat(80) }, []],
  [{ parcelName: 'x'.repeat(81) }, ['parcelName']],
  [{ declaredValueCnyMinor: 0 }, ['declaredValueCnyMinor']],
  [{ declaredValueCnyMinor: 2.5 }, ['declaredValueCnyMinor']],
  [{ declaredValueCnyMinor: 10_000_001 }, ['declaredValueCnyMinor']],
  [{ declaredValueCnyMinor: '5' }, ['declaredValueCnyMinor']],
  [{ category: 'Fashion', note: 'x'.repeat(501) }, ['category', 'note']],
  [{ note: null }, ['note']],
])('%j breaks the rules of %j', (change, fields) => expect(brokenFields(change)).toEqual(fields));

test.each([null, undefined, 'SF1234', []])('refuses %j', (value) =>
  expect(() => forwardingPreAlertSchema.parse(value)).toThrow('INVALID_PRE_ALERT'),
);
