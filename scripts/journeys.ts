// npm run test:browser [-- tests/cart.journey.ts]: tests the app in a real browser.
import { spawnSync } from 'node:child_process';
import { existsSync, globSync } from 'node:fs';
import { availableParallelism } from 'node:os';

import { installedBrowser } from '../tests/support/installedBrowser';
import { ensureWebBuild } from './web-build.mjs';

const ALL = 'tests/**/*.journey.ts';
const asked = process.argv.slice(2);
/** Only installs what the tests need, and builds the app. */
const prepares = asked.includes('--prepare');

function run(): void {
  const missing = asked.filter((file) => !file.startsWith('-') && !existsSync(file) && globSync(file).length === 0);
  if (missing.length > 0)
    throw new Error(`There is no ${missing.join(', ')}. The tests are:\n${globSync(ALL).sort().join('\n')}`);
  installedBrowser();
  ensureWebBuild();
  if (prepares) return;
  // Each file has its own browser. With more of them than processors, pages would open too late.
  const files = asked.length > 0 ? asked : [ALL];
  const { status } = spawnSync('node', ['--import', 'tsx', '--test', `--test-concurrency=${availableParallelism()}`, ...files], {
    stdio: 'inherit',
  });
  process.exitCode = status ?? 1;
}

try {
  run();
} catch (error) {
  console.error((error as Error).message);
  process.exitCode = 1;
}
