/*
 * Provides the first message channels, their messages and the default notification settings.
 * Messages belong to a channel through channelId, and the channel repeats facts about them that
 * must be kept in step by hand.
 */
import type {
  ChannelMessage,
  MessageChannel,
  NotificationCategory,
  NotificationChannel,
  NotificationPreference,
} from '@/core/contracts/messaging';

/**
 * unreadCount and updatedAt follow from the messages: system_001 has one unread because
 * message_002 has read set to false, and both times equal the createdAt of the channel's message.
 */
export const MESSAGE_CHANNELS: MessageChannel[] = [
  {
    id: 'consult_001',
    kind: 'consult',
    title: 'Consult',
    preview: 'How can we help?',
    unreadCount: 0,
    updatedAt: '2026-07-18T02:00:00.000Z',
  },
  {
    id: 'system_001',
    kind: 'system',
    title: 'System Message',
    preview: 'Welcome to Velmora',
    unreadCount: 1,
    updatedAt: '2026-07-18T01:00:00.000Z',
  },
];

export const MESSAGES: ChannelMessage[] = [
  {
    id: 'message_001',
    channelId: 'consult_001',
    sender: 'support',
    text: 'Hello! How can we help with your order today?',
    createdAt: '2026-07-18T02:00:00.000Z',
  },
  {
    id: 'message_002',
    channelId: 'system_001',
    sender: 'system',
    text: 'Welcome to Velmora. Order and parcel updates will appear here.',
    createdAt: '2026-07-18T01:00:00.000Z',
    read: false,
  },
];

const CHANNELS: NotificationChannel[] = ['in_app', 'email', 'sms', 'whatsapp'];
const CATEGORIES: NotificationCategory[] = ['order', 'account', 'marketing', 'activity'];

/**
 * Four channels times four categories give 16 entries, grouped by channel. Eight are mandatory,
 * those for 'order' and 'account'.
 */
export const defaultNotificationPreferences: NotificationPreference[] = CHANNELS.flatMap((channel) =>
  CATEGORIES.map((category) => ({
    channel,
    category,
    mandatory: category === 'order' || category === 'account',
    enabled: true,
  })),
);
