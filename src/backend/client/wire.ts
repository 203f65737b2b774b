import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import { isRecord } from '@/backend/client/json';
import { decimalToSafeMinor, minorToDecimal } from '@/core/rules/money';
import { isCurrency } from '@/core/rules/values';

/**
 * Small functions that read the backend's answers, field by field. Some throw when a field is invalid, which refuses
 * the whole answer. The others return the empty value of their type.
 */
export type Wire = Record<string, unknown>;

export const record = (value: unknown): Wire => (isRecord(value) ? value : {});

export const list = <T>(value: unknown, read: (item: unknown) => T): T[] =>
  Array.isArray(value) ? value.map((item) => read(item)) : [];

/**
 * The same for a list that is only shown: an entry that can't be read is left out, because it must not take the others away.
 * When none can be read, the answer is refused. Where a missing entry would be sent, paid or shipped again, use `list`.
 */
export function readable<T>(value: unknown, read: (item: unknown) => T): T[] {
  const failures: unknown[] = [];
  const rows: unknown[] = Array.isArray(value) ? value : [];
  const items = rows.flatMap((row): T[] => {
    try {
      return [read(row)];
    } catch (error) {
      failures.push(error);
      return [];
    }
  });
  if (items.length === 0 && failures.length > 0) throw failures[0];
  return items;
}

/** The objects in a list. Other values are left out. */
export const records = (value: unknown): Wire[] => (Array.isArray(value) ? value.filter(isRecord) : []);

export const text = (value: unknown): string => (typeof value === 'string' ? value : '');

export const optionalText = (value: unknown): string | undefined => text(value) || undefined;

/** The text without spaces around it. Undefined if it is blank or too long. */
export const trimmedText = (value: unknown, longest = Infinity): string | undefined =>
  text(value).length <= longest ? text(value).trim() || undefined : undefined;

export const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** The texts in a list, without empty ones. */
export const texts = (value: unknown): string[] => list(value, text).filter(Boolean);

export const flag = (value: unknown): boolean => value === true;

export const optionalFlag = (value: unknown): boolean | undefined => (typeof value === 'boolean' ? value : undefined);

/** Reads a number or a numeric text. Undefined if the number is too large to be exact. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' ? Number(value) : value;
  return typeof number === 'number' && Math.abs(number) <= Number.MAX_SAFE_INTEGER ? number : undefined;
}

/** A number or a numeric text, unchanged. Convert it before you calculate. */
export const sentNumber = (value: unknown): number | string | undefined =>
  (typeof value === 'number' || typeof value === 'string') && readNumber(value) !== undefined ? value : undefined;

export const toNumber = (value: unknown): number => readNumber(value) ?? 0;

/** Only a real number counts: a text gives 0. */
export const plainNumber = (value: unknown): number => (Number.isFinite(value) ? Number(value) : 0);

export const toWhole = (value: unknown): number => Math.trunc(toNumber(value));

/**
 * Reads a record's id as a text. The backend may send a positive number. Refuses one that is too large to be exact,
 * because it would identify another record.
 */
export const id = (value: unknown, label: string): string =>
  requireDurableId(Number.isSafeInteger(value) && Number(value) > 0 ? String(value) : value, label);

/** For ids that are only used as list keys: a missing id becomes an empty text. */
export const idText = (value: unknown): string => (typeof value === 'number' ? String(value) : text(value));

/** Translates a value with a table, and returns `fallback` for an unknown one. */
export const pick = <T, F = T>(value: unknown, meanings: Readonly<Record<string, T>>, fallback: F): T | F =>
  typeof value === 'string' && Object.hasOwn(meanings, value) ? (meanings[value] as T) : fallback;

/** The value if it is one of `words`, otherwise undefined. */
export const knownWord = <T extends string>(value: unknown, words: readonly T[]): T | undefined =>
  words.find((word) => word === value);

/** The same, but also accepts upper-case letters. */
export const knownInAnyCase = <T extends string>(value: unknown, words: readonly T[]): T | undefined =>
  knownWord(text(value).toLowerCase(), words);

/** The same for the keys of a table. */
export const knownKey = <T extends object>(value: unknown, table: T): (keyof T & string) | undefined =>
  knownInAnyCase(value, Object.keys(table) as (keyof T & string)[]);

/** The value if it is one of `words`. Otherwise throws an error with this code. */
export function oneOf<T extends string>(value: unknown, words: readonly T[], code: string): T {
  const word = knownWord(value, words);
  if (word === undefined) throw new Error(code);
  return word;
}

/** Reads a list that may be missing. Anything else in its place throws. */
export function listOrNone<T>(value: unknown, read: (item: unknown) => T): T[] {
  if (value != null && !Array.isArray(value)) throw createUnavailableError();
  return list(value, read);
}

/** Reads a list that must exist. Otherwise throws an error with this code. */
export const requiredList = <T>(value: unknown, read: (item: unknown) => T, code: string): T[] =>
  list(requiredRows(value, code), read);

/** The same without reading its entries. */
export function requiredRows(value: unknown, code: string): unknown[] {
  if (!Array.isArray(value)) throw new Error(code);
  return value;
}

/** The same for a text, which may be empty. */
export function requiredText(value: unknown, code: string): string {
  if (typeof value !== 'string') throw new Error(code);
  return value;
}

/**
 * Converts a decimal text to whole minor units. Refuses a number, which may not be
 * exact. Some amounts are smaller than a cent and have their own functions: `toMinor`
 * for freight, `storageAmountMinor` for storage fees, `ledgerToMinor` for money that was booked.
 */
export function majorToMinor(value: unknown): number {
  if (typeof value !== 'string') throw new TypeError('Expected DECIMAL string payload');
  return decimalToSafeMinor(value);
}

/** The same for a ledger, whose amounts can be smaller than a cent. That part is cut off. */
export const ledgerToMinor = (value: unknown): number =>
  majorToMinor(typeof value === 'string' ? value.replace(/(\.\d\d)\d{1,2}$/, '$1') : value);

export function minorToMajor(minor: number): string {
  if (!Number.isSafeInteger(minor)) throw new RangeError('Minor units must be a safe integer');
  return minorToDecimal(BigInt(minor));
}

export function toCurrency(value: unknown): string {
  if (isCurrency(value)) return value;
  throw new Error('INVALID_ORDER_CURRENCY');
}

export const toGrams = (kilograms: unknown): number => Math.round(toNumber(kilograms) * 1000);

/** The web address of a picture or video, or undefined. */
export function pictureUrl(value: unknown): string | undefined {
  const url = text(value).trim();
  return url.length <= 2048 && /^https?:\/\/\S+$/i.test(url) ? url : undefined;
}

/** A date and time as the backend sent it. A number is read as milliseconds since 1970. */
export function isoDateTime(value: unknown): string {
  if (typeof value === 'number' && Math.abs(value) <= 8.64e15) return new Date(value).toISOString();
  return text(value);
}

export const dateOrNull = (value: unknown): string | null => isoDateTime(value) || null;

/** Like `isoDateTime`, but also reads a list of year, month, day, hour, minute and second, which some services send. */
export function toIsoString(value: unknown): string {
  if (!Array.isArray(value)) return isoDateTime(value);
  if (value.length < 3 || !value.every(Number.isSafeInteger)) return '';
  const [year, month, day, hour = '00', minute = '00', second = '00'] = value.map((part) => String(part).padStart(2, '0'));
  return `${year}-${month}-${day}T${hour}:${minute}:${second}`;
}
