/*
 * Runs the cart store against storage in memory and compares both what it shows and what it has
 * stored. Most tests restore a prepared snapshot with `setUp`, call one action and look at the two
 * results. Tables cover accepted changes, refused changes, coupons and stored data of different
 * quality. The last test holds the storage back, to place a refused change in the middle of a
 * restore.
 */
import type { CartEntry, CartPriceUpdate, NewCartLine } from '@/core/contracts/cart';
import { CART_STORAGE_KEY, cartCount, createCartStore, type CartState } from '@/core/state/cart';
import { createHeldStorage } from '@/core/state/heldStorage';
import { mug } from '@/core/state/samples';
import { createMemoryStorage } from '@/core/state/storage';

/**
 * Another option of the same product, and not selected. It shows whether an action works on one
 * line, on the product or on the selection.
 */
const redMug = { ...mug, sku: 'red', quantity: 3, selected: false };
/**
 * Has no `sku`, which is what makes it an entry of the older cart.
 */
const oldMug = { productId: 'mug', quantity: 1, selected: true };
/**
 * Takes everything else from `mug`, including its quantity of 2 and its stock of 5.
 */
const lamp = { ...mug, productId: 'lamp', sku: 'one' };

/**
 * Some tests compare this text exactly, so the order of the keys must match the order in which the
 * store writes them.
 */
const snapshot = (cart: unknown[], rest: object = {}) => JSON.stringify({ version: 2, cart, couponCode: null, ...rest });

/** A cart that was restored from the phone, and a way to read what is stored there now. */
async function setUp(text: string) {
  const storage = createMemoryStorage();
  await storage.setItem(CART_STORAGE_KEY, text);
  const store = createCartStore(storage);
  // Restoring finishes before a test acts, so each action works on the prepared entries.
  await store.getState().hydrate();
  return { store, stored: () => storage.getItem(CART_STORAGE_KEY) };
}

/**
 * The expected price is the one that `mug` has, so an unchanged update is accepted and leads from
 * 500 USD to 450 EUR.
 */
const update = (changes: Partial<CartPriceUpdate> = {}): CartPriceUpdate => ({
  productId: 'mug',
  sku: 'blue',
  currency: 'EUR',
  unitPriceMinor: 450,
  expectedCurrency: 'USD',
  expectedUnitPriceMinor: 500,
  ...changes,
});

type Case = [name: string, before: CartEntry[], act: (cart: CartState) => Promise<void>, after: object[]];

// The results follow from the quantities. Adding 2 to the 3 red mugs gives 5, but the new stock
// limits the line to 4. A purchase that names the red mug with 1 and then 2 removes all 3, while
// the lamp goes from 2 to 1.
test.each<Case>([
  [
    'a new line takes no more than the stock',
    [],
    (cart) => cart.add({ ...mug, quantity: 9, selected: undefined }),
    [{ ...mug, quantity: 5 }],
  ],
  [
    'a line that is there takes the new price and stock, and stays as selected as it was',
    [{ ...redMug, note: 'Gift' }],
    (cart) => cart.add({ ...redMug, quantity: 2, available: 4, unitPriceMinor: 600, selected: true }),
    [{ ...redMug, quantity: 4, available: 4, unitPriceMinor: 600, note: 'Gift' }],
  ],
  ['another option of the product is a line of its own', [mug], (cart) => cart.add(redMug), [mug, redMug]],
  [
    'removing a line leaves the older item of that product',
    [mug, oldMug, lamp],
    (cart) => cart.remove('mug', 'blue'),
    [oldMug, lamp],
  ],
  ['a quantity ends at the stock', [mug, redMug], (cart) => cart.setQuantity('mug', 'red', 9), [mug, { ...redMug, quantity: 5 }]],
  ['a line is selected', [mug, redMug], (cart) => cart.toggleSelected('mug', 'red'), [mug, { ...redMug, selected: true }]],
  [
    'lines take their new prices, in the new currency',
    [mug, oldMug, lamp],
    (cart) => cart.refreshPrices([update(), update({ productId: 'lamp', sku: 'one', referencePriceCnyMinor: 3500 })]),
    [
      { ...mug, unitPriceMinor: 450, currency: 'EUR' },
      oldMug,
      { ...lamp, unitPriceMinor: 450, currency: 'EUR', referencePriceCnyMinor: 3500 },
    ],
  ],
  ['a purchase takes out what is selected', [mug, redMug, oldMug], (cart) => cart.clearPurchased(), [redMug, oldMug]],
  [
    'a purchase takes out the quantities that it names',
    [mug, redMug, lamp],
    (cart) =>
      cart.clearPurchased([
        { productId: 'mug', sku: 'red', quantity: 1 },
        { productId: 'lamp', sku: 'one', quantity: 1 },
        { productId: 'mug', sku: 'red', quantity: 2 },
      ]),
    [mug, { ...lamp, quantity: 1 }],
  ],
  ['an older item counts on', [oldMug], (cart) => cart.addItem('mug', 2), [{ ...oldMug, quantity: 3 }]],
  [
    'a product is deselected in all its options',
    [mug, oldMug, lamp],
    (cart) => cart.setSelected('mug', false),
    [{ ...mug, selected: false }, { ...oldMug, selected: false }, lamp],
  ],
  ['a product goes with all its options', [mug, oldMug, lamp], (cart) => cart.removeItem('mug'), [lamp]],
])('%s', async (_, before, act, after) => {
  const { store, stored } = await setUp(snapshot(before));
  await act(store.getState());
  expect(store.getState().cart).toEqual(after);
  // Reads the stored text back, because an action could update the screen and still write
  // something else. Fields that are undefined disappear in JSON, and `toEqual` accepts that.
  expect(JSON.parse((await stored()) ?? '')).toEqual({ version: 2, cart: after, couponCode: null });
});

/**
 * Starts from a valid line, so the one field that a case changes is the reason for the refusal.
 */
const adds = (line: Partial<NewCartLine>) => (cart: CartState) => cart.add({ ...lamp, ...line });

// The case with 1.5 pieces has a stock of 1. Limiting the quantity first would turn it into a
// valid 1, so the check must come before the limit. In the case with one stale price, the other
// update is valid and must not be applied either.
test.each<[string, string, (cart: CartState) => Promise<void>]>([
  ['INVALID_CART_LINE', 'no quantity', adds({ quantity: 0 })],
  ['INVALID_CART_LINE', 'half a piece of one', adds({ quantity: 1.5, available: 1 })],
  ['INVALID_CART_LINE', 'no stock', adds({ available: 0 })],
  ['INVALID_CART_LINE', 'a negative price', adds({ unitPriceMinor: -1 })],
  ['INVALID_CART_LINE', 'no product', adds({ productId: '' })],
  ['INVALID_CART_LINE', 'no title', adds({ title: undefined })],
  ['INVALID_CART_LINE', 'a currency in lower case', adds({ currency: 'usd' })],
  ['INVALID_QUANTITY', 'no quantity', (cart) => cart.setQuantity('mug', 'blue', 0)],
  ['INVALID_QUANTITY', 'none of an older item', (cart) => cart.addItem('mug', 0)],
  ['INVALID_CART_PRICES', 'one line twice', (cart) => cart.refreshPrices([update(), update()])],
  ['INVALID_CART_PRICES', 'two currencies', (cart) => cart.refreshPrices([update(), update({ sku: 'red', currency: 'USD' })])],
  [
    'CART_PRICE_CHANGED',
    'one stale price of two',
    (cart) => cart.refreshPrices([update(), update({ sku: 'red', expectedUnitPriceMinor: 499 })]),
  ],
  ['INVALID_PURCHASED_LINE', 'nothing bought', (cart) => cart.clearPurchased([{ productId: 'mug', sku: 'blue', quantity: 0 }])],
])('%s for %s: the cart is unchanged and can still be read later', async (code, _, act) => {
  const { store, stored } = await setUp(snapshot([mug, redMug]));
  await expect(act(store.getState())).rejects.toThrow(code);
  expect(store.getState().cart).toEqual([mug, redMug]);
  // Compares the exact text, so even a partly applied change in the storage would be noticed.
  expect(await stored()).toBe(snapshot([mug, redMug]));
});

// A code of spaces is empty after trimming and is stored as null, the same as no coupon.
test.each([
  [' save10 ', 'SAVE10'],
  ['  ', null],
  [null, null],
])('the coupon %j is stored as %j', async (code, kept) => {
  const { store, stored } = await setUp(snapshot([mug]));
  await store.getState().applyCoupon(code);
  expect(store.getState().couponCode).toBe(kept);
  expect(await stored()).toBe(snapshot([mug], { couponCode: kept }));
});

// One bad entry makes the whole cart unreadable, even next to a good one: 6 lamps with a stock of
// 5 also cost the mug.
test.each([
  ['the first layout comes back selected', JSON.stringify({ version: 1, cart: [redMug] }), [{ ...redMug, selected: true }], null],
  ['lines in yuan are left behind', snapshot([{ ...lamp, currency: 'CNY' }, mug, oldMug]), [mug, oldMug], null],
  ['more than the stock', snapshot([mug, { ...lamp, quantity: 6 }]), [], 'PERSISTENCE_INVALID_DATA'],
  ['an empty entry', snapshot([mug, null]), [], 'PERSISTENCE_INVALID_DATA'],
  ['a coupon that is no text', snapshot([mug], { couponCode: 10 }), [], 'PERSISTENCE_INVALID_DATA'],
])('restores a stored cart: %s', async (_, text, cart, persistenceError) => {
  const { store, stored } = await setUp(text);
  expect(store.getState()).toMatchObject({ cart, persistenceError, hasHydrated: true });
  // Only the first layout is written again at once. Otherwise the text stays as it was, including
  // lines in yuan that are no longer shown and data that couldn't be read.
  expect(await stored()).toBe(text.includes('"version":1') ? snapshot(cart) : text);
});

test('counts all quantities, and separates lines from the older cart', async () => {
  const { store } = await setUp(snapshot([oldMug, redMug, mug]));
  // 1 older mug, 3 red ones and 2 blue ones. The red line counts although it isn't selected.
  expect(cartCount(store.getState())).toBe(6);
  expect(store.getState()).toMatchObject({ lines: [redMug, mug], legacyItems: [oldMug] });
});

test('an empty cart leaves nothing on the phone', async () => {
  const { store, stored } = await setUp(snapshot([mug]));
  // Adds a coupon first, so that clearing has more than lines to remove.
  await store.getState().applyCoupon('SAVE10');
  await store.getState().clear();
  expect(store.getState()).toMatchObject({ cart: [], lines: [], couponCode: null });
  expect(await stored()).toBeNull();
});

test('a refused change doesn’t stop a running restore', async () => {
  const phone = createHeldStorage({ [CART_STORAGE_KEY]: snapshot([mug]) });
  const store = createCartStore(phone.storage);
  // Both calls happen before the storage answers, as when two screens ask for the cart at once.
  const restored = Promise.all([store.getState().hydrate(), store.getState().hydrate()]);
  // Awaited before `phone.flow()`, so the refusal has to come while the restore is still waiting.
  await expect(store.getState().setQuantity('mug', 'blue', 0)).rejects.toThrow('INVALID_QUANTITY');
  await phone.flow();
  await restored;
  expect(store.getState().cart).toEqual([mug]);
});
