/*
 * Shows a conversation as a list that keeps its newest message in view. AiMessages holds the copy
 * state and builds one render function, which draws a user message as a question and any other as
 * an AiReply. A plain scroll view in browsers, or an inverted FlashList elsewhere, calls that
 * function for each message. Both lists use the same hook to scroll to the end when the newest
 * user message changes, and each has its own way to follow a growing reply.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { Fragment, type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import type { AiFeedback, AiMessage, AiSuggestedProduct } from '@/core/contracts/assistant';
import { AiIcon } from '@/features/assistant/AiIcon';
import { AiReply } from '@/features/assistant/messages/AiReply';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { writeClipboard } from '@/platform/clipboard';
import { ListCell } from '@/ui/ListCell';

export type MessageActions = {
  /** Has a reply written again. */
  onRetry(messageId: string): void;
  /**
   * The value is null when the customer presses the active rating again, which takes it back.
   */
  onFeedback(messageId: string, value: AiFeedback): void;
  onProduct(product: AiSuggestedProduct): void;
  onAddProduct(product: AiSuggestedProduct): void;
  /** The customer wants to describe their wish again. */
  onAdjust(): void;
};

type Props = MessageActions & { messages: AiMessage[] };

/** A conversation. It opens at its end, and stays there while a reply grows. */
export function AiMessages({ messages, ...actions }: Props) {
  // Id of the message copied last. There is one id for the whole list, so copying a second reply
  // takes the check mark from the first.
  const [copied, setCopied] = useState<string>();
  const [copyFailed, setCopyFailed] = useState(false);
  const copy = async ({ id, text }: AiMessage) => {
    try {
      // The state changes only after the write has succeeded. When it throws, copied keeps its
      // earlier id.
      await writeClipboard(text);
      setCopied(id);
      setCopyFailed(false);
    } catch {
      setCopyFailed(true);
    }
  };
  // This is the last message of either role. While a question is last, no reply counts as last and
  // none offers to be written again. It is undefined for an empty conversation.
  const newest = messages.at(-1)?.id;
  // Closes over the copy state, which is not part of the messages. The turned list therefore
  // passes this function as extraData, or rows already drawn would not learn that a copy was made.
  const renderMessage = (message: AiMessage) =>
    message.role === 'user' ? (
      <Question message={message} />
    ) : (
      <AiReply
        {...actions}
        message={message}
        isLast={message.id === newest}
        isCopied={message.id === copied}
        copyFailed={copyFailed}
        onCopy={() => void copy(message)}
      />
    );
  // Both lists are declared at module level and the platform doesn't change, so the component type
  // stays the same and the list keeps its scroll position between renders.
  const List = Platform.OS === 'web' ? WholeList : TurnedList;
  return <List messages={messages} renderMessage={renderMessage} />;
}

type ListProps = { messages: AiMessage[]; renderMessage(message: AiMessage): ReactElement };

/** Begins with the newest message, and so always opens at the right place. */
function TurnedList({ messages, renderMessage }: ListProps) {
  const list = useRef<FlashListRef<AiMessage>>(null);
  // The data is reversed and the list is inverted, so its top is the visual bottom, where the
  // newest message is.
  useNewQuestion(messages, () => list.current?.scrollToTop({ animated: true }));
  return (
    <FlashList
      ref={list}
      CellRendererComponent={ListCell}
      data={[...messages].reverse()}
      inverted
      extraData={renderMessage}
      keyExtractor={({ id }) => id}
      getItemType={({ role }) => role}
      renderItem={({ item }) => renderMessage(item)}
      maintainVisibleContentPosition={FOLLOWS_NEWEST}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.list, styles.turned]}
    />
  );
}

/**
 * Distance from the end within which both lists still count as being at the end.
 */
const NEAR = 100;
const FOLLOWS_NEWEST = { autoscrollToTopThreshold: NEAR };

/** In browsers, the rows of a turned list are measured wrongly. This draws all rows, and needs no measuring. */
function WholeList({ messages, renderMessage }: ListProps) {
  const list = useRef<ScrollViewInstance>(null);
  // Starts as true, so the first layout already scrolls to the end. It is a ref because scrolling
  // changes it often and nothing drawn depends on it.
  const isAtEnd = useRef(true);
  const offset = useRef(0);
  // Runs after each change of the content size or the layout, and does nothing once the customer
  // has scrolled up.
  const follow = () => {
    if (isAtEnd.current) list.current?.scrollToEnd({ animated: false });
  };
  // A new question brings the customer back to the end even from far up, and following starts
  // again from there.
  useNewQuestion(messages, () => {
    isAtEnd.current = true;
    follow();
  });
  return (
    <ScrollView
      ref={list}
      onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
        const { y } = contentOffset;
        // only scrolling up leaves the end, not a reply that grows
        const isGoingUp = y < offset.current;
        // With a content of 2000, a view of 600 and y at 1350, 50 are left, so this is the end. If
        // a reply grows the content to 2300, 350 are left, but y has not dropped, so it stays
        // true. Scrolling up to 1300 then makes it false until fewer than 100 are left.
        isAtEnd.current = contentSize.height - y - layoutMeasurement.height < NEAR || (isAtEnd.current && !isGoingUp);
        // Must come after the comparison above, which needs the offset of the previous event.
        offset.current = y;
      }}
      scrollEventThrottle={16}
      onContentSizeChange={follow}
      onLayout={follow}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
    >
      {messages.map((message) => (
        <Fragment key={message.id}>{renderMessage(message)}</Fragment>
      ))}
    </ScrollView>
  );
}

/** Who sends a message wants to see it. */
function useNewQuestion(messages: AiMessage[], show: () => void): void {
  // Depends on the id and not on the array, so a reply that grows in new arrays does not trigger a
  // scroll.
  const newest = messages.filter(({ role }) => role === 'user').at(-1)?.id;
  // Lets the effect call the latest show without listing it as a dependency, since a new function
  // would otherwise run the effect again.
  const showNewest = useEffectEvent(show);
  useEffect(() => showNewest(), [newest]);
}

/**
 * A message can consist of attachments alone. The text is then left out, so that the gap between
 * the parts adds no empty space.
 */
const Question = ({ message: { attachments, text } }: { message: AiMessage }) => (
  <View style={styles.question}>
    {attachments.map(({ id, name, mime }) => (
      <View key={id} style={styles.file}>
        <AiIcon name={mime.startsWith('image/') ? 'photos' : 'file'} size={18} />
        <Text numberOfLines={1} style={styles.fileName}>
          {name}
        </Text>
      </View>
    ))}
    {text !== '' && (
      <Text selectable style={styles.text}>
        {text}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  list: { paddingTop: 24, paddingBottom: 8, paddingHorizontal: 16 },
  // a short conversation begins at the top of the page, which is the end of a turned list
  turned: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 8, paddingBottom: 24 },
  question: {
    maxWidth: '85%',
    marginVertical: 12,
    paddingVertical: 10,
    paddingHorizontal: 14,
    gap: 6,
    alignSelf: 'flex-end',
    borderRadius: 16,
    borderBottomRightRadius: 4,
    backgroundColor: aiColors.soft,
  },
  file: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  fileName: { flexShrink: 1, ...aiFonts.medium, fontSize: 13, lineHeight: 18, color: aiColors.ink },
  text: { ...aiFonts.regular, fontSize: 15, lineHeight: 22, color: aiColors.ink },
});
