import { readDate } from '@/core/rules/dates';

/** Records with the same date keep their order. Records without a readable date come last. */
export const newestFirst = <T extends { createdAt: string }>(records: T[]): T[] =>
  [...records].sort((a, b) => (readDate(b.createdAt) || 0) - (readDate(a.createdAt) || 0));
