import type { Browser } from 'playwright-core';

import { openPage } from '../../tests/support/browser';
import type { Visitor } from '../../tests/support/visitor';
import { missed } from './figures';
import { type Held, holdAnswers } from './heldAnswers';

const MOST = 2;

/** Pages that are open at the same time. */
const AT_ONCE = 4;

/** What single rows add later, because the backend says it only in answers about one parcel: the inspection, deadlines, notes and counts. */
const ROW_DETAIL = /^(QC.*|Add|\d+ Notes?|×\d+|\d+ items? selected|\d+ (hours?|days?) left)$/;

/**
 * Counts the rounds of answers that each page needs until it shows its content. Prints the pages that need more than two,
 * with what was late and the requests that brought it.
 */
export async function checkRounds(browser: Browser, origin: string, paths: string[], visitor: Visitor): Promise<void> {
  const waiting = [...paths];
  const work = async () => {
    for (let path = waiting.shift(); path !== undefined; path = waiting.shift()) {
      const rounds = await measureRounds(browser, origin + path, visitor);
      const late = rounds.slice(MOST).filter(({ shown }) => shown.length > 0);
      if (late.length === 0) continue;
      missed.push(`Rounds of ${path}`);
      console.log(`  ${path}: ${roundsToContent(rounds)} rounds`);
      for (const { asked, shown } of late) console.log(`    ${shown.join(' | ')}\n      came with ${asked.join(', ')}`);
    }
  };
  console.log(`Rounds of answers until ${paths.length} pages show their content, at most ${MOST}`);
  await Promise.all(Array.from({ length: AT_ONCE }, work));
}

/** What one round of answers has brought. */
type Round = {
  /** The requests that were sent before it. */
  asked: string[];
  /** The texts that were new on the screen after it. */
  shown: string[];
};

/**
 * Opens a page and answers its requests in rounds: all that wait are answered together, and only when the page has nothing
 * left to do. So the result is the same on a busy machine.
 */
export async function measureRounds(browser: Browser, url: string, visitor: Visitor): Promise<Round[]> {
  const page = await openPage(browser, new URL(url).origin, visitor);
  // a busy machine can take very long
  page.setDefaultTimeout(120_000);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.addInitScript(holdAnswers);
  await page.goto(url);
  const quiet = () => page.evaluate(untilQuiet);
  await quiet();
  const rounds: Round[] = [];
  let before = await page.evaluate(textsInSight);
  for (;;) {
    const asked = await page.evaluate(() => (globalThis as unknown as Held).answer());
    if (asked.length === 0) break;
    await quiet();
    const now = await page.evaluate(textsInSight);
    rounds.push({ asked, shown: now.filter((text) => !before.includes(text) && !ROW_DETAIL.test(text)) });
    before = now;
  }
  await page.context().close();
  return rounds;
}

export const roundsToContent = (rounds: Round[]): number =>
  Math.max(0, ...rounds.map(({ shown }, index) => (shown.length > 0 ? index + 1 : 0)));

/** Runs in the page. Waits until nothing has changed between some moments without work. */
function untilQuiet(): Promise<void> {
  // React waits up to 300 ms before it shows a page whose code has just arrived
  const MOMENTS = 9;
  return new Promise((resolve) => {
    let changed = false;
    const watcher = new MutationObserver(() => (changed = true));
    watcher.observe(document, { childList: true, subtree: true, characterData: true });
    const look = (left: number) =>
      requestIdleCallback(() => {
        // a file with code has an element until it is loaded
        const isLoadingCode = document.head.querySelector('script[src]') !== null;
        const isBusy = changed || isLoadingCode || (globalThis as unknown as Held).isAnswering();
        changed = false;
        if (isBusy || left > 0) return void setTimeout(look, 50, isBusy ? MOMENTS : left - 1);
        watcher.disconnect();
        resolve();
      });
    look(MOMENTS);
  });
}

/** Runs in the page. */
function textsInSight(): string[] {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const found: string[] = [];
  while (texts.nextNode()) {
    const { data, parentElement: element } = texts.currentNode as Text;
    const { top, bottom, left, right } = element!.getBoundingClientRect();
    const isInSight = bottom > 0 && top < innerHeight && right > 0 && left < innerWidth;
    const isVisible = isInSight && element!.checkVisibility({ opacityProperty: true, visibilityProperty: true });
    if (isVisible && data.trim()) found.push(data);
  }
  return found;
}
