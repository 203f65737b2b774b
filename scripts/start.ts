// npm start [-- --port 8081]: the app, which shows every change at once, with the sandbox as its backend.
import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';

import { readOptions } from './options';

/** `npm run look` finds the address of the running app here. */
const ADDRESS = 'dist/address';

const { values: options } = readOptions({ options: { port: { type: 'string' }, pace: { type: 'string', default: '5' } } });
const running: ChildProcess[] = [];

async function start(): Promise<void> {
  // Phones look for the app on port 8081.
  const port = options.port ? Number(options.port) : await freePort(8081);
  const sandboxPort = await freePort(8787);
  const url = `http://localhost:${port}`;
  const env: NodeJS.ProcessEnv = {
    ...process.env,
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
    EXPO_PUBLIC_API_URL: 'same-origin',
    EXPO_PUBLIC_DATA_SOURCE: 'http',
    VELMORA_SANDBOX_PORT: String(sandboxPort),
  };
  delete env.CI; // it would turn off the live reload

  // The sandbox starts again only when its own files change, because it then loses the cart and the sign-in. `--include`
  // also notices files that git has replaced.
  const watched = '--include sandbox/**/*.ts --exclude src/**';
  run(`tsx watch --clear-screen=false ${watched} sandbox/main.ts --port ${sandboxPort} --pace ${options.pace}`, env);
  run(`expo start --port ${port}`, env);
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);

  mkdirSync('dist', { recursive: true });
  writeFileSync(ADDRESS, url);
  await buildFirstPage(url);
  console.log(`\nVelmora is running: open ${url}\n`);
}

function run(command: string, env: NodeJS.ProcessEnv): void {
  const [program = '', ...parameters] = command.split(' ');
  const child = spawn(program, parameters, { env, stdio: 'inherit' });
  child.on('error', (error) => console.error(`${program}: ${error.message}`));
  // When one of the two stops, the other stops too.
  child.on('exit', stop);
  running.push(child);
}

function stop(): void {
  rmSync(ADDRESS, { force: true });
  for (const child of running) child.kill();
  process.exit();
}

/** The first build takes up to a minute. So it begins before anyone opens the page. */
async function buildFirstPage(url: string): Promise<void> {
  for (;;) {
    try {
      const page = await (await fetch(url, { headers: { accept: 'text/html' } })).text();
      const [, script = ''] = /<script src="([^"]+)"/.exec(page) ?? [];
      await (await fetch(url + script.replaceAll('&amp;', '&'))).text();
      return;
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 200));
    }
  }
}

function freePort(first: number): Promise<number> {
  return new Promise((resolve, reject) => {
    const probe = createServer();
    probe.once('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? resolve(freePort(first + 1)) : reject(error),
    );
    probe.listen(first, () => probe.close(() => resolve(first)));
  });
}

void start();
