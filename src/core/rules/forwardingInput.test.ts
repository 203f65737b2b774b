/*
 * Tests the check of an announced parcel: what it tidies up, which limits it sets and which fields
 * its error names.
 */
import { forwardingPreAlertSchema } from '@/core/rules/forwardingInput';

const valid = { trackingNo: 'SF1234', parcelName: 'Shoes', declaredValueCnyMinor: 1, category: 'fashion', note: '' };

/**
 * Returns the invalid fields in the order of the error, or an empty list if the parcel is
 * accepted.
 */
const brokenFields = (change: object) => {
  try {
    forwardingPreAlertSchema.parse({ ...valid, ...change });
    return [];
  } catch (error) {
    return (error as { violations: { field: string }[] }).violations.map(({ field }) => field);
  }
};

test('trims the names, adds an empty note and removes unknown fields', () =>
  expect(
    forwardingPreAlertSchema.parse({
      trackingNo: '\u3000SF1234 \n',
      parcelName: ' Shoes ',
      declaredValueCnyMinor: 10_000_000,
      category: 'fashion',
      idempotencyKey: 'key',
    }),
  ).toEqual({ ...valid, declaredValueCnyMinor: 10_000_000 }));

test('doesn’t change the note', () => expect(forwardingPreAlertSchema.parse({ ...valid, note: '  ' }).note).toBe('  '));

// The first number has seven characters with its spaces but five without them, so it shows that
// the length is measured after trimming.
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
])('%j has errors in %j', (change, fields) => expect(brokenFields(change)).toEqual(fields));

// Even null must end in the error of the schema, not in a TypeError from reading a field.
test.each([null, undefined, 'SF1234', []])('refuses %j', (value) =>
  expect(() => forwardingPreAlertSchema.parse(value)).toThrow('INVALID_PRE_ALERT'),
);
