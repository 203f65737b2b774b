/*
 * Runs `submitPurchase` against scripted reloads and cart writes, and checks both the outcome and
 * the order of the calls. Each row of the table lists how the reloads and the writes end, the
 * expected steps as one string, and the part of the outcome that matters.
 */
import type { ProductDetail } from '@/core/contracts/catalog';
import { submitPurchase } from '@/features/purchase/submitPurchase';

const texts = { notRefreshed: 'Not refreshed.', optionsChanged: 'options changed', notAdded: 'Not added.' };
/**
 * The message differs from every entry in `texts`, so a row can tell whether the customer sees the
 * error's own words or a replacement.
 */
const conflict = (code: string) => Object.assign(new Error(`${code}!`), { code });

/** Runs a purchase with these results for the reloads and writes. All others succeed. */
async function buy(reloads: unknown[], writes: unknown[]) {
  const steps: string[] = [];
  const next = (name: string, ends: unknown[]) => async () => {
    steps.push(name);
    // Takes the next result from the list. An empty list or `undefined` means success, so
    // `[undefined, new Error('offline')]` lets the first reload pass and fails the second.
    const end = ends.shift();
    if (end) throw end;
    return {} as ProductDetail;
  };
  const outcome = await submitPurchase({
    refresh: next('reload', reloads),
    addToCart: next('put', writes),
    texts,
    language: 'en',
  });
  return { outcome, steps: steps.join(' ') };
}

// With two `sku_changed` results, both attempts run as `reload put`, and a last `reload` shows the
// new options. That makes `reload put reload put reload`. An ordinary error such as being offline
// gets neither a second attempt nor that last reload.
test.each<[string, unknown[], unknown[], string, object]>([
  ['nothing changed', [], [], 'reload put', { added: true }],
  ['the option was renumbered', [], [conflict('sku_changed')], 'reload put reload put', { added: true }],
  [
    'the option is gone',
    [],
    [conflict('sku_changed'), conflict('sku_changed')],
    'reload put reload put reload',
    { message: 'options changed', chooseAgain: true, stale: false, conflict: 'sku_changed' },
  ],
  [
    'the price changed',
    [],
    [conflict('price_changed')],
    'reload put reload',
    { message: 'price_changed!', chooseAgain: false, stale: false, conflict: 'price_changed' },
  ],
  [
    'the cart changed elsewhere',
    [],
    [conflict('cart_changed')],
    'reload put reload',
    { message: 'cart_changed!', stale: false, conflict: undefined },
  ],
  ['the product cannot be checked', [new Error('offline')], [], 'reload', { message: 'Not refreshed.', stale: true }],
  [
    'it cannot be checked a second time',
    [undefined, new Error('offline')],
    [conflict('sku_changed')],
    'reload put reload',
    { message: 'Not refreshed.', stale: true, chooseAgain: false },
  ],
  [
    'the new options cannot be shown',
    [undefined, undefined, new Error('offline')],
    [conflict('sku_changed'), conflict('sku_changed')],
    'reload put reload put reload',
    { message: 'Not refreshed.', stale: true, chooseAgain: true },
  ],
  [
    'the cart cannot be reached',
    [],
    [new Error('You are offline.')],
    'reload put',
    { message: 'You are offline.', stale: false },
  ],
  ['nobody says why', [], ['?'], 'reload put', { message: 'Not added.' }],
])('%s', async (_, reloads, writes, steps, outcome) => {
  // Only the listed fields of the outcome are compared, but the steps must match exactly, so an
  // extra reload or write fails the row.
  expect(await buy(reloads, writes)).toEqual({ outcome: expect.objectContaining(outcome), steps });
});
