/*
 * Runs the loader against a fake catalogue that holds its answers back until the test releases
 * them, so that the order of the requests can be read from one string.
 */
import type { ProductDetail } from '@/core/contracts/catalog';
import { createSavedProducts } from '@/features/catalog/wishlist/savedProducts';

test('loads each product once, six at a time, and first what was asked for last', async () => {
  const asked: string[] = [];
  let isOnline = false;
  const answer: (() => void)[] = [];
  const getBySlug = async (id: string) => {
    asked.push(id);
    await new Promise<void>((go) => answer.push(go));
    if (id === '2' && !isOnline) throw new Error('PRODUCT_NOT_FOUND');
    return { id } as ProductDetail;
  };
  // The timer lets the promise callbacks, and the requests they start, run first. The first call
  // has nothing to release and just lets the queued start happen.
  const answerAll = async () => {
    for (const go of answer.splice(0)) go();
    await new Promise((done) => setTimeout(done));
  };
  const saved = createSavedProducts({ getBySlug }, 'en');
  saved.want(['1', '2', '3', '1', '4', '5', '6', '7', '8', '9']);
  await answerAll();
  // 9 moves ahead of 7 and 8, which are still waiting.
  saved.want(['9']);
  expect(asked.join('')).toBe('123456');
  await answerAll();
  expect(asked.join('')).toBe('123456978');
  await answerAll();
  expect([...saved.store.getState().gone]).toEqual(['2']);

  isOnline = true;
  // 2 is wanted here and again by retry, but asked for once. It counts as new because the failures
  // are looked up later, in the microtask.
  saved.want(['2', '9']);
  saved.retry();
  await answerAll();
  await answerAll();
  expect(asked.join('')).toBe('1234569782');
  expect(saved.store.getState().products.size).toBe(9);
});
