/*
 * Draws one column per label, with a numbered circle, the label below it and a dashed line to the
 * next column. It keeps no state: `current` alone decides the colors.
 */
import { StyleSheet, Text, View } from 'react-native';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/** The numbered steps of a checkout. `current` starts at 0. */
export function ShipmentProgress({ labels, current }: { labels: string[]; current: number }) {
  // With three labels and `current` at 1, circles 1 and 2 are highlighted, but only the second
  // label is dark. Lines follow the first two columns, and the last has none. The labels are also
  // the keys, so they must differ from each other.
  return (
    <View style={styles.bar}>
      {labels.map((label, index) => (
        <View key={label} style={styles.step}>
          {index < labels.length - 1 && <View style={styles.connector} />}
          <View style={[styles.circle, index <= current && styles.reached]}>
            <Text allowFontScaling={false} style={[styles.number, index <= current && styles.reachedNumber]}>
              {index + 1}
            </Text>
          </View>
          <Text maxFontSizeMultiplier={1.3} style={[styles.label, index === current && styles.currentLabel]}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * The line starts at 65% of its column and is 70% wide, so it ends 35% into the next one. For
 * columns of 100, it runs from 65 to 135, between circles that end at 61 and start at 139. Its
 * `top` of 11 is half the circle's height.
 */
const styles = StyleSheet.create({
  bar: {
    minHeight: 88,
    flexShrink: 0,
    paddingVertical: 12,
    flexDirection: 'row',
    borderTopWidth: 8,
    borderBottomWidth: 8,
    borderColor: colors.canvas,
    backgroundColor: colors.surface,
  },
  step: { flex: 1, gap: 4, alignItems: 'center' },
  connector: {
    position: 'absolute',
    top: 11,
    left: '65%',
    width: '70%',
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#B0B0B0',
  },
  circle: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: colors.muted,
  },
  reached: { backgroundColor: colors.accent },
  number: { ...fonts.semibold, fontSize: 12, lineHeight: 18, color: colors.surface },
  reachedNumber: { color: colors.ink },
  label: { ...fonts.regular, fontSize: 10, lineHeight: 14, color: colors.muted, textAlign: 'center' },
  currentLabel: { color: colors.ink },
});
