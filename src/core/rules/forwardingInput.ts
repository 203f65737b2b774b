/*
 * Checks and tidies the data of a parcel before it is used. One table holds a test and a readable
 * rule for each field; parse builds a new object from the known fields, runs every test and throws
 * a single error with all violations.
 */
import type { ForwardingCategory, ForwardingPreAlertInput } from '@/core/contracts/forwarding';

type Field = keyof ForwardingPreAlertInput;

const CATEGORIES: readonly ForwardingCategory[] = ['general', 'electronics', 'fashion', 'restricted'];

/**
 * The type demands a rule for every field of the input, so a new field doesn't compile without
 * one.
 */
const RULES: Record<Field, { rule: string; holds(value: unknown): boolean }> = {
  trackingNo: { rule: '6 to 64 characters', holds: isTextOf(6, 64) },
  parcelName: { rule: '2 to 80 characters', holds: isTextOf(2, 80) },
  declaredValueCnyMinor: {
    rule: 'a whole number from 1 to 10000000',
    // Number.isInteger refuses texts, so '5' fails although Number('5') would be in range.
    holds: (value) => Number.isInteger(value) && Number(value) >= 1 && Number(value) <= 10_000_000,
  },
  category: { rule: `one of ${CATEGORIES.join(', ')}`, holds: (value) => CATEGORIES.some((known) => known === value) },
  note: { rule: 'at most 500 characters', holds: isTextOf(0, 500) },
};

/**
 * This must stay a function declaration: RULES calls it while the module loads, before this line
 * is reached.
 */
function isTextOf(least: number, most: number) {
  return (value: unknown) => typeof value === 'string' && value.length >= least && value.length <= most;
}

const FIELDS = Object.keys(RULES) as Field[];
const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : value);

/** Checks the parcel that a customer announces. The error names every invalid field. */
export const forwardingPreAlertSchema = {
  parse(value: unknown): ForwardingPreAlertInput {
    // Object turns null and undefined into an empty object, whose missing fields then break the
    // rules.
    const given = Object(value) as Record<Field, unknown>;
    const input = {
      trackingNo: trimmed(given.trackingNo),
      parcelName: trimmed(given.parcelName),
      declaredValueCnyMinor: given.declaredValueCnyMinor,
      category: given.category,
      note: given.note === undefined ? '' : given.note,
    };
    const violations = FIELDS.filter((field) => !RULES[field].holds(input[field])).map((field) => ({
      field,
      rule: RULES[field].rule,
    }));
    if (violations.length > 0) throw Object.assign(new Error('INVALID_PRE_ALERT'), { violations });
    return input as ForwardingPreAlertInput;
  },
};
