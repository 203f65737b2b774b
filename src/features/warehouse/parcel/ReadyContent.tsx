/*
 * Lays out a parcel as a column of cards: its number and state, the photos, the facts, the
 * inspection summary and the buttons. It holds no state of its own: the chosen photo, the next
 * step and the message come in as props, and taps go back out through the callbacks. Whether the
 * parcel has arrived and whether a measurement is above zero decide which values appear and which
 * are replaced by a placeholder text.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { writeDate } from '@/core/rules/dates';
import { Card, CardList, GreenBox, LinkRow, SectionHead } from '@/features/warehouse/parcel/parcelParts';
import { ParcelStatus } from '@/features/warehouse/parcel/ParcelStatus';
import type { ParcelState } from '@/features/warehouse/parcel/parcelState';
import { warehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';
import { hasArrived } from '@/features/warehouse/records';
import { kilograms } from '@/core/rules/weight';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  item: WarehouseItem;
  /** The remaining days of free storage, or NaN if unknown. */
  days: number;
  /**
   * The fallback for the large picture, shown when there is no inspection photo at the chosen
   * index.
   */
  imageSource: Picture | { uri: string } | undefined;
  /**
   * Shown as an alert above the buttons, and left out when undefined.
   */
  message?: string;
  /** The index of the large photo. */
  activePhoto: number;
  /**
   * Gets the index of the tapped thumbnail, or 0 from the link that opens all photos.
   */
  onPhoto: (index: number) => void;
  /**
   * Passed on to the status block. Here its mayShip also decides whether the packing card appears.
   */
  state: ParcelState;
  /** What the customer can do now. */
  next?: { label: string; onPress: () => void };
  onSupport: () => void;
};

/** A parcel without problems: its details, its state, and a button for the next step. */
export function ReadyContent({ item, days, imageSource, message, state, next, activePhoto, onPhoto, onSupport }: Props) {
  const text = useTexts(warehouseItemCopy);
  // A weight or size of zero means not measured yet. The three lengths are multiplied to test them
  // at once: 30 × 20 × 10 is shown as it is, but 30 × 20 × 0 gives 0 and the line says that the
  // parcel is being measured.
  const { label, qc, weightGrams, lengthCm, widthCm, heightCm } = item;
  // Before arrival the received values mean nothing yet, so the card shows the expected quantity,
  // and the received date and the free storage are left out. With 3 pieces expected, the summary
  // reads 0/3 until the parcel is here, and then the received quantity over 3.
  const isHere = hasArrived(item);
  const { photoPaths: photos } = qc;
  // Undefined when the list is empty or the index is past its end, for example index 2 with two
  // photos after a reload. The large picture then uses imageSource, so the index needs no reset
  // when the photos change.
  const shown = photos[activePhoto];
  // The next step can appear twice with the same onPress: in the packing card, which needs
  // mayShip, and as the button at the bottom, which needs just a next step. A parcel that waits
  // for a confirmation therefore has the button alone. The thumbnails' keys contain the index
  // because the same path could occur twice. The sentence in the footer is empty before arrival,
  // but its Text stays, since its flex keeps the policy link at the right edge.
  return (
    <CardList>
      <Card>
        <View style={styles.summary}>
          <View style={styles.summaryText}>
            <Text style={styles.itemNo}>{item.itemNo}</Text>
            {isHere && <Text style={styles.small}>{text.receivedLine(longDate(item.receivedAt))}</Text>}
          </View>
          <View>
            <Text style={styles.pieces}>{text.pcs(isHere ? qc.receivedQuantity : qc.expectedQuantity)}</Text>
            <Text style={[styles.small, styles.right]}>{text.quantity}</Text>
          </View>
        </View>
        <ParcelStatus item={item} state={state} />
      </Card>

      <Card>
        <Image
          source={shown === undefined ? imageSource : resolveMediaSource(shown)}
          accessibilityLabel={label}
          contentFit="cover"
          style={styles.large}
        />
        {photos.length > 0 && (
          <View style={styles.thumbnails}>
            {photos.map((photo, index) => (
              <Pressable
                key={`${index}:${photo}`}
                role="button"
                aria-label={`${label} QC photo ${index + 1}`}
                aria-selected={index === activePhoto}
                onPress={() => onPhoto(index)}
                style={[styles.thumbnail, index === activePhoto && styles.active]}
              >
                <Image source={resolveMediaSource(photo)} contentFit="cover" style={styles.fill} />
              </Pressable>
            ))}
          </View>
        )}
      </Card>

      <Card style={styles.factsCard}>
        <Fact label={text.sourceOrder} value={item.sourceNo} />
        {item.trackingNo && item.trackingNo !== item.sourceNo && <Fact label={text.courierNo} value={item.trackingNo} />}
        <Fact label={text.source} value={item.sourceType === 'purchase' ? text.sourcePurchase : text.sourceForwarding} />
        <Fact label={text.category} value={item.category} />
        <Fact label={text.actualWeight} value={weightGrams > 0 ? `${kilograms(weightGrams)} kg` : text.measuring} />
        <Fact
          label={text.dimensions}
          value={lengthCm * widthCm * heightCm > 0 ? `${lengthCm} × ${widthCm} × ${heightCm} cm` : text.measuring}
        />
        {isHere && <Fact label={text.freeUntil} value={`${longDate(item.storageFreeUntil)} · ${text.daysLeft(days)}`} />}
      </Card>

      <Card>
        <View style={styles.qcHead}>
          <Text role="heading" style={styles.title}>
            {text.qcSummary}
          </Text>
          <Text style={styles.small}>{qc.exteriorResult === 'passed' ? text.passed : text.pending}</Text>
          <Text style={styles.counts}>{`${isHere ? qc.receivedQuantity : 0}/${qc.expectedQuantity}`}</Text>
        </View>
        {qc.issueNote ? <GreenBox>{qc.issueNote}</GreenBox> : null}
        {photos.length > 0 ? (
          <LinkRow icon="photo-library" label={text.viewPhotos} onPress={() => onPhoto(0)}>
            {`${text.viewPhotos} (${photos.length})`}
          </LinkRow>
        ) : (
          // the line above already says so if the whole inspection is pending
          qc.exteriorResult === 'passed' && <Text style={styles.small}>{text.pending}</Text>
        )}
      </Card>

      {state.mayShip && next && (
        <Card>
          <SectionHead title={text.packing} />
          <LinkRow icon="inventory-2" label={text.moreOptions} onPress={next.onPress} />
        </Card>
      )}

      {message && <GreenBox isAlert>{message}</GreenBox>}

      <View style={styles.actions}>
        <Pressable role="button" aria-label={text.supportTitle} onPress={onSupport} style={[styles.button, styles.support]}>
          <MaterialIcon name="support-agent" size={20} color={ink} />
          <Text style={styles.buttonText}>{text.supportTitle}</Text>
        </Pressable>
        {next && (
          <Pressable role="button" aria-label={next.label} onPress={next.onPress} style={[styles.button, styles.next]}>
            <MaterialIcon name="inventory-2" size={20} color={ink} />
            <Text style={styles.buttonText}>{next.label}</Text>
          </Pressable>
        )}
      </View>

      <View style={styles.footer}>
        <Text style={[styles.small, styles.safely]}>{isHere && text.safely}</Text>
        <Pressable role="link" hitSlop={12} onPress={() => openPage('/help-center')}>
          <Text style={styles.policy}>{text.policy}</Text>
        </Pressable>
      </View>
    </CardList>
  );
}

/** These dates are in English in both languages. */
const longDate = (date: string) => writeDate(date, 'Jul 6, 2026', 'en') || '—';

/**
 * One line of the facts card. The value is plain text, so callers put in the units and any
 * placeholder before they pass it.
 */
const Fact = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.fact}>
    <Text style={styles.factLabel}>{label}</Text>
    <Text style={styles.factValue}>{value}</Text>
  </View>
);

/**
 * Must stay above the styles, which read these colours as soon as the module loads. The component
 * above reads them when it renders, which is later, so it can stand before them.
 */
const { ink, muted, canvas, border, accent, surface } = warehouseColors;

/**
 * Each thumbnail has its border of 2 from the start, in the surface colour, so choosing one
 * changes the colour and moves nothing. The facts card has no gap, because each fact brings its
 * own padding and top line. The large picture keeps its 4:3 shape at any width: 320 wide gives 240
 * high. In the row of buttons, the next step grows into the space that support leaves.
 */
const styles = StyleSheet.create({
  summary: { gap: 12, flexDirection: 'row', justifyContent: 'space-between' },
  summaryText: { flex: 1 },
  itemNo: { ...warehouseFonts.bold, fontSize: 20, lineHeight: 28, color: ink },
  small: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: muted },
  right: { textAlign: 'right' },
  pieces: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 28, color: ink, textAlign: 'right' },
  large: { width: '100%', aspectRatio: 4 / 3, borderRadius: 8, backgroundColor: canvas },
  thumbnails: { gap: 8, flexDirection: 'row' },
  // a single photo must not fill the row
  thumbnail: { flex: 1, maxWidth: 96, aspectRatio: 1, overflow: 'hidden', borderWidth: 2, borderColor: surface, borderRadius: 8 },
  active: { borderColor: accent },
  fill: { width: '100%', height: '100%', backgroundColor: canvas },
  factsCard: { paddingVertical: 4, gap: 0 },
  fact: {
    paddingVertical: 12,
    columnGap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderTopWidth: 1,
    borderTopColor: canvas,
  },
  factLabel: { flexShrink: 1, ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: muted },
  // moves below its label in large text
  factValue: {
    flex: 1,
    minWidth: '50%',
    ...warehouseFonts.semibold,
    fontSize: 13,
    lineHeight: 18,
    color: ink,
    textAlign: 'right',
  },
  qcHead: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  title: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  counts: { flex: 1, minWidth: '15%', ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink, textAlign: 'right' },
  actions: { gap: 8, flexDirection: 'row' },
  button: {
    minHeight: 50,
    paddingVertical: 8,
    paddingHorizontal: 12,
    gap: 8,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  support: { borderWidth: 1, borderColor: border, backgroundColor: surface },
  next: { flexGrow: 1, backgroundColor: accent },
  buttonText: { flexShrink: 1, ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  footer: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  safely: { flex: 1 },
  policy: { ...warehouseFonts.medium, fontSize: 12, lineHeight: 17, color: ink, textDecorationLine: 'underline' },
});
