/*
 * Checks that sendTo either gives a conversation or rejects with the failure of the send. The
 * helper below lets each send fail, so the tests that use it differ in the failure and in what the
 * later read finds. The last two tests let the send succeed and follow the channel id and the
 * answer.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import type { ChannelMessage } from '@/core/contracts/messaging';
import { sendTo } from '@/features/account/messages/conversation';

const message = (id: string, text: string, channelId = 'consult:9'): ChannelMessage => ({
  id,
  channelId,
  sender: 'customer',
  text,
  createdAt: '',
});

const lost = mapHttpFailure({ kind: 'network' });
const refused = mapHttpFailure({ kind: 'http', status: 400, body: null, requestId: '' });

/** Sends "Hi" to a conversation that has one "Hi" already. Afterwards the backend has these messages. */
const send = (failure: unknown, inBackend?: ChannelMessage[]) =>
  sendTo(
    { channelId: 'consult:new', messages: [message('1', 'Hi')] },
    { text: 'Hi', key: '1' },
    { sendMessage: () => Promise.reject(failure) },
    () => (inBackend ? Promise.resolve({ channelId: 'consult:9', messages: inBackend }) : Promise.reject(lost)),
  );

test('a message that has arrived is not sent again after its answer was lost', async () => {
  // Both texts are "Hi", so only the id tells them apart: 1 was known before the send, 2 was not,
  // and so 2 counts as the arrived message.
  const messages = [message('1', 'Hi'), message('2', 'Hi')];
  expect(await send(lost, messages)).toEqual({ channelId: 'consult:9', messages });
});

// The first row has a new id but another text, and in the second the read fails too. In the third
// a matching message exists, yet a refusal is thrown before anything is read.
test.each([
  ['has not arrived', lost, [message('1', 'Hi'), message('2', 'Hello')]],
  ['may have arrived, and nobody knows', lost, undefined],
  ['was refused', refused, [message('2', 'Hi')]],
])('a message that %s can be sent again', async (_, failure, inBackend) => {
  // toBe asks for the same failure object, not a copy or a wrapper.
  await expect(send(failure, inBackend)).rejects.toBe(failure);
});

test('after the first message, the customer writes to the ticket that it has opened', async () => {
  const sendMessage = jest.fn(async () => [message('1', 'Hi')]);
  const first = await sendTo({ channelId: 'consult:new', messages: [] }, { text: 'Hi', key: '1' }, { sendMessage }, jest.fn());
  await sendTo(first, { text: 'Hi', key: '2' }, { sendMessage }, jest.fn());
  // Each call has one argument, so flat() gives a plain list of requests. The mock declares no
  // parameters, hence the cast.
  const sent = sendMessage.mock.calls.flat() as unknown as { channelId: string; idempotencyKey: string }[];
  expect(sent.map(({ channelId }) => channelId)).toEqual(['consult:new', 'consult:9']);
  expect(sent.map(({ idempotencyKey }) => idempotencyKey)).toEqual(['message_1', 'message_2']);
});

test('reads the conversation when the answer has no messages', async () => {
  const now = { channelId: 'consult:9', messages: [message('1', 'Hi')] };
  const before = { channelId: 'consult:new', messages: [] };
  const sent = await sendTo(before, { text: 'Hi', key: '1' }, { sendMessage: async () => [] }, async () => now);
  expect(sent).toBe(now);
});
