/*
 * Tests the photo check, the reading of a reply, and a whole recognition against a fake assistant.
 * The first two are tables in which a row expects either a value or an error code. For the third,
 * a test changes the shared `message` and moves a fake clock, and the next poll then sees the
 * change. Polls come 800 ms apart, which explains the times used here.
 */
import type { AiConversation, AiMessage, AiRepository } from '@/core/contracts/assistant';
import {
  parseProductRecognition,
  type PhotoPayload,
  productPhoto,
  recognizeProductPhoto,
} from '@/features/attachments/photoRecognition';

/**
 * Gives the result, or the code of the error thrown, so that one table can hold both outcomes.
 */
const codeOf = (run: () => unknown) => {
  try {
    return run();
  } catch (failure) {
    return (failure as { code: string }).code;
  }
};

/**
 * The longest base64 text that passes: 6,990,506 characters stand for 5,242,879.5 bytes, just
 * under the limit of 5,242,880. One more character gives 5,242,880.25 and is refused.
 */
const longest = `/9j/${'A'.repeat(6_990_506 - 4)}`;

test.each<[string, [string, string?], string]>([
  ['a JPEG', ['file:///a', '/9j/AA'], 'image/jpeg'],
  ['a PNG inside its address', ['data:image/jpeg;base64,iVBORw0KGgoAA'], 'image/png'],
  ['another kind of picture', ['file:///a.jpg', 'R0lGOD'], 'invalid_photo'],
  ['an address without a comma', ['data:/9j/AA'], 'invalid_photo'],
  ['a file without its bytes', ['file:///a.jpg'], 'invalid_photo'],
  ['5 MB', ['file:///a', longest], 'image/jpeg'],
  ['more than 5 MB', ['file:///a', `${longest}A`], 'invalid_photo'],
])('%s', (_, [uri, base64], expected) => {
  expect(codeOf(() => productPhoto(uri, base64).mime)).toBe(expected);
});

/**
 * The spaces around the description show that it is trimmed.
 */
const reply = (query: string) => JSON.stringify({ productFound: true, query, description: ' Red. ' });

test.each([
  ['fenced', `\`\`\`JSON\n${reply(' 杯子 ')}\n\`\`\``, { query: '杯子', description: 'Red.' }],
  ['prose around it', `Here: ${reply('杯子')}`, 'invalid_response'],
  ['no product', '{"productFound":false}', 'no_product'],
  ['no object', 'null', 'invalid_response'],
  ['no keyword', reply(' '), 'invalid_response'],
  ['80 characters', reply('x'.repeat(80)), { query: 'x'.repeat(80), description: 'Red.' }],
  ['81 characters', reply('x'.repeat(81)), 'invalid_response'],
  ['two lines', reply('a\nb'), 'invalid_response'],
  ['an address', reply('WWW.shop'), 'invalid_response'],
])('a reply with %s', (_, text, expected) => {
  expect(codeOf(() => parseProductRecognition(text))).toEqual(expected);
});

const photo: PhotoPayload = { uri: 'file:///a', base64: '/9j/AA', mime: 'image/jpeg' };

/** An assistant that keeps writing until the test gives it an answer. */
function openAssistant() {
  const message = { id: 'r1', role: 'assistant', status: 'generating', text: '' } as AiMessage;
  // Each answer gets its own copy of the message. A later change therefore shows only in later
  // answers, as it would with a backend.
  const conversation = () => ({ id: 'c1', version: 4, messages: [{ ...message }] }) as AiConversation;
  const assistant = {
    capabilities: jest.fn(async () => ({ chat: true, vision: true, speech: false })),
    create: async () => ({ ...conversation(), messages: [] }),
    upload: jest.fn(async () => ({ id: 'a1' })),
    send: jest.fn(async () => conversation()),
    get: jest.fn(async () => conversation()),
    stop: jest.fn(async () => ({ ...conversation(), version: 5 })),
    change: jest.fn(async () => conversation()),
  };
  const signal = new AbortController();
  // Turns a failure into its code. A cancellation has no code, so its message is used.
  const recognition = () =>
    recognizeProductPhoto(assistant as unknown as AiRepository, photo, 'en-US', signal.signal).catch(
      (failure: Error & { code?: string }) => failure.code ?? failure.message,
    );
  return { assistant, message, recognition, cancel: () => signal.abort() };
}

describe('a recognition', () => {
  // The fake clock also moves `Date.now`, which the time limit is measured with.
  beforeEach(() => void jest.useFakeTimers());
  afterEach(() => void jest.useRealTimers());

  test('waits for the reply to its own photo, although an answer is lost', async () => {
    const { assistant, message, recognition } = openAssistant();
    // The first poll fails. The recognition keeps the conversation it has and asks again after the
    // next pause.
    assistant.get.mockRejectedValueOnce(new Error('offline'));
    const found = recognition();
    await jest.advanceTimersByTimeAsync(800);
    Object.assign(message, { status: 'noResults', text: reply('杯子') });
    await jest.advanceTimersByTimeAsync(800);
    expect(await found).toEqual({ query: '杯子', description: 'Red.' });
    expect(assistant.upload).toHaveBeenCalledWith({ name: 'Product.jpg', mime: 'image/jpeg', base64: '/9j/AA' });
    expect(assistant.send).toHaveBeenCalledWith('c1', expect.objectContaining({ expectedVersion: 4, attachmentIds: ['a1'] }));
    expect(assistant.get).toHaveBeenCalledTimes(2);
    // The reply was finished, so there was nothing to stop.
    expect(assistant.stop).not.toHaveBeenCalled();
    expect(assistant.change).toHaveBeenCalledWith('c1', { title: 'Photo search', expectedVersion: 4 });
  });

  test.each<[string, Partial<AiMessage>, string]>([
    ['fails', { status: 'error', errorCode: 'busy' }, 'busy'],
    ['is stopped', { status: 'stopped' }, 'recognition_failed'],
    ['is no longer the last one', { id: 'r2', status: 'ready', text: reply('杯子') }, 'invalid_response'],
  ])('ends when the reply %s', async (_, change, code) => {
    const { message, recognition } = openAssistant();
    const outcome = recognition();
    // Lets the requests up to `send` finish, so that r1 is noted as the awaited reply before the
    // message changes. Otherwise r2 would be taken for the right one.
    await jest.advanceTimersByTimeAsync(0);
    Object.assign(message, change);
    await jest.advanceTimersByTimeAsync(800);
    expect(await outcome).toBe(code);
  });

  test('gives up after a minute, and stops the assistant', async () => {
    const { assistant, recognition } = openAssistant();
    const outcome = recognition();
    // The limit is checked between polls. At 60,000 ms it isn't exceeded yet, so the timeout comes
    // with the check at 60,800 ms.
    await jest.advanceTimersByTimeAsync(61_000);
    expect(await outcome).toBe('timeout');
    expect(assistant.stop).toHaveBeenCalledWith('c1', 'r1');
    // Version 5 comes from the answer to `stop`. Renaming with the older version 4 would not match
    // the conversation any more.
    expect(assistant.change).toHaveBeenCalledWith('c1', { title: 'Photo search', expectedVersion: 5 });
  });

  test('can be cancelled during a wait, and stops the assistant', async () => {
    const { assistant, recognition, cancel } = openAssistant();
    const outcome = recognition();
    // One poll has run at 800 ms, and the second pause is 100 ms old, so the cancel hits a wait
    // and not a request.
    await jest.advanceTimersByTimeAsync(900);
    cancel();
    expect(await outcome).toBe('PHOTO_SEARCH_CANCELLED');
    expect(assistant.get).toHaveBeenCalledTimes(1);
    expect(assistant.stop).toHaveBeenCalledTimes(1);
  });

  test('reports that it was cancelled, even during a request', async () => {
    const { assistant, recognition, cancel } = openAssistant();
    // The request fails with a message of its own because of the cancel. The caller must still
    // learn that it was a cancellation.
    assistant.capabilities.mockImplementation(async () => {
      cancel();
      throw new Error('Network request failed');
    });
    expect(await recognition()).toBe('PHOTO_SEARCH_CANCELLED');
  });

  test.each([[{ vision: false }], [{ chat: false }], [{ assistants: [{ agent: 'shopping', enabled: false }] }]])(
    'needs an assistant that can recognise photos: %j',
    async (missing) => {
      const { assistant, recognition } = openAssistant();
      // Each row spoils one capability and leaves the others on. The check comes before the
      // upload, so no photo is sent.
      assistant.capabilities.mockResolvedValue({ chat: true, vision: true, speech: false, ...missing });
      expect(await recognition()).toBe('unavailable');
      expect(assistant.upload).not.toHaveBeenCalled();
    },
  );
});
