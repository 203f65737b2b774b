import type { Browser } from 'playwright-core';

import type { Visitor } from '../../tests/support/visitor';
import { holdAnswers } from './heldAnswers';
import { watchFirstScreen } from './opening';
import { openSlowPage } from './slowPage';

/**
 * Counts the calls of functions until the app sets a mark: "ready" with its first screen, or "asks …" with a request. The
 * app stops there, and no answer arrives before. So the count is the same on a busy machine. The processor is slowed,
 * because on a phone more of what waits for a timer comes before it.
 */
export async function countCalls(browser: Browser, url: string, mark: string, visitor?: Visitor): Promise<number> {
  const { page, devtools } = await openSlowPage(browser, url, visitor);
  await devtools.send('Profiler.enable');
  await devtools.send('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  await devtools.send('Debugger.enable');
  const stopped = new Promise((resolve) => devtools.once('Debugger.paused', resolve));
  await page.addInitScript(stopAt, mark);
  await page.addInitScript(holdAnswers);
  await page.addInitScript(watchFirstScreen);
  await page.goto(url, { waitUntil: 'commit' });
  await stopped;
  const { result } = await devtools.send('Profiler.takePreciseCoverage');
  await devtools.send('Debugger.resume');
  await page.context().close();
  const functions = result.filter((file) => file.url.startsWith('http')).flatMap((file) => file.functions);
  return functions.reduce((sum, { ranges }) => sum + (ranges[0]?.count ?? 0), 0);
}

/** Runs in the page. */
function stopAt(wanted: string): void {
  const mark = performance.mark.bind(performance);
  performance.mark = (name, options) => {
    // eslint-disable-next-line no-debugger
    if (name === wanted) debugger;
    return mark(name, options);
  };
}
