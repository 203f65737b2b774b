/*
 * Runs the session store against a storage whose operations wait until the test lets them through,
 * so that a test can act at the moment when a write has begun but not ended. `next` lets one
 * operation pass or fail, `flow` lets the waiting ones pass, and `waiting` tells which are held.
 * The tests compare three things: how an action ended, what the store shows, and what is on the
 * phone. An action that needs the held storage is therefore started without awaiting it, then
 * released, and only then is its result read.
 */
import { createHeldStorage } from '@/core/state/heldStorage';
import { PREFERENCES_STORAGE_KEY } from '@/core/state/privacy';
import { createSessionStore, SESSION_STORAGE_KEY, type Locale } from '@/core/state/session';

const WRITE = `write ${SESSION_STORAGE_KEY}`;
/**
 * Computed when the file loads, so both identities below are valid for a minute from then. An
 * expired one would be refused.
 */
const later = () => new Date(Date.now() + 60_000).toISOString();
const ada = { customerId: '1', displayName: 'Ada', accessToken: 'ada-token', expiresAt: later() };
const bob = { customerId: '2', displayName: '', accessToken: 'bob-token', expiresAt: later() };
/**
 * The record of somebody who is signed out, with changes on top. It has no currencyPreferenceSet,
 * so a test that expects the whole record adds it.
 */
const stored = (change: object = {}) => ({ version: 1, customerId: null, locale: 'zh-CN', currency: 'CNY', ...change });

function setUp({ snapshot, ...options }: { snapshot?: object; preservePreferencesOnClear?: boolean } = {}) {
  const phone = createHeldStorage(snapshot && { [SESSION_STORAGE_KEY]: JSON.stringify(snapshot) });
  const store = createSessionStore(phone.storage, options);
  // Looks into the stored texts directly, so it needs no release and can show the state between
  // two writes. It gives null if there is no record.
  const onPhone = () => JSON.parse(phone.texts.get(SESSION_STORAGE_KEY) ?? 'null');
  return { phone, store, onPhone, actions: store.getState() };
}

/** The result of an action. Failures are caught at once, because the test reads the result later. */
const outcome = (action: Promise<void>) =>
  action.then(
    () => 'done',
    (error: Error) => error.message,
  );

test('shows an identity only after it is stored', async () => {
  const { phone, store, onPhone, actions } = setUp();
  const accepted = outcome(actions.acceptSession(ada));
  expect(await phone.waiting()).toEqual([WRITE]);
  // The write is still held here. An identity that was shown already could be lost if that write
  // failed.
  expect(store.getState().customerId).toBeNull();
  await phone.flow();
  expect(await accepted).toBe('done');
  // The session has no sessionId of its own, and the customer's id is expected in its place.
  const identity = { customerId: '1', sessionId: '1', displayName: 'Ada', accessToken: 'ada-token' };
  expect(store.getState()).toMatchObject(identity);
  expect(onPhone()).toEqual({ ...stored(identity), currencyPreferenceSet: false });
});

test.each([
  { customerId: ' ' },
  { accessToken: '' },
  { displayName: undefined as unknown as string },
  { expiresAt: 'soon' },
  { expiresAt: new Date(0).toISOString() },
])('refuses a session with %j', async (change) => {
  const { phone, actions } = setUp();
  expect(await outcome(actions.acceptSession({ ...ada, ...change }))).toBe('INVALID_AUTH_SESSION');
  // No operation is waiting, so the session was refused before it came near the phone.
  expect(await phone.waiting()).toEqual([]);
});

test('the last of several identities counts, even if the first one is being written', async () => {
  const { phone, store, onPhone, actions } = setUp();
  const shown: (string | null)[] = [];
  // Collects each customer id that the store passes through, because the state at the end wouldn't
  // show that Ada had appeared for a moment.
  store.subscribe(({ customerId }) => shown.push(customerId));
  const accepted = [ada, ada, bob].map((session) => outcome(actions.acceptSession(session)));
  // the first is written and undone, the second is never written
  expect(await phone.flow()).toEqual([WRITE, WRITE, WRITE]);
  expect(await Promise.all(accepted)).toEqual(['AUTH_SESSION_SUPERSEDED', 'AUTH_SESSION_SUPERSEDED', 'done']);
  expect(shown).not.toContain('1');
  expect(onPhone().customerId).toBe('2');
});

test('deletes a stored identity that is no longer needed', async () => {
  const { phone, store, onPhone, actions } = setUp();
  let isCurrent = true;
  const accepted = outcome(actions.acceptSession(ada, { isCurrent: () => isCurrent }));
  expect(await phone.waiting()).toEqual([WRITE]);
  // Changes while the first write is held, so the store can learn of it only after that write has
  // begun.
  isCurrent = false;
  await phone.next();
  // The first write has passed and a second one waits, the one that undoes it. Until it passes,
  // the phone still has customer 1.
  expect(await phone.waiting()).toEqual([WRITE]);
  expect(onPhone().customerId).toBe('1');
  await phone.flow();
  expect(await accepted).toBe('AUTH_SESSION_SUPERSEDED');
  expect(onPhone()).toEqual({ ...stored(), currencyPreferenceSet: false });
  expect(store.getState().customerId).toBeNull();
});

test('signing out cancels a sign-in that is still running', async () => {
  const { phone, store, actions } = setUp();
  const backend = { signIn: async () => ({ sessionId: '1', displayName: 'Ada', accessToken: 'ada-token' }) };
  const signedIn = outcome(actions.signIn(backend, {}));
  // Starts before the sign-in has stored anything. The sign-in must then fail as superseded, and
  // not sign the customer in after the clearing.
  const cleared = outcome(actions.clear());
  await phone.flow();
  expect([await signedIn, await cleared]).toEqual(['AUTH_SESSION_SUPERSEDED', 'done']);
  expect(store.getState().accessToken).toBeUndefined();
});

test('with a full phone, the customer stays signed out and an error is reported', async () => {
  const { phone, store, actions } = setUp();
  const accepted = outcome(actions.acceptSession(ada));
  await phone.next(new Error('full'));
  expect(await accepted).toBe('full');
  expect(store.getState()).toMatchObject({ customerId: null, persistenceError: 'PERSISTENCE_WRITE_FAILED' });
});

// The base record has CNY. Another currency counts as chosen, even if the record says false, so
// USD comes back with true. A wrong version, type, locale or currency code costs the customer the
// whole identity, while a missing access token is accepted without an error.
test.each([
  [{ currency: 'USD' }, { currency: 'USD', currencyPreferenceSet: true }],
  [{ currency: 'USD', currencyPreferenceSet: false }, { currencyPreferenceSet: true }],
  [{}, { currency: 'CNY', currencyPreferenceSet: false, persistenceError: null }],
  [
    { customerId: '1', accessToken: 'ada-token' },
    { customerId: '1', accessToken: 'ada-token' },
  ],
  [
    { customerId: '1', locale: 'fr-FR' },
    { customerId: null, persistenceError: 'PERSISTENCE_INVALID_DATA' },
  ],
  [
    { customerId: '1', currency: 'usd' },
    { customerId: null, persistenceError: 'PERSISTENCE_INVALID_DATA' },
  ],
  [
    { customerId: '1', version: 2 },
    { customerId: null, persistenceError: 'PERSISTENCE_INVALID_DATA' },
  ],
  [{ customerId: 1 }, { customerId: null, persistenceError: 'PERSISTENCE_INVALID_DATA' }],
  [
    { customerId: '1', sessionId: '1', displayName: 'Ada' },
    { customerId: '1', displayName: 'Ada', accessToken: undefined, persistenceError: null },
  ],
])('the snapshot %j comes back as %j', async (snapshot, state) => {
  const { phone, store, actions } = setUp({ snapshot: stored(snapshot) });
  const restored = actions.hydrate();
  // A second call during the restore gets the same promise, so the record isn't restored twice.
  expect(actions.hydrate()).toBe(restored);
  await phone.flow();
  // hasHydrated is expected for the invalid records too, so whoever waits for it isn't held up by
  // a damaged one.
  expect(store.getState()).toMatchObject({ ...state, hasHydrated: true });
});

test.each(['lost', 'unreadable'])('with a %s session record, language and currency come from the onboarding', async (problem) => {
  const { phone, store, actions } = setUp({ snapshot: stored() });
  const onboarding = { version: 1, locale: 'en-US', currency: 'USD', onboardingVersion: 1 };
  phone.texts.set(PREFERENCES_STORAGE_KEY, JSON.stringify(onboarding));
  if (problem === 'lost') phone.texts.delete(SESSION_STORAGE_KEY);
  void actions.hydrate();
  await phone.next();
  // The second operation is the one that fails in the unreadable case. In the lost case this
  // passes false, and the operation succeeds without finding a record.
  await phone.next(problem === 'unreadable' && new Error('locked'));
  await phone.waiting();
  expect(store.getState()).toMatchObject({ locale: 'en-US', currency: 'USD', currencyPreferenceSet: true, hasHydrated: true });

  // The new language must reach the onboarding record as well, or the next lost session would
  // bring the old one back. The other fields of that record stay.
  void actions.setPreferences({ locale: 'zh-CN' });
  await phone.flow();
  expect(JSON.parse(phone.texts.get(PREFERENCES_STORAGE_KEY)!)).toMatchObject({ locale: 'zh-CN', onboardingVersion: 1 });
});

test('signing out can keep language and currency', async () => {
  const chosen = { locale: 'en-US', currency: 'USD', currencyPreferenceSet: true };
  const snapshot = stored({ ...chosen, customerId: '1', accessToken: 'ada-token' });
  const app = setUp({ snapshot, preservePreferencesOnClear: true });
  const bare = setUp({ snapshot });
  // Both stores start from the same snapshot and differ in one option. With it, a signed-out
  // record keeps en-US and USD. Without it, the store returns to zh-CN and CNY, and no record is
  // left.
  for (const { phone, actions } of [app, bare]) {
    void actions.hydrate();
    await phone.flow();
    void actions.signOut({ signOut: async () => {} });
    await phone.flow();
  }
  expect(app.store.getState()).toMatchObject({ customerId: null, accessToken: undefined, ...chosen });
  expect(app.onPhone()).toEqual(stored(chosen));
  expect(bare.store.getState()).toMatchObject({ locale: 'zh-CN', currency: 'CNY', currencyPreferenceSet: false });
  expect(bare.onPhone()).toBeNull();
});

test('a new name is stored, unless another customer has signed in', async () => {
  const { phone, store, onPhone, actions } = setUp({
    snapshot: stored({ customerId: '1', displayName: 'Ada', accessToken: 'ada-token' }),
  });
  void actions.hydrate();
  await phone.flow();
  // Customer 1 is signed in, so this name must be dropped without a write. That is why a single
  // write is expected for the two calls.
  void actions.rename('2', 'Bob');
  void actions.rename('1', 'Ada L.');
  expect(await phone.flow()).toEqual([WRITE]);
  expect([store.getState().displayName, onPhone().displayName]).toEqual(['Ada L.', 'Ada L.']);
});

test('stays signed in if the backend could not sign out', async () => {
  const { phone, store, actions } = setUp();
  void actions.setSession('1');
  const signedOut = outcome(actions.signOut({ signOut: () => Promise.reject(new Error('offline')) }));
  await phone.flow();
  expect(await signedOut).toBe('offline');
  expect(store.getState().customerId).toBe('1');
});

test('whoever has pressed "Sign out" is signed out at the next start, even if the backend never answered', async () => {
  const signedIn = stored({ customerId: '1', accessToken: 'ada-token' });
  const { phone, store, onPhone, actions } = setUp({ snapshot: signedIn, preservePreferencesOnClear: true });
  void actions.hydrate();
  await phone.flow();
  let refuse = () => {};
  // The function given to a promise runs at once, so `refuse` is already the real one when the
  // test calls it below.
  const refusal = new Promise<void>((_, reject) => (refuse = () => reject(new Error('refused'))));
  const signedOut = outcome(actions.signOut({ signOut: () => refusal }));
  await phone.flow();
  // The backend hasn't answered, but the phone no longer has the identity. If the app ended now,
  // the next start would find nobody signed in.
  expect(onPhone()).toEqual({ ...stored(), currencyPreferenceSet: false });
  // another change must not store the customer again
  void actions.setPreferences({ locale: 'en-US' });
  await phone.flow();
  // Phone and store differ on purpose while the answer is open: the new language is stored without
  // the customer, and the store keeps the token.
  expect([onPhone().customerId, onPhone().locale, store.getState().accessToken]).toEqual([null, 'en-US', 'ada-token']);

  // The refusal ends the sign-out, so the identity must return to the phone.
  refuse();
  await phone.flow();
  expect([await signedOut, onPhone().customerId]).toEqual(['refused', '1']);
});

test('only what the signed-in customer has typed stays on the phone', async () => {
  const kept: (string | null)[] = [];
  const keepOnlyInputOf = async (customerId: string | null) => void kept.push(customerId);
  // No held storage is passed, so these actions can be awaited directly.
  const { acceptSession, signOut } = createSessionStore(undefined, { keepOnlyInputOf }).getState();
  await acceptSession(ada);
  await signOut({ signOut: () => Promise.reject(new Error('offline')) }).catch(() => {});
  await signOut({ signOut: async () => {} });
  await acceptSession(bob);
  // The failed sign-out accounts for the first null and the second '1': input is given up when it
  // starts, and the customer is named again when it fails. The sign-out that succeeds adds the
  // other null.
  expect(kept).toEqual(['1', null, '1', null, '2']);
});

test.each([
  ['another customer', bob],
  ['the same customer', { ...ada, accessToken: 'new-token' }],
])('a slow sign-out doesn’t sign out %s, who signs in meanwhile', async (_, next) => {
  const { phone, store, actions } = setUp();
  void actions.acceptSession(ada);
  await phone.flow();
  let answer = () => {};
  const signedOut = outcome(actions.signOut({ signOut: () => new Promise<void>((resolve) => (answer = resolve)) }));
  await phone.flow();
  const signedIn = outcome(actions.acceptSession(next));
  expect(await phone.waiting()).toEqual([WRITE]);
  answer();
  // Gives the store time to handle the backend's answer while the new identity's write is still
  // held. Released earlier, the write could finish first, and the overlap wouldn't be tested.
  await new Promise(setImmediate);
  await phone.flow();
  expect([await signedOut, await signedIn, store.getState().accessToken]).toEqual(['done', 'done', next.accessToken]);
});

test('whoever signs out isn’t asked to sign in again, although the backend ends the session before it answers', async () => {
  const { phone, store, actions } = setUp();
  void actions.setSession('1');
  // This promise is never settled, so the session ends while the sign-out is still open. `ended`
  // must stay null all the same.
  void actions.signOut({ signOut: () => new Promise<void>(() => {}) });
  void actions.end();
  await phone.flow();
  expect(store.getState()).toMatchObject({ customerId: null, ended: null });
});

test('a change of preferences during a sign-in affects neither of them', async () => {
  const { phone, onPhone, actions } = setUp();
  const accepted = outcome(actions.acceptSession(ada));
  // Both changes come while the identity is being written. If either side stored an older copy of
  // the whole record, the customer, the language or the currency would be missing at the end.
  void actions.setPreferences({ currency: 'USD' });
  void actions.setPreferences({ locale: 'en-US' });
  await phone.flow();
  expect(await accepted).toBe('done');
  expect(onPhone()).toMatchObject({ customerId: '1', locale: 'en-US', currency: 'USD', currencyPreferenceSet: true });
});

test.each([
  ['setPreferences', 'done', { locale: 'en-US' }],
  ['setPreferences, required', 'full', { locale: 'en-US' }],
  ['setSession', 'done', { customerId: null, displayName: undefined }],
])('on a full phone, %s ends with "%s" and stays in memory', async (action, end, state) => {
  const { phone, store, actions } = setUp({
    snapshot: stored({ customerId: '1', displayName: 'Ada' }),
    preservePreferencesOnClear: true,
  });
  void actions.hydrate();
  await phone.flow();
  const english: { locale: Locale } = { locale: 'en-US' };
  // Functions, so that the chosen action starts after the restore and the others don't run.
  const run = new Map([
    ['setPreferences', () => actions.setPreferences(english)],
    ['setPreferences, required', () => actions.setPreferences(english, { requirePersistence: true })],
    ['setSession', () => actions.setSession(null)],
  ]).get(action)!;
  const ended = outcome(run());
  // The change stays in memory and the error is in the state in each case. Only the caller that
  // requires persistence sees its action fail.
  await phone.next(new Error('full'));
  expect(await ended).toBe(end);
  expect(store.getState()).toMatchObject({ ...state, persistenceError: 'PERSISTENCE_WRITE_FAILED' });
});

test('a full phone forgets who has signed out', async () => {
  const { phone, onPhone, actions } = setUp({
    snapshot: stored({ customerId: '1', accessToken: 'ada-token' }),
    preservePreferencesOnClear: true,
  });
  const cleared = outcome(actions.clear());
  // The record of a signed-out customer can't be written, so the old one has to go entirely,
  // although this store would otherwise keep language and currency.
  await phone.next(new Error('full'));
  await phone.flow();
  expect([await cleared, onPhone()]).toEqual(['done', null]);
});

test('an unreadable session survives a change of currency, but not a new sign-in', async () => {
  const { phone, store, onPhone, actions } = setUp({ snapshot: stored({ customerId: '1', accessToken: 'ada-token' }) });
  const locked = new Error('locked');
  void actions.hydrate();
  await phone.next();
  await phone.next(locked);
  await phone.waiting();
  // To change one field, the store has to read the record that it couldn't read before. That fails
  // again, and the record must stay as it is, because writing now would lose the token.
  const chosen = outcome(actions.setPreferences({ currency: 'EUR' }, { requirePersistence: true }));
  await phone.next(locked);
  expect([await chosen, onPhone().accessToken]).toEqual(['PERSISTENCE_READ_FAILED', 'ada-token']);

  // This time the read succeeds: customer 1 appears in the store, and the phone has both the old
  // token and EUR.
  void actions.setPreferences({ currency: 'EUR' });
  await phone.flow();
  expect([store.getState().customerId, onPhone()]).toMatchObject(['1', { accessToken: 'ada-token', currency: 'EUR' }]);

  const again = setUp({ snapshot: stored({ customerId: '1' }) });
  void again.actions.hydrate();
  await again.phone.next();
  await again.phone.next(locked);
  // A new sign-in replaces the whole record, so it needn't wait until the old one can be read.
  void again.actions.acceptSession(bob);
  await again.phone.flow();
  expect(again.onPhone().customerId).toBe('2');
});
