// npm run check:kotlin: compiles our Kotlin without the Android SDK. Needs Java.
import { spawnSync } from 'node:child_process';
import { globSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

const scratch = mkdtempSync(path.join(tmpdir(), 'kotlin-'));
try {
  run('npm', ['install', '--silent', '--prefix', scratch, 'kotlin-compiler@2.4.20']);
  const compiler = `${scratch}/node_modules/kotlin-compiler`;
  const jar = `${compiler}/lib/kotlin-compiler.jar`;
  // as the build of the app, which refuses newer syntax
  const versions = ['-language-version', '2.2', '-api-version', '2.2', '-jvm-target', '17'];
  const options = ['-kotlin-home', compiler, '-no-reflect', ...versions, '-d', `${scratch}/classes`];
  // the stand-ins replace Android and Expo, and nobody reads their warnings
  const files = globSync('modules/**/*.kt');
  run('java', ['-cp', jar, 'org.jetbrains.kotlin.cli.jvm.K2JVMCompiler', ...options, '-nowarn', ...files]);
  console.log(`✓ ${files.filter((file) => !file.includes('stand-ins')).join(', ')}`);
} finally {
  rmSync(scratch, { recursive: true, force: true });
}

function run(program, options) {
  const { status, error } = spawnSync(program, options, { stdio: 'inherit' });
  if (status !== 0) throw error ?? new Error(`${program} failed`);
}
