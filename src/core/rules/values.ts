/** Checks for the fields of records that come from outside. */
export const isText = (value: unknown): value is string => typeof value === 'string';
export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';
export const isFilled = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';
export const isAmount = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) >= 0;
export const isCount = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) >= 1;
export const isCurrency = (value: unknown): value is string => typeof value === 'string' && /^[A-Z]{3}$/.test(value);

type Check = (value: unknown) => boolean;

/** The field may be missing, but not null. */
export const isOptional = (value: unknown, check: Check): boolean => value === undefined || check(value);
export const isNullable = (value: unknown, check: Check): boolean => value === null || check(value);

export const isListOf = (value: unknown, check: Check, atMost = Infinity): boolean =>
  Array.isArray(value) && value.length <= atMost && value.every((entry) => check(entry));

export const isTextUpTo =
  (length: number) =>
  (value: unknown): boolean =>
    typeof value === 'string' && value.length <= length;

/** Returns any value as an object, so that its fields can be checked. */
export const fieldsOf = (value: unknown): Record<string, unknown> => Object(value);
