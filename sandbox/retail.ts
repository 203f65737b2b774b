// Functions that the domains of the retail service share.
import { now } from './calendar';
import { refuseInWords } from './wire';

/** Changes a record and increases its version, so that requests with the old version are refused. */
export const updateRecord = <Kept extends { version: number; updatedAt: string }>(kept: Kept, changes: Partial<Kept>): Kept =>
  Object.assign(kept, changes, { version: kept.version + 1, updatedAt: now() });

/** The retail service sends its own error message. */
export function refuseOrder(message: string): never {
  refuseInWords('RETAIL_ORDER_INVALID', message);
}

export const records = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.map((entry) => Object(entry)) : [];
