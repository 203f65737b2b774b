import type { Browser, Page } from 'playwright-core';

import { openPage } from '../../tests/support/browser';
import type { Visitor } from '../../tests/support/visitor';

/** A phone is this much slower than this machine. */
export const SLOWDOWN = 4;

/** Opens a page with a processor as slow as a phone's. */
export async function openSlowPage(browser: Browser, url: string, visitor?: Visitor) {
  const page = await openPage(browser, new URL(url).origin, visitor);
  // tsx adds calls of this helper to functions, and the page doesn't have it
  await page.addInitScript('globalThis.__name = (named) => named');
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return { page, devtools };
}

/** Waits for a performance mark or measure of the page, and returns its time. It doesn't poll, because that would slow the page. */
export function markOf(page: Page, name: string): Promise<number> {
  return page.evaluate(
    (wanted) =>
      new Promise<number>((resolve) => {
        const watcher = new PerformanceObserver((list) => {
          const [entry] = list.getEntriesByName(wanted);
          if (entry) resolve(entry.duration || entry.startTime);
        });
        for (const type of ['mark', 'measure']) watcher.observe({ type, buffered: true });
      }),
    name,
  );
}
