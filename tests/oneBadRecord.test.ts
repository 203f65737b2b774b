/*
 * Checks that an unreadable entry in an answer doesn't hide the readable ones. `open` gives two
 * connections to the same backend with the same token, one of which has its answers changed on the
 * way by `spoiled`. The test seeds data, reads every list in `shown` through both and compares the
 * counts. The full list of withdrawals is the exception, as it has to fail as a whole.
 */
import { createHttpClient } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { createBackend } from './support/backend';

const signIn = createBackend();

/** Connects twice: to the backend as it is, and with one entry more in each list, which nobody can read. */
async function open() {
  const { url: baseUrl, token, steering } = await signIn();
  // The scenes are seeded one after the other, so a later one can build on an earlier one.
  const fill = async (...scenes: string[]) => {
    for (const scene of scenes) await steering.seed(scene, { customerId: '1' });
  };
  // Both connections differ only in `fetchImpl`, so a difference in their results comes from the
  // changed answers.
  const connect = (fetchImpl: typeof fetch) => {
    const options = { baseUrl, getToken: () => token, fetchImpl };
    const home = createAccountHomeRepository(createHttpClient(options));
    return { home, ...createHttpRepositories({ ...options, getCurrency: () => 'USD' }) };
  };
  // Reads the body as JSON, changes it and wraps it again. The old response serves as the options
  // of the new one, which keeps status and headers, so errors stay errors. Each answer must
  // therefore have a JSON body.
  const withBadEntry = (async (...request: Parameters<typeof fetch>) => {
    const response = await fetch(...request);
    return new Response(JSON.stringify(spoiled(await response.json())), response);
  }) as typeof fetch;
  return { fill, good: connect(fetch), bad: connect(withBadEntry) };
}

/** It has no id and no price, and a number in place of an amount. */
const BAD_ENTRY = { eligible: true, minSpend: 5 };

/**
 * Adds the entry at the front of `rows` and `data` where these are arrays, and leaves other values
 * there alone. The total grows along with the list: two rows with a total of 2 become three rows
 * with a total of 3. Lists deeper in the body are not touched.
 */
function spoiled(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const add = (list: unknown) => (Array.isArray(list) ? [BAD_ENTRY, ...list] : list);
  return { ...body, rows: add(body.rows), data: add(body.data), total: Number(body.total) + 1 };
}

/**
 * Fits both connections, since they come from the same `connect`.
 */
type Backend = Awaited<ReturnType<typeof open>>['good'];

const parcel = { originWarehouse: 'shenzhen', actualWeightGrams: 900, category: 'general', destinationCountry: 'US' };

/** A page of a list, or a list. */
const shown: Record<string, (backend: Backend) => Promise<unknown[] | { items: unknown[] }>> = {
  products: ({ catalog }) => catalog.list({ size: 24 }),
  categories: ({ catalog }) => catalog.getCategories(),
  orders: ({ retail }) => retail.orderPage(1),
  'orders of a state': ({ retail }) => retail.listOrders({ status: 'unpaid' }),
  'bought items': ({ retail }) => retail.listFulfillmentItems(),
  'orders from links': ({ purchasing }) => purchasing.list(),
  refunds: ({ afterSale }) => afterSale.list(),
  shipments: ({ shipping }) => shipping.listConsolidations(),
  routes: ({ shipping }) => shipping.estimate(parcel),
  // This method is optional in the type. The mark only quiets the compiler, so a missing method
  // would fail the test.
  transactions: ({ wallet }) => wallet.transactionPage!(1),
  payments: ({ wallet }) => wallet.listPaymentTargets('shopping'),
  coupons: ({ wallet }) => wallet.listCoupons(),
  addresses: ({ account }) => account.listAddresses(),
  'services at checkout': ({ retail }) => retail.listCheckoutServices!({ currency: 'USD' }),
  'shipments of bought goods': ({ retail }) => retail.listRetailConsolidations(),
  commissions: ({ affiliate }) => affiliate.listCommissions(),
  'followed shops': ({ home }) => home.stores(),
  'the withdrawal that was sent last': ({ wallet }) => wallet.listWithdrawals('bank-1'),
  'own reviews': ({ home }) => home.reviews(),
  'announced parcels': ({ forwarding }) => forwarding.list(),
};

test('one entry that can’t be read takes no other away, except among withdrawals: a missing one would be sent again', async () => {
  const { fill, good, bad } = await open();
  await fill('warehouse', 'shipments', 'me');
  // Must succeed through the unchanged connection; otherwise the refusal below would prove nothing
  // about the bad entry.
  await good.wallet.listWithdrawals();
  // Turns the rejection into a value. If the call succeeded, its list would be compared with the
  // text and the test would fail.
  expect(await bad.wallet.listWithdrawals().catch(() => 'refused')).toBe('refused');
  // the sandbox has one, too, but that has left the warehouse
  const isItemMissing = async ({ retail }: Backend) => (await retail.readBoughtItems!()).isItemMissing;
  // Bought items report the gap: the readable ones are still given, with a flag that one is
  // missing.
  expect([await isItemMissing(good), await isItemMissing(bad)]).toEqual([false, true]);
  await fill('orders', 'purchases', 'returns', 'wallet', 'forwarding');
  // Takes the running call and counts its entries, whether it answers with a list or with a page
  // of one.
  const count = async (list: ReturnType<(typeof shown)[string]>) => {
    const answer = await list;
    return (Array.isArray(answer) ? answer : answer.items).length;
  };
  for (const [name, read] of Object.entries(shown)) {
    const expected = await count(read(good));
    // An empty list would pass the next check without proving anything, so each needs at least one
    // entry. The name is compared along with the count so that a failure tells which list it was.
    expect([name, expected]).not.toEqual([name, 0]);
    // Equal counts mean that the bad entry was dropped and no other went with it. This includes
    // withdrawals asked for with an account, which don't refuse.
    expect([name, await count(read(bad))]).toEqual([name, expected]);
  }
});
