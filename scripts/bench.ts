// npm run bench: compares the app with a plain app that uses the same packages, on a processor as slow as a phone's.
// "npm run bench -- opening" runs only that part.
import { startSandbox } from '../sandbox/server';
import { launchBrowser } from '../tests/support/browser';
import { createSteering } from '../tests/support/steering';
import { compare } from './bench/figures';
import { measureFirstProduct, measureOpening } from './bench/opening';
import { buildPlainApp } from './bench/plainApp';
import { measureScrolling } from './bench/scrolling';
import { SLOWDOWN } from './bench/slowPage';
import { ensureWebBuild, WEB_BUILD } from './web-build.mjs';

const ROUNDS = 5;
const [only] = process.argv.slice(2);
const isWanted = (part: string) => !only || part === only;

async function bench(): Promise<void> {
  ensureWebBuild();
  const [plain, ours] = await Promise.all([startSandbox({ web: buildPlainApp() }), startSandbox({ web: WEB_BUILD })]);
  // both apps show the same products, because the sandboxes of one process share their data
  await createSteering(ours.url).seed('large-catalog');
  const browser = await launchBrowser();

  if (isWanted('opening'))
    await compare(
      'Opening',
      ROUNDS,
      [
        { name: 'compressed script', unit: 'KB' },
        { name: 'work until the first screen', unit: 'ms' },
        { name: 'first screen', unit: 'ms' },
        { name: 'first press to its answer', unit: 'ms' },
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
      [{ name: 'first picture', unit: 'ms' }],
      () => measureFirstProduct(browser, `${plain.url}/grid`, 'img'),
      () => measureFirstProduct(browser, ours.url, 'img[alt$="product image"]'),
    );
  if (isWanted('scrolling'))
    await compare(
      'Scrolling',
      3,
      [
        { name: 'frames a second', unit: '' },
        { name: 'frames over 50 ms', unit: '' },
        { name: 'frames with a blank row', unit: '%' },
        { name: 'heap', unit: 'MB', digits: 1 },
      ],
      () => measureScrolling(browser, `${plain.url}/grid`, '[data-testid="row"]'),
      () => measureScrolling(browser, ours.url, '[data-testid^="home-recommendation-"]'),
    );
  console.log(
    `\nMedians, with the processor slowed ${SLOWDOWN} times. Ours should open and answer within 1.5 times the plain app.`,
  );
  await Promise.all([browser.close(), plain.close(), ours.close()]);
}

bench().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
