/** Records of the same moment keep their order. */
export const newestFirst = <T extends { createdAt: string }>(records: T[]): T[] =>
  [...records].sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
