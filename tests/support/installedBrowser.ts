/*
 * Finds an executable Chrome or Chromium, and installs one only when the search comes back empty.
 * A failed installation doesn't end the work by itself: the same search runs again, and its second
 * empty result is what throws. Everything here is synchronous, so the caller waits until an
 * installation ends.
 */
import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import path from 'node:path';

import { chromium } from 'playwright-core';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'Google Chrome'];

/** Chinese texts and emoji need the fonts. */
const DEBIAN_PACKAGES = ['chromium', 'fonts-noto-cjk', 'fonts-noto-color-emoji'];

/** The path of the machine's Chrome or Chromium. Installs one if there is none. */
export function installedBrowser(): string {
  const found = findBrowser();
  if (found) return found;

  console.log('There is no Chrome or Chromium on this machine. Installing one …');
  try {
    install();
  } catch {
    // the command has printed the reason
  }
  const installed = findBrowser();
  if (!installed) throw new Error('That failed. Install Chrome or Chromium, or set CHROMIUM to the path of yours.');
  return installed;
}

function install(): void {
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  const run = (program: string, ...parameters: string[]) =>
    execFileSync(program, parameters, { env, stdio: ['ignore', 'ignore', 'inherit'] });

  // Without `getuid`, as on Windows, the optional call gives undefined and leads to the second
  // branch. A failed `update` throws, so `install` is then skipped.
  if (process.getuid?.() === 0 && isProgram('/usr/bin/apt-get')) {
    run('apt-get', '-qq', 'update');
    run('apt-get', '-qq', 'install', '--yes', '--no-install-recommends', ...DEBIAN_PACKAGES);
  } else {
    run('playwright-core', 'install', 'chromium', '--no-progress');
  }
}

function findBrowser(): string | undefined {
  const folders = [...(process.env.PATH ?? '').split(path.delimiter), '/Applications/Google Chrome.app/Contents/MacOS'];
  // Names count before folders: `chromium` in the last folder beats `google-chrome` in the first.
  const programs = NAMES.flatMap((name) => folders.map((folder) => path.join(folder, name)));
  // `CHROMIUM` is taken without the check by `isProgram`; an empty value counts as unset.
  return process.env.CHROMIUM || [...programs, chromium.executablePath()].find(isProgram);
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
