/*
 * Draws one message of the shop as a row, and the button that marks all of them. The components
 * keep no state: they report presses to the screen, and a row looks read only once the screen
 * passes it a message with `read` set. The function for the time of a message is also used by the
 * support conversation, so both pages write times alike.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ChannelMessage } from '@/core/contracts/messaging';
import { writeDate } from '@/core/rules/dates';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = {
  message: ChannelMessage;
  /**
   * Blocks and fades the mark button of this row. The screen passes the same value to each row, so
   * while one marking runs, no other can start from a row.
   */
  marking: boolean;
  /**
   * Called without the message, so the caller has to bind the id itself.
   */
  onMark(): void;
  /** Opens the page of the message, if it has one. */
  onOpen?: () => void;
};

/**
 * Opening and marking are two buttons side by side, not one inside the other, so a press on the
 * mark doesn't open the page. Without `onOpen` the first one is disabled and has neither the link
 * role nor the chevron. The label of the mark contains the text of the message, so that a screen
 * reader can tell the marks of several rows apart.
 */
export const SystemMessage = ({ message: { text, createdAt, read }, marking, onMark, onOpen }: Props) => (
  <View style={[styles.row, !read && styles.unread]}>
    <Pressable
      role={onOpen && 'link'}
      disabled={!onOpen}
      onPress={onOpen}
      style={({ pressed }) => [styles.message, pressed && styles.faded]}
    >
      <MaterialIcon name="info-outline" size={20} color={velmoraColors.secondary} />
      <View style={styles.words}>
        <Text style={styles.text}>{text}</Text>
        <Text style={styles.time}>{messageTime(createdAt)}</Text>
      </View>
      {onOpen && <MaterialIcon name="chevron-right" size={20} color={velmoraColors.secondary} />}
    </Pressable>
    {!read && (
      <Pressable
        role="button"
        aria-label={`Mark ${text} as read`}
        disabled={marking}
        hitSlop={6}
        onPress={onMark}
        style={({ pressed }) => [styles.mark, (pressed || marking) && styles.faded]}
      >
        <MaterialIcon name="done-all" size={18} color={velmoraColors.ink} />
      </Pressable>
    )}
  </View>
);

/** Marks all messages as read. */
export const MarkButton = ({ busy, onPress }: { busy: boolean; onPress(): void }) => (
  <Pressable
    role="button"
    disabled={busy}
    hitSlop={8}
    onPress={onPress}
    style={({ pressed }) => [styles.markAll, (pressed || busy) && styles.faded]}
  >
    <MaterialIcon name="done-all" size={16} color={velmoraColors.ink} />
    <Text style={styles.markAllText}>{busy ? 'Marking…' : 'Mark all as read'}</Text>
  </Pressable>
);

/** The time of a message, or the text of the backend when that isn't a date. */
export const messageTime = (createdAt: string): string => writeDate(createdAt, 'Jul 6, 04:05 PM', 'en') || createdAt;

/**
 * `faded` serves both for a pressed button and for one that waits. The mark is 36 wide and high,
 * and its touch margin of 6 on each side brings it to 48.
 */
const styles = StyleSheet.create({
  row: {
    padding: 14,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  unread: { borderColor: velmoraColors.accent },
  message: { flex: 1, gap: 12, flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1, gap: 4 },
  text: { ...velmoraTypography.body, color: velmoraColors.ink },
  time: { fontSize: 12, lineHeight: 16, color: velmoraColors.secondary },
  mark: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: velmoraColors.accentSoft,
  },
  markAll: { gap: 6, flexDirection: 'row', alignItems: 'center' },
  markAllText: { ...velmoraTypography.label, color: velmoraColors.ink },
  faded: { opacity: 0.5 },
});
