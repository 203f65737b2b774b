/*
 * Lays out a full page for choosing something: a header with Cancel, a title and perhaps an
 * action, then a notice, the content and a large browse button. It holds no state, and its texts,
 * disabled flags and handlers come from the caller. The content takes whatever height the other
 * parts leave.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { Action } from '@/ui/commerce/controls';
import { Pressable } from '@/ui/Pressable';

/**
 * Shared by the small button in the header and the large one at the bottom, and spread onto both,
 * so its names must match the props of each.
 */
type Button = { label: string; disabled: boolean; onPress(): void };

type Props = {
  /**
   * Kept on one line between the two sides of the header, so it should be short.
   */
  title: string;
  /**
   * An empty string means that there is nothing to say, and then the alert isn't rendered at all.
   */
  notice: string;
  /** At the right of the title. */
  action?: Button;
  /** Opens the phone's own choice. */
  browse: Button;
  /**
   * A line below the browse button, in the same style as the notice.
   */
  hint?: string;
  /**
   * Called by Cancel, which stays enabled even when the other buttons are disabled.
   */
  onClose(): void;
  /**
   * Placed in a box that doesn't scroll, so long content has to bring its own ScrollView.
   */
  children: ReactNode;
};

/** A whole page for choosing photos or documents. */
export function AttachmentPage({ title, notice, action, browse, hint, onClose, children }: Props) {
  // The page covers the whole screen, so it keeps clear of the status bar and the bottom edge
  // itself.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom + 12 }]}>
      <View style={styles.header}>
        <View style={styles.side}>
          <TextButton label="Cancel" disabled={false} onPress={onClose} />
        </View>
        <FittedText role="heading" {...oneLineTitle} style={styles.title}>
          {title}
        </FittedText>
        <View style={styles.action}>{action && <TextButton {...action} />}</View>
      </View>
      {notice !== '' && (
        <View role="alert" aria-live="polite">
          <Text style={styles.notice}>{notice}</Text>
        </View>
      )}
      <View style={styles.content}>{children}</View>
      <Action {...browse} style={styles.browse} />
      {hint && <Text style={styles.notice}>{hint}</Text>}
    </View>
  );
}

/**
 * Text grows with the phone's setting to at most 1.3 times, from 14 to 18.2, because each side of
 * the header is just 88 wide.
 */
const TextButton = ({ label, disabled, onPress }: Button) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.button, disabled && styles.disabled]}
  >
    <FittedText maxFontSizeMultiplier={1.3} style={styles.buttonText}>
      {label}
    </FittedText>
  </Pressable>
);

const { ink, muted, surface } = aiColors;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface },
  header: { minHeight: 52, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, paddingHorizontal: 4, ...aiFonts.semibold, fontSize: 16, lineHeight: 24, color: ink, textAlign: 'center' },
  // equally wide, so that the title is in the middle
  side: { width: 88, alignItems: 'flex-start' },
  action: { width: 88, alignItems: 'flex-end' },
  button: { maxWidth: '100%', minHeight: 44, justifyContent: 'center' },
  buttonText: { ...aiFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  disabled: { opacity: 0.4 },
  notice: {
    paddingVertical: 8,
    paddingHorizontal: 16,
    ...aiFonts.regular,
    fontSize: 13,
    lineHeight: 18,
    color: muted,
    textAlign: 'center',
  },
  content: { flex: 1 },
  browse: { marginTop: 12, marginHorizontal: 16 },
});
