/*
 * Checks the one-step sign-in, registration, sign-out and the sign-in by a link from staff. Each
 * test gives a scripted client the answer for one path, then compares the result and the recorded
 * request. The staff link is stricter than the password sign-in: it refuses a bad token before
 * sending and an incomplete answer afterwards.
 */
import { envelope, refusal, scriptedClient } from '@/backend/client/scripted';
import { createAdminHandoffRepository } from '@/backend/repositories/adminHandoff';
import { createAuthRepository } from '@/backend/repositories/auth';

const credentials = { email: ' Ann@Example.com ', password: 'secret' };

// In the second row the id 2 ** 60 is too large to be exact, so the customer number is used. The
// row also has other names for the token and the customer. A null answer still resolves, with an
// empty id and token.
test.each([
  [
    { accessToken: 't', customer: { id: 7, displayName: 'Ann' } },
    { sessionId: '7', displayName: 'Ann', accessToken: 't' },
  ],
  [
    { access_token: 't', user: { id: 2 ** 60, customerNo: 'C-1' } },
    { sessionId: 'C-1', displayName: 'ann@example.com', accessToken: 't' },
  ],
  [null, { sessionId: '', displayName: 'ann@example.com', accessToken: '' }],
])('signs in, and reads %j', async (answer, expected) => {
  // An earlier token exists on purpose, because the sign-in must not send it.
  const { client, sent } = scriptedClient({ 'POST /client/auth/login': envelope(answer) }, { getToken: () => 'earlier' });
  await expect(createAuthRepository(client).signIn(credentials)).resolves.toEqual(expected);
  expect(sent[0]?.body).toEqual({ identifier: 'ann@example.com', email: 'ann@example.com', password: 'secret' });
  expect(sent[0]?.headers).not.toHaveProperty('Authorization');
});

test('registers with the entered data', async () => {
  const { client, sent } = scriptedClient({ 'POST /client/auth/register': envelope(null) });
  const registration = { ...credentials, displayName: ' Ann ' };
  await expect(createAuthRepository(client).register(registration)).resolves.toEqual({
    email: 'ann@example.com',
    status: 'created',
  });
  // The data goes out exactly as entered, spaces and capitals included; only the returned address
  // is normalized.
  expect(sent[0]?.body).toEqual(registration);
});

test('signing out works without the backend', async () => {
  // The 503 must not reach the caller, yet the request has to be made, with the token.
  const { client, sent } = scriptedClient({ 'POST /client/auth/logout': refusal(503) }, { getToken: () => 'token' });
  await expect(createAuthRepository(client).signOut()).resolves.toBeUndefined();
  expect(sent).toMatchObject([{ headers: { Authorization: 'Bearer token' }, body: undefined }]);
});

describe('a link from staff', () => {
  const answer = { token: 't', user: { id: 7, displayName: 'Ann' }, expireIn: 3600 };
  const redeem = (token: string, content: unknown = answer) => {
    const { client, sent } = scriptedClient({ 'POST /client/auth/admin-handoff': envelope(content) });
    return { sent, session: createAdminHandoffRepository(client).redeem(token) };
  };

  test('signs in its customer', async () => {
    // The clock stands still so that the lifetime of 3600 seconds gives exactly 13:00.
    jest.useFakeTimers({ now: Date.parse('2026-07-01T12:00:00Z') });
    const { sent, session } = redeem(' one-Time_1 ');
    const expiresAt = '2026-07-01T13:00:00.000Z';
    await expect(session).resolves.toEqual({ customerId: '7', displayName: 'Ann', accessToken: 't', expiresAt });
    expect(sent[0]?.body).toEqual({ token: 'one-Time_1' });
    jest.useRealTimers();
  });

  test.each(['', 'a.b', 'a=', 'a'.repeat(513)])('is not sent as "%s"', async (token) => {
    const { sent, session } = redeem(token);
    await expect(session).rejects.toThrow('AUTH_HANDOFF_INVALID_TOKEN');
    expect(sent).toEqual([]);
  });

  // In the last three rows `expireIn` is still a valid 3600, so the refusal shows that `expiresIn`
  // counts first. The text '3600' isn't converted, and 1e300 seconds is beyond any date.
  test.each([
    [null, 'AUTH_HANDOFF_INVALID_RESPONSE'],
    [{ ...answer, user: { id: 7 } }, 'AUTH_HANDOFF_INVALID_RESPONSE'],
    [{ ...answer, expiresIn: 0 }, 'AUTH_HANDOFF_INVALID_EXPIRY'],
    [{ ...answer, expiresIn: '3600' }, 'AUTH_HANDOFF_INVALID_EXPIRY'],
    [{ ...answer, expiresIn: 1e300 }, 'AUTH_HANDOFF_INVALID_EXPIRY'],
  ])('is refused after the answer %j', async (content, code) => {
    await expect(redeem('one', content).session).rejects.toThrow(code);
  });
});
