// npm run bench: compares the app with a plain app that uses the same packages, on a processor as slow as a phone's.
// "npm run bench -- opening" runs only that part. The parts "calls" and "rounds" count, so they need no quiet machine.
import { startSandbox } from '../sandbox/server';
import { launchBrowser } from '../tests/support/browser';
import type { Visitor } from '../tests/support/visitor';
import { everyPath } from '../tests/support/everyPath';
import { createSteering } from '../tests/support/steering';
import { countCalls } from './bench/calls';
import { compare, missed } from './bench/figures';
import { measureFirstProduct, measureOpening } from './bench/opening';
import { buildPlainApp } from './bench/plainApp';
import { checkRounds } from './bench/rounds';
import { type List, measureScrolling } from './bench/scrolling';
import { SLOWDOWN } from './bench/slowPage';
import { ensureWebBuild, WEB_BUILD } from './web-build.mjs';

/** Many short rounds, because the speed of a shared machine changes by half within seconds. */
const ROUNDS = 9;
/** How many times slower than the plain app ours may be. */
const LIMIT = 1.5;
/** A page of ours also has the bottom bar and the sign-in around it. With Home drawn before it, this is 4 to 13. */
const LINKED_LIMIT = 3.4;
const ANSWER_MS = 200;
const PARTS = ['calls', 'rounds', 'opening', 'products', 'scrolling'];
const asked = process.argv.slice(2);
const isWanted = (part: string) => asked.length === 0 || asked.includes(part);

async function bench(): Promise<void> {
  const unknown = asked.find((part) => !PARTS.includes(part));
  if (unknown) throw new Error(`There is no part "${unknown}". The parts are ${PARTS.join(', ')}.`);
  ensureWebBuild();
  const [plain, ours] = await Promise.all([startSandbox({ web: buildPlainApp() }), startSandbox({ web: WEB_BUILD })]);
  const sandbox = createSteering(ours.url);
  // both apps show the same products, because the sandboxes of one process share their data
  await sandbox.seed('large-catalog');
  for (const request of ['* /client/*', '* /public/*'])
    await sandbox.fault({ request, delay: ANSWER_MS, times: Number.MAX_SAFE_INTEGER });
  const browser = await launchBrowser();

  if (isWanted('calls')) {
    const count = async (...pages: [url: string, mark: string, visitor?: Visitor][]) => {
      const counts = [];
      for (const page of pages) counts.push(await countCalls(browser, ...page));
      return counts;
    };
    const customer = { session: await sandbox.signIn('1', 'Demo Customer') };
    const search = 'asks /public/catalog/search';
    await compare(
      'Function calls',
      1,
      [
        { name: 'until the first screen', unit: '', most: LIMIT },
        { name: 'until Home asks for products', unit: '', most: LIMIT },
        { name: 'until a linked page asks', unit: '', most: LINKED_LIMIT },
        { name: 'until a customer’s page asks', unit: '', most: LINKED_LIMIT },
      ],
      () => count([plain.url, 'ready'], ...Array.from({ length: 3 }, () => [`${plain.url}/grid`, search] as [string, string])),
      () =>
        count(
          [ours.url, 'ready'],
          [ours.url, search],
          [`${ours.url}/product/5009`, 'asks /public/catalog/items/5009'],
          [`${ours.url}/parcels`, 'asks /client/shipping/orders', customer],
        ),
    );
  }
  if (isWanted('opening'))
    await compare(
      'Opening',
      ROUNDS,
      [
        { name: 'compressed script', unit: 'KB' },
        { name: 'first screen', unit: 'ms', most: LIMIT },
        { name: 'first press to its answer', unit: 'ms', most: LIMIT },
      ],
      () => measureOpening(browser, plain.url, { control: '[aria-label="Press"]', answer: '[aria-label="Pressed"]' }),
      () =>
        measureOpening(browser, ours.url, {
          control: '[aria-label="Banner: Pack Together"]',
          answer: '[aria-label="Banner: Pack Together"][aria-selected="true"]',
        }),
    );
  if (isWanted('products'))
    await compare(
      'Products',
      ROUNDS,
      [{ name: 'first picture', unit: 'ms', most: LIMIT }],
      () => measureFirstProduct(browser, `${plain.url}/grid`, 'img'),
      () => measureFirstProduct(browser, ours.url, 'img[alt$="product image"]'),
    );
  if (isWanted('scrolling')) {
    // not the customer of "rounds", who would have everything twice
    const customerId = '2';
    await sandbox.seed('cart', { customerId, count: 200 });
    await sandbox.seed('warehouse', { customerId, count: 1000 });
    const visitor = { session: await sandbox.signIn(customerId, 'Busy Customer') };
    // each list is compared with a plain one that shows the same
    const lists: [string, string, List][] = [
      ['the shop', '/grid', { url: ours.url, firstRow: '[data-testid^="home-recommendation-"]' }],
      ['the cart', '/cart', { url: `${ours.url}/cart`, visitor }],
      ['the warehouse', '/warehouse', { url: `${ours.url}/warehouse`, visitor }],
    ];
    for (const [name, plainList, list] of lists)
      await compare(
        `Scrolling ${name}`,
        ROUNDS,
        [
          { name: 'frames a second', unit: '', least: 1 / LIMIT },
          { name: 'frames over 50 ms', unit: '' },
          { name: 'frames with a blank row', unit: '%' },
          { name: 'heap', unit: 'MB', digits: 1 },
        ],
        () => measureScrolling(browser, { url: `${plain.url}${plainList}` }),
        () => measureScrolling(browser, list),
      );
  }
  if (isWanted('rounds')) {
    const customerId = '1';
    const old = (await sandbox.seed('years', { customerId })) as Record<string, string>;
    await sandbox.seed('cart', { customerId });
    await sandbox.seed('warehouse', { customerId, count: 1000 });
    // old paths lead to these pages too
    const pages = (await everyPath(sandbox)).filter((path) => !/^\/(_qa|member-center)\//.test(path));
    const opened = [
      '/search?q=bag',
      `/payment?orderId=${old.unpaidOrder}`,
      `/payments/transport?id=${old.unpaidShipment}`,
      `/payments/transport?id=${old.heavier}&purpose=supplement`,
    ];
    await checkRounds(browser, ours.url, [...pages, ...opened], { session: await sandbox.signIn(customerId, 'Demo Customer') });
  }
  console.log(`\nMedians, with the processor slowed ${SLOWDOWN} times.`);
  await Promise.all([browser.close(), plain.close(), ours.close()]);
  if (missed.length > 0) throw new Error(`These missed their limit: ${missed.join(', ')}.`);
}

bench().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
