import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/features/warehouse/parcel/parcelParts';
import { Metric, Note } from '@/features/warehouse/retail/retailParts';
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

const RULE_ICONS = ['schedule', 'warehouse', 'inventory-2', 'inventory-2'] as const;

export function Metrics({ decision, stored, ready, shipping }: ReturnType<typeof overviewOf>['metrics']) {
  const text = useTexts(retailFulfillmentCopy);
  return (
    <View style={styles.metrics}>
      <Metric icon="schedule" label={text.decision} value={decision} />
      <Metric icon="warehouse" label={text.stored} value={stored} />
      <Metric icon="inventory-2" label={text.ready} value={ready} />
      <Metric icon="flight" label={text.shipping} value={shipping} />
    </View>
  );
}

const { ink, muted, description } = warehouseColors;

const styles = StyleSheet.create({
  eyebrow: { ...warehouseFonts.semibold, fontSize: 11, lineHeight: 16, letterSpacing: 1, color: muted },
  title: { ...warehouseFonts.bold, fontSize: 18, lineHeight: 26, color: ink },
  subtitle: { marginTop: 4, ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  metrics: { gap: 8, flexDirection: 'row' },
});
