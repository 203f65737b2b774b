/*
 * Runs `walkPages` over short lists in memory, with good and contradictory pages.
 */
import { walkPages } from '@/backend/client/pages';

describe('reading all pages', () => {
  const walk = (pages: number[][], total: number, likely?: number) =>
    walkPages({
      // Pages past the end are empty: with 100 likely rows, pages 2 to 20 are requested too.
      read: async (page) => ({ items: pages[page - 1] ?? [], page, size: 2, total }),
      size: 2,
      id: String,
      likely,
      onInconsistent: () => new Error('inconsistent'),
      onDuplicate: () => new Error('duplicate'),
    });

  test.each([undefined, 2, 4, 100])('reads until the end when about %s rows are likely', async (likely) => {
    expect(await walk([[1, 2], [3, 4], [5]], 5, likely)).toEqual([1, 2, 3, 4, 5]);
    expect(await walk([], 0, likely)).toEqual([]);
  });
  // Page 1 needs two of three rows but has one; then row 2 comes twice.
  test.each([
    ['a short page', [[1], [2, 3]], 'inconsistent'],
    ['a row that moved', [[1, 2], [2]], 'duplicate'],
  ])('refuses %s', async (_, pages, message) => expect(walk(pages, 3)).rejects.toThrow(message));
});
