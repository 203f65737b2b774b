// The development server builds the code of a page when it is opened for the first time.
import { readFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';

import type { Page, Request } from 'playwright-core';

import { settle } from '../../tests/support/browser';

const A_BUILD = 180_000;

/** The address of the app that `npm start` runs from this folder. */
export function runningApp(): string {
  try {
    return readFileSync('dist/address', 'utf8');
  } catch {
    throw new Error('The app is not running here. Start it with "npm start", or name another one with --url.');
  }
}

/** Waits for an app that is just starting. */
export async function waitForApp(url: string): Promise<void> {
  for (let attempt = 0; attempt < 20; attempt += 1) {
    const answer = await fetch(`${url}/__sandbox/codes`).catch(() => null);
    if (answer?.ok) return;
    await wait(500);
  }
  throw new Error(`Nothing answers at ${url}. Start the app with "npm start".`);
}

/** Opens an address and returns a function that waits until the page is built and has stopped changing. */
export async function openBuilt(page: Page, url: string): Promise<() => Promise<void>> {
  const building = new Set<Request>();
  page.on('request', (request) => void (request.url().includes('.bundle?') && building.add(request)));
  page.on('requestfinished', (request) => void building.delete(request));
  page.on('requestfailed', (request) => void building.delete(request));

  await page.goto(url, { timeout: A_BUILD });
  return async () => {
    await settle(page);
    while (building.size > 0) {
      await page.waitForEvent('requestfinished', { timeout: A_BUILD });
      await settle(page);
    }
  };
}

/** Prints what goes wrong in the page: errors, and addresses that fail. */
export function tellFailures(page: Page): void {
  page.on('pageerror', (error) => console.log(`error: ${error.message}`));
  page.on('console', (message) => {
    const isRefusal = message.text().startsWith('Failed to load resource');
    if (message.type() === 'error' && !isRefusal) console.log(`console: ${message.text()}`);
  });
  page.on('response', (response) => {
    if (response.status() >= 400) console.log(`${response.status()}: ${response.request().method()} ${response.url()}`);
  });
  page.on('requestfailed', (request) => {
    console.log(`no answer: ${request.method()} ${request.url()} (${request.failure()?.errorText})`);
  });
}
