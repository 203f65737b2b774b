import { readDate } from '@/core/rules/dates';

/** Records of the same moment keep their order; one without a readable date comes last. */
export const newestFirst = <T extends { createdAt: string }>(records: T[]): T[] =>
  [...records].sort((a, b) => (readDate(b.createdAt) || 0) - (readDate(a.createdAt) || 0));
