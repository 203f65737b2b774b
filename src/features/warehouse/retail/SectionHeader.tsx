/*
 * Draws the fixed top of the page: a card with the rules, and four counts of items by stage. Rules
 * needs nothing but the texts, while Metrics gets counts that overviewOf has already worked out.
 * The counts stand in one row or in two rows of two, depending on the window width and the font
 * size.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Card } from '@/features/warehouse/parcel/parcelParts';
import { LABEL_SCALE, Metric, Note } from '@/features/warehouse/retail/retailParts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import type { overviewOf } from '@/features/warehouse/retail/shipmentSelection';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/** What the page is for, and the rules of the warehouse. */
export function Rules() {
  const text = useTexts(retailFulfillmentCopy);
  return (
    <Card>
      <View>
        <Text style={styles.eyebrow}>{text.eyebrow}</Text>
        <Text role="heading" style={styles.title}>
          {text.title}
        </Text>
        <Text style={styles.subtitle}>{text.subtitle}</Text>
      </View>
      {text.rules.map((rule, index) => (
        <Note key={rule} icon={RULE_ICONS[index] ?? 'inventory-2'}>
          {rule}
        </Note>
      ))}
    </Card>
  );
}

/**
 * Matched to the rules by position, so a new order of the rule texts needs the same order here. A
 * rule past the end gets 'inventory-2'.
 */
const RULE_ICONS = ['schedule', 'warehouse', 'inventory-2', 'inventory-2'] as const;

export function Metrics({ decision, stored, ready, shipping }: ReturnType<typeof overviewOf>['metrics']) {
  const text = useTexts(retailFulfillmentCopy);
  const { width, fontScale } = useWindowDimensions();
  // Larger text needs more width, so the limit grows with the font scale, but not beyond
  // LABEL_SCALE. At a limit of 390, a width of 375 is narrow and 390 is not.
  const isNarrow = width < WIDTH_FOR_FOUR * Math.min(fontScale, LABEL_SCALE);
  // Side by side, both pairs share the width equally. Stacked, they must not have flex 1, because
  // it would then act on their height.
  const pair = [styles.metrics, !isNarrow && styles.half];
  return (
    <View style={[styles.metrics, isNarrow && styles.twoByTwo]}>
      <View style={pair}>
        <Metric icon="schedule" label={text.decision} value={decision} />
        <Metric icon="warehouse" label={text.stored} value={stored} />
      </View>
      <View style={pair}>
        <Metric icon="inventory-2" label={text.ready} value={ready} />
        <Metric icon="flight" label={text.shipping} value={shipping} />
      </View>
    </View>
  );
}

/** On a smaller page, the long words of the labels would break. */
const WIDTH_FOR_FOUR = 390;

const { ink, muted, description } = warehouseColors;

/**
 * twoByTwo overrides the row direction of metrics, so it has to come after it in the style array.
 */
const styles = StyleSheet.create({
  eyebrow: { ...warehouseFonts.semibold, fontSize: 11, lineHeight: 16, letterSpacing: 1, color: muted },
  title: { ...warehouseFonts.bold, fontSize: 18, lineHeight: 26, color: ink },
  subtitle: { marginTop: 4, ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  metrics: { gap: 8, flexDirection: 'row' },
  half: { flex: 1 },
  twoByTwo: { flexDirection: 'column' },
});
