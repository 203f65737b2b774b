// npm run dev: the app with live reload, for a browser, an emulator or a phone in the same network.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { networkInterfaces } from 'node:os';

const port = await freePort(8787);
// A phone can't reach this machine as "localhost".
const url = `http://${networkAddress()}:${port}`;

const sandbox = run('tsx', ['watch', '--clear-screen=false', 'sandbox/main.ts', '--host', '0.0.0.0', '--port', String(port)], {
  stdio: ['ignore', 'inherit', 'inherit'],
});
const expo = run('expo', ['start', ...process.argv.slice(2)], {
  stdio: 'inherit',
  env: { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_PUBLIC_API_URL: url, EXPO_PUBLIC_DATA_SOURCE: 'http' },
});

// When one of the two stops, the other stops too.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
expo.on('exit', stop);
sandbox.on('exit', stop);

function stop() {
  for (const child of [expo, sandbox]) if (!child.killed) child.kill();
}

function run(command, args, options) {
  return spawn(command, args, options).on('error', (error) => console.error(`${command}: ${error.message}`));
}

function networkAddress() {
  const addresses = Object.values(networkInterfaces()).flatMap((found) => found ?? []);
  return addresses.find(({ family, internal }) => family === 'IPv4' && !internal)?.address ?? 'localhost';
}

function freePort(first) {
  return new Promise((resolve, reject) => {
    const probe = createServer();
    probe.once('error', (error) => (error.code === 'EADDRINUSE' ? resolve(freePort(first + 1)) : reject(error)));
    probe.listen(first, '0.0.0.0', () => probe.close(() => resolve(first)));
  });
}
