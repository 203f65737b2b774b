/*
 * Draws the ticket layout that the carrier cards fill with their own price, button and notice.
 * `factsOf` supplies the route's tag, weight, tax and description, whether or not the route is
 * eligible, and the parts read from that instead of from the quote directly. `eligible` decides
 * the wording when a fact is missing. From top to bottom come the strip, carrier, tags, transit
 * and weight, notice, dashed cut, the caller's children and a fold-out. The only state is whether
 * that fold-out is open, kept separately for each card.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentRoute } from '@/core/contracts/shipping';
import { type Language, texts } from '@/core/rules/texts';
import { factsOf, packagingLabel, routeNameOf, routeTexts, transitDays } from '@/features/shipment/routes/routeTexts';
import { kilograms } from '@/core/rules/weight';
import { Image } from '@/platform/image';
import { carrierAssets, shipmentCarrierLogos } from '@/ui/assets/carriers';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { ShipmentLink } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  route: ShipmentRoute;
  /**
   * Counts from 0, but the strip shows it from 1 with at least two digits: 0 becomes "01" and 11
   * becomes "12".
   */
  index: number;
  packagingType: string;
  isHighlighted?: boolean;
  /**
   * Stands above the dashed cut, while `children` stand below it.
   */
  notice?: ReactNode;
  /**
   * False removes the whole fold-out, and with it `moreDetails` and the link that calls
   * `onDetails`.
   */
  hasDetails?: boolean;
  /**
   * Rendered between the route's description and the details link, and only while the fold-out is
   * open.
   */
  moreDetails?: ReactNode;
  /** The price and the button. */
  children: ReactNode;
  onDetails(): void;
};

/** A route as a ticket: who carries the parcel, how, how fast and for how much. */
export function CardFrame({ route, index, packagingType, notice, hasDetails = true, children, ...props }: Props) {
  const text = useTexts(TEXTS);
  const { chargeableWeight, pendingTransit } = useTexts(routeTexts);
  const facts = factsOf(route);
  const days = transitDays(facts);
  // The 0 stands in for a missing weight. An eligible route shows its weight even when it is 0,
  // but a route that isn't eligible shows a dash unless the weight is above 0.
  const { chargeableWeightGrams: weight = 0, tag } = facts;
  // Shown when there are no transit days. An eligible route has a quote, so its time is only
  // pending; the other kind needs a quote first.
  const noDays = route.eligible ? pendingTransit : text.quoteRequired;
  return (
    <View testID={`shipment-route-${route.routeId}`} style={styles.card}>
      <View style={[styles.top, props.isHighlighted && styles.highlighted]}>
        <Image aria-hidden source={carrierAssets.plane} contentFit="contain" style={styles.plane} />
        <Text numberOfLines={1} style={[styles.topText, s.grow]}>
          {(tag || (route.eligible ? text.international : text.option)).toUpperCase()}
        </Text>
        <Text style={styles.topText}>{`${text.number} ${String(index + 1).padStart(2, '0')}`}</Text>
      </View>
      <Brand route={route} />
      <Tags route={route} packagingType={packagingType} />
      <View style={styles.facts}>
        <View style={s.grow}>
          <Text style={s.muted}>{text.transit}</Text>
          <Text style={s.strong}>{days ? `${days} ${text.days}` : noDays}</Text>
        </View>
        <View style={styles.right}>
          <Text style={s.muted}>{chargeableWeight}</Text>
          <Text style={s.strong}>{route.eligible || weight > 0 ? `${kilograms(weight)} kg` : '—'}</Text>
        </View>
      </View>
      {notice}
      <View aria-hidden style={styles.cut}>
        <View style={[styles.notch, styles.leftNotch]} />
        <View style={styles.dashes} />
        <View style={[styles.notch, styles.rightNotch]} />
      </View>
      {children}
      {hasDetails && (
        <FoldOut description={facts.description} onDetails={props.onDetails}>
          {props.moreDetails}
        </FoldOut>
      )}
    </View>
  );
}

function Brand({ route }: Pick<Props, 'route'>) {
  const { carrierName, channelDetails } = factsOf(route);
  // `||` also skips an empty `carrierName`, so the channel's carrier name can take its place.
  const carrier = carrierName || channelDetails?.carrierName;
  // Looked up by the trimmed, lower-case name, so " DHL " is searched as "dhl". Without a match
  // the logo is left out and the text takes the whole row.
  const logo = shipmentCarrierLogos.get(carrier?.trim().toLowerCase() ?? '');
  const name = routeNameOf(route);
  // Only a route that isn't eligible has the carrier cut from its name; an eligible one keeps its
  // full name on the second line. If nothing remains after the cut, the second line is dropped.
  const detail = carrier && !route.eligible ? withoutCarrier(name, carrier) : name;
  return (
    <View style={styles.brand}>
      {logo && <Image aria-hidden source={logo} contentFit="contain" style={styles.logo} />}
      <View style={s.grow}>
        <Text style={s.title}>{carrier || name}</Text>
        {carrier && detail ? <Text style={s.muted}>{detail}</Text> : null}
      </View>
    </View>
  );
}

/** "DHL · Economy" becomes "Economy", because the carrier's name stands above it. */
const withoutCarrier = (name: string, carrier: string) =>
  name.toLowerCase().startsWith(carrier.toLowerCase()) ? name.slice(carrier.length).replace(/^[\s·-]+/, '') : name;

function Tags({ route, packagingType }: Pick<Props, 'route' | 'packagingType'>) {
  const language = useLanguage();
  const { tag, tax } = factsOf(route);
  const transport = transportTag(tag, language);
  // The mode comes from the quote's data. Looking it up in a Map finds only the listed keys,
  // whereas plain indexing would also find inherited members such as "constructor". A mode that
  // isn't listed gives undefined, and so no tag.
  const duties = new Map(Object.entries(TEXTS[language].duties)).get(tax?.mode ?? '');
  // Unknown labels drop out here. `transport` keeps its own variable because the icon below goes
  // to the tag whose text equals it.
  const tags = [transport, packagingLabel(packagingType, language), duties].filter((label): label is string => Boolean(label));
  // Without this, a route with no tags would still take up the margin of an empty row.
  if (tags.length === 0) return null;
  return (
    <View style={styles.tags}>
      <View style={styles.lines}>
        {tags.map((label) => (
          <View key={label} style={styles.tag}>
            {label === transport && (
              <Image
                aria-hidden
                source={carrierAssets.plane}
                tintColor={colors.description}
                contentFit="contain"
                style={styles.plane}
              />
            )}
            <Text style={s.muted}>{label}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/** The filter reads whole words, in both languages. The card is less strict, so "AIRMAIL" is air mail here. */
function transportTag(tag = '', language: Language): string | undefined {
  // The order of the tests matters: "Express Air" matches both of the first two and must count as
  // express. A missing tag becomes an empty string, matches none of them and yields undefined.
  const { express, air, ocean } = routeTexts[language].transports;
  if (/express/i.test(tag)) return express;
  if (/air/i.test(tag)) return air;
  return /ocean|sea/i.test(tag) ? ocean : undefined;
}

/**
 * The content is mounted only while open, so any state inside `children` is lost when the customer
 * folds it up.
 */
function FoldOut({ description, onDetails, children }: { description?: string; onDetails(): void; children: ReactNode }) {
  const text = useTexts(TEXTS);
  const [isOpen, setOpen] = useState(false);
  return (
    <View style={styles.foldOut}>
      <Pressable
        role="button"
        aria-label={text.information}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={s.link}
      >
        <Text style={[s.smallBody, s.grow]}>{text.information}</Text>
        <Text style={s.strong}>{isOpen ? '−' : '+'}</Text>
      </Pressable>
      {isOpen && (
        <View style={styles.open}>
          {description ? <Text style={s.smallBody}>{description}</Text> : null}
          {children}
          <ShipmentLink title={text.details} onPress={onDetails} />
        </View>
      )}
    </View>
  );
}

/**
 * The entries of `duties` are objects, one for each language. Their keys are compared exactly with
 * the quote's tax mode, so both languages need the same keys in the same upper case.
 */
const TEXTS = texts({
  international: ['International shipping', '国际运输'],
  option: ['Shipping option', '运输方案'],
  number: ['OPTION', '方案'],
  duties: [
    { DAP: 'Duties & taxes excluded', DDP: 'Duties & taxes included' },
    { DAP: '不含关税和税费', DDP: '含关税和税费' },
  ],
  transit: ['Transit · estimate', '预计时效'],
  days: ['business days', '天'],
  quoteRequired: ['Quote required', '需确认报价'],
  information: ['Rates & service information', '费用及服务详情'],
  details: ['View route details', '查看完整线路详情'],
});

/**
 * Diameter of the round notches at both ends of the cut. Each is shifted out by half, 7, and the
 * card's hidden overflow clips that half, leaving a semicircle. The dashes start 14 from the edge,
 * which leaves a gap of 7 beside each notch.
 */
const NOTCH = 14;

/**
 * The -9 in `lines` is the tag's left border of 1 plus its left padding of 8. If either changes,
 * the margin must follow, or the first tag no longer lines up with the card's other content.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderWidth: 1, borderColor: colors.border, borderRadius: 12, backgroundColor: colors.surface },
  top: {
    minHeight: 32,
    paddingHorizontal: 14,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.canvas,
  },
  highlighted: { backgroundColor: colors.accent },
  topText: { ...fonts.semibold, fontSize: 11, lineHeight: 16, color: colors.ink },
  plane: { width: 14, height: 14 },
  brand: { padding: 14, paddingBottom: 8, gap: 12, flexDirection: 'row', alignItems: 'center' },
  logo: { width: 46, height: 40 },
  // cuts off the border of the first tag on each line
  tags: { marginHorizontal: 14, marginBottom: 8, overflow: 'hidden' },
  lines: { marginLeft: -9, rowGap: 4, flexDirection: 'row', flexWrap: 'wrap' },
  tag: {
    marginRight: 8,
    paddingLeft: 8,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    borderLeftWidth: 1,
    borderLeftColor: colors.border,
  },
  facts: { paddingHorizontal: 14, paddingVertical: 8, gap: 12, flexDirection: 'row' },
  right: { alignItems: 'flex-end' },
  cut: { height: NOTCH, flexDirection: 'row', alignItems: 'center' },
  dashes: { flex: 1, marginHorizontal: NOTCH, borderTopWidth: 1, borderStyle: 'dashed', borderColor: colors.border },
  notch: {
    position: 'absolute',
    width: NOTCH,
    height: NOTCH,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: NOTCH / 2,
    backgroundColor: colors.surface,
  },
  leftNotch: { left: -NOTCH / 2 },
  rightNotch: { right: -NOTCH / 2 },
  foldOut: { marginHorizontal: 14, borderTopWidth: 1, borderTopColor: colors.border },
  open: { paddingBottom: 8, gap: 8 },
});
