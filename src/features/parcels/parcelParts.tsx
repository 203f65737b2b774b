/*
 * Draws the small parts that show a parcel: a route with its price, a status pill, a row with a
 * label and a value, and a list of packaging services. They hold no state and handle no touch;
 * everything comes in through props. The route card and its spoken text share the same helpers for
 * price and days, so that both say the same.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { Consolidation, ShipmentQuote, ShipmentRoute } from '@/core/contracts/shipping';
import { routePrice } from '@/features/parcels/parcelFacts';
import { kilograms } from '@/core/rules/weight';
import { FittedText } from '@/platform/fittedText';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';

/** A route with its price, or why it can't carry the parcel. The caller makes it a control. */
export function FreightRouteCard({ route }: { route: ShipmentRoute }) {
  // A route that isn't eligible is drawn from its id and reason alone. The early return also
  // narrows the type, so that the code below can read route.quote.
  if (!route.eligible) {
    return (
      <View style={styles.route}>
        <View style={styles.row}>
          <Text style={[styles.strong, styles.grow]}>{route.routeId}</Text>
          <Text style={styles.unavailable}>Unavailable</Text>
        </View>
        <Text style={styles.muted}>{route.reason}</Text>
      </View>
    );
  }
  const { routeName, chargeableWeightGrams } = route.quote;
  // The comparison gives false for a weight of 0, and the filter below removes it. With 5 to 8
  // days and no weight, facts is "5–8 days" without a dot. With neither, it is empty and its line
  // isn't drawn.
  const weight = chargeableWeightGrams > 0 && `${kilograms(chargeableWeightGrams)} kg chargeable`;
  const facts = [daysOf(route.quote), weight].filter(Boolean).join(' · ');
  return (
    <View style={styles.route}>
      <View style={styles.row}>
        <MaterialIcon name="flight-takeoff" size={18} color={colors.secondary} />
        <Text style={[styles.strong, styles.grow]}>{routeName}</Text>
        <FittedText style={[styles.strong, styles.price]}>{priceOf(route.quote)}</FittedText>
      </View>
      {facts !== '' && <Text style={styles.muted}>{facts}</Text>}
    </View>
  );
}

/**
 * A quote without a currency shows a dash, because an amount alone would not say what it costs. An
 * amount of 0 with a currency is still shown as a price.
 */
const priceOf = ({ currency, payableMinor }: ShipmentQuote) => (currency ? routePrice(payableMinor, currency) : '—');
/** The shop's own shipping service names neither days nor a weight. */
const daysOf = ({ etaDays }: ShipmentQuote) => etaDays.maximum > 0 && `${etaDays.minimum}–${etaDays.maximum} days`;

/** The facts of this card, for the button around it. */
export const spokenRoute = (route: ShipmentRoute): string =>
  route.eligible ? [route.quote.routeName, priceOf(route.quote), daysOf(route.quote)].filter(Boolean).join(', ') : route.reason;

/** "awaiting_payment" reads "Awaiting payment", unless there is a better label. */
export function StatusPill({ status, label }: { status: Consolidation['status']; label?: string }) {
  // A status without an entry in TONES, such as "quoted" or "in_transit", gets the neutral info
  // colors, so a new status needs no change here.
  const tone = TONES.get(status) ?? { color: colors.info, backgroundColor: colors.infoSoft };
  const words = status.replaceAll('_', ' ');
  // An empty label counts as none, so the pill falls back to the status: "in_transit" becomes "In
  // transit".
  return <Text style={[styles.pill, tone]}>{label || words.charAt(0).toUpperCase() + words.slice(1)}</Text>;
}

const DANGER = { color: colors.danger, backgroundColor: colors.dangerSoft };
/**
 * The keys are typed as statuses, so the type check rejects a misspelled one. Without that it
 * would silently get the info colors.
 */
const TONES = new Map<Consolidation['status'], { color: string; backgroundColor: string }>([
  ['delivered', { color: colors.success, backgroundColor: colors.successSoft }],
  ['exception', DANGER],
  ['cancelled', DANGER],
  ['awaiting_payment', { color: colors.warning, backgroundColor: colors.warningSoft }],
]);

/**
 * The value takes the rest of the row, aligned right. If less than 35% of the width is left for
 * it, it wraps below the label.
 */
export const DetailRow = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.detail}>
    <Text style={[styles.muted, styles.label]}>{label}</Text>
    <Text style={[styles.text, styles.value]}>{value}</Text>
  </View>
);

/**
 * Each label is also the React key of its chip, so the labels in one list have to differ.
 */
export const PackagingSummary = ({ value }: { value: string[] }) => (
  <View style={styles.chips}>
    {value.map((label) => (
      <View key={label} style={styles.chip}>
        <MaterialIcon name="check" size={14} color={colors.success} />
        <Text style={styles.text}>{label}</Text>
      </View>
    ))}
  </View>
);

/**
 * The rows wrap instead of cutting text off. In a route, the name claims at least 60% of the
 * width; a price that doesn't fit beside it moves to the next line, where the automatic left
 * margin keeps it at the right edge. The pill hides its overflow because iOS otherwise paints the
 * background of a text past its rounded corners.
 */
const styles = StyleSheet.create({
  route: { flex: 1, gap: 4 },
  row: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  // the price moves below a name in large text
  grow: { flex: 1, minWidth: '60%' },
  price: { flexShrink: 1, marginLeft: 'auto' },
  strong: { ...velmoraTypography.body, fontWeight: '700', color: colors.ink },
  text: { ...velmoraTypography.body, color: colors.ink },
  muted: { fontSize: 12, lineHeight: 18, color: colors.secondary },
  label: { flexShrink: 1 },
  unavailable: { ...velmoraTypography.label, fontWeight: '700', color: colors.danger },
  pill: {
    ...velmoraTypography.label,
    flexShrink: 1,
    overflow: 'hidden',
    paddingVertical: 4,
    paddingHorizontal: 10,
    fontWeight: '700',
    borderRadius: velmoraRadius.full,
  },
  detail: {
    minHeight: 24,
    columnGap: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
  },
  value: { flex: 1, minWidth: '35%', textAlign: 'right' },
  chips: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  chip: {
    minHeight: 32,
    paddingHorizontal: 10,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: colors.successSoft,
  },
});
