import { StyleSheet, Text } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { writeDate } from '@/core/rules/dates';
import { DestroyedNotice } from '@/features/warehouse/DestroyedNotice';
import { rowStatusLabels } from '@/features/warehouse/home/rowStatus';
import { Badge } from '@/features/warehouse/parcel/parcelParts';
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
  if (disposition) {
    return <DestroyedNotice>{`${disposition.reason.trim()} ${warehouseCopy[language].cannotShip}`}</DestroyedNotice>;
  }
  const { mayShip, status = 'other', isOverLimit, toConfirm } = state;
  const labels: Record<string, string | undefined> = { ...retailItemStatusLabels[language], ...rowStatusLabels[language] };
  const reason = isOverLimit ? storageTexts[language].limitReached : (labels[status] ?? rowStatusLabels[language].other);
  const deadline = writeDate(toConfirm?.fulfillment.decisionDeadlineAt ?? '', 'Jul 6, 4:05 PM', language);
  return (
    <>
      <Badge {...(mayShip && { color: surface, background: success })} style={styles.badge}>
        {mayShip ? text.ready : reason}
      </Badge>
      {deadline !== '' && <Text style={styles.small}>{text.decideBy(deadline)}</Text>}
      {attributeCodesResolved === false && <Text style={styles.small}>{rowStatusLabels[language].review}</Text>}
    </>
  );
}

const { muted, surface, success } = warehouseColors;

const styles = StyleSheet.create({
  badge: { alignSelf: 'flex-start' },
  small: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: muted },
});
