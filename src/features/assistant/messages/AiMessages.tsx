import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type RefObject, useState } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';
import type { AiFeedback, AiMessage, AiSuggestedProduct } from '@/core/contracts/assistant';
import { AiIcon } from '@/features/assistant/AiIcon';
import { AiReply } from '@/features/assistant/messages/AiReply';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { writeClipboard } from '@/platform/clipboard';
import { ListCell } from '@/ui/ListCell';

export type MessageActions = {
  /** Has a reply written again. */
  onRetry(messageId: string): void;
  onFeedback(messageId: string, value: AiFeedback): void;
  onProduct(product: AiSuggestedProduct): void;
  onAddProduct(product: AiSuggestedProduct): void;
  /** The customer wants to describe their wish again. */
  onAdjust(): void;
};

type List = RefObject<FlashListRef<AiMessage> | null>;

type Props = MessageActions & { list: List; messages: AiMessage[] };

/**
 * On phones, the list is turned around and begins with the newest message. So a conversation opens at its end whatever
 * its length, and stays there while a reply grows. In browsers, the rows of such a list are measured wrongly.
 */
const IS_TURNED = Platform.OS !== 'web';

export function scrollToNewest({ current }: List): void {
  if (IS_TURNED) current?.scrollToTop({ animated: true });
  else void current?.scrollToEnd({ animated: true });
}

export function AiMessages({ list, messages, ...actions }: Props) {
  const [copied, setCopied] = useState<string>();
  const [copyFailed, setCopyFailed] = useState(false);
  const copy = async ({ id, text }: AiMessage) => {
    try {
      await writeClipboard(text);
      setCopied(id);
      setCopyFailed(false);
    } catch {
      setCopyFailed(true);
    }
  };
  const newest = IS_TURNED ? 0 : messages.length - 1;
  return (
    <FlashList
      ref={list}
      CellRendererComponent={ListCell}
      data={IS_TURNED ? [...messages].reverse() : messages}
      inverted={IS_TURNED}
      initialScrollIndex={IS_TURNED ? undefined : newest}
      initialScrollIndexParams={TO_THE_END}
      extraData={[copied, copyFailed]}
      keyExtractor={({ id }) => id}
      getItemType={({ role }) => role}
      renderItem={({ item, index }) =>
        item.role === 'user' ? (
          <Question message={item} />
        ) : (
          <AiReply
            {...actions}
            message={item}
            isLast={index === newest}
            isCopied={item.id === copied}
            copyFailed={copyFailed}
            onCopy={() => void copy(item)}
          />
        )
      }
      maintainVisibleContentPosition={FOLLOWS_NEWEST}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
    />
  );
}

const FOLLOWS_NEWEST = IS_TURNED
  ? { autoscrollToTopThreshold: 100 }
  : { autoscrollToBottomThreshold: 0.15, animateAutoScrollToBottom: false };

/** Farther than the end of the last message, because a list can only open at the beginning of one. */
const TO_THE_END = { viewOffset: 100_000 };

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
  // a short conversation begins at the top of the page, which is the end of a turned list
  list: IS_TURNED
    ? { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 8, paddingBottom: 24, paddingHorizontal: 16 }
    : { paddingTop: 24, paddingBottom: 8, paddingHorizontal: 16 },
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
