/*
 * Checks how an unfinished sign-in is stored and loaded, and how the link that comes back is
 * compared with it. The storage tests each use a new memory storage and look at the raw record as
 * well as at the result. The link tests need no storage: they pass `pending` straight to the
 * parser, so its state and expiry decide what is accepted.
 */
import { createOAuthContinuation, parseOAuthCallback } from '@/core/state/oauthPending';
import { createMemoryStorage, OAUTH_PENDING_KEY } from '@/core/state/storage';

const later = new Date(Date.now() + 600_000).toISOString();
const earlier = new Date(Date.now() - 1).toISOString();
const pending = { flowId: 'flow_1', state: 'state-1', expiresAt: later, nextPath: '/cart', invitationCode: 'ABC123' };

test('stores a sign-in, but not an unsafe path or an invalid code', async () => {
  const storage = createMemoryStorage();
  const { save } = createOAuthContinuation(storage);
  await save(pending);
  // A second continuation shares nothing with the first but the storage, as after a restart.
  await expect(createOAuthContinuation(storage).load()).resolves.toEqual(pending);

  const link = { flowId: 'f', state: 's', expiresAt: later };
  // These two faults don't stop the save: the path becomes `/` and the code is left out of the
  // record.
  await save({ ...link, nextPath: '//evil.example', invitationCode: 'abc' });
  await expect(storage.getItem(OAUTH_PENDING_KEY)).resolves.toBe(
    JSON.stringify({ version: 1, ...link, nextPath: '/', clockDifference: 0 }),
  );
});

// Each case spoils one field of a valid sign-in. A dot is not allowed in a token, and a token
// needs at least one character. The check comes before the write, so nothing is stored.
test.each([{ expiresAt: earlier }, { expiresAt: 'soon' }, { flowId: 'a.b' }, { state: '' }])(
  'doesn’t store %j',
  async (wrong) => {
    const storage = createMemoryStorage();
    await expect(createOAuthContinuation(storage).save({ ...pending, ...wrong })).rejects.toThrow(
      'Invalid authorization attempt.',
    );
    await expect(storage.getItem(OAUTH_PENDING_KEY)).resolves.toBeNull();
  },
);

// The second record fails by its version alone. `null` is valid JSON, but reading a field of it
// throws, which counts as damaged.
test.each([
  ['damaged', '{"version":1'],
  ['from another version', JSON.stringify({ version: 2, ...pending })],
  ['over', JSON.stringify({ version: 1, ...pending, expiresAt: earlier })],
  ['nothing', 'null'],
])('deletes a record that is %s', async (_, text) => {
  const storage = createMemoryStorage();
  await storage.setItem(OAUTH_PENDING_KEY, text);
  await expect(createOAuthContinuation(storage).load()).resolves.toBeNull();
  await expect(storage.getItem(OAUTH_PENDING_KEY)).resolves.toBeNull();
});

test('clearing waits for a running write, and a failure doesn’t block later operations', async () => {
  const storage = createMemoryStorage();
  // Writes late and then fails, so the record is there although `save` rejects. If `clear` didn't
  // wait its turn, it would run before the write, and `load` would find the record.
  const slow = {
    ...storage,
    setItem: async (key: string, text: string) => {
      await new Promise((resolve) => setImmediate(resolve));
      await storage.setItem(key, text);
      throw new Error('slow and full');
    },
  };
  const { save, clear, load } = createOAuthContinuation(slow);
  const [saved, cleared] = [save(pending), clear()];
  await expect(saved).rejects.toThrow('slow and full');
  await cleared;
  await expect(load()).resolves.toBeNull();
});

const callback = 'velmora-native://auth/callback';

test.each([
  [`${callback}?ticket=one_Time-1&state=state-1`, { kind: 'ticket', ticket: 'one_Time-1', state: 'state-1' }],
  [`${callback}?state=state-1&error=oauth_cancelled`, { kind: 'cancelled' }],
  [`${callback}?state=state-1&error=oauth_conflict`, { kind: 'error', code: 'oauth_conflict' }],
])('reads %s', (url, result) => expect(parseOAuthCallback(url, pending)).toEqual(result));

// Repeated or extra parameters fail because the sorted names must be exactly `state&ticket` or
// `error&state`. The port fails because it is part of the host, and the slash because the path
// must be exactly `/callback`. `nowhere` is no URL at all, so parsing it throws.
test.each([
  `${callback}?ticket=t&state=another`,
  `${callback}?ticket=t`,
  `${callback}?ticket=t&state=state-1&state=state-1`,
  `${callback}?ticket=t&ticket=t&state=state-1`,
  `${callback}?ticket=t&state=state-1&error=oauth_failed`,
  `${callback}?ticket=t&state=state-1&more=1`,
  `${callback}?ticket=a.b&state=state-1`,
  `${callback}?state=state-1&error=constructor`,
  `${callback}?ticket=t&state=state-1#there`,
  `${callback}/?ticket=t&state=state-1`,
  'velmora-native://me@auth/callback?ticket=t&state=state-1',
  'velmora-native://auth:80/callback?ticket=t&state=state-1',
  'velmora-usb://auth/callback?ticket=t&state=state-1',
  'https://auth/callback?ticket=t&state=state-1',
  `${callback}?state=state-1&ticket=${'t'.repeat(4096)}`,
  'nowhere',
])('refuses %s', (url) => expect(parseOAuthCallback(url, pending)).toEqual({ kind: 'invalid' }));

test('refuses a link that arrives too late', () => {
  const url = `${callback}?ticket=t&state=state-1`;
  expect(parseOAuthCallback(url, { ...pending, expiresAt: earlier })).toEqual({ kind: 'invalid' });
});

test('a phone that is an hour fast still finds its sign-in after a restart', async () => {
  const storage = createMemoryStorage();
  // By the phone's clock the sign-in ended 50 minutes ago. The phone is 60 minutes fast, so 10
  // minutes are left. This works only if the stored difference is restored before the expiry is
  // checked.
  const aMomentAgo = new Date(Date.now() - 3_000_000).toISOString();
  await storage.setItem(
    OAUTH_PENDING_KEY,
    JSON.stringify({ version: 1, ...pending, expiresAt: aMomentAgo, clockDifference: 3_600_000 }),
  );
  await expect(createOAuthContinuation(storage).load()).resolves.toMatchObject({ flowId: 'flow_1' });
});
