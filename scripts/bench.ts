// npm run bench: what our first screen costs beside an empty app of the same stack, on a slow phone's processor.
import { execFileSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

import type { Browser, Page } from 'playwright-core';

import { startSandbox } from '../sandbox/server';
import { launchBrowser, openPage } from '../tests/support/browser';
import { ensureWebBuild, WEB_BUILD } from './web-build.mjs';

const ROUNDS = 9;
const SLOWDOWN = 4;

const FIELDS = [
  { name: 'compressed script', unit: 'KB' },
  { name: 'first screen', unit: 'ms' },
  { name: 'answers a press', unit: 'ms' },
] as const;

async function bench(): Promise<void> {
  ensureWebBuild();
  const folder = mkdtempSync(path.join(tmpdir(), 'velmora-bench-'));
  try {
    const [empty, ours] = await Promise.all([startSandbox({ web: buildEmptyApp(folder) }), startSandbox({ web: WEB_BUILD })]);
    const browser = await launchBrowser();
    const loads = { empty: [] as number[][], ours: [] as number[][] };
    // Turn by turn, so that whatever else the machine does meets both.
    for (let round = 0; round < ROUNDS; round += 1) {
      loads.empty.push(await measure(browser, empty.url));
      loads.ours.push(await measure(browser, ours.url));
    }
    await Promise.all([browser.close(), empty.close(), ours.close()]);

    console.log(`\n${'until the first screen'.padEnd(24)}${'empty app'.padStart(12)}${'Velmora'.padStart(12)}${'ratio'.padStart(9)}`);
    for (const [index, { name, unit }] of FIELDS.entries()) {
      const [base, own] = [median(loads.empty, index), median(loads.ours, index)];
      console.log(`${name.padEnd(24)}${`${base.toFixed(0)} ${unit}`.padStart(12)}${`${own.toFixed(0)} ${unit}`.padStart(12)}${(own / base).toFixed(2).padStart(9)}`);
    }
    console.log(`\nMedians of ${ROUNDS} loads, the processor slowed ${SLOWDOWN} times. Ours should stay below 2.`);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

async function measure(browser: Browser, url: string): Promise<number[]> {
  const page = await openPage(browser, url);
  const scripts: Promise<number>[] = [];
  page.on('response', (response) => {
    if (response.request().resourceType() === 'script') scripts.push(response.body().then((body) => gzipSync(body).length / 1024));
  });
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });

  await page.addInitScript(watchFirstScreen);
  await page.goto(url, { waitUntil: 'commit' });
  const drawnAt = await markOf(page, 'drawn');
  const sizes = await Promise.all(scripts);
  await page.mouse.click(1, 1);
  const answeredAt = await markOf(page, 'answered');
  await page.context().close();
  return [sizes.reduce((sum, size) => sum + size, 0), drawnAt, answeredAt];
}

async function markOf(page: Page, name: string): Promise<number> {
  const mark = await page.waitForFunction((wanted) => performance.getEntriesByName(wanted)[0]?.startTime, name);
  return (await mark.jsonValue()) ?? NaN;
}

/** Runs in the page. The splash is no screen yet. A frame later the eye can see what the script has done. */
function watchFirstScreen(): void {
  new MutationObserver((_changes, watcher) => {
    if (!document.getElementById('root')?.textContent || document.querySelector('[aria-label^="Loading"]')) return;
    watcher.disconnect();
    requestAnimationFrame(() => setTimeout(() => performance.mark('drawn')));
  }).observe(document, { childList: true, subtree: true });
  addEventListener('click', () => requestAnimationFrame(() => setTimeout(() => performance.mark('answered'))), { once: true });
}

function median(loads: number[][], index: number): number {
  const sorted = loads.map((load) => load[index] ?? 0).sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? 0;
}

/** One route, one text, on our own packages. */
function buildEmptyApp(folder: string): string {
  console.log('Building an empty app to compare with …');
  mkdirSync(`${folder}/src/app`, { recursive: true });
  cpSync('package.json', `${folder}/package.json`);
  symlinkSync(path.resolve('node_modules'), `${folder}/node_modules`);
  const expo = {
    name: 'Empty',
    slug: 'empty',
    web: { bundler: 'metro', output: 'single' },
    plugins: [['expo-router', { root: 'src/app', sitemap: false, asyncRoutes: { web: true } }]],
    experiments: { reactCompiler: true },
  };
  writeFileSync(`${folder}/app.json`, JSON.stringify({ expo }));
  writeFileSync(`${folder}/src/app/index.tsx`, `import { Text } from 'react-native';\nexport default () => <Text>Empty</Text>;\n`);
  writeFileSync(
    `${folder}/metro.config.js`,
    `const config = require('expo/metro-config').getDefaultConfig(__dirname);
config.watchFolders = [${JSON.stringify(path.resolve('node_modules'))}];
config.cacheVersion = __dirname; // the router's compiled form names the folder of the routes
module.exports = config;\n`,
  );
  const env = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
  execFileSync('expo', ['export', '-p', 'web', '--output-dir', 'web'], { cwd: folder, env, stdio: ['ignore', 'ignore', 'inherit'] });
  return `${folder}/web`;
}

bench().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
