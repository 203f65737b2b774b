/*
 * Draws the small pieces that warehouse screens are put together from: a count, a button, a row
 * with an amount, and a note. They keep no state: what they show comes in through props, and a tap
 * goes back out through `onPress`. They share the colours and styles at the end, which are read
 * only while drawing, when the module has loaded.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The label is both shown and spoken. Screen readers get the tile as one element, such as
 * "Packing: 3", as the visible label is cut after two lines.
 */
type MetricProps = { icon: MaterialIconName; label: string; value: number };

/** Their labels grow less than other text. */
export const LABEL_SCALE = 1.2;

/** How many items are at one stage. */
export const Metric = ({ icon, label, value }: MetricProps) => (
  <View accessible role="group" aria-label={`${label}: ${value}`} style={styles.metric}>
    <MaterialIcon name={icon} size={20} color={warehouseColors.ink} />
    <Text maxFontSizeMultiplier={1.3} style={styles.count}>
      {value}
    </Text>
    <Text numberOfLines={2} maxFontSizeMultiplier={LABEL_SCALE} style={styles.metricLabel}>
      {label}
    </Text>
  </View>
);

type ActionButtonProps = {
  icon: MaterialIconName;
  label: string;
  /** Screen readers say it after the label. */
  about?: string;
  onPress: () => void;
  /**
   * Changes only the colours. A question before the action is up to the caller.
   */
  danger?: boolean;
  disabled?: boolean;
};

/**
 * Later styles win: `danger` replaces the accent background, and `inactive` adds only opacity, so
 * a disabled dangerous button still looks red.
 */
export const ActionButton = ({ icon, label, about, onPress, danger = false, disabled = false }: ActionButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-valuetext={about}
    disabled={disabled}
    onPress={onPress}
    style={[styles.button, danger && styles.danger, disabled && styles.inactive]}
  >
    <MaterialIcon name={icon} size={18} color={danger ? DANGER : warehouseColors.ink} />
    <Text style={[styles.buttonText, danger && styles.dangerText]}>{label}</Text>
  </Pressable>
);

/**
 * `value` is finished text, so the caller formats the amount with its currency.
 */
type MoneyRowProps = { label: string; value: string; strong?: boolean };

/**
 * When label and amount don't fit side by side, the amount wraps to the next line, where its
 * automatic margin keeps it on the right.
 */
export const MoneyRow = ({ label, value, strong = false }: MoneyRowProps) => (
  <View style={styles.money}>
    <Text style={[styles.moneyLabel, strong && styles.strongLabel]}>{label}</Text>
    <Text style={[styles.amount, strong && styles.strongAmount]}>{value}</Text>
  </View>
);

/**
 * With `isAlert`, screen readers announce the note when it appears. Otherwise it gets neither role
 * nor live region.
 */
type NoteProps = { icon: MaterialIconName; isAlert?: boolean; children: ReactNode };

/** A text with an icon before it. */
export const Note = ({ icon, isAlert = false, children }: NoteProps) => (
  <View {...(isAlert && ({ role: 'alert', 'aria-live': 'polite' } as const))} style={styles.note}>
    <MaterialIcon name={icon} size={18} color={warehouseColors.description} />
    <Text style={styles.noteText}>{children}</Text>
  </View>
);

const { ink, muted, surface, description, accent, price } = warehouseColors;
/**
 * Shared by the border, icon and text of a dangerous button, so that they match.
 */
const DANGER = '#C52B25';

/**
 * Buttons have a minimum height, not a fixed one, so that they can grow with long or enlarged
 * labels.
 */
const styles = StyleSheet.create({
  metric: {
    flex: 1,
    paddingVertical: 12,
    paddingHorizontal: 4,
    gap: 2,
    alignItems: 'center',
    borderRadius: 12,
    backgroundColor: surface,
  },
  count: { ...warehouseFonts.bold, fontSize: 20, lineHeight: 26, color: ink },
  metricLabel: { ...warehouseFonts.regular, fontSize: 11, lineHeight: 14, color: muted, textAlign: 'center' },
  button: {
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 12,
    gap: 6,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: accent,
  },
  danger: { borderWidth: 1, borderColor: DANGER, backgroundColor: velmoraColors.dangerSoft },
  inactive: { opacity: 0.5 },
  buttonText: { flexShrink: 1, ...warehouseFonts.semibold, fontSize: 13, lineHeight: 18, color: ink },
  dangerText: { color: DANGER },
  money: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
  moneyLabel: { flex: 1, minWidth: '45%', ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  strongLabel: { ...warehouseFonts.semibold, color: ink },
  amount: { marginLeft: 'auto', ...warehouseFonts.medium, fontSize: 13, lineHeight: 18, color: ink },
  strongAmount: { ...warehouseFonts.bold, fontSize: 18, lineHeight: 24, color: price },
  note: { gap: 8, flexDirection: 'row' },
  noteText: { flex: 1, ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
});
