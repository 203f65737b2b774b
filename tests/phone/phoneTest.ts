import assert from 'node:assert/strict';
import { test } from 'node:test';

import { startSandbox } from '../../sandbox/server';
import type { Visit } from '../support/app';
import { createSteering, type Steering } from '../support/steering';
import { recordsOf } from '../support/visitor';
import { createHand, type Hand } from './hand';
import { startPhone } from './system/phone';

export interface PhoneApp extends Hand {
  sandbox: Steering;
  /** The route of the visible page, such as `orders/[id]`. */
  route: () => string;
  /** The errors that the app has reported since the last call. */
  takeErrors: () => string[];
}

type Start = Visit & {
  /** The path of the link that starts the app. */
  link?: string;
};

/** Only ends a test that waits for an answer that never comes. */
const TEST_MS = 30 * 60_000;

/** A test of the Android app, without a phone. It also fails when the app reports an error. */
export function phoneTest(name: string, { customer, link, ...visitor }: Start, run: (app: PhoneApp) => Promise<void>): void {
  test(name, { timeout: TEST_MS }, async () => {
    const server = await startSandbox({});
    const sandbox = createSteering(server.url);
    const session = customer && (await sandbox.signIn(customer.id, customer.name));
    const errors: string[] = [];
    const phone = await startPhone({
      backend: server.url,
      records: recordsOf({ ...visitor, session }),
      link: link && `velmora-native:/${link}`,
      report: (...details) => errors.push(details.map((detail) => (detail as Error)?.stack ?? String(detail)).join(' ')),
    });
    const route = () => String(phone.visible().find(({ name }) => name === 'RNSScreen')?.props.screenId).split(':')[0]!;
    const takeErrors = () => errors.splice(0);
    try {
      assert.deepEqual(takeErrors(), [], 'The app reported errors at its start');
      await run({ ...createHand(phone), sandbox, route, takeErrors });
      assert.deepEqual(errors, [], 'The app reported errors');
    } catch (error) {
      console.log(errors.join('\n'));
      throw error;
    } finally {
      await server.close();
    }
  });
}
