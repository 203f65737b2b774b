/*
 * Draws one message of a conversation with a small note below it. The sender alone decides the
 * side, the colours and the squared corner; the caller supplies the note and an optional avatar.
 * Both conversation pages use it, each with its own wording for the note.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ChannelMessage } from '@/core/contracts/messaging';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';

/**
 * The avatar comes before the message in the row, so it stands to the left of the bubble.
 */
type Props = { message: ChannelMessage; /** The line below the message. */ note: string; avatar?: ReactNode };

/** A message of the customer on the right, and of all others on the left. */
export function Bubble({ message: { sender, text }, note, avatar }: Props) {
  // Messages of the system and of the support look the same here.
  const isOwn = sender === 'customer';
  return (
    <View style={[styles.row, isOwn && styles.ownRow]}>
      {avatar}
      <View style={styles.message}>
        <View style={[styles.bubble, isOwn && styles.ownBubble]}>
          <Text selectable style={styles.text}>
            {text}
          </Text>
        </View>
        <Text style={[styles.note, isOwn && styles.ownNote]}>{note}</Text>
      </View>
    </View>
  );
}

/**
 * The own styles are laid over the common ones, so `ownBubble` must round the top left corner
 * again before the squared corner can move to the right. A message takes at most 80% of the row,
 * which keeps the two sides apart.
 */
const styles = StyleSheet.create({
  row: { gap: 8, flexDirection: 'row', alignItems: 'flex-start' },
  ownRow: { justifyContent: 'flex-end' },
  message: { maxWidth: '80%', gap: 4 },
  bubble: {
    paddingVertical: 10,
    paddingHorizontal: 14,
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.hero,
    borderTopLeftRadius: velmoraRadius.sm,
    backgroundColor: velmoraColors.surface,
  },
  ownBubble: {
    alignSelf: 'flex-end',
    borderColor: velmoraColors.accent,
    borderTopLeftRadius: velmoraRadius.hero,
    borderTopRightRadius: velmoraRadius.sm,
    backgroundColor: velmoraColors.accentSoft,
  },
  text: { ...velmoraTypography.body, color: velmoraColors.ink },
  note: { fontSize: 11, lineHeight: 16, color: velmoraColors.secondary },
  ownNote: { textAlign: 'right' },
});
