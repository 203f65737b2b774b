import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useState } from 'react';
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

type Props = MessageActions & { /** Its top is the newest message. */ list: List; messages: AiMessage[] };

/**
 * A conversation. It begins at its end, so that it opens there whatever its length, and stays there while a reply grows.
 */
export function AiMessages({ list, messages, ...actions }: Props) {
  useTurnedWheel(list);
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
  return (
    <FlashList
      ref={list}
      CellRendererComponent={ListCell}
      data={[...messages].reverse()}
      inverted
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
            isLast={index === 0}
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

const FOLLOWS_NEWEST = { autoscrollToTopThreshold: 100 };

/** An inverted list turns the mouse wheel of a browser around, but not fingers. */
function useTurnedWheel(list: List): void {
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const element: HTMLElement = list.current?.getScrollableNode();
    const scroll = (event: WheelEvent) => {
      event.preventDefault();
      element.scrollTop -= event.deltaY;
    };
    element.addEventListener('wheel', scroll, { passive: false });
    return () => element.removeEventListener('wheel', scroll);
  }, [list]);
}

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
  // a short conversation begins at the top of the page, which is the end of an inverted list
  list: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 8, paddingBottom: 24, paddingHorizontal: 16 },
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
