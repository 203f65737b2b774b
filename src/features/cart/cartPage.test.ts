/*
 * Drives the cart page through its public actions and checks the state that the screen would draw.
 * The cart store is real, and store methods are swapped to make an action fail or take long. The
 * catalogue answers only on demand, so a test can change something between a request and its
 * answer.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { ProductDetail } from '@/core/contracts/catalog';
import { createCartStore } from '@/core/state/cart';
import { createCartPage } from '@/features/cart/cartPage';
import * as samples from '@/core/state/samples';

/**
 * The note lets the comparisons after an undo show that the whole line came back, not just the
 * product and its quantity.
 */
const mug: CartLine = { ...samples.mug, note: 'Gift' };

/** A cart with one line, and a catalogue that the test lets answer. */
async function setUp() {
  const cartStore = createCartStore();
  await cartStore.getState().add(mug);
  const [openSheet, openCheckout] = [jest.fn(), jest.fn()];
  const answers: (() => void)[] = [];
  // Each call waits in `answers` until the test releases it, the oldest first. The list of
  // products, in contrast, answers at once.
  const getBySlug = () => new Promise<ProductDetail>((resolve) => answers.push(() => resolve({ id: 'mug' } as ProductDetail)));
  const catalog = { getBySlug, list: async () => ({ items: [], page: 1, size: 20, total: 0 }) };
  const page = createCartPage({ cartStore, link: null, catalog, openSheet, openCheckout });
  return {
    page,
    cartStore,
    openSheet,
    openCheckout,
    answer: () => answers.shift()?.(),
    state: page.store.getState,
    lines: () => cartStore.getState().lines,
  };
}

/**
 * A function rather than a ready promise, so that each call gets its own rejection.
 */
const fail = () => Promise.reject(new Error('The connection broke.'));

test('an old failure goes when something else works, and a message about a limit offers no retry', async () => {
  const { page, cartStore, state, lines } = await setUp();
  const { remove, setQuantity } = cartStore.getState();
  cartStore.setState({ remove: fail, setQuantity: fail });
  await page.setQuantity(mug, 3);
  expect(state()).toMatchObject({ quantityResult: 'failed', isUpdating: false });
  // Starting the removal clears the failed quantity, because from now on a retry would repeat the
  // removal instead.
  await page.remove(mug);
  expect(state()).toMatchObject({ quantityResult: undefined, failure: { error: new Error('The connection broke.') } });
  page.markLoaded();
  expect(state().failure).toBeUndefined();
  // A limit has no failure beside it, so there is nothing to retry. Starting another action
  // doesn't clear it by itself; `setQuantity` does that as its first step.
  page.show({ quantityResult: 'minimum' });

  cartStore.setState({ remove, setQuantity });
  await page.setQuantity(mug, 4);
  expect(state()).toMatchObject({ quantityResult: 'updated', failure: undefined });
  expect(lines()).toMatchObject([{ quantity: 4 }]);
});

test('the cart stays while its new quantity is awaited, and is covered only when that takes long', async () => {
  const { page, cartStore, state } = await setUp();
  jest.useFakeTimers();
  // Changes the quantity with an answer after the given time, and returns the moments, in steps of
  // 100 ms, at which the cart was covered.
  const answerAfter = async (milliseconds: number) => {
    cartStore.setState({ setQuantity: () => new Promise((resolve) => setTimeout(resolve, milliseconds)) });
    // Not awaited, because the promise can't settle until the loop below moves the fake clock.
    void page.setQuantity(mug, 3);
    const covered: number[] = [];
    for (let time = 0; time < 2000; time += 100) {
      if (state().isUpdating) covered.push(time);
      await jest.advanceTimersByTimeAsync(100);
    }
    expect(state()).toMatchObject({ busy: false, isUpdating: false, quantityResult: 'updated' });
    return covered;
  };
  expect(await answerAfter(450)).toEqual([]);
  // The cover comes at 500 and the answer at 550, but the cover must last 500 ms, so it ends at
  // 1000 and 900 is the last moment seen.
  expect(await answerAfter(550)).toEqual([500, 600, 700, 800, 900]);
  // Here the shortest time is over at 1000, so the cover ends with the answer at 1250, and 1200 is
  // the last moment seen.
  expect((await answerAfter(1250)).at(-1)).toBe(1200);
  jest.useRealTimers();
});

test('repeats a failed action, and ignores presses during an action', async () => {
  const { page, cartStore, state, lines } = await setUp();
  const { toggleSelected } = cartStore.getState();
  cartStore.setState({ toggleSelected: fail });
  // The first action marks the page as busy before it waits for anything, so the removal, started
  // in the same turn, does nothing. The mug is therefore still in the cart below.
  const [first] = [page.selectAll(false), page.remove(mug)];
  expect(state().choice?.selected).toBe(false);
  await first;
  expect(state().choice).toBeUndefined();
  expect(lines()).toEqual([mug]);

  cartStore.setState({ toggleSelected });
  state().failure?.retry();
  // `retry` returns nothing to wait for, so the test gives the pending promises a turn before it
  // looks at the lines.
  await Promise.resolve();
  expect(lines()).toMatchObject([{ selected: false }]);
});

test('undo restores the last line of an empty cart', async () => {
  const { page, state, lines } = await setUp();
  await page.remove(mug);
  expect(state()).toMatchObject({ removed: mug, isEmptied: true });
  await page.undo();
  expect(state()).toMatchObject({ removed: undefined, isEmptied: false });
  expect(lines()).toEqual([mug]);
});

test('a failed undo can be tried again after the offer has ended', async () => {
  const { page, cartStore, state, lines } = await setUp();
  const { add } = cartStore.getState();
  await page.remove(mug);
  cartStore.setState({ add: fail });
  await page.undo();
  // Ends the offer, as if its time were over. The retry still works because `undo` read the
  // removed line before its action began, and the failure repeats that same action.
  page.show({ removed: undefined });

  cartStore.setState({ add });
  state().failure?.retry();
  await Promise.resolve();
  expect(lines()).toEqual([mug]);
});

test('opens nothing while another page is open', async () => {
  const { page, openSheet, openCheckout, answer, state } = await setUp();
  const edit = page.changeOption(mug);
  // The page goes out of view after the request but before the answer, so the product arrives and
  // the sheet must stay closed.
  page.setInView(false);
  answer();
  await edit;
  // The cart hasn't changed, so only being out of view keeps the checkout from opening.
  await page.checkout();
  const search = page.findSimilar(mug);
  answer();
  await search;
  expect([openSheet.mock.calls, openCheckout.mock.calls, state().similar]).toEqual([[], [], undefined]);

  page.setInView(true);
  await page.checkout();
  expect(openCheckout).toHaveBeenCalledTimes(1);
});
