// npm run sandbox -- --port 8787 --host 0.0.0.0 --web dist/web --pace 5
import { networkInterfaces } from 'node:os';

import { readOptions } from '../scripts/options';
import { setPace } from './lifeCycle';
import { startSandbox } from './server';
import { beginWithNewIds, runScenario } from './state';

/**
 * Without --port, the search for a free port starts here and ends 50 ports later, at 8837.
 */
const USUAL_PORT = 8787;

/**
 * All values arrive as strings. The port has no default, because its absence is what starts the
 * search for a free one.
 */
const { values } = readOptions({
  options: {
    port: { type: 'string' },
    host: { type: 'string', default: '127.0.0.1' },
    web: { type: 'string' },
    pace: { type: 'string', default: '5' },
  },
});

/**
 * The clock starts last, so no record takes a timed step before the scenario has run. A pace of 0,
 * or one that is no number, leaves the clock off.
 */
async function main() {
  beginWithNewIds();
  // A port that was asked for gets a single attempt, since whoever named it expects the sandbox
  // there and not on a neighbour.
  const sandbox = values.port ? await start(Number(values.port)) : await startOnFreePort(USUAL_PORT);
  runScenario('past', {});
  setPace(Number(values.pace));
  const what = values.web ? 'Velmora is running: open' : 'The sandbox answers at';
  console.log(`${what} http://localhost:${sandbox.port} (${audience(sandbox.port)})`);
}

const start = (port: number) => startSandbox({ port, host: values.host, web: values.web });

/**
 * Tries one port after the other: if 8787 is taken, it calls itself with 8788, and so on. Errors
 * other than a taken port end the search at once.
 */
async function startOnFreePort(port: number): ReturnType<typeof start> {
  try {
    // The await matters: without it, a rejected start would leave the function before the catch
    // could see it.
    return await start(port);
  } catch (error) {
    if (!isTaken(error) || port >= USUAL_PORT + 50) throw error;
    return startOnFreePort(port + 1);
  }
}

const isTaken = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'EADDRINUSE';

function audience(port: number): string {
  if (values.host === '127.0.0.1' || values.host === 'localhost') return 'only this machine can reach it';
  const addresses = Object.values(networkInterfaces()).flatMap((found) => found ?? []);
  const urls = addresses
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => `http://${address}:${port}`);
  return `everyone in your network can reach it: ${urls.join(', ')}`;
}

main().catch((error: unknown) => {
  console.error(isTaken(error) ? `Port ${values.port} is taken. Choose another with --port, or leave it out.` : error);
  // Sets only the exit code, so that Node can still write the message before it ends.
  process.exitCode = 1;
});
