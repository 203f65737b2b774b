/*
 * Holds consult threads, system messages and notification preferences in the shared database.
 * `sendMessage` checks the request, then `command` runs `send`, which finds or opens a channel and
 * writes the customer's text and a fixed reply. Writing also keeps the channel's preview and time
 * in step with its last message. Reads wait first and return copies; changes are made before the
 * wait.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { change, command, type Wait } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import type { AppError } from '@/core/contracts/errors';
import type { ChannelMessage, MessageChannel, MessagingRepository } from '@/core/contracts/messaging';
import { isMessageKey } from '@/core/rules/messageKey';

const SUPPORT_REPLY = 'Thanks for your message. A support specialist is checking this for you.';

/** The only error here that looks like an HTTP error, because screens check its status. */
export class StorefrontConflictError extends Error implements AppError {
  override name = 'StorefrontConflictError';
  readonly code = 'STATE_CONFLICT';
  readonly messageKey = 'errors.http.conflict';
  readonly retryable = false;
  readonly requestId = '';
  readonly details = { status: 409, body: { code: 'STOREFRONT_CONFLICT' } };

  constructor() {
    super('STOREFRONT_CONFLICT');
  }
}

export function createMessagingRepository(database: MockDatabase, wait: Wait): MessagingRepository {
  // Gives the stored messages themselves, not copies. `markSystemMessages` relies on this to
  // change them, and readers must clone them.
  const messagesOf = (channelId: string) => database.messages.filter((message) => message.channelId === channelId);

  function openConsult(): MessageChannel {
    // Looks ahead without raising the counter, so the first message written to the channel gets
    // the same number: with the counter at 2, both use 3.
    const id = numbered('consult:771903', database.messageCounter + 1, 13);
    const channel: MessageChannel = {
      id,
      kind: 'consult',
      title: 'Consult',
      preview: '',
      unreadCount: 0,
      updatedAt: '',
    };
    database.messageChannels.push(channel);
    return channel;
  }

  function write(channel: MessageChannel, sender: ChannelMessage['sender'], text: string): void {
    // Number and time come from one counter across all channels, so messages of different threads
    // never share an id.
    const counter = ++database.messageCounter;
    const createdAt = fixedTime('2026-07-18T03:00:00.000Z', counter, 'minute');
    database.messages.push({ id: numbered('message_', counter), channelId: channel.id, sender, text, createdAt });
    Object.assign(channel, { preview: text, updatedAt: createdAt });
  }

  /** Returns the whole thread. */
  function send(channelId: string, text: string): ChannelMessage[] {
    const channel = channelId === 'consult:new' ? openConsult() : database.messageChannels.find(({ id }) => id === channelId);
    // An unknown channel and a system channel are refused alike, before anything is written.
    if (channel?.kind !== 'consult') throw new Error('MESSAGE_CHANNEL_NOT_WRITABLE');
    write(channel, 'customer', text);
    write(channel, 'support', SUPPORT_REPLY);
    return messagesOf(channel.id);
  }

  function markSystemMessages(channelId: string, isRead: (message: ChannelMessage) => boolean): void {
    const messages = messagesOf(channelId).filter(({ sender }) => sender === 'system');
    for (const message of messages) if (isRead(message)) message.read = true;
    const channel = database.messageChannels.find(({ id }) => id === channelId);
    // Counted again from the messages instead of lowered by one, so marking a message twice can't
    // go below zero. A channel without system messages gets 0.
    if (channel) channel.unreadCount = messages.filter(({ read }) => !read).length;
  }

  return {
    async listChannels() {
      await wait();
      return structuredClone(database.messageChannels);
    },
    async getMessages(channelId) {
      await wait();
      return structuredClone(messagesOf(channelId));
    },
    async markMessageRead(messageId) {
      const message = database.messages.find(({ id }) => id === messageId);
      // Thrown before the wait, and the same for an unknown id as for a customer or support
      // message.
      if (message?.sender !== 'system') throw new Error('MESSAGE_NOT_FOUND');
      markSystemMessages(message.channelId, ({ id }) => id === messageId);
      await wait();
    },
    async markRead(channelId) {
      markSystemMessages(channelId, () => true);
      await wait();
    },
    async sendMessage({ channelId, text: typed, idempotencyKey }) {
      const text = typed.trim();
      if (text === '') throw new Error('MESSAGE_TEXT_REQUIRED');
      if (!isMessageKey(idempotencyKey)) throw new Error('MESSAGE_IDEMPOTENCY_KEY_INVALID');
      const known = database.messageReservations.get(idempotencyKey);
      // Must come before `command`, which looks only at the key and would answer a different text
      // with the old thread.
      if (known && (known.channelId !== channelId || known.text !== text)) throw new StorefrontConflictError();
      const { messages } = await command(
        database.messageReservations,
        idempotencyKey,
        () => ({ channelId, text, messages: send(channelId, text) }),
        { wait, failsAtOnce: true, repeatsAtOnce: true },
      );
      return messages;
    },

    async getNotificationPreferences() {
      await wait();
      return structuredClone(database.notificationPreferences);
    },
    updateNotificationPreferences({ preferences }) {
      const apply = () => {
        for (const { channel, category, enabled } of preferences) {
          const preference = database.notificationPreferences.find(
            (known) => known.channel === channel && known.category === category,
          );
          // Mandatory and unknown preferences are passed over silently, and the other choices
          // still apply.
          if (preference && !preference.mandatory) preference.enabled = enabled;
        }
        return database.notificationPreferences;
      };
      return change(apply, { wait });
    },
  };
}
