/*
 * Checks that a product purchase survives answers that come late, in the wrong order or not at
 * all. `open` builds a purchase whose requests wait until the test answers or fails them by their
 * position in `asked`. `shown` then puts the store into one short string to compare.
 */
import type { ProductDetail } from '@/core/contracts/catalog';
import { createProductPurchase } from '@/features/purchase/useProductPurchase';

const product = (slug: string, priceMinor = 100) => ({ slug, title: slug, priceMinor }) as ProductDetail;
const [cup, lamp] = [product('cup'), product('lamp')];

/** The test answers the requests itself, in any order. */
function open() {
  const asked: { answer(value: ProductDetail): Promise<void>; fail(): Promise<void> }[] = [];
  // Waits for one turn of the event loop, so the promise callbacks behind an answer have run
  // before the test looks at the store.
  const settled = async () => void (await new Promise(setImmediate));
  const purchase = createProductPurchase({
    getBySlug: () =>
      new Promise((resolve, reject) => {
        asked.push({
          answer: (value) => (resolve(value), settled()),
          fail: () => (reject(new Error('offline')), settled()),
        });
      }),
  });
  // Gives `lamp` while the lamp is loading, `lamp, lamp 100` when its sheet is open, `cup, failed`
  // after a failure and an empty string when closed.
  const shown = () => {
    const { item, product: sheet, isOpen, failed } = purchase.store.getState();
    return [item?.slug, isOpen && `${sheet?.slug} ${sheet?.priceMinor}`, failed && 'failed'].filter(Boolean).join(', ');
  };
  return { purchase, asked, shown };
}

test('only the last press counts, whatever the order of the answers', async () => {
  const { purchase, asked, shown } = open();
  const onFailure = jest.fn();
  void purchase.choose(cup, onFailure);
  void purchase.choose(lamp, onFailure);
  expect(shown()).toBe('lamp');
  // The second request is answered first. The failure of the first then belongs to an outdated
  // press, so it neither marks the lamp as failed nor calls `onFailure`.
  await asked[1]!.answer(lamp);
  await asked[0]!.fail();
  expect(shown()).toBe('lamp, lamp 100');
  expect(onFailure).not.toHaveBeenCalled();
});

test('a late answer never changes an open sheet', async () => {
  const { purchase, asked, shown } = open();
  void purchase.choose(cup);
  purchase.show(lamp);
  await asked[0]!.answer(cup);
  expect(shown()).toBe('lamp, lamp 100');

  // This refresh belongs to the lamp's sheet. Its caller still receives the price of 90, but the
  // cup's sheet that has opened since must stay at 100.
  const refreshed = purchase.refresh();
  purchase.close();
  purchase.show(cup);
  await asked[1]!.answer(product('lamp', 90));
  expect(await refreshed).toMatchObject({ priceMinor: 90 });
  expect(shown()).toBe('cup, cup 100');
});

test('reports a product that can’t be loaded, and tries again', async () => {
  const { purchase, asked, shown } = open();
  const onFailure = jest.fn();
  void purchase.choose(cup, onFailure);
  await asked[0]!.fail();
  expect([shown(), onFailure.mock.calls.length]).toEqual(['cup, failed', 1]);
  // A retry clears the failure at once, before its request is answered.
  void purchase.retry();
  expect(shown()).toBe('cup');
  await asked[1]!.answer(cup);

  const refreshed = purchase.refresh();
  await asked[2]!.answer(product('cup', 90));
  await refreshed;
  expect(shown()).toBe('cup, cup 90');
});

test('closing during the loading opens nothing', async () => {
  const { purchase, asked, shown } = open();
  void purchase.choose(cup);
  purchase.close();
  await asked[0]!.answer(cup);
  expect(shown()).toBe('');
});

// `show` copies the counter into the state and `closeAfterAdding` raises it afterwards. The second
// round therefore still reads 0, and only the third `show` brings the 1.
test('a sheet begins afresh after its product was added, and only then', () => {
  const { purchase } = open();
  const turns = [purchase.close, purchase.closeAfterAdding, purchase.close].map((end) => {
    purchase.show(cup);
    end();
    return purchase.store.getState().turn;
  });
  expect(turns).toEqual([0, 0, 1]);
});
