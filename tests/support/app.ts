import assert from 'node:assert/strict';
import { mkdirSync } from 'node:fs';
import { after, test } from 'node:test';

import type { Page } from 'playwright-core';

import { startSandbox } from '../../sandbox/server';
import { drawn, launchBrowser, openPage } from './browser';
import { createSteering, type Steering } from './steering';
import type { Visitor } from './visitor';

type Role = Parameters<Page['getByRole']>[0];

export interface App {
  page: Page;
  sandbox: Steering;
  /** Opens a path and waits until the app shows something. */
  open: (path: string) => Promise<void>;
  /** Presses something and waits until the page shows the answer. */
  press: (role: Role, name: string | RegExp) => Promise<void>;
  /** Replaces the text in the field with this name. */
  fill: (field: string, text: string) => Promise<void>;
  /** Waits until this text is visible. */
  sees: (text: string | RegExp) => Promise<void>;
}

/** The person who opens the app. With a `customer`, they are signed in. */
export type Visit = Omit<Visitor, 'session'> & { customer?: { id: string; name: string } };

/**
 * A journey fails when one step takes this long, because then nothing moves any more. The whole journey may take as long as
 * it wants: on a slow or busy machine, that says nothing about the app.
 */
const STEP_MS = 60_000;

/** Only ends a page whose script never ends, because some steps have no limit of their own. */
const JOURNEY_MS = 30 * 60_000;

// Every journey file runs in its own process, with its own sandbox and browser.
const starting = Promise.all([startSandbox({ web: 'dist/web' }), launchBrowser()]);

after(async () => {
  const [sandbox, browser] = await starting;
  await browser.close();
  await sandbox.close();
});

/** A test of the running app. It also fails when the browser's console has an error. */
export function journey(name: string, { customer, ...visitor }: Visit, run: (app: App) => Promise<void>): void {
  test(name, { timeout: JOURNEY_MS }, async () => {
    const [{ url }, browser] = await starting;
    const steering = createSteering(url);
    await steering.reset();
    const session = customer && (await steering.signIn(customer.id, customer.name));
    const page = await openPage(browser, url, { ...visitor, session });
    // otherwise a press could miss a sheet that still moves
    await page.emulateMedia({ reducedMotion: 'reduce' });
    page.setDefaultTimeout(STEP_MS);
    const errors = collectErrors(page);

    try {
      await run(appOn(page, url, steering));
      assert.deepEqual(errors, [], 'The browser reported errors');
    } catch (error) {
      const picture = `dist/journeys/${name.replace(/\W+/g, '-')}.png`;
      console.log([`"${name}" ended at ${page.url()}: ${String(error)}`, ...errors, `It is seen in ${picture}`].join('\n'));
      mkdirSync('dist/journeys', { recursive: true });
      await page.screenshot({ path: picture });
      throw error;
    } finally {
      await page.context().close();
    }
  });
}

function appOn(page: Page, url: string, sandbox: Steering): App {
  return {
    page,
    sandbox,
    open: async (path) => {
      await page.goto(url + path);
      await drawn(page);
    },
    press: async (role, name) => {
      await page.getByRole(role, { name, exact: true }).click();
      // no customer is faster; a press can also load another page, which has nothing to wait for
      await page.evaluate(untilDrawn).catch(() => {});
    },
    fill: (field, text) => page.getByRole('textbox', { name: field, exact: true }).fill(text),
    sees: (text) => page.getByText(text, { exact: true }).filter({ visible: true }).first().waitFor(),
  };
}

/** Runs in the page. Waits until the browser has drawn the answer to a press. */
const untilDrawn = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));

function collectErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
  page.on('console', (message) => {
    // The browser reports every refused request. That is fine for
    // the backend, but a missing file of the app is an error.
    const { url } = message.location();
    const refused = message.text().startsWith('Failed to load resource') && /^\/(client|public)\//.test(new URL(url).pathname);
    if (message.type() === 'error' && !refused) errors.push(`${message.text()} (${url})`);
  });
  return errors;
}
