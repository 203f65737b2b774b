// npm run test:browser [-- tests/cart.journey.ts]: tests the app in a real browser.
import { spawnSync } from 'node:child_process';

import { findChromium } from '../tests/support/browser.ts';
import { ensureWebBuild } from './web-build.mjs';

try {
  findChromium();
  ensureWebBuild();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
const files = process.argv.length > 2 ? process.argv.slice(2) : ['tests/**/*.journey.ts'];
// Six at a time, because a journey mostly waits. Each file has its own browser.
const { status } = spawnSync('node', ['--import', 'tsx', '--test', '--test-concurrency=6', ...files], { stdio: 'inherit' });
process.exitCode = status ?? 1;
