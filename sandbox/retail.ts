// What the domains of the retail service have in common.
import { refuseInWords } from './wire';

export const now = () => new Date().toISOString();
export const inDays = (days: number, from = now()) => new Date(Date.parse(from) + days * 86_400_000).toISOString();

/** Whoever saw the record before has to look again. */
export const amend = <Kept extends { version: number; updatedAt: string }>(kept: Kept, changes: Partial<Kept>): Kept =>
  Object.assign(kept, changes, { version: kept.version + 1, updatedAt: now() });

/** The retail service refuses in words of its own. */
export function refuseOrder(message: string): never {
  refuseInWords('RETAIL_ORDER_INVALID', message);
}

export const records = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.map((entry) => Object(entry)) : [];
