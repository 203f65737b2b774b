/*
 * Runs the assistant repository against a scripted backend and checks requests, answers and error
 * messages. `run` performs one operation and returns both the recorded requests and the pending
 * result, so a test can look at either. The first table covers each operation once; the later
 * tests change one part of the answer, or the session while the request is under way.
 */
import type { HttpClientOptions } from '@/backend/client/http';
import { envelope, lineOf, refusal, scriptedClient } from '@/backend/client/scripted';
import { createAiRepository } from '@/backend/repositories/assistant';
import type { AiConversation, AiRepository, AiTurnRequest } from '@/core/contracts/assistant';

const reply = {
  id: 'm2',
  role: 'assistant',
  status: 'ready',
  text: '**Two** bags.',
  attachments: [],
  products: [{ id: '5001', title: 'Bag', imageUrl: null, price: '12.5', currency: 'USD' }],
  feedback: 'like',
};
/**
 * The slash in the id shows whether ids are encoded: it must arrive as c%2F1 and not split the
 * path.
 */
const conversation = { id: 'c/1', version: 4, agent: 'shopping', mode: 'quick', messages: [reply] };
const summary = { id: 'c/1', title: 'Bags', updatedAt: '2026-07-01T12:00:00Z', pinned: true, version: 4 };
const capabilities = {
  chat: true,
  speech: false,
  vision: true,
  assistants: [{ agent: 'shopping', name: 'Shop', description: '', enabled: false }],
};
const turn: AiTurnRequest = {
  requestId: 'r',
  text: 'Bags?',
  agent: 'shopping',
  mode: 'quick',
  attachmentIds: [],
  expectedVersion: 4,
};
const recording = { name: 'Recording.m4a', mime: 'audio/mp4', base64: 'AAAA' };

type Ask = (repository: AiRepository) => Promise<unknown>;

/** Runs one operation with a backend that gives this answer to every request. */
function run(ask: Ask, answer: unknown, options: Partial<HttpClientOptions> = {}) {
  // The '*' answers whatever is requested, so a wrong path shows up in `sent`. Options given by
  // the test replace the default token.
  const { client, sent } = scriptedClient({ '*': answer }, { getToken: () => 'token', ...options });
  return { sent, result: ask(createAiRepository(client)) };
}

const get: Ask = (r) => r.get('c/1');

test.each<[string, Ask, unknown, unknown]>([
  ['GET /capabilities', (r) => r.capabilities(), capabilities, undefined],
  ['POST /conversations', (r) => r.create(), { ...conversation, messages: [] }, undefined],
  ['GET /conversations/c%2F1', get, conversation, undefined],
  ['GET /conversations?query=&offset=0', (r) => r.history(), { items: [summary], hasMore: true }, undefined],
  [
    'PATCH /conversations/c%2F1',
    (r) => r.change('c/1', { pinned: true, expectedVersion: 4 }),
    conversation,
    { pinned: true, expectedVersion: 4 },
  ],
  ['DELETE /conversations/c%2F1?expectedVersion=4', (r) => r.remove('c/1', 4), undefined, undefined],
  ['POST /conversations/c%2F1/turns', (r) => r.send('c/1', turn), conversation, turn],
  ['POST /conversations/c%2F1/turns/m2/stop', (r) => r.stop('c/1', 'm2'), conversation, undefined],
  [
    'PATCH /conversations/c%2F1/messages/m2/feedback',
    (r) => r.feedback('c/1', 'm2', null, 4),
    conversation,
    { value: null, expectedVersion: 4 },
  ],
  ['POST /attachments', (r) => r.upload(recording), { id: 'a1' }, recording],
  ['GET /attachments/a1', (r) => r.attachment('a1'), recording, undefined],
  ['POST /transcriptions', (r) => r.transcribe(recording), { text: 'bags' }, recording],
])('%s sends its request and returns its record', async (name, ask, answer, body) => {
  const { sent, result } = run(ask, envelope(answer));
  expect(await result).toEqual(answer);
  // One entry is expected, so an operation that sent a second request would fail here too. The
  // name of the row holds the method and the path after /client/ai.
  expect(sent.map(lineOf)).toEqual([name.replace(' ', ' /client/ai')]);
  expect(sent[0]?.body).toEqual(body);
  // the assistant's features are the same for everybody, so this request needs no token
  expect('Authorization' in (sent[0]?.headers ?? {})).toBe(name !== 'GET /capabilities');
});

test('a conversation with an impossible date has none', async () => {
  // 1.8e18 is a number, but a JavaScript date ends at 8.64e15 milliseconds. The date becomes ''
  // and the conversation stays in the list.
  const { result } = run((r) => r.history(), envelope({ items: [{ ...summary, updatedAt: 1.8e18 }], hasMore: false }));
  expect(await result).toMatchObject({ items: [{ updatedAt: '' }] });
});

test('a suggested product without a price or an id leaves the conversation readable', async () => {
  // Four products go in and two come out. The one with the numeric id has no price and reads 0,
  // 'ask' is no number and reads 0 too, while the cup without an id and the null are dropped.
  const products = [{ id: 5001, title: 'Bag' }, { title: 'Cup', price: '2.5' }, null, { id: '5002', price: 'ask' }];
  const { result } = run(get, envelope({ ...conversation, messages: [{ ...reply, products }] }));
  const read = ((await result) as AiConversation).messages[0]!.products.map(({ id, price }) => [id, price]);
  expect(read).toEqual([
    ['5001', 0],
    ['5002', 0],
  ]);
});

const offline = 'Could not connect. Check your connection and try again.';
const signedOut = 'Sign in to use the AI assistant and save your conversations.';

// A 401 inside the envelope must mean the same as an HTTP 401. The last row is a successful
// answer, but without a version it can't be used and ends in the same message as a lost
// connection.
test.each<[string, unknown, string, string]>([
  ['the words of the backend', refusal(409, { code: 'busy', message: 'One at a time.' }), 'busy', 'One at a time.'],
  ['a newer version', refusal(409), 'conversation_changed', 'This conversation changed. Reload it and try again.'],
  ['no session', refusal(401), 'login_required', signedOut],
  ['no session, in an envelope', { code: 401, msg: 'expired' }, 'login_required', signedOut],
  ['a broken backend', refusal(500), 'network_error', offline],
  ['a refusing envelope', { code: 500, msg: 'Broken' }, 'network_error', offline],
  ['nothing', envelope(null), 'network_error', offline],
  ['a conversation without a version', envelope({ ...conversation, version: null }), 'network_error', offline],
])('explains a failure with %s', async (_, answer, code, message) => {
  await expect(run(get, answer).result).rejects.toMatchObject({ name: 'AiApiError', code, message });
});

test.each<[string, Ask, unknown, string]>([
  ['drops the answer', get, envelope(conversation), 'Your session changed. Sign in again to continue.'],
  ['explains a failure', get, refusal(500), 'Your session changed. Sign in again to continue.'],
  ['leaves a refusal its reason', get, refusal(401), signedOut],
  ['does not matter to what everybody may know', (r) => r.capabilities(), envelope(capabilities), 'answered'],
])('a change of session %s', async (_, ask, answer, outcome) => {
  // The session changes after the request starts and before its answer is read, because `late`
  // runs when the answer is needed. The epoch goes from 1 to 2 and no longer equals the captured
  // one.
  let epoch = 1;
  const late = () => {
    epoch++;
    return answer;
  };
  const { result } = run(ask, late, { getSessionEpoch: () => epoch });
  // Success and failure are both turned into a text, so one table can hold both outcomes.
  expect(
    await result.then(
      () => 'answered',
      (error) => error.message,
    ),
  ).toBe(outcome);
});
