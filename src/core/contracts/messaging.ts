export type MessageChannel = {
  /** "system", "consult:" and a ticket id, or "consult:new" while there is no ticket. */
  id: string;
  kind: 'system' | 'consult';
  title: string;
  preview: string;
  unreadCount: number;
  /** Empty when the channel has no messages. */
  updatedAt: string;
};

export type ChannelMessage = {
  id: string;
  channelId: string;
  sender: 'system' | 'customer' | 'support';
  text: string;
  createdAt: string;
  /** Only system messages have this. */
  read?: boolean;
  /** The page where the customer can do something about it. */
  path?: string;
};

export type NotificationChannel = 'in_app' | 'email' | 'sms' | 'whatsapp';
export type NotificationCategory = 'order' | 'account' | 'marketing' | 'activity';

export type NotificationPreference = {
  channel: NotificationChannel;
  category: NotificationCategory;
  mandatory: boolean;
  enabled: boolean;
};

type NotificationChoice = Omit<NotificationPreference, 'mandatory'>;

export type MessagingRepository = {
  listChannels(): Promise<MessageChannel[]>;
  getMessages(channelId: string): Promise<ChannelMessage[]>;
  markMessageRead(messageId: string): Promise<void>;
  markRead(channelId: string): Promise<void>;
  /** Returns the whole thread. The first message of a new thread changes its channel id. */
  sendMessage(request: { channelId: string; text: string; idempotencyKey: string }): Promise<ChannelMessage[]>;
  getNotificationPreferences(): Promise<NotificationPreference[]>;
  updateNotificationPreferences(request: { preferences: NotificationChoice[] }): Promise<NotificationPreference[]>;
};
