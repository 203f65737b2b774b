/*
 * Shows one channel as a list of bubbles, with a composer below it when the customer can answer.
 * The route gives the channel id and an optional title; the inner component hands the id to the
 * conversation hook, which returns the messages, the props of the composer and whether sending
 * failed. The list handles loading, failure and the empty state from the same result.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { MessagingRepository } from '@/core/contracts/messaging';
import { writeDate } from '@/core/rules/dates';
import { Bubble } from '@/features/account/messages/Bubble';
import { ThreadComposer } from '@/features/account/messages/composers';
import { readThread } from '@/features/account/messages/conversation';
import { useConversation } from '@/features/account/messages/useConversation';
import { VelmoraFormError } from '@/ui/brand/controls';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { useParams } from '@/ui/hooks/useParams';

/** The messages of one channel. The page exists only in English. */
export function MessageThreadScreen({ repository = mobileRepositories.messaging }) {
  // An empty title counts as a missing one, so the header then says "Conversation".
  const { id = '', title } = useParams('id', 'title');
  const { top } = useSafeAreaInsets();
  // The `key` on the thread makes React build it anew for each id. Without it, the state of one
  // channel, such as its draft, would stay in place when only the route parameter changes.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.head}>
        <VelmoraHeader back title={title || 'Conversation'} />
      </View>
      <Thread key={id} id={id} repository={repository} />
    </View>
  );
}

function Thread({ id, repository }: { id: string; repository: MessagingRepository }) {
  const { messages, composer, sendFailed } = useConversation(id, repository, () => readThread(repository, id));
  // nobody reads answers to messages of the system
  const isReadOnly = messages.data?.every(({ sender }) => sender === 'system');
  // While there are no data, `isReadOnly` is undefined, so the composer is shown. For an empty
  // list `every` is true, so the composer is hidden; a single message from the support or the
  // customer is enough to show it. A read-only thread also doesn't open at its end. When the date
  // can't be written, the note shows the backend's text instead.
  return (
    <VelmoraList
      of={messages}
      keyOf={(message) => message.id}
      loading="Loading conversation…"
      failure="Unable to load this conversation."
      empty={<EmptyMessages />}
      renderItem={(message) => (
        <Bubble
          message={message}
          note={`${SENDERS[message.sender]} · ${writeDate(message.createdAt, 'Jul 6', 'en') || message.createdAt}`}
        />
      )}
      opensAtEnd={!isReadOnly}
      dock={
        isReadOnly ? undefined : (
          <View>
            <VelmoraFormError>{sendFailed ? 'Your message could not be sent.' : undefined}</VelmoraFormError>
            <ThreadComposer {...composer} />
          </View>
        )
      }
    />
  );
}

/**
 * Looked up by the sender of each message, so a new kind of sender needs an entry here.
 */
const SENDERS = { system: 'Velmora', support: 'Support', customer: 'You' };

const EmptyMessages = () => (
  <VelmoraEmpty
    icon="mark-unread-chat-alt"
    title="No messages yet"
    description="Service updates and support replies will appear here."
  />
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.canvas },
  head: { paddingHorizontal: 16 },
});
