// npm run storm -- --runs 1500: simulates customers with a bad
// connection. Each of them must get what they wanted in the end.
import { mkdirSync, writeFileSync } from 'node:fs';

import { withTimeLimit } from '@/core/async/timeLimit';

import { startSandbox } from '../sandbox/server';
import { createSteering } from '../tests/support/steering';
import { readOptions } from './options';
import { addresses } from './storm/addresses';
import { announcement } from './storm/announcement';
import { cart } from './storm/cart';
import { checkout } from './storm/checkout';
import { onPhone } from './storm/clock';
import { commission } from './storm/commission';
import { inspection } from './storm/inspection';
import { freight } from './storm/freight';
import { pause } from './storm/late';
import { order } from './storm/order';
import { payment } from './storm/payment';
import { purchase } from './storm/purchase';
import { recharge } from './storm/recharge';
import { returns } from './storm/returns';
import { services } from './storm/services';
import { shipment } from './storm/shipment';
import { signOut } from './storm/signOut';
import { storage } from './storm/storage';
import { walletPayment } from './storm/walletPayment';
import { withdrawal } from './storm/withdrawal';
import type { Storm } from './storm/day';
import { createChance, createWeather } from './storm/weather';

/**
 * The keys are the names that `--only` accepts. Their order is also the order of a run without
 * `--only`, because the default is made from them.
 */
const STORMS: Record<string, Storm> = {
  addresses,
  announcement,
  cart,
  checkout,
  commission,
  freight,
  inspection,
  order,
  payment,
  purchase,
  recharge,
  returns,
  services,
  shipment,
  signOut,
  storage,
  walletPayment,
  withdrawal,
};

const { values } = readOptions({
  options: {
    runs: { type: 'string', default: '300' },
    seed: { type: 'string', default: '1' },
    only: { type: 'string', default: Object.keys(STORMS).join() },
  },
});

async function main(): Promise<void> {
  mkdirSync('dist', { recursive: true });
  const sandbox = await startSandbox();
  const first = Number(values.seed);
  // Compared as text, before any conversion to a number. A single run prints its whole log, while
  // a longer one prints only failures and totals.
  const isAlone = values.runs === '1';
  for (const name of values.only.split(',')) {
    const storm = STORMS[name];
    if (!storm) throw new Error(`There is no storm "${name}", only ${Object.keys(STORMS).join(', ')}`);
    const wrong: number[] = [];
    // `--seed 40 --runs 3` lives the seeds 40, 41 and 42. If 41 ends wrong, `--seed 41 --runs 1`
    // repeats that day alone.
    for (let seed = first; seed < first + Number(values.runs); seed += 1) {
      const { error, log } = await live(storm, sandbox.url, seed);
      if (isAlone) console.log(log.join('\n'));
      if (!error) continue;
      // Must come before the push: the list is empty only at the first failure, so later seeds
      // don't replace the log that the last message points to.
      if (wrong.length === 0) writeFileSync(logFile(name), log.join('\n'));
      wrong.push(seed);
      // Sets the code without ending the process, so that the remaining seeds and storms still
      // run.
      process.exitCode = 1;
      // The fourth failure and later ones are only counted.
      if (wrong.length <= 3)
        console.log(`\n${name}, seed ${seed}: ${error instanceof Error ? error.message : JSON.stringify(error)}`);
    }
    console.log(`${name}: ${wrong.length} of ${values.runs} ended wrong`);
    // not always the same when it is repeated, because some answers come late
    if (wrong.length > 0) console.log(`${logFile(name)} tells the day of seed ${wrong[0]} request by request`);
  }
  await sandbox.close();
}

const logFile = (name: string) => `dist/storm-${name}.txt`;

/**
 * Lives the day of one customer, after a reset of the sandbox that all seeds share. A failure of
 * the storm is returned and not thrown, so that the loop goes on and the log is still there to be
 * written.
 */
async function live(storm: Storm, url: string, seed: number) {
  const steering = createSteering(url);
  await steering.reset();
  const session = await steering.signIn('1', 'Demo Customer');
  // The weather and the storm draw from this one source in turn. An additional draw anywhere
  // shifts all later ones, and the same seed then tells another day.
  const chance = createChance(seed);
  const { transport, log, isSlow } = createWeather(chance, 0.1 + chance.below(5) / 10, steering);
  const day = onPhone(chance, () => storm({ chance, session, url, transport, log: (event) => log.push(event) }));
  // A rejection without a reason becomes 'failed'. Otherwise it would look like the undefined of a
  // good day.
  const error: unknown = await withTimeLimit(day, 60_000).then(
    () => undefined,
    (failure: unknown) => failure ?? 'failed',
  );
  // a command that still runs would count for the next customer
  while (isSlow()) await pause(10);
  return { error, log };
}

main().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
