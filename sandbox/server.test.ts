/*
 * Starts one sandbox server with a small notebook and the catalog, and checks over HTTP the
 * behavior that routes share: format, paging, routing, sessions, repeated commands, versions and
 * faults. Before each test, a reset brings back the first state and a new session fills `token`,
 * which `call` sends along. The notebook's version therefore starts at 1 in each test and grows
 * with each stored note, so the versions passed to `write` have to follow the order of the calls.
 */
import { catalogRoutes } from './domains/catalog';
import { routes } from './router';
import { checkVersion, idempotent, requireCustomer } from './rules';
import { startSandbox } from './server';
import { keepForEach } from './state';
import { page, refuse } from './wire';

/**
 * One record for each customer id.
 */
const notesOf = keepForEach(() => ({ version: 1, notes: [] as string[] }));

/**
 * `latest` is declared after `:place` on purpose: a router that took the first match would return
 * the param, and the test below would fail.
 */
const notebook = routes({
  'GET /client/notes': (request) => page(notesOf(requireCustomer(request).id).notes, request.query),
  'GET /client/notes/:place': ({ params }) => params.place,
  'GET /client/notes/latest': () => 'the latest',
  'POST /client/notes': (request) => {
    // Runs before `idempotent`, so a request without a valid session is refused whatever its key
    // is.
    const own = notesOf(requireCustomer(request).id);
    return idempotent(request, () => {
      // Checked inside `idempotent`, so a repeated key gets its earlier answer even though its
      // version is outdated by then.
      checkVersion(own, request.body.expectedVersion);
      // A refusal with HTTP status 200 and its own code in the body. It ends the command here, so
      // neither the notes nor the version change.
      if (request.body.text === 'refused') refuse(200, 601, 'Not that one');
      own.notes.push(String(request.body.text));
      own.version += 1;
      // This object keeps changing with later notes, yet a repeated key must show the old answer,
      // so the kept answer can't be a mere reference to it.
      return own;
    });
  },
});

let sandbox: Awaited<ReturnType<typeof startSandbox>>;
let token = '';

beforeAll(async () => {
  sandbox = await startSandbox({ domains: [notebook, catalogRoutes] });
});
afterAll(() => sandbox.close());
// The reset ends all sessions, so the new one has to be created after it.
beforeEach(async () => {
  await call('POST /__sandbox/reset');
  token = (await call('POST /__sandbox/sessions')).body.accessToken;
});

/**
 * `request` is split at spaces and only two parts are used, so a space in the path must be written
 * as `%20`. The given headers come last and can replace the token.
 */
async function call(request: string, body?: object, headers: Record<string, string> = {}) {
  const [method, path] = request.split(' ');
  const answer = await fetch(sandbox.url + path, {
    method,
    body: body && JSON.stringify(body),
    headers: { Authorization: `Bearer ${token}`, ...headers },
  });
  return { status: answer.status, headers: answer.headers, body: await answer.json() };
}

const write = (text: string, expectedVersion: number, key: string) =>
  call('POST /client/notes', { text, expectedVersion }, { 'Idempotency-Key': key });

const notes = async () => (await call('GET /client/notes')).body.rows;

test('answers have the usual format, and a request id that is in the log', async () => {
  const answer = await call('GET /public/catalog/categories?tenantId=000000');
  expect(answer.body).toMatchObject({ code: 200, msg: 'success', data: { 0: { code: 'APPAREL' } } });

  // The expected array has one entry, so exactly one logged request since the reset may match the
  // pattern.
  const log = await call('GET /__sandbox/requests?request=GET%20/public/*');
  expect(log.body).toMatchObject([{ id: answer.headers.get('x-request-id'), query: { tenantId: '000000' }, status: 200 }]);
});

test('returns the requested page and the total', async () => {
  // One after the other, because each write expects the version that the one before it left: 1, 2,
  // 3.
  for (const [index, text] of ['a', 'b', 'c'].entries()) await write(text, index + 1, text);
  expect((await call('GET /client/notes?page=2&size=2')).body).toMatchObject({ rows: ['c'], total: 3 });
});

test('prefers a route without params, and decodes params', async () => {
  expect((await call('GET /client/notes/latest')).body.data).toBe('the latest');
  // The param is decoded after the path is split, so `%2F` doesn't start a new segment.
  expect((await call('GET /client/notes/a%2Fb%20c')).body.data).toBe('a/b c');
});

// An unknown path gives 404 even with an unknown session, so the route is looked up first. `%E0`
// alone is incomplete UTF-8 and can't be decoded.
test.each([
  ['an unknown session', 'GET /client/notes', 'gone', 401],
  ['an unknown path, signed in or not', 'GET /client/nowhere', 'gone', 404],
  ['a malformed address', 'GET /client/notes/%E0', '', 400],
])('refuses %s', async (_, request, session, status) => {
  const answer = await call(request, undefined, { Authorization: `Bearer ${session}` });
  expect(answer).toMatchObject({ status, body: { code: status } });
});

test('runs a command once for each key, even when two requests arrive at the same time', async () => {
  // Both expect version 1. Without the shared key, the second would find version 2 and be refused.
  const [first, second] = await Promise.all([write('a', 1, 'k'), write('a', 1, 'k')]);
  await write('b', 2, 'other');
  const late = await write('a', 1, 'k');

  expect(first.body.data).toEqual({ version: 2, notes: ['a'] });
  expect([second.body, late.body]).toEqual([first.body, first.body]);
  expect(await notes()).toEqual(['a', 'b']);
});

test('a refusal is repeated for its key, and an old version is refused', async () => {
  expect(await write('refused', 1, 'k')).toMatchObject({ status: 200, body: { code: 601 } });
  expect(await write('a', 1, 'k')).toMatchObject({ status: 200, body: { code: 601 } });
  expect(await write('a', 7, 'l')).toMatchObject({ status: 409 });
  // Version 1 is still right, because neither refusal stored anything.
  expect(await write('a', 1, 'm')).toMatchObject({ status: 200, body: { code: 200 } });
});

describe('faults', () => {
  const plan = (fault: object) => call('POST /__sandbox/faults', { request: 'POST /client/notes', ...fault });

  test('make the next requests fail without running them', async () => {
    await plan({ status: 503, times: 2 });
    // The same key three times: the first two failures aren't kept as its answer, so the third
    // request runs the command.
    const answers = [await write('a', 1, 'k'), await write('a', 1, 'k'), await write('a', 1, 'k')];
    expect(answers.map(({ status }) => status)).toEqual([503, 503, 200]);
  });

  test('cut the connection after the command has run', async () => {
    await plan({ cut: true });
    await expect(write('a', 1, 'k')).rejects.toThrow('terminated');
    expect(await notes()).toEqual(['a']);
  });

  test('hold an answer until it is released, but not the others', async () => {
    await plan({ hold: true });
    const held = write('a', 1, 'k').then(() => 'answered');
    // Polls until the note exists, which proves that the command has run while its answer is held.
    // It never ends if the note isn't stored.
    while (!(await notes()).length);
    // If the answer had slipped through, `held` would win the race with `answered`.
    expect(await Promise.race([held, notes()])).toEqual(['a']);

    expect((await call('POST /__sandbox/release')).body).toEqual({ released: 1 });
    expect(await held).toBe('answered');
  });
});

test('a reset restores the first state and ends all sessions', async () => {
  await call('POST /__sandbox/seed', { scenario: 'empty-catalog' });
  expect((await call('GET /public/catalog/categories')).body.data).toEqual([]);

  await call('POST /__sandbox/reset');
  expect((await call('GET /public/catalog/categories')).body.data).not.toEqual([]);
  // Still sends the token from before the reset, which must no longer work.
  expect((await call('GET /client/notes')).status).toBe(401);
});
