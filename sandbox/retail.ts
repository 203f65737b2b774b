// Functions that the domains of the retail service share.
import { refuseInWords } from './wire';

const DAY_MS = 86_400_000;

let agoMs = 0;

export const now = () => new Date(Date.now() - agoMs).toISOString();
export const inDays = (days: number, from = now()) => new Date(Date.parse(from) + days * DAY_MS).toISOString();

/**
 * Everything that `run` creates gets a date this many days ago.
 * It keeps its state until the customer or a scenario changes it.
 */
export function daysAgo<T>(days: number, run: () => T): T {
  const before = agoMs;
  agoMs = days * DAY_MS;
  try {
    return run();
  } finally {
    agoMs = before;
  }
}

export const isToday = () => agoMs === 0;

/** Changes a record and increases its version, so that requests with the old version are refused. */
export const updateRecord = <Kept extends { version: number; updatedAt: string }>(kept: Kept, changes: Partial<Kept>): Kept =>
  Object.assign(kept, changes, { version: kept.version + 1, updatedAt: now() });

/** The retail service sends its own error message. */
export function refuseOrder(message: string): never {
  refuseInWords('RETAIL_ORDER_INVALID', message);
}

export const records = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.map((entry) => Object(entry)) : [];
