// npm run test:phone [-- tests/phone/firstOrder.phone.ts]: tests the Android app in Node, without a phone.
import { spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';

import { namesInNativeCode } from './androidModules';

/**
 * The address is only a default, because the caller's environment comes after it and can replace
 * it. The three settings below the spread win over that environment.
 */
const env: NodeJS.ProcessEnv = {
  EXPO_PUBLIC_API_URL: 'https://api.example.com',
  ...process.env,
  CI: '1',
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};

function run(command: string, options: string[], output: 'inherit' | 'ignore' = 'inherit'): void {
  const { status } = spawnSync(command, options, { env, stdio: ['ignore', output, 'inherit'] });
  // `status` is null when a signal ended the command or when it could not start. Both count as a
  // failure with code 1.
  if (status !== 0) process.exit(status ?? 1);
}

if (!env.VELMORA_ANDROID_BUILD) {
  console.log('Building the Android app …');
  env.VELMORA_ANDROID_BUILD = 'dist/phone';
  run('npm', ['run', '--silent', 'build:android', '--', '--no-bytecode', '--no-minify', '--output-dir', 'dist/phone'], 'ignore');
}
writeFileSync(`${env.VELMORA_ANDROID_BUILD}/native-modules.json`, JSON.stringify(namesInNativeCode()));
const files = process.argv.slice(2);
// No shell runs here, so the pattern reaches Node's test runner as it stands.
run('node', ['--import', 'tsx', '--test', ...(files.length > 0 ? files : ['tests/phone/*.phone.ts'])]);
