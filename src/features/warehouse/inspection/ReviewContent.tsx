/*
 * Lays out the inspection result of one item as a page, from its quantities and photos to the
 * checklist and the possible decisions. It keeps no state: what it shows is derived from the props
 * and the translated copy. Accepting and opening a photo are handed to the caller, while the
 * support decision opens its page directly. The item's status decides whether accepting is offered
 * at all; support is offered in every status.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { categoryTitle, checklistOf } from '@/features/warehouse/inspection/checklist';
import { CheckRow, Decision, Stat } from '@/features/warehouse/inspection/inspectionParts';
import { Badge, Card, CardList, GreenBox, PageHead, SectionHead } from '@/features/warehouse/parcel/parcelParts';
import { warehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';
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
   * Used twice, large at the top and small beside the issue note. It is hidden from screen readers
   * both times because the text next to it says what matters. Without a picture, the box keeps its
   * canvas background.
   */
  imageSource: Picture | { uri: string } | undefined;
  /**
   * Appears as an alert right above the decisions. An undefined or empty message leaves no box
   * behind.
   */
  message?: string;
  /**
   * Disables only the accept decision. The photos and the support decision stay usable while a
   * request runs.
   */
  busy: boolean;
  /**
   * Can be called only while the status is `qc_issue`. An item with `restricted_item` gets the
   * support decision alone.
   */
  onAccept: () => void;
  /**
   * The index counts from 0 in `item.qc.photoPaths`, without any filtering, so the caller must
   * look it up in the same list. The visible numbers are one higher: index 0 is captioned "QC 1".
   */
  onPhoto: (index: number) => void;
};

/** A parcel with a problem or with restricted goods, and what the customer can do about it. */
export function ReviewContent({ item, days, imageSource, message, busy, onAccept, onPhoto }: Props) {
  // The same copy is passed on to `checklistOf`, so the checklist is written in the same language
  // as the rest of the page.
  const text = useTexts(warehouseItemCopy);
  // `status` is read in two places: it picks the badge beside the issue note and decides whether
  // the accept decision is there.
  const { label, qc, status } = item;
  // Shared by the head of the photo section and the issue card, so both show the same count.
  const photoCount = text.photoCount(qc.photoPaths.length);
  // Positive if too many pieces arrived, negative if some are missing. With 3 expected, 5 received
  // gives 2, written as "+2", and 2 received gives "-1", where the number brings its own sign.
  // Only 0 is shown without an alert.
  const difference = qc.receivedQuantity - qc.expectedQuantity;
  // The key of each photo contains its index as well as its path, so a path that occurs twice
  // still gives unique keys.
  return (
    <CardList>
      <PageHead eyebrow={text.reviewEyebrow} title={text.reviewTitle} />

      <Card style={styles.row}>
        <Image aria-hidden source={imageSource} contentFit="cover" style={styles.picture} />
        <View style={styles.facts}>
          <View style={styles.titleRow}>
            <Text numberOfLines={2} style={styles.title}>
              {label}
            </Text>
            <Badge color={description} style={styles.number}>
              {item.itemNo}
            </Badge>
          </View>
          <Text style={styles.fact}>{`${text.category}: ${categoryTitle(item.category)}`}</Text>
          <Text style={styles.fact}>{`${text.fromOrder}: ${item.sourceNo}`}</Text>
          <View style={styles.badge}>
            <MaterialIcon name="check" size={14} color={warehouseColors.success} />
            <Text style={styles.badgeText}>{text.qcComplete}</Text>
          </View>
        </View>
      </Card>

      <Card style={styles.stats}>
        <Stat label={text.expected} value={String(qc.expectedQuantity)} />
        <View style={styles.divider} />
        <Stat label={text.received} value={String(qc.receivedQuantity)} />
        <View style={styles.divider} />
        <Stat label={text.difference} value={difference > 0 ? `+${difference}` : String(difference)} alert={difference !== 0} />
      </Card>

      <Card>
        <SectionHead title={text.photos} meta={`${photoCount} ›`} />
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="handled"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.photos}
        >
          {qc.photoPaths.map((photo, index) => (
            <Pressable
              key={`${index}:${photo}`}
              role="button"
              aria-label={`Open QC photo ${index + 1}`}
              onPress={() => onPhoto(index)}
            >
              <Image
                source={resolveMediaSource(photo)}
                accessibilityLabel={`${label} QC photo ${index + 1}`}
                contentFit="cover"
                style={styles.photo}
              />
              <Text style={styles.caption}>{`QC ${index + 1}`}</Text>
            </Pressable>
          ))}
        </ScrollView>
      </Card>

      <Card>
        <SectionHead title={text.checklist} />
        {checklistOf(item, days, text).map((row) => (
          <CheckRow key={row.label} {...row} />
        ))}
      </Card>

      {qc.issueNote ? (
        <Card style={styles.row}>
          <Image aria-hidden source={imageSource} contentFit="cover" style={styles.smallPicture} />
          <View style={styles.facts}>
            <Text style={styles.title}>{qc.issueNote}</Text>
            <Text style={styles.fact}>{text.reviewedBy}</Text>
            <View style={styles.tagRow}>
              <Badge background={accent}>{status === 'restricted_item' ? text.restricted : text.qcIssue}</Badge>
              <Text style={styles.fact}>{photoCount}</Text>
            </View>
          </View>
        </Card>
      ) : null}

      {message && <GreenBox isAlert>{message}</GreenBox>}

      <Card>
        <SectionHead title={text.decision} />
        {status === 'qc_issue' && (
          <Decision
            tone="accept"
            icon="check-circle"
            title={text.acceptTitle}
            description={text.acceptDesc}
            disabled={busy}
            onPress={onAccept}
          />
        )}
        <Decision
          icon="support-agent"
          title={text.supportTitle}
          description={text.supportDesc}
          onPress={() => openPage('/warehouse/support')}
        />
      </Card>
    </CardList>
  );
}

/**
 * `description` is a colour here, for the item number and the small facts. The `description` of a
 * `Decision` is a text.
 */
const { ink, muted, canvas, border, description, success, accent } = warehouseColors;

/**
 * `facts` and `title` take the space that is left in their row, so long names wrap instead of
 * pushing past the edge. `number` is limited to 45% so that a long item number leaves room for the
 * title. `divider` has only a width, since its height comes from being stretched in the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  picture: { width: 88, height: 88, borderRadius: 8, backgroundColor: canvas },
  smallPicture: { width: 56, height: 56, borderRadius: 8, backgroundColor: canvas },
  facts: { flex: 1, gap: 4 },
  titleRow: { gap: 8, flexDirection: 'row', alignItems: 'flex-start' },
  title: { flex: 1, ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  number: { maxWidth: '45%' },
  fact: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: description },
  badge: { gap: 4, flexDirection: 'row', alignItems: 'center' },
  badgeText: { ...warehouseFonts.medium, fontSize: 12, lineHeight: 17, color: success },
  stats: { flexDirection: 'row' },
  divider: { width: 1, backgroundColor: border },
  photos: { gap: 8 },
  photo: { width: 88, height: 88, borderRadius: 8, backgroundColor: canvas },
  caption: { marginTop: 4, ...warehouseFonts.regular, fontSize: 11, lineHeight: 15, color: muted, textAlign: 'center' },
  tagRow: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
