// npm test: all checks that a change must pass. Independent steps run at the same time.
import { spawn } from 'node:child_process';
import { cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { stripVTControlCharacters } from 'node:util';

import { checkNativeProject } from './native-project.mjs';

const env = {
  ...process.env,
  EXPO_PUBLIC_API_URL: 'https://api.example.com',
  CI: '1',
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};
const scratch = mkdtempSync(path.join(tmpdir(), 'velmora-'));
const results = [];

try {
  await Promise.all([
    check('types', 'npm run typecheck'),
    check('lint', 'npm run lint'),
    check('format', 'npm run format -- --check'),
    check('unit tests', `npm run test:unit -- --maxWorkers=75% --json --outputFile=${scratch}/unit.json`, countUnitTests),
    check('storm', 'npm run storm -- --runs 15'),
    check('native project', `cd ${copyForPrebuild()} && npx expo prebuild -p android --no-install`, () =>
      checkNativeProject(`${scratch}/native`),
    ),
    buildAndRunForAndroid(),
    check('browser and web build', 'npm run test:browser -- --prepare'),
  ]);
  // Journeys run alone: on a busy machine, pages would open too late for them.
  await check('journeys', 'npm run test:browser', countTests);
} finally {
  rmSync(scratch, { recursive: true, force: true });
}

const failed = results.filter((result) => result.failed > 0);
const names = (list) => list.map(({ name }) => name).join(', ');
console.log(failed.length ? `\nThese failed: ${names(failed)}.` : `\nAll is well: ${names(results)}.`);
const sum = (field) => results.reduce((total, result) => total + result[field], 0);
console.log(`${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = failed.length ? 1 : 0;

/** The build is still text, so that Node can run it. Gradle too compiles it only afterwards. */
async function buildAndRunForAndroid() {
  const build = `${scratch}/android`;
  const options = `--no-bytecode --no-minify --source-maps --output-dir ${build}`;
  if (!(await check('Android build', `npm run build:android -- ${options}`, refuseWebTwins))) return;
  const system = process.platform === 'darwin' ? 'osx' : 'linux64';
  const compiler = `node_modules/hermes-compiler/hermesc/${system}-bin/hermesc`;
  await Promise.all([
    check('Android bytecode', `${compiler} -w -O0 -emit-binary -out ${scratch}/app.hbc ${build}/_expo/static/js/android/*.js`),
    check('Android app', `VELMORA_ANDROID_BUILD=${build} npm run test:phone`, countTests),
  ]);
}

/** Runs one step, and tells whether it passed. Prints its output only if it fails. */
async function check(name, command, inspect) {
  const started = Date.now();
  let { ok, output } = await run(command);
  let counts;
  try {
    counts = inspect?.(output);
  } catch (error) {
    if (ok) output = error.message;
    ok = false;
  }
  const { passed = 0, failed = 0 } = counts ?? {};
  // A step that failed before it could count its tests counts as one failure.
  results.push({ name, passed, failed: ok ? failed : Math.max(failed, 1) });
  const seconds = `${((Date.now() - started) / 1000).toFixed(0)} s`;
  const tests = passed ? `, ${passed} tests` : '';
  console.log(ok ? `✓ ${name} (${seconds}${tests})` : `\n✗ ${name} (${seconds})\n${output}`);
  return ok;
}

function run(command) {
  return new Promise((resolve) => {
    let output = '';
    const child = spawn(command, { shell: true, env, stdio: ['ignore', 'pipe', 'pipe'] });
    for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', (text) => (output += text));
    child.on('close', (code) => resolve({ ok: code === 0, output: stripVTControlCharacters(output) }));
  });
}

function countUnitTests() {
  const report = JSON.parse(readFileSync(`${scratch}/unit.json`, 'utf8'));
  return { passed: report.numPassedTests, failed: report.numFailedTests + report.numRuntimeErrorTestSuites };
}

/** Node's own test runner prints these. */
function countTests(output) {
  const count = (what) => Number(output.match(new RegExp(`^\\S+ ${what} (\\d+)$`, 'm'))?.[1] ?? 0);
  return { passed: count('pass'), failed: count('fail') + count('cancelled') };
}

/** The browser versions of some modules store secrets unprotected, so no Android build may contain them. */
function refuseWebTwins() {
  const maps = globSync(`${scratch}/android/**/*.map`);
  const modules = maps.flatMap((map) => JSON.parse(readFileSync(map, 'utf8')).sections.flatMap((section) => section.map.sources));
  if (!modules.includes('/src/app/_layout.tsx'))
    throw new Error('The Android build has no source maps, so its contents can’t be checked.');
  const twins = modules.filter((file) => /^\/src\/.*\.web\.tsx?$/.test(file));
  if (twins.length) throw new Error(`The Android build contains modules that are only for browsers: ${twins.join(', ')}`);
}

/** Prebuild writes android/ next to the configuration, so this runs it in a copy. */
function copyForPrebuild() {
  for (const file of ['package.json', 'app.config.js', 'assets']) cpSync(file, `${scratch}/native/${file}`, { recursive: true });
  symlinkSync(path.resolve('node_modules'), `${scratch}/native/node_modules`);
  return `${scratch}/native`;
}
