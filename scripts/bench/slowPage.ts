import type { Browser, CDPSession, Page } from 'playwright-core';

import { openPage } from '../../tests/support/browser';

/** How much slower than this machine a phone is. */
export const SLOWDOWN = 4;

/** A page on the processor of a phone. `work` tells how long its own thread has worked, whatever else the machine does. */
export async function openSlowPage(browser: Browser, url: string) {
  const page = await openPage(browser, url);
  // tsx names the functions inside a function with this helper, which the page doesn't have
  await page.addInitScript('globalThis.__name = (named) => named');
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return { page, devtools, work: () => workOf(devtools) };
}

async function workOf(devtools: CDPSession): Promise<number> {
  const { metrics } = await devtools.send('Performance.getMetrics');
  return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN) * 1000;
}

/** Waits for a mark or a measure of the page: when it was set, or how long it took. */
export async function markOf(page: Page, name: string): Promise<number> {
  const mark = await page.waitForFunction((wanted) => {
    const entry = performance.getEntriesByName(wanted)[0];
    return entry && (entry.duration || entry.startTime);
  }, name);
  return (await mark.jsonValue()) ?? NaN;
}
