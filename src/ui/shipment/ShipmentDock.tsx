/*
 * Lays out a bar that holds the caller's button and, on request, a pressable summary beside it.
 * The dock keeps `showTotal`, `error` and `children` for itself and hands the other props on to
 * the summary. An error appears in one place only: above the row when there is no summary,
 * otherwise as the summary's last line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * Text that is ready to show. Without it, the summary shows a dash and says that the amount
   * comes later.
   */
  amount?: string;
  /** Also shows the amount to pay next to the button. */
  showTotal?: boolean;
  /**
   * Runs when the summary is pressed, so it has no effect without `showTotal`.
   */
  onDetails?: () => void;
  /**
   * An empty string counts as no error.
   */
  error?: string;
  children?: ReactNode;
  label?: string;
  /**
   * Replaces the default hint under the amount, but gives way to an error.
   */
  caption?: string;
  captionAlign?: 'left' | 'right';
};

/** The bottom bar of a checkout step, with its button and, if `showTotal` is set, the amount to pay. */
export function ShipmentDock({ showTotal = false, error, children, ...summary }: Props) {
  // The inset is added to the bar's own 8, so an inset of 34 gives a bottom padding of 42.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.dock, { paddingBottom: 8 + bottom }]}>
      {error && !showTotal ? (
        <Text role="alert" accessibilityLiveRegion="polite" style={s.error}>
          {error}
        </Text>
      ) : null}
      <View style={styles.row}>
        {showTotal && <Summary {...summary} error={error} />}
        <View style={showTotal ? styles.halfAction : s.grow}>{children}</View>
      </View>
    </View>
  );
}

/**
 * The last line takes the first non-empty one of error, caption and default hint: with the caption
 * "With insurance" and the error "Too late", it says "Too late". The default hint depends on
 * whether there is an amount. The role and live region change with the error, so that a screen
 * reader announces an error but not a plain hint.
 */
function Summary({ amount, onDetails, error, label, caption, captionAlign = 'left' }: Props) {
  const text = useTexts(TEXTS);
  return (
    <Pressable
      role="button"
      aria-label={text.breakdown}
      aria-valuetext={`${label ?? text.total} ${amount ?? '—'}`}
      onPress={onDetails}
      style={styles.summary}
    >
      <View style={styles.amountRow}>
        <View style={styles.labelRow}>
          <Text style={styles.small}>{label ?? text.total}</Text>
          <WarehouseIcon name="up" />
        </View>
        <Text style={styles.amount}>{amount ?? '—'}</Text>
      </View>
      <Text
        role={error ? 'alert' : undefined}
        accessibilityLiveRegion={error ? 'polite' : 'none'}
        style={[styles.small, { textAlign: captionAlign }]}
      >
        {error || caption || (amount ? text.estimated : text.later)}
      </Text>
    </Pressable>
  );
}

const TEXTS = texts({
  estimated: ['Estimated shipment charges', '预估运输费用'],
  later: ['Confirmed with your route', '选择线路后确认'],
  breakdown: ['View shipment breakdown', '查看费用明细'],
  total: ['Total Due', '待付合计'],
});

/**
 * The button keeps 49% of the row and doesn't shrink, so the summary has to fit in what is left.
 * Its amount moves below the label when both don't fit on one line.
 */
const styles = StyleSheet.create({
  dock: {
    paddingHorizontal: 16,
    paddingTop: 8,
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  row: { gap: 16, flexDirection: 'row', alignItems: 'center' },
  halfAction: { width: '49%', flexShrink: 0 },
  summary: { flex: 1, minWidth: 0, gap: 2 },
  amountRow: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  labelRow: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  small: { ...fonts.regular, fontSize: 10, lineHeight: 14, color: colors.muted },
  amount: { ...fonts.semibold, fontSize: 12, lineHeight: 20, color: colors.ink },
});
