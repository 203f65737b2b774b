/*
 * Shows the conversation with the support: an example order on top, the messages below it, and a
 * dock with quick replies and the composer. The conversation hook loads the messages and owns the
 * draft, which both the quick replies and the text field change through the same callback. The
 * list opens at its end, where the newest exchange is expected to be. A failed send is reported in
 * the dock, next to the text it concerns, while a failed load is reported by the list.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import { Bubble } from '@/features/account/messages/Bubble';
import { SupportComposer } from '@/features/account/messages/composers';
import { readSupport } from '@/features/account/messages/conversation';
import { messageTime } from '@/features/account/messages/SystemMessage';
import { useConversation } from '@/features/account/messages/useConversation';
import { VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { LinkButton } from '@/ui/commerce/controls';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** The conversation with the support. The page exists only in English. */
export function SupportConversationScreen({ repository = mobileRepositories.messaging }) {
  // The hook gets the fixed name "support" instead of a channel id from the route; what is loaded
  // is decided by `readSupport`.
  const { messages, composer, sendFailed } = useConversation('support', repository, () => readSupport(repository));
  const { top } = useSafeAreaInsets();
  // Undefined both while loading and in an empty conversation, so the header also checks
  // `messages.data`. While loading there is no day label; in an empty conversation it stands in
  // the header; otherwise it stands above the first message. It therefore appears at most once.
  const first = messages.data?.[0];
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.head}>
        <VelmoraSubHeader title="Velmora Support" />
      </View>
      <VelmoraList
        of={messages}
        keyOf={({ id }) => id}
        header={
          <>
            <OrderCard />
            {messages.data && !first && <Today />}
          </>
        }
        loading="Loading conversation"
        failure="Unable to load this conversation. Try again."
        empty={<></>}
        renderItem={(message) => (
          <View style={styles.message}>
            {/* not in the header, because a short conversation stands at the bottom, far below it */}
            {message.id === first?.id && <Today />}
            <Bubble message={message} note={messageTime(message.createdAt)} avatar={message.sender === 'support' && <Avatar />} />
          </View>
        )}
        opensAtEnd
        dock={
          <View style={styles.dock}>
            <View style={styles.replies}>
              {QUICK_REPLIES.map((reply) => (
                <Pressable
                  key={reply}
                  role="button"
                  hitSlop={4}
                  onPress={() => composer.onDraft(`I'd like help with: ${reply}`)}
                  style={({ pressed }) => [styles.reply, pressed && styles.pressed]}
                >
                  <Text maxFontSizeMultiplier={1.3} style={styles.replyText}>
                    {reply}
                  </Text>
                </Pressable>
              ))}
            </View>
            <VelmoraFormError>
              {sendFailed ? 'Message could not be sent. Check your connection and try again.' : undefined}
            </VelmoraFormError>
            <SupportComposer {...composer} />
          </View>
        }
      />
    </View>
  );
}

/**
 * Each text is the label of its button, its React key and the end of the draft it writes, so no
 * two may be equal.
 */
const QUICK_REPLIES = ['View QC Updates', 'Contact Seller', 'Live Chat'];

/** An example of an order, the same for everybody. */
const OrderCard = () => (
  <View style={styles.card}>
    <MaterialIcon name="shopping-bag" size={24} color={velmoraColors.ink} />
    <View style={styles.words}>
      <Text style={styles.label}>Product Order</Text>
      <Text style={styles.number}>TB2847</Text>
      <Text style={styles.label}>Status: QC Inspection</Text>
      <Text style={styles.label}>This is an example. Write the number of your own order or shipment in your message.</Text>
    </View>
    <LinkButton label="View Order" onPress={() => openPage('/orders')} />
  </View>
);

const Today = () => <Text style={styles.day}>Today</Text>;

/**
 * Decoration beside the bubble; the radius of 16 is half of the side of 32, which makes it a
 * circle.
 */
const Avatar = () => (
  <View style={styles.avatar}>
    <MaterialIcon name="headset-mic" size={18} color={velmoraColors.ink} />
  </View>
);

/**
 * The quick replies wrap onto more lines on a narrow screen. Their gap of 8 equals the touch
 * margins of 4 of two neighbours, so the touch areas meet without overlapping. With those margins,
 * a reply of the minimum height of 32 can be pressed over a height of 40. In the card, `words`
 * takes the remaining width, so the long hint wraps beside the link instead of pushing it out.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.surface },
  head: { paddingHorizontal: 16 },
  card: {
    padding: 14,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  words: { flex: 1 },
  label: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  number: { ...velmoraTypography.body, fontWeight: '800', color: velmoraColors.ink },
  message: { gap: 8 },
  day: { ...velmoraTypography.label, paddingVertical: 4, color: velmoraColors.secondary, textAlign: 'center' },
  avatar: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: velmoraColors.accent,
  },
  dock: { gap: 8 },
  replies: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  reply: {
    minHeight: 32,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.full,
  },
  pressed: { backgroundColor: velmoraColors.surfacePressed },
  replyText: { fontSize: 12, lineHeight: 16, color: velmoraColors.ink },
});
