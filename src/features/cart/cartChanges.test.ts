/*
 * Checks that changes to the cart can be repeated after a failure, stop when the customer changes,
 * and need few requests. The tests run on real stores and replace single store methods or the
 * connection to cause a failure at a chosen step. The last tests cover the wishlist and the query
 * for similar products.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import { createCartStore } from '@/core/state/cart';
import { ownerStore } from '@/core/state/owner';
import { createMemoryStorage } from '@/core/state/storage';
import { createWishlistStore, WISHLIST_STORAGE_KEY } from '@/core/state/wishlist';
import { createCartChanges, findSimilar, saveToWishlist } from '@/features/cart/cartChanges';
import * as samples from '@/core/state/samples';

/**
 * The two lines start with opposite selections, so a test can tell a line that was changed from
 * one that was right already.
 */
const mug: CartLine = { ...samples.mug, selected: false };
const lamp = { ...mug, productId: 'lamp', selected: true };

/**
 * Without a connection, every selection goes line by line through the store. `selected` is a
 * function because it must read the lines after the change, not at the time of the setup.
 */
async function setUp(...lines: CartLine[]) {
  const cart = createCartStore();
  for (const line of lines) await cart.getState().add(line);
  return { cart, changes: createCartChanges(cart, null), selected: () => cart.getState().lines.map((line) => line.selected) };
}

test('when selecting a shop fails in the middle, a second attempt selects the rest', async () => {
  const { cart, changes, selected } = await setUp(mug, lamp, { ...mug, sku: 'red' });
  // These copies keep their old selection. On the second attempt the first mug still says false
  // here, but `select` looks up the current line, finds it selected and doesn't toggle it back.
  const shop = cart.getState().lines;
  const { toggleSelected } = cart.getState();
  cart.setState({
    toggleSelected: (productId, sku) => (sku === 'red' ? Promise.reject(new Error('lost')) : toggleSelected(productId, sku)),
  });
  // At this point the selection is true, true, false: the mug was toggled, the lamp needed
  // nothing, and the red mug failed.
  await expect(changes.select(shop, true)).rejects.toThrow('lost');
  cart.setState({ toggleSelected });
  await changes.select(shop, true);
  expect(selected()).toEqual([true, true, true]);
});

test('selects a shop with one request if all other lines are selected already', async () => {
  const { cart } = await setUp(mug, lamp, { ...mug, sku: 'red' });
  const link = { refresh: jest.fn(), replace: jest.fn(), selectAll: jest.fn(async () => {}) };
  const [first, second, third] = cart.getState().lines as [CartLine, CartLine, CartLine];
  const changes = createCartChanges(cart, link);
  // The lamp, the only line left out, is selected already, so selecting everything gives the same
  // result as selecting these two. The mock leaves the store as it was, so both mugs are still
  // unselected afterwards.
  await changes.select([first, third], true);
  expect(link.selectAll.mock.calls).toEqual([[true]]);
  // Now the red mug is left out and unselected. One request for the whole cart would select it
  // too, so the lines are toggled one by one and the count stays at 1.
  await changes.select([first, second], true);
  expect(link.selectAll).toHaveBeenCalledTimes(1);
  expect(cart.getState().lines.map((line) => line.selected)).toEqual([true, true, false]);
});

test('stops selecting when another customer signs in', async () => {
  const { cart, changes, selected } = await setUp(mug, { ...mug, sku: 'red' });
  const { toggleSelected } = cart.getState();
  cart.setState({
    async toggleSelected(productId, sku) {
      await toggleSelected(productId, sku);
      // The customer changes after the first line is done. The check before the second line then
      // throws, which is why only the first is selected.
      ownerStore.setState({ owner: 'bob:2' });
    },
  });
  await expect(changes.selectAll(true)).rejects.toThrow('CUSTOMER_CHANGED');
  expect(selected()).toEqual([true, false]);
});

test('keeps the old option if the cart refuses the new one', async () => {
  const { cart, changes } = await setUp(mug);
  // Without a connection, the old line is removed before the new one is added. When the quantity
  // of 0 is refused, the old line has to be added again and the error still passed on.
  await expect(changes.replace(mug, { ...mug, sku: 'red', quantity: 0 })).rejects.toThrow('INVALID_CART_LINE');
  expect(cart.getState().lines).toEqual([mug]);
});

test('compares the prices with the current cart before the checkout', async () => {
  const { cart } = await setUp(lamp);
  // The first refresh brings a new price, so the answer is false. The second starts from that
  // price and changes only the quantity, which the comparison ignores, so the answer is true.
  const answers = [
    { ...lamp, unitPriceMinor: 600 },
    { ...lamp, unitPriceMinor: 600, quantity: 1 },
  ];
  const refresh = async () => cart.setState({ lines: [answers.shift() ?? lamp] });
  const changes = createCartChanges(cart, { refresh, selectAll: async () => {}, replace: async () => {} });
  expect([await changes.isUnchanged(), await changes.isUnchanged()]).toEqual([false, true]);
});

test('adds a product to the stored wishlist', async () => {
  const storage = createMemoryStorage();
  // Written before the store exists, so the saved lamp must be restored before anything is
  // toggled.
  await storage.setItem(WISHLIST_STORAGE_KEY, JSON.stringify({ version: 1, productIds: ['lamp'] }));
  const wishlist = createWishlistStore(storage);
  await saveToWishlist(wishlist, 'mug');
  // A plain toggle would take the lamp off the list again, since it is there already.
  await saveToWishlist(wishlist, 'lamp');
  expect(wishlist.getState().productIds).toEqual(['lamp', 'mug']);
});

// A category takes precedence over the title. Without one, the search uses the first two words: '
// Blue  mug large' is trimmed and split at any run of spaces, which gives 'Blue mug'.
test.each([
  [
    { primaryCategory: { id: '7' }, title: 'Blue mug' },
    { categoryId: '7', page: 1, size: 20 },
  ],
  [
    { primaryCategory: null, title: ' Blue  mug large' },
    { search: 'Blue mug', page: 1, size: 20 },
  ],
])('%j is similar to %j', async (product, query) => {
  const list = jest.fn(async () => ({ items: [], page: 1, size: 20, total: 0 }));
  const catalog: Pick<CatalogRepository, 'getBySlug' | 'list'> = { getBySlug: async () => product as ProductDetail, list };
  await findSimilar(catalog, '5');
  expect(list).toHaveBeenCalledWith(query);
});
