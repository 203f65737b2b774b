import type { ChannelMessage, MessagingRepository } from '@/core/contracts/messaging';
import { isRefused } from '@/core/rules/failure';

export type Conversation = {
  /** The first message of a customer opens a ticket, and the next ones belong to that. */
  channelId: string;
  messages: ChannelMessage[];
};

type Sending = Pick<MessagingRepository, 'sendMessage'>;

/**
 * Sends a message and returns the conversation with it. When the answer is lost, `read` finds out whether the message has
 * arrived, so that the customer doesn't send it twice.
 */
export async function sendTo(
  { channelId, messages }: Conversation,
  { text, key }: { text: string; key: string },
  repository: Sending,
  read: () => Promise<Conversation>,
): Promise<Conversation> {
  try {
    const answer = await repository.sendMessage({ channelId, text, idempotencyKey: `message_${key}` });
    // without messages, the answer doesn't say which ticket was opened
    return answer[0] ? { channelId: answer[0].channelId, messages: answer } : await read();
  } catch (error) {
    if (isRefused(error)) throw error;
    const now = await read().catch(() => undefined);
    const before = new Set(messages.map(({ id }) => id));
    const hasArrived = now?.messages.some((m) => m.sender === 'customer' && m.text.trim() === text && !before.has(m.id));
    if (!now || !hasArrived) throw error;
    return now;
  }
}

/** The newest conversation with the support, or an empty one. */
export async function readSupport(repository: MessagingRepository): Promise<Conversation> {
  const channelId = (await channelOf(repository, 'consult')).id;
  await repository.markRead(channelId);
  return { channelId, messages: await repository.getMessages(channelId) };
}

/** The messages of a channel. They count as read from now on; nobody has to wait for that. */
export async function readThread(repository: MessagingRepository, channelId: string): Promise<Conversation> {
  const messages = await repository.getMessages(channelId);
  const unread = messages.filter(({ read }) => read === false);
  void Promise.allSettled([repository.markRead(channelId), ...unread.map(({ id }) => repository.markMessageRead(id))]);
  return { channelId, messages };
}

export async function channelOf(repository: Pick<MessagingRepository, 'listChannels'>, kind: 'system' | 'consult') {
  const channel = (await repository.listChannels()).find((known) => known.kind === kind);
  if (!channel) throw new Error('MESSAGE_CHANNEL_MISSING');
  return channel;
}
