/*
 * Tests the HTTP client from the call to the request and back. `clientOver` puts a hand-made
 * transport in place of `fetch`, for answers that hang, break off or aren't JSON. `scriptedClient`
 * answers by method and path, and its `sent` shows which requests really went out, which matters
 * for sharing, repeating and signing out.
 */
import { createHttpClient, type HttpClientOptions, joinUrl } from '@/backend/client/http';
import { envelope, refusal, scriptedClient } from '@/backend/client/scripted';

const timeout = { code: 'NETWORK_TIMEOUT', messageKey: 'errors.network.timeout', retryable: true };
const unreachable = { code: 'NETWORK_TIMEOUT', messageKey: 'errors.network.unreachable', retryable: true };

function clientOver(fetchImpl: (signal: AbortSignal) => Promise<unknown>, options: Partial<HttpClientOptions> = {}) {
  // Only the abort signal is passed on, because these transports depend on when the client gives
  // up and not on the address.
  const transport = (_url: unknown, { signal }: RequestInit) => fetchImpl(signal as AbortSignal);
  return createHttpClient({ baseUrl: 'https://api.example.com', fetchImpl: transport as typeof fetch, ...options });
}

const aborted = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => {
    const stop = () => reject(new Error('aborted'));
    // A signal that is already aborted fires no further event, so without this check the promise
    // would never settle for a request cancelled before it began.
    if (signal.aborted) stop();
    signal.addEventListener('abort', stop);
  });

// Slashes at the joint are reduced to one. Null and undefined parameters are left out, and when
// none remain, the question mark goes too.
test.each([
  ['https://api.example.com//', 'orders', { page: 1, size: 20, keyword: null }, 'https://api.example.com/orders?page=1&size=20'],
  ['https://api.example.com', '/orders', { keyword: undefined }, 'https://api.example.com/orders'],
])('joins %s and %s', (baseUrl, path, query, url) => expect(joinUrl(baseUrl, path, query)).toBe(url));

test('sends the ids of the app and the shop, and the customer’s token', async () => {
  const { client, sent } = scriptedClient(
    { 'POST /orders': envelope({ id: 'a' }) },
    { clientId: 'app', tenantId: '000000', getToken: () => 'secret' },
  );
  await expect(client.requestDetail('/orders', { method: 'POST', body: { note: undefined, at: null } })).resolves.toEqual({
    id: 'a',
  });
  // Only the named fields are compared, so further headers such as `Accept` don't matter here.
  expect(sent).toMatchObject([
    { body: { at: null }, headers: { clientid: 'app', tenantid: '000000', Authorization: 'Bearer secret' } },
  ]);
});

test('an answer that stops in the middle ends with a time-out', async () => {
  // The headers arrive at once and only the text hangs. The timer must therefore still run while
  // the text is read, or this request would never end.
  const client = clientOver(async (signal) => ({ status: 200, ok: true, headers: new Headers(), text: () => aborted(signal) }));
  await expect(client.requestDetail('/orders', { timeoutMs: 5 })).rejects.toMatchObject(timeout);
});

test('an interrupted answer is not read as an empty list', async () => {
  const text = () => Promise.reject(new TypeError('network'));
  // The same loss of the text has two results: with 200 the content is unknown, so the read fails
  // as a lost connection, but 404 already says enough without its text.
  const cut = (status: number) => clientOver(async () => ({ status, ok: status < 300, headers: new Headers(), text }));
  await expect(cut(200).requestPage('/orders')).rejects.toMatchObject(unreachable);
  await expect(cut(404).requestPage('/orders')).rejects.toMatchObject({ messageKey: 'errors.http.notFound' });
});

test('a web page in place of the answer is no success, but any other text is', async () => {
  const answer = (text: string) =>
    clientOver(async () => ({ status: 200, ok: true, headers: new Headers(), text: async () => text })).requestDetail('/orders');
  // The line break before the tag matters, because white space may precede the web page.
  await expect(answer('\n<h1>Back soon</h1>')).rejects.toMatchObject(unreachable);
  // Text that isn't JSON is returned as it is, and an empty answer becomes null.
  expect([await answer('OK'), await answer('')]).toEqual(['OK', null]);
});

test('a cancelled request ends at once', async () => {
  const cancelled = new AbortController();
  cancelled.abort();
  // Cancelling and running out of time abort the same controller, so the caller sees a time-out in
  // both cases.
  await expect(clientOver(aborted).requestDetail('/', { signal: cancelled.signal })).rejects.toMatchObject(timeout);
});

test('equal reads at the same time share one request, but not across a write or with another customer', async () => {
  let token = 'ann';
  const { client, sent } = scriptedClient(
    { 'GET /orders': envelope([]), 'POST /orders': envelope({}) },
    { getToken: () => token },
  );
  const read = (page: number, signal?: AbortSignal) => client.requestDetail('/orders', { query: { page }, signal });
  // The third read joins the first. The second has its own signal and is sent alone, because
  // cancelling it must not end a read of somebody else.
  const reads = [read(1), read(2, new AbortController().signal), read(1), read(3)];
  const order = client.requestDetail('/orders', { method: 'POST' });
  // The command may have changed the list, so the first of these two is sent anew, and the second
  // joins it. With the read for the next customer, seven reads and one command make six requests.
  reads.push(read(1), read(1));
  token = 'ben';
  reads.push(read(1));
  await Promise.all([...reads, order]);
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'GET', 'GET', 'POST', 'GET', 'GET']);

  // Answers aren't kept: once the equal read has ended, the next one is a request of its own.
  await read(1);
  expect(sent).toHaveLength(7);
});

test('a read doesn’t wait for an equal one that hangs', async () => {
  // The clock stands at 0 for the first read and at 1500 for the second, which selects the hanging
  // or the new answer. If the second joined the first, it would never end.
  const clock = jest.spyOn(performance, 'now').mockReturnValue(0);
  const hanging = new Promise(() => {});
  const { client } = scriptedClient({ 'GET /orders': () => (performance.now() === 0 ? hanging : envelope(['new'])) });
  void client.requestDetail('/orders');
  clock.mockReturnValue(1500);
  expect(await client.requestDetail('/orders')).toEqual(['new']);
  clock.mockRestore();
});

// "3" gives 3 × 1000 ms. A missing header counts as 0 and a date as NaN, and both fall back to
// 1000 ms.
test.each([
  ['3', 3000],
  [undefined, 1000],
  ['Wed, 21 Oct 2026 07:28:00 GMT', 1000],
])('a read that came too early is sent once more after the time %s, but a command is not', async (retryAfter, wait) => {
  jest.useFakeTimers();
  const tooEarly = refusal(429, null, retryAfter === undefined ? {} : { 'Retry-After': retryAfter });
  // The command is the first request and the read the second, so only the repeated read, the
  // third, gets a list.
  const { client, sent } = scriptedClient({ '*': tooEarly, 'GET /orders': () => (sent.length > 2 ? envelope([]) : tooEarly) });
  const command = client.requestDetail('/orders', { method: 'POST' });
  await expect(command).rejects.toMatchObject({ messageKey: 'errors.http.retryable' });
  const read = client.requestDetail('/orders');
  // Just before the time is up, there are still two requests. The asynchronous form also lets
  // pending promises go on between the timers.
  await jest.advanceTimersByTimeAsync(wait - 1);
  expect(sent).toHaveLength(2);
  await jest.advanceTimersByTimeAsync(1);
  expect(await read).toEqual([]);

  // The failure is caught right here because it happens while the clock is moved, before anything
  // awaits it. Two more requests make five, so a read is repeated only once.
  const refused = client.requestDetail('/parcels').catch(({ messageKey }) => messageKey);
  await jest.advanceTimersByTimeAsync(20_000);
  expect([await refused, sent.length]).toEqual(['errors.http.retryable', 5]);
  jest.useRealTimers();
});

// The refusal comes once as a status and once as an envelope. The command's outcome stays open, so
// it ends like a lost connection. A read changes nothing and keeps its conflict.
test.each([
  [409, null],
  [200, { code: 409, msg: 'Still running' }],
])('a command that Android has sent twice may have worked, although the second was refused (%i)', async (status, content) => {
  const { client } = scriptedClient({ '*': refusal(status, content, { 'X-Sent-Again': '1' }) });
  await expect(client.requestDetail('/orders', { method: 'POST' })).rejects.toMatchObject(unreachable);
  await expect(client.requestDetail('/orders')).rejects.toMatchObject({ code: 'STATE_CONFLICT' });
});

test('a read that may be sent only in a minute fails at once', async () => {
  // 60 seconds are above the limit of 5, so the refusal is returned without waiting or a second
  // request.
  const { client, sent } = scriptedClient({ '*': refusal(429, null, { 'Retry-After': '60' }) });
  await expect(client.requestDetail('/orders')).rejects.toMatchObject({ messageKey: 'errors.http.retryable' });
  expect(sent).toHaveLength(1);
});

describe('a refused session', () => {
  const refusals = [refusal(401), { code: 401, msg: 'expired' }];

  test.each(refusals)('signs out its customer (%#)', async (answer) => {
    // The sign-out itself fails here, and the caller must still get the refusal of the request
    // instead of that error.
    const onUnauthorized = jest.fn(() => Promise.reject(new Error('storage is full')));
    const { client } = scriptedClient(
      { 'GET /orders': answer },
      { getToken: () => 'a', getSessionEpoch: () => 1, onUnauthorized },
    );
    await expect(client.requestDetail('/orders')).rejects.toMatchObject({ code: 'STATE_CONFLICT' });
    expect(onUnauthorized).toHaveBeenCalledTimes(1);
  });

  test.each(refusals)('doesn’t sign out the next customer (%#)', async (answer) => {
    const onUnauthorized = jest.fn();
    let epoch = 1;
    // The session changes while the request is under way. The token stays "a", so only the epoch
    // shows that the refusal is for an earlier session.
    const late = () => {
      epoch++;
      return answer;
    };
    const { client } = scriptedClient(
      { 'GET /orders': late },
      { getToken: () => 'a', getSessionEpoch: () => epoch, onUnauthorized },
    );
    await expect(client.requestDetail('/orders')).rejects.toMatchObject({ code: 'STATE_CONFLICT' });
    // This request carries no token, which is enough to rule out a sign-out.
    await expect(client.requestDetail('/orders', { auth: false })).rejects.toMatchObject({ code: 'STATE_CONFLICT' });
    expect(onUnauthorized).not.toHaveBeenCalled();
  });
});

test('a command notices a change of session', () => {
  let token = 'a';
  // No request is sent. Without `getSessionEpoch`, the token alone identifies the session.
  const check = clientOver(aborted, { getToken: () => token }).captureSession();
  expect(check).not.toThrow();
  token = 'b';
  expect(check).toThrow('PAYMENT_SESSION_CHANGED');
});
