/*
 * Building blocks for the look of a form: a coloured notice, a row that offers to start again, a
 * step number, labelled fields and the box of a text input. They keep no state; texts, fields and
 * handlers come from the component that uses them. A typical nesting is a `FieldPair` around two
 * `Field`s, each with an input that takes `inputBox` as its style. Colours and sizes come from the
 * shared tokens.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { textStyles } from '@/ui/brand/textStyles';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { LinkButton } from '@/ui/commerce/controls';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

type NoticeProps = { icon: MaterialIconName; title: string; danger?: boolean; children: string };

/**
 * `danger` changes two things together: the icon colour here and the background, where
 * `styles.danger` must come after `styles.notice` to win.
 */
export const Notice = ({ icon, title, danger = false, children }: NoticeProps) => (
  <View style={[styles.notice, danger && styles.danger]}>
    <MaterialIcon name={icon} size={20} color={danger ? colors.danger : colors.warning} />
    <View style={styles.grow}>
      <Text style={textStyles.strong}>{title}</Text>
      <Text style={textStyles.muted}>{children}</Text>
    </View>
  </View>
);

type UnfinishedProps = { disabled: boolean; onStartAgain(): void };

/** Tells that the form contains what was typed on an earlier visit, and empties it. */
export const Unfinished = ({ disabled, onStartAgain }: UnfinishedProps) => (
  <View style={styles.unfinished}>
    <Text style={[textStyles.muted, styles.grow]}>This is what you entered last time.</Text>
    <LinkButton label="Start again" disabled={disabled} onPress={onStartAgain} />
  </View>
);

/** The number of a step. The current one is yellow. */
export const StepNumber = ({ of, isCurrent = false }: { of: number; isCurrent?: boolean }) => (
  <Text allowFontScaling={false} style={[styles.number, isCurrent && styles.current]}>
    {of}
  </Text>
);

/**
 * The label is plain text above the children and isn't tied to them, so an input inside needs its
 * own accessible name.
 */
export const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.field}>
    <Text style={textStyles.strong}>{label}</Text>
    {children}
  </View>
);

/** Two fields next to each other, or below each other if the phone's text is too large for that. */
export function FieldPair({ children }: { children: [ReactNode, ReactNode] }) {
  const { width, fontScale } = useWindowDimensions();
  // The limit grows with the text size. At a scale of 1, a window 360 wide keeps the fields side
  // by side and one 320 wide stacks them; at 1.3 the limit is 442, so 360 stacks too. `whole`
  // comes last because it has to replace the basis of `half`.
  const half = [styles.half, width < 340 * fontScale && styles.whole];
  const [first, second] = children;
  return (
    <View style={styles.pair}>
      <View style={half}>{first}</View>
      <View style={half}>{second}</View>
    </View>
  );
}

/** How a text field looks in such a form. */
export const { inputBox } = StyleSheet.create({
  inputBox: {
    minHeight: 48,
    paddingHorizontal: 12,
    ...velmoraTypography.body,
    color: colors.ink,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surface,
  },
});

/**
 * Two halves start at 40% and grow, which leaves room for the gap of 12; with 50% each, the gap
 * would push the second onto a new line. The number’s line height equals its height of 24, which
 * centres it in the circle, and it fits only because font scaling is off there.
 */
const styles = StyleSheet.create({
  notice: { padding: 12, gap: 10, flexDirection: 'row', borderRadius: velmoraRadius.xl, backgroundColor: colors.warningSoft },
  unfinished: { minHeight: 44, gap: 12, flexDirection: 'row', alignItems: 'center' },
  danger: { backgroundColor: colors.dangerSoft },
  grow: { flex: 1 },
  field: { gap: 6 },
  // one label can have more lines than the other
  pair: { gap: 12, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end' },
  half: { flexGrow: 1, flexShrink: 1, flexBasis: '40%' },
  whole: { flexBasis: '100%' },
  number: {
    width: 24,
    height: 24,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 24,
    fontWeight: '700',
    color: colors.secondary,
    textAlign: 'center',
    borderRadius: 12,
    backgroundColor: colors.borderStrong,
  },
  current: { color: colors.ink, backgroundColor: colors.accent },
});
