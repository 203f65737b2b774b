/*
 * Puts together a small Expo project in a folder of its own, exports it for the web, and returns
 * the folder with the result. Times of change decide whether an earlier result can stay. The paths
 * of the project are relative to the working directory, so this must run from the root of the
 * repository.
 */
import { execFileSync } from 'node:child_process';
import { cpSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, symlinkSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const SOURCES = path.join(import.meta.dirname, 'plain');
const FOLDER = path.resolve('dist/bench');

/**
 * Builds a web app with the same packages but none of our code.
 * Builds it again only when its sources or the packages have changed.
 */
export function buildPlainApp(): string {
  const web = `${FOLDER}/web`;
  const builtAt = changedAt(`${web}/index.html`);
  // Without an earlier build, `builtAt` is 0 and no source is older than that, so the app is
  // built.
  if (readdirSync(SOURCES).every((file) => changedAt(`${SOURCES}/${file}`) < builtAt) && changedAt('package-lock.json') < builtAt)
    return web;

  console.log('Building a plain app to compare with …');
  // Old files would stay as routes, and creating the link below fails if it already exists.
  rmSync(FOLDER, { recursive: true, force: true });
  mkdirSync(`${FOLDER}/src`, { recursive: true });
  cpSync(SOURCES, `${FOLDER}/src/app`, { recursive: true });
  cpSync('assets/products', `${FOLDER}/public/images/products`, { recursive: true });
  writeFileSync(
    `${FOLDER}/package.json`,
    JSON.stringify({ ...JSON.parse(readFileSync('package.json', 'utf8')), name: 'plain', main: 'expo-router/entry' }),
  );
  // The link gives the plain app the very same packages. Its target lies outside the project, so
  // Metro must watch that folder too.
  symlinkSync(path.resolve('node_modules'), `${FOLDER}/node_modules`);
  const expo = {
    name: 'Plain',
    slug: 'plain',
    web: { bundler: 'metro', output: 'single' },
    plugins: [['expo-router', { root: 'src/app', sitemap: false, asyncRoutes: { web: true } }]],
    experiments: { reactCompiler: true },
  };
  writeFileSync(`${FOLDER}/app.json`, JSON.stringify({ expo }));
  writeFileSync(
    `${FOLDER}/metro.config.js`,
    `const config = require('expo/metro-config').getDefaultConfig(__dirname);
config.watchFolders = [${JSON.stringify(path.resolve('node_modules'))}];
config.cacheVersion = __dirname; // the compiled router contains the path of this folder
module.exports = config;\n`,
  );
  const env = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
  // A failed export throws here, and its errors remain visible.
  execFileSync('expo', ['export', '-p', 'web', '--output-dir', 'web'], {
    cwd: FOLDER,
    env,
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  return web;
}

const changedAt = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
