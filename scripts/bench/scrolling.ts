import type { Browser, Page } from 'playwright-core';

import { settle } from '../../tests/support/browser';
import type { Visitor } from '../../tests/support/visitor';
import { openSlowPage } from './slowPage';

const DISTANCE = 10_000;
const SPEED = 2500;

export type List = {
  url: string;
  visitor?: Visitor;
  /** What the customer scrolls past before the list. Without it, the list begins at the top. */
  firstRow?: string;
};

/** Scrolls through a long list. */
export async function measureScrolling(browser: Browser, { url, visitor, firstRow }: List): Promise<number[]> {
  const { page, devtools } = await openSlowPage(browser, url, visitor);
  await page.addInitScript(ignoreWheel);
  await page.goto(url);
  await settle(page);
  const scroll = (distance: number) =>
    devtools.send('Input.synthesizeScrollGesture', { x: 200, y: 600, yDistance: -distance, speed: SPEED, preventFling: true });

  if (firstRow) await scroll(await distanceTo(page, firstRow));
  await page.evaluate(watchFrames);
  await scroll(DISTANCE);
  const { seconds, frames, long, blank } = await page.evaluate(() => (globalThis as unknown as { frames(): Frames }).frames());
  await devtools.send('HeapProfiler.collectGarbage');
  const heap = await page.evaluate(
    () => (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize,
  );
  await page.context().close();
  return [frames / seconds, long, (100 * blank) / frames, heap / 2 ** 20];
}

/**
 * Runs in the page. A phone has no wheel, but the gesture library listens to it and measures the page at each event. The
 * browser scrolls by itself.
 */
function ignoreWheel(): void {
  const listen = EventTarget.prototype.addEventListener;
  EventTarget.prototype.addEventListener = function (type, ...more) {
    if (type !== 'wheel') listen.call(this, type, ...more);
  };
}

const distanceTo = (page: Page, row: string) =>
  page
    .locator(row)
    .first()
    .evaluate((element) => element.getBoundingClientRect().top);

type Frames = { seconds: number; frames: number; long: number; blank: number };

/** Runs in the page. Counts all frames, slow frames, and frames where a row is missing. */
function watchFrames(): void {
  const startedAt = performance.now();
  let last = startedAt;
  const seen = { frames: 0, long: 0, blank: 0 };
  const look = (now: number) => {
    seen.frames += 1;
    if (now - last > 50) seen.long += 1;
    last = now;
    // where no row is, the list itself is, and it is much higher than the screen
    const at = (part: number) => document.elementFromPoint(innerWidth / 4, innerHeight * part) as HTMLElement | null;
    const isBlank = [0.3, 0.5, 0.7].some((part) => (at(part)?.offsetHeight ?? 0) > innerHeight);
    if (isBlank) seen.blank += 1;
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
  Object.assign(globalThis, { frames: () => ({ ...seen, seconds: (last - startedAt) / 1000 }) });
}
