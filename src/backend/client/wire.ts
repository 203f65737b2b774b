import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import { isRecord } from '@/backend/client/json';
import { decimalToSafeMinor, minorToDecimal } from '@/core/rules/money';
import { isCurrency } from '@/core/rules/values';

/**
 * Small readers for what the backend sends. A mapper lists the fields of its record with them; they are read in the
 * order written, and the first one that throws refuses the whole answer. Readers that don't throw fall back to the
 * empty value of their type.
 */
export type Wire = Record<string, unknown>;

export const record = (value: unknown): Wire => (isRecord(value) ? value : {});

export const list = <T>(value: unknown, read: (item: unknown) => T): T[] =>
  Array.isArray(value) ? value.map((item) => read(item)) : [];

/** The objects of a list; whatever else it holds is skipped. */
export const records = (value: unknown): Wire[] => (Array.isArray(value) ? value.filter(isRecord) : []);

export const text = (value: unknown): string => (typeof value === 'string' ? value : '');

export const optionalText = (value: unknown): string | undefined => text(value) || undefined;

/** Without the blanks around it; one that is blank or too long counts as none. */
export const trimmedText = (value: unknown, longest = Infinity): string | undefined =>
  text(value).length <= longest ? text(value).trim() || undefined : undefined;

export const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** The texts of a list that say something. */
export const texts = (value: unknown): string[] => list(value, text).filter(Boolean);

export const flag = (value: unknown): boolean => value === true;

export const optionalFlag = (value: unknown): boolean | undefined => (typeof value === 'boolean' ? value : undefined);

/** A number, or a text that reads as one. Nothing beyond the whole numbers that can be told apart is meant. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' ? Number(value) : value;
  return typeof number === 'number' && Math.abs(number) <= Number.MAX_SAFE_INTEGER ? number : undefined;
}

/** A number as it was sent, perhaps as a text: whoever computes with it converts it. */
export const sentNumber = (value: unknown): number | string | undefined =>
  (typeof value === 'number' || typeof value === 'string') && readNumber(value) !== undefined ? value : undefined;

export const toNumber = (value: unknown): number => readNumber(value) ?? 0;

/** A number that was sent as one: a text counts as none. */
export const plainNumber = (value: unknown): number => (Number.isFinite(value) ? Number(value) : 0);

/** A version or a quantity: whole, whatever was sent. */
export const toWhole = (value: unknown): number => Math.trunc(toNumber(value));

/**
 * The id of a record that the backend may number, from 1; the app knows ids only as texts. A number too large to be
 * exact would name another record.
 */
export const id = (value: unknown, label: string): string =>
  requireDurableId(Number.isSafeInteger(value) && Number(value) > 0 ? String(value) : value, label);

/** An id that only tells entries apart: one that is missing reads as empty. */
export const idText = (value: unknown): string => (typeof value === 'number' ? String(value) : text(value));

/** What a backend word means to the app, from a table of its own keys. */
export const pick = <T, F = T>(value: unknown, meanings: Readonly<Record<string, T>>, fallback: F): T | F =>
  typeof value === 'string' && Object.hasOwn(meanings, value) ? (meanings[value] as T) : fallback;

/** A word of a closed list, or nothing. */
export const knownWord = <T extends string>(value: unknown, words: readonly T[]): T | undefined =>
  words.find((word) => word === value);

/** The same for a word that the backend may write in upper case. */
export const knownInAnyCase = <T extends string>(value: unknown, words: readonly T[]): T | undefined =>
  knownWord(text(value).toLowerCase(), words);

/** A word of a closed list; any other refuses the answer with the given code. */
export function oneOf<T extends string>(value: unknown, words: readonly T[], code: string): T {
  const word = knownWord(value, words);
  if (word === undefined) throw new Error(code);
  return word;
}

/** A list that may be missing where there is nothing to tell; anything else in its place refuses the answer. */
export function listOrNone<T>(value: unknown, read: (item: unknown) => T): T[] {
  if (value != null && !Array.isArray(value)) throw createUnavailableError();
  return list(value, read);
}

/** A list that has to be there: without it, the answer is refused with the given code. */
export function requiredList<T>(value: unknown, read: (item: unknown) => T, code: string): T[] {
  if (!Array.isArray(value)) throw new Error(code);
  return list(value, read);
}

/** The same for a text, which may be empty. */
export function requiredText(value: unknown, code: string): string {
  if (typeof value !== 'string') throw new Error(code);
  return value;
}

/**
 * Whole minor units of a decimal amount text; refuses a number, which may already have lost its last digit. Some amounts
 * are finer than a cent: `toMinor` reads freight, `storageMinor` storage fees, and the wallet has a reader for its ledger.
 */
export function majorToMinor(value: unknown): number {
  if (typeof value !== 'string') throw new TypeError('Expected DECIMAL string payload');
  return decimalToSafeMinor(value);
}

export function minorToMajor(minor: number): string {
  if (!Number.isSafeInteger(minor)) throw new RangeError('Minor units must be a safe integer');
  return minorToDecimal(BigInt(minor));
}

export function toCurrency(value: unknown): string {
  if (isCurrency(value)) return value;
  throw new Error('INVALID_ORDER_CURRENCY');
}

export const toGrams = (kilograms: unknown): number => Math.round(toNumber(kilograms) * 1000);

/** The address of a picture on the web, or nothing. */
export function pictureUrl(value: unknown): string | undefined {
  const url = text(value).trim();
  return url.length <= 2048 && /^https?:\/\/\S+$/i.test(url) ? url : undefined;
}

/** A date-time text as sent; a number counts as milliseconds since 1970. */
export function isoDateTime(value: unknown): string {
  if (typeof value === 'number' && Math.abs(value) <= 8.64e15) return new Date(value).toISOString();
  return text(value);
}

export const dateOrNull = (value: unknown): string | null => isoDateTime(value) || null;

/** The same as `isoDateTime`, and also the list of year, month, day, hour, minute and second that some services send. */
export function toIsoString(value: unknown): string {
  if (!Array.isArray(value)) return isoDateTime(value);
  if (value.length < 3 || !value.every(Number.isSafeInteger)) return '';
  const [year, month, day, hour = '00', minute = '00', second = '00'] = value.map((part) => String(part).padStart(2, '0'));
  return `${year}-${month}-${day}T${hour}:${minute}:${second}`;
}
