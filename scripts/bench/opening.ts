import { gzipSync } from 'node:zlib';

import type { Browser } from 'playwright-core';

import { markOf, openSlowPage } from './slowPage';

/** What to press on a page, and what appears then. */
export type Press = { control: string; answer: string };

/** Opens an app once. Measures what it loads, and how soon it shows its first screen and answers a press. */
export async function measureOpening(browser: Browser, url: string, press: Press): Promise<number[]> {
  const { page } = await openSlowPage(browser, url);
  const scripts: Promise<number>[] = [];
  let drawn = false;
  page.on('response', (response) => {
    if (!drawn && response.request().resourceType() === 'script')
      scripts.push(response.body().then((body) => gzipSync(body).length / 1024));
  });
  await page.addInitScript(watchFirstScreen);
  await page.addInitScript(watchPress, press);
  await page.goto(url, { waitUntil: 'commit' });

  const drawnAt = await markOf(page, 'drawn');
  drawn = true;
  const box = await page.locator(press.control).first().boundingBox();
  if (!box) throw new Error(`Nothing to press at ${url}`);
  await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
  const answeredIn = await markOf(page, 'answered');
  const sizes = await Promise.all(scripts);
  await page.context().close();
  return [sizes.reduce((sum, size) => sum + size, 0), drawnAt, answeredIn];
}

/** Measures how long it takes until a product is visible. */
export async function measureFirstProduct(browser: Browser, url: string, product: string): Promise<number[]> {
  const { page } = await openSlowPage(browser, url);
  await page.addInitScript(watchPicture, product);
  await page.goto(url, { waitUntil: 'commit' });
  const seenAt = await markOf(page, 'product');
  await page.context().close();
  return [seenAt];
}

/** Runs in the page. Marks when the first screen is in the page, and when the browser has painted it. The splash screen doesn't count. */
export function watchFirstScreen(): void {
  new MutationObserver((_changes, watcher) => {
    if (!document.getElementById('root')?.textContent || document.querySelector('[aria-label^="Loading"]')) return;
    watcher.disconnect();
    const { startTime: since } = performance.mark('ready');
    new PerformanceObserver((list) => {
      const painted = list.getEntries().find(({ startTime }) => startTime >= since);
      if (painted) performance.mark('drawn', { startTime: painted.startTime });
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  }).observe(document, { childList: true, subtree: true });
}

/**
 * Runs in the page. Measures from the press until the frame with its answer is on the screen. The browser reports how long
 * the press took until the next frame. If the answer comes in a later frame, that one counts.
 */
function watchPress({ answer }: Press): void {
  const seen = new Promise<number>((resolve) => {
    const look = () => (document.querySelector(answer) ? resolve(performance.now()) : requestAnimationFrame(look));
    addEventListener('click', () => requestAnimationFrame(look), { capture: true, once: true });
  });
  new PerformanceObserver((list) => {
    const click = list.getEntries().find(({ name }) => name === 'click');
    if (click)
      void seen.then((at) =>
        performance.measure('answered', { start: click.startTime, duration: Math.max(click.duration, at - click.startTime) }),
      );
  }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
}

/** Runs in the page. */
function watchPicture(selector: string): void {
  const look = () => {
    const pictures = document.querySelectorAll<HTMLImageElement>(selector);
    if ([...pictures].some(({ complete, naturalWidth }) => complete && naturalWidth > 0)) performance.mark('product');
    else requestAnimationFrame(look);
  };
  look();
}
