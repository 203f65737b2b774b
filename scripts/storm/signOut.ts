import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createAccountRepository } from '@/backend/repositories/account';
import { createAuthRepository } from '@/backend/repositories/auth';
import { learnBackendTime } from '@/core/state/backendTime';
import { createSessionStore } from '@/core/state/session';

import { createSteering } from '../../tests/support/steering';
import { rightTime } from './clock';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause, runningLate } from './late';

/**
 * Two customers use one phone. They sign in and out, sometimes before the other one's sign-out is answered, and their
 * requests are still on the way. Everybody must stay signed in until they sign out, see only their own data, and be
 * forgotten after that, also when the app starts again.
 */
export async function signOut(day: Day): Promise<void> {
  const { chance, url, log } = day;
  const steering = createSteering(url);
  const late = runningLate(day.transport, day);
  const phone = createPhone(day, 0.2);
  const slow: typeof fetch = async (...request) => {
    if (chance.happens(0.5)) await pause(chance.below(20));
    return late(...request);
  };
  /** Who is signed in, as the customers know it. */
  let owner: string | null = null;
  const onTheWay: Promise<unknown>[] = [];
  const say = (error: unknown) => void log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
  let app = await start();
  /** Who has looked at a profile, and whose it was. */
  const seen: [customer: string | null, profile: string][] = [];

  async function start() {
    await Promise.all(onTheWay);
    log('-- the app starts');
    const session = createSessionStore(phone, { preservePreferencesOnClear: true });
    await session.getState().hydrate();
    const client = createHttpClient({
      baseUrl: url,
      fetchImpl: slow,
      getToken: () => session.getState().accessToken,
      onUnauthorized: () => session.getState().end(),
    });
    const auth = createAuthRepository(client);
    if (!owner && session.getState().customerId) {
      assert(phone.wasFull(), 'Who has signed out is signed in again');
      log('-- a full phone could not forget who has signed out, and they do it again');
      await session.getState().signOut(auth).catch(say);
    }
    return { session, auth, account: createAccountRepository(client) };
  }

  async function signIn() {
    const customer = await steering.signIn(chance.pick(['1', '2']), 'Lin');
    // the answer to a sign-in says what time it is
    learnBackendTime(new Headers({ date: new Date(rightTime()).toUTCString() }));
    const expiresAt = new Date(rightTime() + 600_000).toISOString();
    try {
      await app.session.getState().acceptSession({ ...customer, expiresAt });
      log(`-- ${customer.customerId} has signed in`);
      owner = customer.customerId;
    } catch (error) {
      const isTooOld = error instanceof Error && error.message === 'INVALID_AUTH_SESSION';
      assert(!isTooOld, 'With another time on the phone, nobody can sign in');
      say(error);
    }
  }

  /** Sometimes the next customer doesn't wait until the backend has answered. */
  async function leave() {
    log(`-- ${owner} signs out`);
    owner = null;
    const { session, auth } = app;
    const leaving = session.getState().signOut(auth).catch(say);
    if (chance.happens(0.5)) await signIn();
    if (owner) onTheWay.push(leaving);
    else await leaving;
  }

  /** The backend ends the session, which the app learns from its next request. */
  async function expire() {
    log('-- the session ends');
    const headers = { Authorization: `Bearer ${app.session.getState().accessToken}` };
    await fetch(`${url}/client/auth/logout`, { method: 'POST', headers });
    for (let looks = 0; app.session.getState().customerId; looks += 1) {
      assert(looks < 200, 'The app never learns that the session has ended');
      await look();
    }
    owner = null;
  }

  async function look() {
    const { customerId } = app.session.getState();
    const profile = await app.account.getProfile().catch(say);
    if (profile) seen.push([customerId, profile.id]);
  }

  for (let steps = 10 + chance.below(20); steps > 0; steps -= 1) {
    if (chance.happens(0.15)) app = await start();
    else if (!owner) await signIn();
    else if (chance.happens(0.3)) await leave();
    else if (chance.happens(0.1)) await expire();
    else if (chance.happens(0.5)) await look();
    else onTheWay.push(look());
    await pause(chance.below(4));
    assert.equal(app.session.getState().customerId, owner, 'Another customer is signed in');
  }
  await Promise.all(onTheWay);
  assert.equal(app.session.getState().customerId, owner, 'A late answer has changed who is signed in');
  assert(
    seen.every(([customer, profile]) => customer === profile),
    'A customer sees the profile of another one',
  );
}
