/*
 * Tests the conversation against a fake backend that records its calls and the requests it is
 * sent. One helper builds a conversation with a given version and status, another opens a page
 * whose usual answers a test can replace. What is unsent is kept per owner, so tests that open a
 * page again share an owner, while others get a random one. The last group uses fake timers to
 * follow a running reply.
 */
import type { AiConversation, AiRepository, AiTurnRequest } from '@/core/contracts/assistant';
import { createConversation } from './conversation';

/**
 * The status is that of the single message. The version and id decide whether a copy may replace
 * the one on show.
 */
const copy = (version: number, status = 'ready', id = 'c1'): AiConversation => ({
  id,
  version,
  agent: 'support',
  mode: 'expert',
  messages: [{ id: 'm1', role: 'assistant', status, text: '', attachments: [], products: [], feedback: null }],
});

const capabilities = { chat: true, speech: true, vision: true };

/**
 * Parameters of type never let a test supply functions with whatever parameters it needs.
 */
type Answers = Partial<Record<keyof AiRepository, (...asked: never[]) => unknown>>;

/** A page whose backend gives these answers. A thrown value is a failure. */
async function open(answers: Answers, owner = String(Math.random())) {
  // Holds the very objects that were sent, so a test can compare them by identity.
  const turns: AiTurnRequest[] = [];
  const calls: string[] = [];
  const answer = (name: keyof AiRepository, usual: unknown) =>
    jest.fn(async (...asked: never[]) => {
      // Noted before the answer is given, so calls that fail are counted too.
      calls.push(name);
      if (name === 'send') turns.push(asked[1]!);
      // An answer of undefined or null falls back to the usual one, which lets a replacement act
      // on the first call and then step aside.
      return answers[name]?.(...asked) ?? usual;
    });
  const repository = {
    capabilities: answer('capabilities', capabilities),
    create: answer('create', { ...copy(1), messages: [] }),
    upload: answer('upload', { id: 'f1' }),
    send: answer('send', copy(2)),
    get: answer('get', copy(3)),
    stop: answer('stop', copy(3, 'stopped')),
    feedback: answer('feedback', copy(3)),
  } as unknown as AiRepository;
  const page = createConversation({ repository, owner, authenticated: true });
  const close = page.open();
  page.follow();
  // Awaited, so each test begins with the capabilities known, or with their failure already shown.
  await page.checkCapabilities();
  return { page, close, turns, calls, state: page.store.getState };
}

const file = { key: 'k', uri: 'file:1', name: 'a.txt', mime: 'text/plain', base64: 'YQ==', size: 1 };

const failure = (code: string) => Object.assign(new Error(`Sentence for ${code}`), { code });

/**
 * Throws on the first call and returns undefined afterwards, which makes the backend give its
 * usual answer.
 */
function once(code: string) {
  const errors = [failure(code)];
  return () => {
    const error = errors.pop();
    if (error) throw error;
    return undefined;
  };
}

test('an unchanged message is sent again as the same request, without a second upload', async () => {
  const { page, turns, calls, state } = await open({ send: once('network_error') });
  page.show({ draft: ' cup ' });
  page.addFiles([file]);
  expect(await page.send()).toBe(false);
  // The failed message keeps its spaces in the field, although the request carries the trimmed
  // text.
  expect(state()).toMatchObject({ error: 'Sentence for network_error', draft: ' cup ', busy: false });
  expect(await page.send()).toBe(true);
  // Compares identity: the retry sends the same object, and with it the same request id.
  expect(turns[1]).toBe(turns[0]);
  expect(turns[0]).toMatchObject({ text: 'cup', attachmentIds: ['f1'], expectedVersion: 1 });
  expect(calls.filter((name) => name === 'upload')).toHaveLength(1);
  expect(state()).toMatchObject({ draft: '', files: [], error: '' });
});

test.each([
  ['after a change of the text', 'network_error', 'cup!'],
  ['when the conversation has changed', 'conversation_changed', 'cup'],
])('%s, it is a new request', async (_, code, draft) => {
  const { page, turns } = await open({ send: once(code) });
  page.show({ draft: 'cup' });
  await page.send();
  // In the second row the text stays the same, so the code of the failure alone must lead to a new
  // request.
  page.show({ draft });
  await page.send();
  expect(turns[1]?.requestId).not.toBe(turns[0]?.requestId);
});

test('a message whose answer came after the page had closed is the same request on the next page', async () => {
  // A stand-by until the page exists. The answer looks the variable up when the message is sent,
  // and by then it closes that page.
  let close = () => {};
  const visit = await open({ send: () => close() }, 'lin:2');
  ({ close } = visit);
  visit.page.show({ draft: 'cup' });
  expect(await visit.page.send()).toBe(false);
  const next = await open({}, 'lin:2');
  // Nothing is typed on this page: the text comes from what was kept for the owner.
  expect(await next.page.send()).toBe(true);
  // Equal content, including the request id, is what lets both visits count as one request.
  expect(next.turns).toEqual(visit.turns);
  expect(next.state()).toMatchObject({ draft: '', unanswered: undefined });
});

test('a message whose answer is lost, or comes after the page has closed, has left the field', async () => {
  const answered = copy(3);
  // Puts the customer's message before the reply, so the copy that is read shows that the message
  // did arrive.
  answered.messages.unshift({ ...answered.messages[0]!, id: 'm0', role: 'user', text: 'cup' });
  const lost = await open({ send: once('network_error'), get: () => answered });
  lost.page.show({ draft: 'cup ' });
  // The request failed, yet sending counts as successful because the conversation read afterwards
  // contains the text.
  expect(await lost.page.send()).toBe(true);
  expect(lost.state()).toMatchObject({ conversation: answered, draft: '', error: '' });

  let close = () => {};
  const visit = await open({ send: () => close() }, 'lin:3');
  ({ close } = visit);
  visit.page.show({ draft: 'cup ' });
  await visit.page.send();
  // This page sends nothing. Opening it is enough to find the message in the conversation and
  // clear the field.
  const next = await open({ get: () => answered }, 'lin:3');
  expect(next.state()).toMatchObject({ conversation: answered, draft: '', unanswered: undefined });
});

test('a message is sent although the first question whether the assistant is there has failed', async () => {
  const { page, state } = await open({ capabilities: once('network_error') });
  expect(state().error).toBe('Sentence for network_error');
  page.show({ draft: 'cup' });
  expect(await page.send()).toBe(true);
  expect(state().error).toBe('');
});

test('a refusal disappears with its cause, and other messages stay', async () => {
  // A new page starts with the shopping agent, so disabling that one causes the refusal.
  const assistants = [{ agent: 'shopping', name: '', description: '', enabled: false }];
  const { page, state } = await open({ capabilities: () => ({ ...capabilities, assistants }) });
  page.show({ draft: 'cup' });
  expect(await page.send()).toBe(false);
  expect(state().error).toContain('currently disabled');
  page.show({ agent: 'support' });
  expect(state().error).toBe('');
  page.show({ error: 'Could not connect.' });
  page.show({ agent: 'shopping' });
  // An error that isn't a refusal survives a change of agent.
  expect(state().error).toBe('Could not connect.');
});

test('a rating is shown at once, and taken back when it was not saved', async () => {
  const { page, state } = await open({ feedback: once('network_error') });
  page.accept(copy(2));
  const rating = () => state().conversation?.messages[0]?.feedback;
  // Not awaited yet, as the rating has to appear before the backend answers.
  const saving = page.rate('m1', 'like');
  expect(rating()).toBe('like');
  await saving;
  expect([rating(), state().error]).toEqual([null, 'Sentence for network_error']);
});

test('an older copy never replaces a newer one', async () => {
  const { page, state } = await open({});
  page.accept(copy(5));
  page.accept(copy(4));
  expect(state().conversation?.version).toBe(5);
  // Versions are compared within one conversation only: version 1 of another one replaces version
  // 5.
  page.accept(copy(1, 'ready', 'c2'));
  expect(state().conversation?.id).toBe('c2');
});

test('a page that opens again has its draft, but not for another customer', async () => {
  const { page, close } = await open({}, 'lin:1');
  page.show({ draft: 'a secret gift', agent: 'support' });
  close();
  expect((await open({}, 'guest:anonymous')).state()).toMatchObject({ draft: '', agent: 'shopping' });
  // This page is never closed, so its draft must be kept as it changes and not just on closing.
  const first = await open({}, 'lin:1');
  first.page.show({ draft: 'kept' });
  expect((await open({}, 'lin:1')).state().draft).toBe('kept');
});

describe('a running reply', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('is followed to its end, also when another conversation could not be opened', async () => {
    // Used up in order by each read: one poll, the failed opening of another conversation, then
    // two more polls up to the finished reply.
    const copies = [copy(3, 'generating'), failure('missing'), copy(4, 'generating'), copy(5)];
    const get = () => {
      const next = copies.shift();
      if (next instanceof Error) throw next;
      return next;
    };
    const { page, state, calls } = await open({ send: () => copy(2, 'understanding'), get });
    page.show({ draft: 'cup' });
    await page.send();
    // Long enough for the first poll to take version 3, which leaves the failure for the load
    // below.
    await jest.advanceTimersByTimeAsync(600);
    expect(await page.load('c9')).toBe(false);
    expect(state().conversation?.id).toBe('c1');
    await jest.advanceTimersByTimeAsync(5000);
    expect(state().conversation).toEqual(copy(5));
    // The time that passed leaves room for more polls, so 4 also shows that reading stops once the
    // reply is ready.
    expect(calls.filter((name) => name === 'get')).toHaveLength(4);
  });

  test('is read again some time after a failure, which is explained once', async () => {
    const [first, second] = [once('network_error'), once('network_error')];
    // The first read fails through first. On the next one first returns undefined and second
    // fails, and the third gets the usual version 3.
    const { page, state } = await open({ get: () => first() ?? second() });
    page.accept(copy(2, 'generating'));
    await jest.advanceTimersByTimeAsync(600);
    expect(state()).toMatchObject({ pollFailed: true, error: 'Sentence for network_error' });
    // Clears the sentence, so the check after the second failure can show that it isn't repeated.
    page.show({ error: '' });
    await jest.advanceTimersByTimeAsync(5000);
    expect(state()).toMatchObject({ pollFailed: true, error: '' });
    await jest.advanceTimersByTimeAsync(5000);
    expect(state()).toMatchObject({ pollFailed: false, conversation: { version: 3 } });
  });

  test('can be read at once after a failure', async () => {
    const { page, state } = await open({ get: once('network_error') });
    page.accept(copy(2, 'generating'));
    await jest.advanceTimersByTimeAsync(600);
    // No time passes before this read, so the result can't come from the next poll.
    await page.reload();
    expect(state()).toMatchObject({ pollFailed: false, error: '', conversation: { version: 3 } });
  });
});
