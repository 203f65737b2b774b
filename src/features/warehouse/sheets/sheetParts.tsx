/*
 * Holds the building blocks of the warehouse sheets: the scrolling body, a spinner, a link-like
 * button, a failure message with a retry, and the shared text styles. `Failure` is built on
 * `SheetLink`, and the exported `sheet` styles keep the texts of the sheets alike.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { texts } from '@/core/rules/texts';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/** The scrolling part of a sheet. */
export const SheetBody = ({
  children,
  style,
  testID,
}: {
  children: ReactNode;
  /**
   * Applied after the default body style, so `paddingTop: 0` removes the top space and leaves the
   * other sides at 16.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}) => (
  <ScrollView testID={testID} showsVerticalScrollIndicator={false} contentContainerStyle={[sheet.body, style]}>
    {children}
  </ScrollView>
);

/**
 * The label is for screen readers only; the spinner shows no text.
 */
export const Busy = ({ label }: { label: string }) => (
  <ActivityIndicator accessibilityLabel={label} color={warehouseColors.ink} style={styles.busy} />
);

/**
 * Without an `accessibilityLabel`, the visible label is read out. The touch area reaches 12 beyond
 * the text on each side, because a line of text is a small target.
 */
type SheetLinkProps = { label: string; accessibilityLabel?: string; onPress(): void };

/** A button that looks like a link. */
export const SheetLink = ({ label, accessibilityLabel = label, onPress }: SheetLinkProps) => (
  <Pressable role="button" aria-label={accessibilityLabel} hitSlop={12} onPress={onPress}>
    <Text style={sheet.link}>{label}</Text>
  </Pressable>
);

type FailureProps = {
  message: string;
  onRetry(): void;
  /**
   * The visible text of the button. The general word for a retry is used if it is missing.
   */
  retry?: string;
  /** The name of the button for screen readers. */ retryLabel?: string;
};

/** Says that something could not be loaded, with a button to try again. */
export function Failure({ message, onRetry, retry, retryLabel }: FailureProps) {
  // If only `retryLabel` is given, the button shows the general word but is announced by that
  // name. If only `retry` is given, `SheetLink` uses it for both.
  const text = useTexts(TEXTS);
  return (
    <View style={styles.failure}>
      <Text role="alert" accessibilityLiveRegion="polite" style={[sheet.text, styles.message]}>
        {message}
      </Text>
      <SheetLink label={retry ?? text.retry} accessibilityLabel={retryLabel} onPress={onRetry} />
    </View>
  );
}

const TEXTS = texts({ retry: ['Retry', '重试'] });

const { regular, semibold } = warehouseFonts;
const { ink, muted, description, overdue } = warehouseColors;

/**
 * The font is spread first in each text style, so the size, line height and colour after it take
 * precedence.
 */
export const sheet = StyleSheet.create({
  body: { padding: 16, gap: 12 },
  text: { ...regular, fontSize: 14, lineHeight: 21, color: ink },
  strong: { ...semibold, fontSize: 14, lineHeight: 21, color: ink },
  quiet: { ...regular, fontSize: 13, lineHeight: 20, color: description },
  small: { ...regular, fontSize: 12, lineHeight: 18, color: muted },
  link: { ...semibold, fontSize: 14, lineHeight: 21, color: ink, textDecorationLine: 'underline' },
});

const styles = StyleSheet.create({
  busy: { padding: 12 },
  failure: { gap: 8, alignItems: 'flex-start' },
  message: { color: overdue },
});
