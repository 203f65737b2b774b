// Builds the web app only when its sources or settings differ from those of the last build.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

export const WEB_BUILD = 'dist/web';

/** Settings for a web app that the backend itself serves. */
const SAME_ORIGIN = { EXPO_PUBLIC_API_URL: 'same-origin', EXPO_PUBLIC_DATA_SOURCE: 'http' };

const STAMP = 'dist/web.stamp';
const SOURCES = [
  'index.js',
  'src',
  'assets',
  'app.config.js',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'tsconfig.json',
];

export function ensureWebBuild(settings = SAME_ORIGIN) {
  const env = { ...process.env, ...settings, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
  const sources = digest(SOURCES, env);
  if (lastStamp() === stampOf(sources)) return;

  console.log('Building the web app. The first time takes up to a minute …');
  const { status } = spawnSync('npm', ['run', '--silent', 'build:web'], { env, stdio: ['ignore', 'ignore', 'inherit'] });
  if (status !== 0) throw new Error('The web app could not be built');
  writeFileSync(STAMP, stampOf(sources));
}

/** Contains the built page too, because another build may have replaced it. */
const stampOf = (sources) => `${sources} ${digest([`${WEB_BUILD}/index.html`])}`;

function lastStamp() {
  try {
    return readFileSync(STAMP, 'utf8');
  } catch {
    return null;
  }
}

function digest(files, env = {}) {
  const settings = Object.entries(env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  const hash = createHash('sha256').update(JSON.stringify(settings.toSorted()));
  for (const file of files) addFile(file, hash);
  return hash.digest('hex');
}

function addFile(file, hash) {
  const found = statSync(file, { throwIfNoEntry: false });
  if (found?.isDirectory()) for (const name of readdirSync(file).toSorted()) addFile(path.join(file, name), hash);
  else if (found) hash.update(`${file} ${found.size} ${found.mtimeMs}\n`);
}
