/*
 * Checks that the sandbox's scenarios give the pages of the app enough, and consistent, data. Each
 * test signs in as a customer, runs scenarios through steering and reads the result with the app's
 * repositories, so a record that they can't read fails here. Most tests use the newcomer, who
 * starts empty, which means that whatever is found came from the scenario. The demo customer is
 * used only for the order of a longer history.
 */
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createMemberActivityRepository } from '@/backend/repositories/memberActivity';
import { createMessagingRepository } from '@/backend/repositories/messaging';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { readServerCart } from '@/core/rules/serverCart';
import { createBackend } from './support/backend';

const signIn = createBackend();
const NEWCOMER = '2';

async function open(customerId: string) {
  const { client, steering, url } = await signIn(customerId);
  const commerce = { baseUrl: url, tenantId: '000000', isSignedIn: () => true, currency: () => 'USD' };
  return {
    // A scenario answers with the ids of what it made, by name; the cast states this, and nothing
    // checks it.
    fill: (scene: string) => steering.seed(scene, { customerId }) as Promise<Record<string, string>>,
    // The raw cart goes through the app's own rules, so a line that they can't read shows up here.
    cart: async () => readServerCart(await createProductCommerceRepository(client, commerce).cart()).lines,
    retail: createRetailOrderRepository(client, url),
    shipping: createShippingRepository(client),
    wallet: createWalletRepository(client, () => 'USD'),
    warehouse: createWarehouseRepository(client),
    messaging: createMessagingRepository(client),
  };
}

test('a new customer has nothing until a scenario adds it', async () => {
  const { fill, cart, retail, shipping, wallet, warehouse } = await open(NEWCOMER);
  // A function and not a promise, because the lists are read twice: before the scenarios and after
  // them.
  const lists = () =>
    Promise.all([
      cart(),
      retail.listOrders(),
      warehouse.list(),
      shipping.listConsolidations().then(({ items }) => items),
      wallet.listTransactions(),
    ]);
  expect(await lists()).toEqual([[], [], [], [], []]);

  // Each scenario is finished before the next one starts.
  for (const scene of ['cart', 'orders', 'warehouse', 'shipments', 'wallet']) await fill(scene);
  const counts = (await lists()).map(({ length }) => length);
  // The smallest of the five counts decides, so every list needs at least six entries.
  expect(Math.min(...counts)).toBeGreaterThan(5);
});

test('there is an order in each state', async () => {
  const { fill, retail } = await open(NEWCOMER);
  // The answer maps names to ids, but orders are listed by id, so it is turned round: { paid: '7'
  // } becomes '7' → 'paid'.
  const ids = new Map(Object.entries(await fill('orders')).map(([name, id]) => [id, name]));
  const orders = await retail.listOrders();
  // Compares by name, so the order of the list doesn't matter. An order that the scenario didn't
  // name would appear under the key "undefined" and fail the test. Several names share a status: a
  // returning, a stored and a dented order are all "fulfilling".
  expect(Object.fromEntries(orders.map(({ id, status }) => [ids.get(id), status]))).toEqual({
    completed: 'completed',
    refunded: 'closed',
    delivered: 'shipped',
    shipped: 'shipped',
    returning: 'fulfilling',
    stored: 'fulfilling',
    dented: 'fulfilling',
    travelling: 'fulfilling',
    refunding: 'refunding',
    paid: 'paid',
    cancelled: 'cancelled',
    partlyPaid: 'unpaid',
    unpaid: 'unpaid',
  });
});

test('the demo customer has a history in the right order, with messages about it', async () => {
  const { fill, retail, wallet, messaging } = await open('1');
  await fill('past');
  const orders = (await retail.listOrders()).map(({ createdAt }) => createdAt);
  const entries = (await wallet.listTransactions()).map(({ createdAt }) => createdAt);
  const messages = (await messaging.getMessages('system')).map(({ createdAt }) => createdAt);
  for (const dates of [orders, entries, messages]) {
    // Must come before the steps: with no dates, Math.min() gives Infinity, and the check below
    // would pass.
    expect(dates.length).toBeGreaterThan(5);
    // what happens together is written in any order, some milliseconds apart
    const steps = dates.slice(1).map((date, index) => Date.parse(dates[index]!) - Date.parse(date));
    // The newest comes first, so each step is a date minus the one after it: 12:00:05 before
    // 12:00:03 gives 2000. The limit of -1000 lets neighbours be swapped by less than a second.
    expect(Math.min(...steps)).toBeGreaterThan(-1000);
  }
});

/** The page of each of these scenarios needs several records, and their readers refuse incomplete ones. */
test('fills the pages behind "Me"', async () => {
  const { client, steering } = await signIn(NEWCOMER);
  const seed = (scene: string) => steering.seed(scene, { customerId: NEWCOMER });
  // One at a time, and all for the same customer, so the counts below are the sum of these
  // scenarios.
  for (const scene of ['me', 'messages', 'returns', 'purchases', 'forwarding', 'storage', 'conversations']) await seed(scene);
  const home = createAccountHomeRepository(client);
  expect(await home.activityCounts()).toEqual({ stores: 6, reviews: 2 });
  expect(await home.membership()).toMatchObject({ name: 'Silver' });
  expect(await home.affiliate()).toMatchObject({ amountMinor: 1200 });
  expect(await createMemberActivityRepository(client).listViews()).toHaveLength(14);
  // Leaves each status once and sorted, so the tests say which ones occur, not how often or in
  // what order.
  const states = async (list: Promise<{ status: string }[]>) => [...new Set((await list).map(({ status }) => status))].sort();
  expect(await states(createAfterSaleRepository(client).list())).toEqual(['approved', 'refunded', 'rejected', 'requested']);
  expect(await states(createWalletRepository(client, () => 'USD').listWithdrawals())).toEqual([
    'completed',
    'failed',
    'processing',
  ]);
  const purchases = await states(
    createPurchasingRepository(client)
      .list()
      .then(({ items }) => items),
  );
  expect(purchases).toEqual(['arrived', 'awaiting_payment', 'cancelled', 'domestic_shipping', 'out_of_stock', 'purchasing']);
  // Keeps only items with a disposition; the others in the warehouse have none.
  const destroyed = (await createWarehouseRepository(client).list()).filter(({ disposition }) => disposition);
  expect(destroyed).toHaveLength(1);
});

test('the goods of a deleted customer no longer move', async () => {
  const { client, steering } = await signIn(NEWCOMER);
  // Without an id, this moves whatever goods the customer has, and answers with a list of them.
  const moveOn = () => steering.seed('move-on', { customerId: NEWCOMER });
  await steering.seed('orders', { customerId: NEWCOMER });
  // Shows first that there is something to move; otherwise the empty answer below would prove
  // nothing.
  expect(await moveOn()).not.toEqual([]);
  // Run for a customer who already exists, this scenario removes what they had.
  await steering.seed('new-customer', { customerId: NEWCOMER });
  expect(await moveOn()).toEqual([]);
  // The same client still works after that, and finds the warehouse empty.
  expect(await createWarehouseRepository(client).list()).toEqual([]);
});
