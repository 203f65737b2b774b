import { walkPages } from '@/backend/client/pages';

describe('reading all pages', () => {
  const walk = (pages: number[][], total: number) =>
    walkPages({
      read: async (page) => ({ items: pages[page - 1] ?? [], page, size: 2, total }),
      size: 2,
      id: String,
      onInconsistent: () => new Error('inconsistent'),
      onDuplicate: () => new Error('duplicate'),
    });

  test('reads until the end', async () => expect(await walk([[1, 2], [3]], 3)).toEqual([1, 2, 3]));
  test.each([
    ['a short page', [[1], [2, 3]], 'inconsistent'],
    ['a row that moved', [[1, 2], [2]], 'duplicate'],
  ])('refuses %s', async (_, pages, message) => expect(walk(pages, 3)).rejects.toThrow(message));
});
