/*
 * Turns the computed state of a parcel into a badge, a deadline and, while its attributes are
 * under review, a way to reach support. A parcel with a disposition gets the notice with its
 * reason and nothing else. The screen for parcels without problems and the one with the
 * inspection's questions both show this block.
 */
import { StyleSheet, Text } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { writeDate } from '@/core/rules/dates';
import { openSupport } from '@/features/help/helpParts';
import { DestroyedNotice } from '@/features/warehouse/DestroyedNotice';
import { rowStatusLabels } from '@/features/warehouse/home/rowStatus';
import { Badge, LinkRow } from '@/features/warehouse/parcel/parcelParts';
import type { ParcelState } from '@/features/warehouse/parcel/parcelState';
import { warehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';
import { retailItemStatusLabels } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { storageTexts } from '@/features/warehouse/sheets/storageTexts';
import { useLanguage } from '@/ui/hooks/useTexts';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = { item: Pick<WarehouseItem, 'disposition' | 'attributeCodesResolved'>; state: ParcelState };

/** Whether a parcel can be shipped. If not, why, and until when the customer must decide. */
export function ParcelStatus({ item: { disposition, attributeCodesResolved }, state }: Props) {
  const language = useLanguage();
  const text = warehouseItemCopy[language];
  // Both language lookups stay above this return, because React needs the same hooks to run on
  // each render.
  if (disposition) {
    return <DestroyedNotice>{`${disposition.reason.trim()} ${warehouseCopy[language].cannotShip}`}</DestroyedNotice>;
  }
  const { mayShip, status = '', isOverLimit, toConfirm } = state;
  // An explicit false is needed here; a missing value doesn't count as a review.
  const isUnderReview = attributeCodesResolved === false;
  // The row labels are spread last, so they win where both tables have the same key.
  const labels: Record<string, string | undefined> = { ...retailItemStatusLabels[language], ...rowStatusLabels[language] };
  // The storage limit goes before the status. A status without a label, such as the empty default,
  // gives undefined, and the badge then falls back to the general label or, during a review, is
  // left out.
  const reason = isOverLimit ? storageTexts[language].limitReached : labels[status];
  // the sentence about the review says more than that the reason isn't known
  const label = mayShip ? text.ready : (reason ?? (isUnderReview ? undefined : labels.other));
  const deadline = writeDate(toConfirm?.fulfillment.decisionDeadlineAt ?? '', 'Jul 6, 4:05 PM', language);
  return (
    <>
      {label && (
        <Badge {...(mayShip && { color: surface, background: success })} style={styles.badge}>
          {label}
        </Badge>
      )}
      {deadline !== '' && <Text style={styles.small}>{text.decideBy(deadline)}</Text>}
      {isUnderReview && (
        <>
          <Text style={styles.small}>{labels.review}</Text>
          <LinkRow icon="support-agent" label={warehouseCopy[language].support} onPress={openSupport} />
        </>
      )}
    </>
  );
}

const { muted, surface, success } = warehouseColors;

const styles = StyleSheet.create({
  badge: { alignSelf: 'flex-start' },
  small: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: muted },
});
