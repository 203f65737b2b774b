// npm run look -- /cart --lang zh --out cart.png: a picture of any screen, as a phone shows it.
import { mkdirSync } from 'node:fs';
import path from 'node:path';

import { launchBrowser, openPage } from '../tests/support/browser';
import { createSteering, type Steering } from '../tests/support/steering';
import { openBuilt, runningApp, tellFailures, waitForApp } from './look/development';
import { inject, steps } from './look/steps';
import { readOptions } from './options';

const HELP = `npm run look -- PATH [options]     needs a running app: npm start

  --out FILE            the file for the picture (dist/look.png)
  --lang en|zh          language (en)         --currency CNY    currency (USD)
  --customer ID         signs in as this customer of the sandbox
  --seed orders         creates data for the screen. Also cart, wallet, warehouse, shipments, or any other
                        scenario of the sandbox, such as 'cart {"count": 30}'. /orders/:shipped opens the
                        order with this name in its result. Without --customer, signs in as the new customer
  --new                 as after the installation, with the onboarding
  --width 360           width in points (402) --height 2000     height in points (874)
  --font 1.3            enlarges text, as in the phone's settings (1)
  --fault "GET /client/* 503"                 makes these requests fail; also "hang" and "drop"
  --url URL             the address of the app, if it runs elsewhere
  --tree                also prints the roles and names on the screen

actions, which run in this order:
  --press "button:Pay"  --fill "Search=cup"   --scroll 600      --wait 500`;

const text = { type: 'string' } as const;
const flag = { type: 'boolean' } as const;
const { values, positionals, tokens } = readOptions({
  allowPositionals: true,
  tokens: true,
  options: {
    out: { type: 'string', default: 'dist/look.png' },
    lang: { type: 'string', default: 'en' },
    url: text,
    currency: text,
    customer: text,
    width: text,
    height: text,
    font: text,
    fault: { type: 'string', multiple: true, default: [] },
    seed: { type: 'string', multiple: true, default: [] },
    press: text,
    fill: text,
    scroll: text,
    wait: text,
    new: flag,
    tree: flag,
    help: flag,
  },
});

/**
 * Signs in and creates data first, because the page is opened with the session and the stored
 * values already in it. Then it opens the route, runs the actions and takes the picture. An error
 * still reaches the caller, after the browser is closed.
 */
async function look(asked: string): Promise<void> {
  // The route brings its own slash, so one at the end of the address would be doubled.
  const url = (values.url ?? runningApp()).replace(/\/$/, '');
  await waitForApp(url);
  const { route, session, kept } = await prepare(asked, createSteering(url));
  const browser = await launchBrowser();
  try {
    const language = values.lang === 'zh' ? 'zh' : 'en';
    const size = {
      width: Number(values.width ?? 402),
      height: Number(values.height ?? 874),
      font: Number(values.font ?? 1),
      scale: 2,
    };
    const page = await openPage(
      browser,
      url,
      { language, currency: values.currency, onboarded: !values.new, session, kept },
      size,
    );
    // Limits each action: if --press names a button that isn't there, it fails after ten seconds
    // and the picture is still taken.
    page.setDefaultTimeout(10_000);
    tellFailures(page);
    // Must come before the page opens, or its first requests would get through. If two faults
    // match a request, Playwright asks the one added last first.
    for (const fault of values.fault) await inject(page, fault);

    const whenBuilt = await openBuilt(page, url + route);
    try {
      await whenBuilt();
      // The tokens keep the order and the repeats of the command line, while values holds only the
      // last --press. Options without a step, such as --lang, are passed over.
      for (const token of tokens) {
        const step = token.kind === 'option' && steps.get(token.name);
        if (!step) continue;
        await step(page, token.value ?? '');
        // An action can lead to a page that must be built first, so the next action and the
        // picture wait for it.
        await whenBuilt();
      }
    } finally {
      // Also after a failure, because the picture shows the reason.
      mkdirSync(path.dirname(values.out), { recursive: true });
      await page.screenshot({ path: values.out });
      const isUnknown = await page.getByText('This page could not be found.').isVisible();
      console.log(isUnknown ? `The app has no page ${page.url()}` : `${page.url()} is in ${values.out}`);
      if (values.tree) {
        // Changes the labels in the page, so it has to run before the snapshot that reads them.
        await page.evaluate(speakValues);
        console.log(await page.locator('body').ariaSnapshot());
      }
    }
  } finally {
    await browser.close();
  }
}

/** Runs in the page. A phone says the value of a button after its label. Browsers know no values of buttons. */
function speakValues(): void {
  for (const element of document.querySelectorAll('[aria-valuetext]')) {
    // Label "Amount" with value "2" becomes "Amount, 2"; without a label, only "2" is left.
    element.ariaLabel = [element.ariaLabel, element.ariaValueText].filter(Boolean).join(', ');
  }
}

/** The sandbox's new customer, who has no data except what `--seed` adds. */
const NEWCOMER = '2';

/**
 * Returns the route with its names filled in, the session, and what the app finds in its storage.
 * Without --customer and --seed, the route is unchanged and nobody is signed in.
 */
async function prepare(asked: string, sandbox: Steering) {
  const customerId = values.customer ?? (values.seed.length > 0 ? NEWCOMER : undefined);
  if (!customerId) return { route: asked };
  if (!values.customer) await sandbox.seed('new-customer', { customerId });
  let route = asked;
  let kept: Record<string, unknown> | undefined;
  for (const seed of values.seed) {
    // 'cart {"count": 30}' gives the scenario cart and its input as JSON; 'orders' alone gets the
    // empty input {}.
    const [, scenario = '', input = '{}'] = /^(\S+)\s*(\{.*\})?$/s.exec(seed) ?? [];
    // The input comes last, so it can replace even customerId. Object() turns a result of null
    // into an empty object, which the lookups below can read.
    const ids = Object(await sandbox.seed(scenario, { customerId, ...JSON.parse(input) }));
    // If the result is { shipped: 17 }, /orders/:shipped becomes /orders/17. A name that is not in
    // the result stays, so that a later seed can fill it.
    route = route.replace(/:(\w+)/g, (name, key: string) => ids[key] ?? name);
    // The favorites come as JSON text and are parsed here, because they go into the page's storage
    // and not into the session.
    if (ids.favorites) kept = { 'velmora.wishlist': { version: 1, productIds: JSON.parse(ids.favorites) } };
  }
  return { route, kept, session: await sandbox.signIn(customerId, 'Demo Customer') };
}

const [route] = positionals;
if (!route || values.help) console.log(HELP);
else {
  look(route).catch((error: Error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
