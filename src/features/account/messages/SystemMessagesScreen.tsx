/*
 * Lists the messages of the system channel and lets the customer mark them as read, one by one or
 * all at once. One load fetches the channel and then its messages; one command does both kinds of
 * marking and afterwards corrects the loaded data in place, without loading again. The header
 * shows the failure of either, with a button that clears the one and repeats the other. Opening a
 * message also marks it as read.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ChannelMessage, MessagingRepository } from '@/core/contracts/messaging';
import { channelOf } from '@/features/account/messages/conversation';
import { MarkButton, SystemMessage } from '@/features/account/messages/SystemMessage';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { LinkButton } from '@/ui/commerce/controls';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage, type Path } from '@/ui/navigation/openPage';

/**
 * Only the methods used here, so a test can pass a small stub.
 */
type Props = { repository?: Pick<MessagingRepository, 'listChannels' | 'getMessages' | 'markRead' | 'markMessageRead'> };

/** What the shop has told the customer. The page exists only in English. */
export function SystemMessagesScreen({ repository = mobileRepositories.messaging }: Props) {
  // The messages can be requested only after the channel is known, because they are read by its
  // id. The unread count is the channel's own, not a count of the messages below.
  const inbox = useLoad(['system messages'], async () => {
    const { id, unreadCount } = await channelOf(repository, 'system');
    return { channelId: id, unreadCount, messages: await repository.getMessages(id) };
  });
  const messages = inbox.data?.messages;

  /** Marks one message, or all of them. */
  const marking = useCommand(async (messageId?: string) => {
    // The channel id comes from the loaded data, so before the first load there is nothing to
    // mark.
    if (!inbox.data) return;
    const { channelId } = inbox.data;
    try {
      await (messageId ? repository.markMessageRead(messageId) : repository.markRead(channelId));
    } catch {
      // The message of this error is what the header shows, so it is written for the customer.
      throw new Error(messageId ? 'Could not mark this message as read.' : 'Could not mark all messages as read.');
    }
    // Without an id each message becomes read; with one, the others are returned unchanged.
    const mark = (message: (typeof inbox.data.messages)[number]) =>
      !messageId || message.id === messageId ? { ...message, read: true } : message;
    // With 3 unread messages, marking one leaves 2, and marking all leaves 0. The subtraction
    // relies on the message having been unread, which is why the row offers its mark, and `open`
    // marks, only when `read` is false.
    const countUnread = (count: number) => (messageId ? count - 1 : 0);
    // Runs only after the backend has accepted the change, and works on the data as they are by
    // then.
    inbox.replace((now) => ({ ...now, unreadCount: countUnread(now.unreadCount), messages: now.messages.map(mark) }));
  });
  // The page opens at once, without waiting for the marking or depending on its success. The list
  // passes this on only for messages with a path.
  const open = ({ id, path, read }: ChannelMessage) => {
    if (!read) void marking.run(id);
    openPage(path as Path);
  };
  // The failure of a marking hides that of a load, so it has to be dismissed for the header to
  // show how the new load went.
  const reload = () => {
    marking.dismiss();
    inbox.retry();
  };

  // A failed marking comes first. The cast fits, because the command turns a refusal of the
  // repository into an `Error`.
  const problem = marking.failure ? (marking.failure.error as Error).message : inbox.error ? 'Unable to load messages.' : '';
  const header = (
    <>
      <VelmoraHeader />
      <View style={styles.title}>
        <MaterialIcon name="notifications-none" size={24} color={velmoraColors.ink} />
        <Text role="heading" style={styles.heading}>
          System messages
        </Text>
      </View>
      <View style={styles.actions}>
        <LinkButton label="Notification preferences" onPress={() => openPage('/settings/notifications')} />
        {/* the unread message can be older than those on the page */}
        {!!inbox.data?.unreadCount && <MarkButton busy={marking.busy} onPress={() => void marking.run()} />}
      </View>
      {problem !== '' && (
        <View role="alert" aria-live="polite" style={styles.problem}>
          <MaterialIcon name="warning-amber" size={20} color={velmoraColors.danger} />
          <Text style={styles.problemText}>{problem}</Text>
          <LinkButton label="Try again" onPress={reload} />
        </View>
      )}
    </>
  );
  // The error is taken out, so that the list doesn't report the same problem a second time below
  // the header.
  return (
    <VelmoraList
      isWholePage
      // the problem is shown above the list
      of={{ ...inbox, data: messages, error: undefined }}
      keyOf={({ id }) => id}
      header={header}
      loading="Loading messages…"
      failure={<></>}
      empty={<VelmoraEmpty icon="notifications-none" title="No system messages yet." />}
      renderItem={(message) => (
        <SystemMessage
          message={message}
          marking={marking.busy}
          onMark={() => void marking.run(message.id)}
          onOpen={message.path === undefined ? undefined : () => open(message)}
        />
      )}
    />
  );
}

/**
 * The row of actions keeps a height of at least 36 when the mark button goes away, and wraps when
 * both don't fit.
 */
const styles = StyleSheet.create({
  title: { paddingTop: 8, gap: 8, flexDirection: 'row', alignItems: 'center' },
  heading: { flexShrink: 1, ...velmoraTypography.heading },
  actions: {
    minHeight: 36,
    gap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  problem: {
    padding: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.dangerSoft,
  },
  problemText: { ...velmoraTypography.body, flex: 1, color: velmoraColors.ink },
});
