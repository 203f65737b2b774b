/*
 * Presents two backend resources as chat channels: the shop's messages as 'system', and a support
 * ticket as 'consult:' with its id. Nothing is remembered between calls, so the channel id carries
 * the state: listChannels builds it, and the other channel methods read it to choose a request.
 * The first message to 'consult:new' opens a ticket, and the returned messages carry the new
 * channel id. A caller has to go on with that id, or the next message opens another ticket.
 * Notification settings are separate and are only translated in both directions.
 */
import { segment } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import type { HttpClient, RequestOptions } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { newestRows } from '@/backend/client/pages';
import {
  flag,
  idText,
  knownInAnyCase,
  listOrNone,
  requiredList,
  optionalText,
  pick,
  readable,
  record,
  text,
  toIsoString,
  type Wire,
} from '@/backend/client/wire';
import type {
  ChannelMessage,
  MessageChannel,
  MessagingRepository,
  NotificationCategory,
  NotificationChannel,
  NotificationPreference,
} from '@/core/contracts/messaging';
import { isMessageKey } from '@/core/rules/messageKey';
import { safeAuthNext } from '@/core/rules/returnPaths';

const MESSAGES = '/client/messages';
const TICKETS = '/client/storefront/support/tickets';
const PREFERENCES = '/client/notification-preferences';

const SYSTEM = 'system';
const CONSULT = 'consult:';
const NEW_CONSULT = `${CONSULT}new`;
const SUBJECT_LENGTH = 60;

/** Messages from the shop, and the conversation with its support. */
export function createMessagingRepository(client: HttpClient): MessagingRepository {
  // Asks for a page of one entry, because the channel list needs just the newest entry and the
  // total. With no entries, the channel builders get an empty record and fall back to their
  // defaults.
  async function newest(path: string, query: RequestOptions['query'] = {}) {
    const page = { page: 1, size: 1 };
    const { items, total } = await client.requestPage(path, { query: { ...page, ...query }, ...page });
    return { entry: record(items[0]), total };
  }

  /** The newest messages, and the unread ones, which can be older. */
  async function systemMessages(): Promise<ChannelMessage[]> {
    const lists = await Promise.all([newestRows(client, MESSAGES), newestRows(client, MESSAGES, { unread: true })]);
    // A message that is in both lists appears once: the Map keeps the place of its first
    // occurrence and the value of its last. Unread messages that the first list lacks come after
    // it.
    return [...new Map(readable(lists.flat(), systemMessage).map((message) => [message.id, message])).values()];
  }

  return {
    async listChannels() {
      const [ticket, unread, message] = await Promise.all([
        newest(TICKETS),
        newest(MESSAGES, { unread: true }),
        newest(MESSAGES),
      ]);
      // The unread request only supplies its total. The preview comes from the newest message,
      // whether read or not.
      return [consultChannel(ticket.entry), systemChannel(message.entry, unread.total)];
    },

    async getMessages(channelId) {
      if (channelId === SYSTEM) return systemMessages();
      // An unknown channel or a new conversation gives an empty list without a request, but a
      // malformed ticket id throws in ticketOf.
      const ticketId = channelId.startsWith(CONSULT) ? ticketOf(channelId) : undefined;
      return ticketId ? thread(await client.requestDetail(`${TICKETS}/${ticketId}`), channelId) : [];
    },

    async markMessageRead(messageId) {
      await client.requestDetail(`${MESSAGES}/${segment(messageId, 'message.id')}/read`, { method: 'POST' });
    },

    async markRead(channelId) {
      // A consult channel sends nothing here, which fits its constant unread count of 0.
      if (channelId === SYSTEM) await client.requestDetail(`${MESSAGES}/read-all`, { method: 'POST' });
    },

    async sendMessage({ channelId, text: typed, idempotencyKey }) {
      const content = typed.trim();
      // These checks and ticketOf run before the first request, so refused input never creates a
      // ticket or a reply.
      if (!content) throw new Error('MESSAGE_TEXT_REQUIRED');
      if (!isMessageKey(idempotencyKey)) throw new Error('MESSAGE_IDEMPOTENCY_KEY_INVALID');
      if (!channelId.startsWith(CONSULT)) throw new Error('MESSAGE_CHANNEL_NOT_WRITABLE');
      const ticketId = ticketOf(channelId);
      // Replies and new tickets both carry the caller's key. It lets a server recognise a repeated
      // attempt, so a retry should use the same key again.
      const post = (path: string, body: object) => client.requestDetail(path, { method: 'POST', idempotencyKey, body });

      if (ticketId) return thread(await post(`${TICKETS}/${ticketId}/replies`, { content }), channelId);
      const opened = await post(TICKETS, { subject: subjectOf(content), category: 'GENERAL', content });
      // The channel id comes from the new ticket in the answer: ticket 9 gives 'consult:9'.
      return thread(opened, consultChannel(record(record(opened).ticket)).id);
    },

    getNotificationPreferences: async () => preferences(await client.requestDetail(PREFERENCES)),

    async updateNotificationPreferences(request) {
      // The reverse of what preferences does: 'in_app' goes out as 'IN_APP'. The result is read
      // from the answer, not from the request, so the caller sees what the backend reports.
      const body = {
        preferences: request.preferences.map(({ channel, category, enabled }) => ({
          channel: channel.toUpperCase(),
          category: category.toUpperCase(),
          enabled,
        })),
      };
      return preferences(await client.requestDetail(PREFERENCES, { method: 'PUT', body }));
    },
  };
}

/**
 * Without leading zeros, a ticket has just one spelling: '12' passes, while '012', '0' and '..'
 * fail. An id of digits alone can also go into a path unescaped.
 */
const isTicketId = (id: string) => /^[1-9]\d*$/.test(id);

/** The id of the support ticket, or undefined before the first message. */
function ticketOf(channelId: string): string | undefined {
  const ticketId = channelId.slice(CONSULT.length);
  // This has to come before the check of the id, which would throw for 'new'.
  if (!ticketId || channelId === NEW_CONSULT) return undefined;
  if (!isTicketId(ticketId)) throw new Error('MESSAGE_CHANNEL_INVALID');
  return ticketId;
}

/** The first part of the message. Leaves out an emoji that would be cut in half. */
const subjectOf = (content: string) => content.slice(0, SUBJECT_LENGTH).replace(/[\uD800-\uDBFF]$/, '');

function consultChannel(ticket: Wire): MessageChannel {
  const ticketId = idText(ticket.id);
  const begun = isTicketId(ticketId);
  // Without a usable id the whole ticket is ignored, so its subject and times can't appear on the
  // channel for a new conversation.
  const { subject, updatedAt, lastReplyAt, createdAt } = begun ? ticket : {};
  return {
    id: begun ? CONSULT + ticketId : NEW_CONSULT,
    kind: 'consult',
    title: optionalText(subject) ?? 'Consult',
    preview: text(subject),
    unreadCount: 0,
    updatedAt: toIsoString(updatedAt ?? lastReplyAt ?? createdAt),
  };
}

const systemChannel = (latest: Wire, unreadCount: number): MessageChannel => ({
  id: SYSTEM,
  kind: 'system',
  title: 'System Message',
  preview: systemText(latest),
  unreadCount,
  updatedAt: toIsoString(latest.created_at),
});

const systemText = ({ summary, title }: Wire) => optionalText(summary) ?? text(title);

/**
 * Shop messages name their time created_at, whereas tickets and their messages use createdAt. With
 * the wrong name, the time would be empty.
 */
const systemMessage = (value: unknown): ChannelMessage => {
  const r = record(value);
  return {
    id: idText(r.id),
    channelId: SYSTEM,
    sender: 'system',
    text: systemText(r),
    createdAt: toIsoString(r.created_at),
    read: flag(r.read),
    path: pathIn(r.path),
  };
};

/** Undefined for an address outside the app. */
const pathIn = (value: unknown) => [safeAuthNext(text(value))].find((path) => path !== '/');

/**
 * The keys are in capitals because thread converts senderType before the lookup. A missing or
 * unlisted sender counts as support.
 */
const SENDERS: Readonly<Record<string, ChannelMessage['sender']>> = { CUSTOMER: 'customer', SYSTEM: 'system' };

function thread(answer: unknown, channelId: string): ChannelMessage[] {
  // after a message without an answer, the ticket shows whether it was sent
  if (!isRecord(answer)) throw createUnavailableError();
  return listOrNone(answer.messages, record).map((message) => ({
    id: idText(message.id),
    channelId,
    sender: pick(text(message.senderType).toUpperCase(), SENDERS, 'support'),
    text: text(message.content),
    createdAt: toIsoString(message.createdAt),
  }));
}

const CHANNELS: readonly NotificationChannel[] = ['in_app', 'email', 'sms', 'whatsapp'];
const CATEGORIES: readonly NotificationCategory[] = ['order', 'account', 'marketing', 'activity'];

/** Leaves out settings that this app doesn't know, because it has no text for them. */
const preferences = (answer: unknown): NotificationPreference[] =>
  requiredList(answer, record, 'INVALID_PREFERENCES_RESPONSE').flatMap((r) => {
    const channel = knownInAnyCase(r.channel, CHANNELS);
    const category = knownInAnyCase(r.category, CATEGORIES);
    // Both names must be known, or flatMap drops the setting: 'ORDER' becomes 'order', but a
    // channel 'PUSH' matches nothing.
    return channel && category ? [{ channel, category, mandatory: flag(r.mandatory), enabled: flag(r.enabled) }] : [];
  });
