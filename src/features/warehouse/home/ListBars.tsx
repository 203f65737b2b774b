/*
 * Draws the block above the warehouse list. It keeps no state: the props alone decide which bars
 * appear, and each press goes back to the page through a callback. The banner is always there,
 * while the bars for search, stage, failure and a missing item are independent and can appear
 * together, in this order.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { MissingItemNotice } from '@/features/warehouse/MissingItemNotice';
import { SheetLink, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { NOTICE_BACKGROUND } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors } from '@/ui/warehouse/tokens';

export type ListBarsProps = {
  /**
   * An empty string means that there is no search, and the bar with the results text is left out.
   * The text is not trimmed, so a query of spaces still gets a bar that can clear it.
   */
  query: string;
  /**
   * Only "domestic" and "quality" have a name here. For any other value no bar appears, so a new
   * stage needs a text in `TEXTS` and a case in `stageName`.
   */
  stage: string | undefined;
  /** Some of the page's data could not be loaded. */
  failed: boolean;
  /**
   * Separate from `failed`: this one adds a notice without a retry link.
   */
  isItemMissing: boolean;
  onClearSearch(): void;
  onClearStage(): void;
  onRetry(): void;
  onGuide(): void;
};

/** Above the rows: a link to the shipping guide, the active filters, and an error if data is missing. */
export function ListBars({ query, stage, failed, isItemMissing, onClearSearch, onClearStage, onRetry, onGuide }: ListBarsProps) {
  const copy = useTexts(warehouseCopy);
  const text = useTexts(TEXTS);
  // Works as both the label and the condition for the bar. "quality" gives "Quality Control" next
  // to an "All items" link that calls `onClearStage`; undefined hides both.
  const stageName = stage === 'domestic' ? text.domestic : stage === 'quality' ? text.quality : undefined;
  return (
    <View style={styles.bars}>
      <Pressable role="button" onPress={onGuide} style={styles.banner}>
        <WarehouseIcon name="plane" />
        <View style={styles.grow}>
          <Text style={sheet.strong}>{copy.shipping}</Text>
          <Text style={sheet.small}>{copy.delivery}</Text>
        </View>
        <WarehouseIcon name="chevron" />
      </Pressable>
      {query !== '' && (
        <View style={styles.bar}>
          <Text numberOfLines={2} style={[sheet.text, styles.grow]}>
            {text.results(query)}
          </Text>
          <Pressable role="button" aria-label={copy.clear} onPress={onClearSearch} style={styles.close}>
            <MaterialIcon name="close" size={20} color={warehouseColors.ink} />
          </Pressable>
        </View>
      )}
      {stageName && (
        <View style={styles.bar}>
          <Text style={[sheet.text, styles.grow]}>{stageName}</Text>
          <SheetLink label={text.all} onPress={onClearStage} />
        </View>
      )}
      {failed && (
        <View style={styles.bar}>
          <Text role="alert" accessibilityLiveRegion="polite" style={[sheet.text, styles.grow]}>
            {copy.error}
          </Text>
          <SheetLink label={copy.retry} onPress={onRetry} />
        </View>
      )}
      {isItemMissing && <MissingItemNotice />}
    </View>
  );
}

const TEXTS = texts({
  results: [(query: string) => `Results for “${query}”`, (query) => `“${query}”的搜索结果`],
  domestic: ['Domestic Delivery', '国内运输'],
  quality: ['Quality Control', '质检'],
  all: ['All items', '全部商品'],
});

/**
 * `as const` keeps the literal types. Without it, `flexDirection` would widen to `string`, which
 * the style types don't accept after the spread.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;

/**
 * The -12 margin of `close` cancels the bar's right padding, so the 44-point press area reaches
 * the edge of the bar and the small icon sits closer to it. Change the two numbers together.
 */
const styles = StyleSheet.create({
  bars: { gap: 8 },
  grow: { flex: 1 },
  banner: { ...row, padding: 12, gap: 12, borderRadius: 10, backgroundColor: NOTICE_BACKGROUND },
  bar: {
    ...row,
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 4,
    gap: 12,
    borderRadius: 8,
    backgroundColor: warehouseColors.canvas,
  },
  close: { width: 44, height: 44, marginRight: -12, alignItems: 'center', justifyContent: 'center' },
});
