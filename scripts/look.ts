// npm run look -- /cart --lang zh --out cart.png: a picture of any screen, as a phone shows it.
import { mkdirSync } from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';

import type { Page } from 'playwright-core';

import { launchBrowser, openPage, settle } from '../tests/support/browser';
import { createSteering, type Steering } from '../tests/support/steering';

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
  --url URL             the address of the running app (http://localhost:8787)
  --backend URL         the address of its sandbox, if it is a different one
  --tree                also prints the roles and names on the screen

actions, which run in this order:
  --press "button:Pay"  --fill "Search=cup"   --scroll 600      --wait 500`;

const text = { type: 'string' } as const;
const flag = { type: 'boolean' } as const;
const { values, positionals, tokens } = parseArgs({
  allowPositionals: true,
  tokens: true,
  options: {
    out: { type: 'string', default: 'dist/look.png' },
    url: { type: 'string', default: 'http://localhost:8787' },
    lang: text,
    currency: text,
    customer: text,
    width: text,
    height: text,
    font: text,
    backend: text,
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

const steps = new Map<string, (page: Page, value: string) => Promise<unknown>>([
  [
    'press',
    (page, value) => {
      const [, role, name] = /^(\w+):(.*)$/s.exec(value) ?? [];
      const target = role ? page.getByRole(role as 'button', { name, exact: true }) : page.getByText(value, { exact: true });
      return target.first().click();
    },
  ],
  [
    'fill',
    (page, value) => {
      const [name = '', ...typed] = value.split('=');
      return page.getByRole('textbox', { name }).or(page.getByPlaceholder(name)).first().fill(typed.join('='));
    },
  ],
  [
    'scroll',
    async (page, value) => {
      await page.mouse.move(200, 400);
      await page.mouse.wheel(0, Number(value));
    },
  ],
  ['wait', (page, value) => page.waitForTimeout(Number(value))],
]);

async function look(asked: string): Promise<void> {
  const url = values.url.replace(/\/$/, '');
  const { route, session } = await prepare(asked, createSteering(values.backend ?? url));
  const browser = await launchBrowser();
  try {
    const visitor = {
      language: values.lang === 'zh' ? 'zh' : 'en',
      currency: values.currency,
      onboarded: !values.new,
      session,
    } as const;
    const size = {
      width: Number(values.width ?? 402),
      height: Number(values.height ?? 874),
      font: Number(values.font ?? 1),
      scale: 2,
    };
    const page = await openPage(browser, url, visitor, size);
    page.setDefaultTimeout(10_000);
    page.on('pageerror', (error) => console.log(`error: ${error.message}`));
    page.on('console', (message) => void (message.type() === 'error' && console.log(`console: ${message.text()}`)));
    for (const fault of values.fault) await inject(page, fault);

    await page.goto(url + route);
    try {
      await settle(page);
      for (const token of tokens) {
        if (token.kind === 'option' && steps.has(token.name))
          await steps
            .get(token.name)?.(page, token.value ?? '')
            .then(() => settle(page));
      }
    } finally {
      // Also after a failure, because the picture shows the reason.
      mkdirSync(path.dirname(values.out), { recursive: true });
      await page.screenshot({ path: values.out });
      console.log(`${page.url()} is in ${values.out}`);
      if (values.tree) console.log(await page.locator('body').ariaSnapshot());
    }
  } finally {
    await browser.close();
  }
}

/** The sandbox's new customer, who has no data except what `--seed` adds. */
const NEWCOMER = '2';

async function prepare(asked: string, sandbox: Steering) {
  const customerId = values.customer ?? (values.seed.length > 0 ? NEWCOMER : undefined);
  if (!customerId) return { route: asked };
  if (!values.customer) await sandbox.seed('new-customer', { customerId });
  let route = asked;
  for (const seed of values.seed) {
    const [, scenario = '', input = '{}'] = /^(\S+)\s*(\{.*\})?$/s.exec(seed) ?? [];
    const ids = Object(await sandbox.seed(scenario, { customerId, ...JSON.parse(input) }));
    route = route.replace(/:(\w+)/g, (name, key: string) => ids[key] ?? name);
  }
  return { route, session: await sandbox.signIn(customerId, 'Demo Customer') };
}

/** Only in this browser, because others may use the same sandbox. */
async function inject(page: Page, fault: string): Promise<void> {
  const [method, address = '', answer] = fault.split(' ');
  const pattern = new RegExp(`^${address.replaceAll('*', '.*')}$`);
  await page.route(
    (url) => pattern.test(url.pathname),
    (route) => {
      if (method !== '*' && method !== route.request().method()) return route.fallback();
      if (answer === 'hang') return undefined;
      if (answer === 'drop') return route.abort();
      const status = Number(answer);
      return route.fulfill({
        status,
        headers: { 'access-control-allow-origin': '*' },
        json: { code: status, msg: 'Asked for', data: null },
      });
    },
  );
}

const [route] = positionals;
if (!route || values.help) console.log(HELP);
else {
  look(route).catch((error: Error) => {
    console.error(
      error.message.includes('ECONNREFUSED') || error.message.includes('ERR_CONNECTION_REFUSED')
        ? `Nothing answers at ${values.url}. Start the app with "npm start".`
        : error.message,
    );
    process.exitCode = 1;
  });
}
