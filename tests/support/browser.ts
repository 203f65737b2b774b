import { chromium, type Browser, type Page } from 'playwright-core';

import { installedBrowser } from './installedBrowser';
import { enlargeText } from './largerText';
import { recordsOf, type Visitor } from './visitor';

interface Size {
  width: number;
  height: number;
  scale: number;
  /** The phone's text size: 1.3 is 130 %. */
  font: number;
}

/** The browser has a camera that shows a moving shape, and a microphone that beeps. Pages may use both without asking. */
export function launchBrowser(): Promise<Browser> {
  const args = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];
  return chromium.launch({ executablePath: installedBrowser(), args });
}

/** A new page with the size of a phone, with the records of this visitor. */
export async function openPage(browser: Browser, origin: string, visitor: Visitor = {}, size: Partial<Size> = {}): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: size.width ?? 402, height: size.height ?? 874 },
    deviceScaleFactor: size.scale ?? 1,
    hasTouch: true,
    locale: visitor.language === 'zh' ? 'zh-CN' : 'en-US',
    timezoneId: 'Asia/Shanghai',
  });
  await context.addInitScript(rememberOnce, { origin, records: recordsOf(visitor) });
  // tsx adds calls of this helper to functions, and the page doesn't have it
  await context.addInitScript('globalThis.__name = (named) => named');
  await context.addInitScript(readBeforePressing);
  await context.addInitScript(reportStrayText);
  if (size.font && size.font !== 1) await enlargeText(context, size.font);
  return context.newPage();
}

/** Runs in the page, before the app. It writes the records only once, so that a reload keeps what the app has stored. */
function rememberOnce({ origin, records }: { origin: string; records: Record<string, unknown> }): void {
  if (location.origin !== origin || localStorage.length > 0) return;
  for (const [name, value] of Object.entries(records)) localStorage.setItem(name, JSON.stringify(value));
}

/**
 * Runs in the page. The app ignores taps that are faster than a customer can read. So half a second passes on the page's
 * clock before each press, except between the two taps of a double tap.
 */
function readBeforePressing(): void {
  const now = performance.now.bind(performance);
  let ahead = 0;
  performance.now = () => now() + ahead;
  addEventListener('mousedown', ({ detail }) => (ahead += detail === 1 ? 500 : 0), true);
}

/**
 * Runs in the page. A text that is directly in a `View`, such as `<VelmoraCard>{price}</VelmoraCard>`, ends the page on a
 * phone, though browsers show it. So it is an error here too. React Native's `Text` has the attribute `dir`.
 */
function reportStrayText(): void {
  const report = ({ nodeValue, parentElement }: Node) => {
    const isOurs = parentElement?.closest('#root, [aria-modal]');
    const isInText = parentElement?.closest('[dir], style, svg');
    if (isOurs && !isInText && nodeValue) console.error(`Text outside of a <Text>: "${nodeValue}"`);
  };
  const look = (changes: MutationRecord[]) => {
    for (const added of changes.flatMap((change) => [...change.addedNodes])) {
      const texts = document.createNodeIterator(added, NodeFilter.SHOW_TEXT);
      for (let text = texts.nextNode(); text; text = texts.nextNode()) report(text);
    }
  };
  new MutationObserver(look).observe(document, { childList: true, subtree: true });
}

/** Waits until the app shows anything. */
export const drawn = (page: Page): Promise<void> =>
  page.locator('body').getByText(/\S/).or(page.locator('body img')).filter({ visible: true }).first().waitFor();

/** Waits until the page stops changing, but not long for a request that hangs. */
export async function settle(page: Page): Promise<void> {
  await drawn(page);
  await page.waitForLoadState('networkidle', { timeout: 4000 }).catch(() => {});
  await page.evaluate(() => document.fonts.ready);
  await page.evaluate(untilQuiet);
}

/** Runs in the page, because a busy machine still draws after the last answer has arrived. */
function untilQuiet(): Promise<void> {
  const isInSight = ({ top, bottom }: DOMRect) => bottom > 0 && top < innerHeight;
  const picturesAreThere = () =>
    [...document.images].every((image) => image.complete || !isInSight(image.getBoundingClientRect()));
  return new Promise((resolve) => {
    let changed = true;
    new MutationObserver(() => (changed = true)).observe(document.body, { childList: true, subtree: true });
    setInterval(() => {
      if (!changed && picturesAreThere()) requestIdleCallback(() => changed || resolve());
      changed = false;
    }, 400);
    setTimeout(resolve, 4000);
  });
}
