/*
 * Sends messages, marks them as read and changes notification preferences through repositories
 * with no latency. Each test opens its own, which start with two channels and two messages, so new
 * messages count from 3.
 */
import { createMockRepositories } from '@/backend/mock/repositories';

const open = () => createMockRepositories({ seed: 'test', latencyMs: 0 });
const message = (text: string, channelId = 'consult:new', idempotencyKey = 'key') => ({
  channelId,
  text,
  idempotencyKey,
});

test('the first message creates a channel and gets an answer', async () => {
  const { messaging } = open();
  const thread = await messaging.sendMessage(message(' Where is my parcel? '));
  // Channel and first message share number 3, padded to 13 digits in the channel id. The reply is
  // number 4, hence four minutes past the base time.
  expect(thread).toMatchObject([
    { id: 'message_003', channelId: 'consult:7719030000000000003', sender: 'customer', text: 'Where is my parcel?' },
    { id: 'message_004', sender: 'support', createdAt: '2026-07-18T03:04:00.000Z' },
  ]);
  expect((await messaging.listChannels())[2]).toMatchObject({
    preview: thread[1]!.text,
    updatedAt: thread[1]!.createdAt,
  });

  // Equal to the first request once that is trimmed, so it is a repeat and writes nothing.
  expect(await messaging.sendMessage(message('Where is my parcel?'))).toEqual(thread);
  // The same key with another text is a conflict, not a repeat.
  await expect(messaging.sendMessage(message('Hello?'))).rejects.toMatchObject({
    message: 'STOREFRONT_CONFLICT',
    code: 'STATE_CONFLICT',
    details: { status: 409 },
  });
  await messaging.sendMessage(message('Another question', 'consult:new', 'other'));
  // Two seeded channels and one for each of the two keys.
  expect(await messaging.listChannels()).toHaveLength(4);
});

test.each([
  ['MESSAGE_TEXT_REQUIRED', message('  ')],
  ['MESSAGE_IDEMPOTENCY_KEY_INVALID', message('Hi', 'consult_001', 'k'.repeat(129))],
  ['MESSAGE_IDEMPOTENCY_KEY_INVALID', message('Hi', 'consult_001', 'a\nb')],
  ['MESSAGE_CHANNEL_NOT_WRITABLE', message('Hi', 'system_001')],
])('refuses with %s', async (code, request) => {
  const { messaging } = open();
  await expect(messaging.sendMessage(request)).rejects.toThrow(code);
  // Still only the seeded message, so no refused request was written.
  expect(await messaging.getMessages('consult_001')).toHaveLength(1);
});

test('only system messages can be marked as read', async () => {
  const { messaging, reset } = open();
  const unread = async () => (await messaging.listChannels()).find(({ kind }) => kind === 'system')?.unreadCount;
  await expect(messaging.markMessageRead('message_001')).rejects.toThrow('MESSAGE_NOT_FOUND');
  expect(await unread()).toBe(1);
  await messaging.markMessageRead('message_002');
  expect(await unread()).toBe(0);
  reset();
  expect(await unread()).toBe(1);
  await messaging.markRead('system_001');
  expect(await messaging.getMessages('system_001')).toMatchObject([{ read: true }]);
});

test('mandatory notifications can’t be switched off', async () => {
  const { messaging } = open();
  const choice = (category: 'order' | 'marketing') => ({ channel: 'email', category, enabled: false }) as const;
  const preferences = await messaging.updateNotificationPreferences({
    preferences: [choice('order'), choice('marketing')],
  });
  // The answer is the whole list, not just the two choices. The order choice is skipped without an
  // error.
  expect(preferences).toHaveLength(16);
  expect(preferences.filter(({ enabled }) => !enabled)).toEqual([{ ...choice('marketing'), mandatory: false }]);
});
