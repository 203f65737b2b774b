// npm run test:browser [-- tests/cart.journey.ts --browsers 2]: tests the app in a real browser.
import { spawnSync } from 'node:child_process';
import { existsSync, globSync } from 'node:fs';
import { availableParallelism } from 'node:os';

import { installedBrowser } from '../tests/support/installedBrowser';
import { readOptions } from './options';
import { ensureWebBuild } from './web-build.mjs';

const ALL = 'tests/**/*.journey.ts';
const { values, positionals: asked } = readOptions({
  allowPositionals: true,
  options: {
    /** Only installs what the tests need, and builds the app. */
    prepare: { type: 'boolean' },
    /** How many run at the same time. With more of them than processors, pages would open too late. */
    browsers: { type: 'string', default: String(availableParallelism()) },
  },
});

function run(): void {
  const missing = asked.filter((file) => !existsSync(file) && globSync(file).length === 0);
  if (missing.length > 0)
    throw new Error(`There is no ${missing.join(', ')}. The tests are:\n${globSync(ALL).sort().join('\n')}`);
  installedBrowser();
  ensureWebBuild();
  if (values.prepare) return;
  // each file has its own browser
  const files = asked.length > 0 ? asked : [ALL];
  const { status } = spawnSync('node', ['--import', 'tsx', '--test', `--test-concurrency=${values.browsers}`, ...files], {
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
