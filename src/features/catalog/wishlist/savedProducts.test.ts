import type { ProductDetail } from '@/core/contracts/catalog';
import { loadSavedProducts } from '@/features/catalog/wishlist/savedProducts';

test('loads six products at a time, keeps their order, and leaves out those that fail', async () => {
  const asked: string[][] = [];
  let underWay = 0;
  const getBySlug = async (id: string) => {
    if (underWay++ === 0) asked.push([]);
    asked.at(-1)!.push(id);
    // the first answer is the slowest
    await new Promise((answer) => setTimeout(answer, id === '1' ? 20 : 0));
    underWay--;
    if (id === '2' || id === '8') throw new Error('PRODUCT_NOT_FOUND');
    return { id } as ProductDetail;
  };

  const { products, unavailable } = await loadSavedProducts({ getBySlug }, ['1', '2', '3', '1', '4', '5', '6', '7', '8']);
  expect(products.map(({ id }) => id)).toEqual(['1', '3', '4', '5', '6', '7']);
  expect(unavailable).toEqual(['2', '8']);
  expect(asked).toEqual([
    ['1', '2', '3', '4', '5', '6'],
    ['7', '8'],
  ]);
});
