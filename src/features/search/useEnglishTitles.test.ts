/*
 * Tests that `useEnglishTitles` shows products at once and fills in titles as they arrive, in
 * whatever order. The fake catalogue holds each answer back until the test releases it.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { Product } from '@/core/contracts/catalog';
import { useEnglishTitles } from '@/features/search/useEnglishTitles';

const product = (id: string, titleEn?: string) => ({ id, title: '杯子', titleEn }) as Product;

test('products are shown before their English titles arrive, and each is translated once', async () => {
  const answers: ((title: string) => Promise<void>)[] = [];
  const asked: string[] = [];
  const catalog = {
    list: jest.fn(),
    // Each answer names only the first product of its request, and `act` lets React apply the new
    // title before the next check.
    addEnglishTitles: async (products: Product[], onTitles?: (titles: ReadonlyMap<string, string>) => void) => {
      const ids = products.map(({ id }) => id);
      asked.push(ids.join());
      answers.push((title) => act(async () => onTitles?.(new Map([[ids[0]!, title]]))));
      return products;
    },
  };
  const [first, second] = [[product('1'), product('2', 'Bowl')], [product('3')]];
  const { result, rerender } = await renderHook((shown: Product[]) => useEnglishTitles(shown, catalog), { initialProps: first });
  const titles = () => result.current.products?.map(({ titleEn = '…' }) => titleEn).join();
  expect(titles()).toBe('…,Bowl');
  // Product 1 comes again while its request is still open, but only product 3 is asked for.
  await rerender([...first, ...second]);
  await answers[1]!('Cup');
  expect(titles()).toBe('…,Bowl,Cup');
  await answers[0]!('Mug');
  expect([titles(), asked]).toEqual(['Mug,Bowl,Cup', ['1', '3']]);
});
