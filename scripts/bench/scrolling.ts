import type { Browser, Page } from 'playwright-core';

import { settle } from '../../tests/support/browser';
import { openSlowPage } from './slowPage';

const DISTANCE = 20_000;
const SPEED = 2500;

/** Scrolls through a long list of products. `row` is the selector of its rows, `before` what lies above them. */
export async function measureScrolling(browser: Browser, url: string, row: string): Promise<number[]> {
  const { page, devtools } = await openSlowPage(browser, url);
  await page.goto(url);
  await settle(page);
  const scroll = (distance: number) =>
    devtools.send('Input.synthesizeScrollGesture', { x: 200, y: 600, yDistance: -distance, speed: SPEED, preventFling: true });

  await scroll(await distanceTo(page, row));
  await page.evaluate(watchFrames, row);
  await scroll(DISTANCE);
  const { seconds, frames, long, blank } = await page.evaluate(() => (globalThis as unknown as { frames(): Frames }).frames());
  await devtools.send('HeapProfiler.collectGarbage');
  const heap = await page.evaluate(
    () => (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize,
  );
  await page.context().close();
  return [frames / seconds, long, (100 * blank) / frames, heap / 2 ** 20];
}

const distanceTo = (page: Page, row: string) =>
  page
    .locator(row)
    .first()
    .evaluate((element) => element.getBoundingClientRect().top);

type Frames = { seconds: number; frames: number; long: number; blank: number };

/** Runs in the page. Counts all frames, slow frames, and frames where a row is missing. */
function watchFrames(row: string): void {
  const startedAt = performance.now();
  let last = startedAt;
  const seen = { frames: 0, long: 0, blank: 0 };
  const look = (now: number) => {
    seen.frames += 1;
    if (now - last > 50) seen.long += 1;
    last = now;
    const isBlank = [0.3, 0.5, 0.7].some((part) => !document.elementFromPoint(innerWidth / 4, innerHeight * part)?.closest(row));
    if (isBlank) seen.blank += 1;
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
  Object.assign(globalThis, { frames: () => ({ ...seen, seconds: (last - startedAt) / 1000 }) });
}
