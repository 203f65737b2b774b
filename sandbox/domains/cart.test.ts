/*
 * Runs the app's own cart against a sandbox server over HTTP, to test both sides together:
 * repeated changes, cancelled orders and refusals. One server is shared by the tests, and before
 * each of them it is reset and a new session is opened, whose token call() sends along. Orders are
 * remembered and cancelled by calling the cart module directly, which works because the server
 * runs in this process and shares its state.
 */
import type { CartLine, ServerCart } from '@/core/contracts/cart';
import { createCartStore } from '@/core/state/cart';
import { connectCloudCart } from '@/core/state/cloudCart';
import { createSessionStore } from '@/core/state/session';

import { startSandbox } from '../server';
import { cartRoutes, rememberOrder, restoreLines } from './cart';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let token = '';

beforeAll(async () => {
  sandbox = await startSandbox({ domains: [cartRoutes] });
});
afterAll(() => sandbox.close());
beforeEach(async () => {
  await call('POST /__sandbox/reset');
  token = (await call('POST /__sandbox/sessions', { customerId: '1' })).accessToken;
});

/**
 * Takes the method and the path as one text and reads the token at the time of the call, so each
 * test uses its own session. Failures become errors with a code, which is what the tests compare.
 */
async function call(request: string, body?: object) {
  const [method, path] = request.split(' ');
  const headers = { Authorization: `Bearer ${token}` };
  // fetch rejects only if no answer arrives. A refusal with a status is an ordinary answer and is
  // turned into an error further down.
  const answer = await fetch(sandbox.url + path, { method, headers, body: body && JSON.stringify(body) }).catch(() => {
    throw Object.assign(new Error('Could not connect. Please try again.'), { code: 'network_error' });
  });
  const content = await answer.json();
  if (!answer.ok) throw Object.assign(new Error(content.message), { code: content.code, details: { status: answer.status } });
  return content;
}

/**
 * Used both to send a change and to name the request that a fault should hit, so the two can't
 * drift apart.
 */
const CHANGES = 'POST /client/commerce/cart/changes';
const loadCart = async (): Promise<ServerCart> => (await call('GET /client/commerce/cart?currency=USD')).data;
const changeCart = async (change: object): Promise<ServerCart> => (await call(`${CHANGES}?currency=USD`, change)).data;

/** The app's own cart, connected to this backend. */
async function openCart() {
  const session = createSessionStore();
  // Filled in before the cart is connected, so that the connection finds a customer who is already
  // signed in.
  session.setState({ hasHydrated: true, customerId: '1', accessToken: token });
  const store = createCartStore();
  const cloud = connectCloudCart({
    cart: store,
    session,
    repository: { cart: loadCart, changeCart },
    uuid: () => crypto.randomUUID(),
  });
  // Loads the server's cart first, because each change has to name the version it is based on.
  await cloud.refresh();
  return { store, cloud };
}

/**
 * Spelled out in full because the first test compares the whole line with the server's answer. The
 * price must be the one the server calculates, or adding the line is refused.
 */
const sneakers: CartLine = {
  productId: '5001',
  catalogSkuId: '6001',
  sku: 'SKU-001-1',
  title: 'Classic Canvas Sneakers, Low-Top Lace-Up Casual Shoes for Men and Women, Soft Rubber Sole',
  imageUrl: '/images/products/classic-canvas-sneakers.jpg',
  imageKey: 'generic',
  shopName: '小巷杂货铺',
  sourcePlatform: 'TAOBAO',
  variantName: 'Option',
  variantValue: 'Size: US 8 · Color: As shown',
  unitPriceMinor: 10890,
  referencePriceCnyMinor: 76230,
  currency: 'USD',
  quantity: 1,
  available: 57,
  stockKnown: true,
  unavailable: false,
  note: '',
  mediaIds: [],
  selected: true,
};

test('a change is applied once, even if its answer is lost', async () => {
  const { store, cloud } = await openCart();
  await store.getState().add(sneakers);
  expect(store.getState().lines).toEqual([sneakers]);

  // The server applies the change, but the app doesn't get the answer. One piece plus two must
  // still give three after the app has tried again.
  await call('POST /__sandbox/faults', { request: CHANGES, drop: true });
  await store.getState().add({ ...sneakers, quantity: 2 });
  expect(store.getState().lines).toEqual([{ ...sneakers, quantity: 3 }]);

  await cloud.replace(sneakers, { ...sneakers, catalogSkuId: '6002', quantity: 3 });
  // Two of the three pieces are bought, so one is left. The empty list below shows that the server
  // goes by the remembered order and not by what the app names.
  rememberOrder('1', 'order', [{ catalogSkuId: '6002', quantity: 2 }]);
  await store.getState().clearPurchased([], 'order');
  expect((await loadCart()).lines).toMatchObject([{ sku: 'SKU-001-2', quantity: 1 }]);
});

test('a cancelled order puts back what the cart has lost to it, once, with the notes', async () => {
  const { store, cloud } = await openCart();
  const [noted, other] = [
    { ...sneakers, quantity: 2, note: 'Size 8, please' },
    { ...sneakers, catalogSkuId: '6002', sku: 'SKU-001-2' },
  ];
  await store.getState().add(noted);
  await store.getState().add(other);
  // the customer had added another piece before the order was placed
  rememberOrder('1', 'order', [
    { catalogSkuId: '6001', quantity: 1 },
    { catalogSkuId: '6002', quantity: 1 },
  ]);
  // Takes one of the two pieces of the first line and the whole second line, so a single piece
  // stays.
  await store.getState().clearPurchased([], 'order');
  expect(store.getState().lines).toMatchObject([{ quantity: 1 }]);

  // The second call must find nothing more to put back. The first line gets 1 + 1 = 2 pieces, and
  // the second returns with its one.
  restoreLines('1', 'order');
  restoreLines('1', 'order');
  await cloud.refresh();
  // A late request to clear the same order must leave the restored lines alone.
  await store.getState().clearPurchased([], 'order');
  expect(store.getState().lines).toMatchObject([
    { catalogSkuId: '6001', quantity: 2, note: 'Size 8, please' },
    { catalogSkuId: '6002', quantity: 1 },
  ]);
});

test('explains that the cart, a price or the stock has changed, and a product can be added at once', async () => {
  const { store, cloud } = await openCart();
  const add = (line: Partial<CartLine> = {}) => store.getState().add({ ...sneakers, ...line });
  const changeOnAnotherPhone = (expectedVersion: number) =>
    changeCart({ action: 'selectAll', selected: true, expectedVersion, mutationId: `other ${expectedVersion}` });
  // Moves the server from version 0 to 1 while the app's cart still has 0, so its next change is
  // refused.
  await changeOnAnotherPhone(0);
  const refusal = { code: 'cart_changed', message: 'Your cart changed. Review it and try again.' };
  await expect(cloud.selectAll(false)).rejects.toMatchObject(refusal);
  await cloud.refresh();
  // The app's cart is one version behind again, but adding a product has to succeed without the
  // customer noticing.
  await changeOnAnotherPhone(1);
  await add();
  expect(store.getState().lines).toMatchObject([{ quantity: 1 }]);

  // The new base price of 10000 gives a retail price of 11000, so the old 10890 is refused first.
  // With the right price the stock is the obstacle: one piece is in the cart, and a second would
  // exceed the stock of 1.
  await call('POST /__sandbox/seed', { scenario: 'changed-option', catalogSkuId: '6001', priceMinor: 10000, stockQuantity: 1 });
  await expect(add()).rejects.toMatchObject({ code: 'price_changed' });
  await expect(add({ unitPriceMinor: 11000 })).rejects.toMatchObject({ code: 'stock_changed' });
  // The refusals leave the quantity as it was, but the line now has the new price and stock.
  expect(store.getState().lines).toMatchObject([{ quantity: 1, unitPriceMinor: 11000, available: 1 }]);
});
