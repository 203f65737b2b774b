import assert from 'node:assert/strict';
import { globSync } from 'node:fs';

import type { App } from './app';
import type { Steering } from './steering';

const paths = globSync('src/app/**/*.tsx')
  .filter((file) => !/_layout|[+]/.test(file))
  .map((file) => file.replace(/^src\/app(\/\(tabs\))?|(\/index)?\.tsx$/g, '') || '/');

type Table = [path: RegExp, page: string | ((path: string) => string)][];

/** Old and reserved paths, and the page where each one ends. */
const LEADS_TO: Table = [
  [/^\/_qa\/(custom-fees|qc-review|warehouse)$/, '/warehouse'],
  [/^\/_qa\//, '/'],
  [/^\/member-center\/parcel\/createOrder$/, '/consolidations/new'],
  [/^\/(wallet\/payment|member-center\/payment\/shop-repayment)$/, '/orders'],
  [/^\/member-center\/payment\/transport$/, '/parcels'],
  [/^\/onboarding\/illustration$/, '/onboarding/location'],
];

/** Pages for customers, and where a guest continues after the sign-in. */
const NEEDS_SIGN_IN: Table = [
  [/^\/(activity|member-center\/agent)$/, '/affiliate'],
  [/^\/orderPlacement$/, '/checkout'],
  [/^\/(after-sales\/(?!new)|member-center\/shop-after-sale$)/, '/after-sales'],
  [/^\/messages\//, '/messages'],
  [/^\/parcels\//, '/parcels'],
  [/^\/payment$/, '/payment?orderId='],
  [/^\/member-center\/daigou-order\/detail$/, '/purchase-orders/'],
  [/^\/(buy-for-me\/orders|member-center\/daigou-order)/, (path) => path.replace(/.*orders?/, '/purchase-orders')],
  [/^\/member-center\/browse-record$/, '/history'],
  [/^\/member-center\/parcelList$/, '/member-center/packageList'],
  [/^\/member-center\/recharge\/pay$/, '/wallet/recharge'],
  [/^\/member-center\/wallet\/coupon$/, '/wallet/coupons'],
  [/^\/member-center\/wallet/, (path) => path.replace('/member-center', '').replace(/record$/, 'records')],
  [/^\/(affiliate|cart|checkout|history|shipping-addresses|settings\/notifications)$/, (path) => path],
  [
    /^\/(after-sales|buy-for-me|consolidations|forwarding|messages|orders|parcels|payments|purchase-orders|wallet)\b/,
    (path) => path,
  ],
  [/^\/(account\/|member-center\/(?!collect)|warehouse(?!\/(notifications|support)))/, (path) => path],
];

function lookUp(table: Table, path: string): string | undefined {
  const page = table.find(([pattern]) => pattern.test(path))?.[1];
  return typeof page === 'function' ? page(path) : page;
}

/** The path of every page, with the ids of things that exist. */
export async function everyPath(sandbox: Steering): Promise<string[]> {
  const seed = async (scene: string) => (await sandbox.seed(scene)) as Record<string, string>;
  const [orders, purchases, parcels] = [await seed('orders'), await seed('purchases'), await seed('shipments')];
  const [messages, returns, goods] = [await seed('messages'), await seed('returns'), await seed('warehouse')];
  const ids: [path: RegExp, id?: string][] = [
    [/^\/orders/, orders.unpaid],
    [/^\/(purchase-orders|buy-for-me)/, purchases.unpaid],
    [/parcel/, parcels.paid],
    [/^\/messages/, messages.latest],
    [/^\/after-sales/, returns.requested],
    [/^\/warehouse/, goods.ready],
    [/^\/(help-center|blog)/, 'contact-help'],
    [/^\/category/, 'electronics'],
    [/^\/review\//, '1'],
    [/^\/(store|reviews|products?)/, '5009'],
  ];
  const idFor = (path: string) => ids.find(([pattern]) => pattern.test(path))?.[1] ?? '';
  return paths.map((path) => path.replace('[source]', 'taobao').replace(/\[\w+\]/, idFor(path)));
}

/** The page at which a path ends, for a guest perhaps the sign-in. */
export function pageOf(path: string, isGuest: boolean): string {
  const page = lookUp(LEADS_TO, path) ?? (!isGuest && /^\/(login|register)$/.test(path) ? '/' : path);
  const next = isGuest ? lookUp(NEEDS_SIGN_IN, page) : undefined;
  return next === undefined ? page : `/login?next=${encodeURIComponent(next)}`;
}

/** Opens every path of the app, and throws if one ends at another page than it should. */
export async function openEveryPath({ open, page, sandbox }: App, { isGuest = false } = {}): Promise<void> {
  const wrong: string[] = [];
  const missing = page.getByText('404', { exact: true }).filter({ visible: true });
  for (const [index, own] of (await everyPath(sandbox)).entries()) {
    // all opened pages stay in memory, and would make the app slower and slower
    if (index % 15 === 0) await open('/');
    const expected = pageOf(own, isGuest);
    if (!expected.startsWith('/login?')) {
      await page.evaluate(followLink, '/nowhere');
      await missing.waitFor();
    }
    await page.evaluate(followLink, own);
    const isOpen = ({ pathname, search }: URL) => pathname + search === expected;
    await page.waitForURL(isOpen).catch(() => wrong.push(`${own} ended at ${page.url()}, not ${expected}`));
    await missing.waitFor({ state: 'hidden' }).catch(() => wrong.push(`${own} is missing`));
  }
  assert.deepEqual(wrong, []);
}

/** Opens a path in the running app. That is much faster than loading the whole app for each one. */
function followLink(path: string) {
  history.pushState(undefined, '', path);
  dispatchEvent(new PopStateEvent('popstate'));
}
