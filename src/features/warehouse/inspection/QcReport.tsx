/*
 * Renders one inspection report as a card: a title and a result for each line, then the parcel's
 * measurements and the photos. The lines carry only item ids, so their titles are looked up in the
 * review's items. Tapping a photo is passed on to the caller, which owns the viewer.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { QcInspectionReport, QcReview } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { RoundPhotos } from '@/features/warehouse/inspection/RoundPhotos';
import { lineTitle } from '@/features/warehouse/inspection/rounds';
import { Card, SectionHead } from '@/features/warehouse/parcel/parcelParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  report: QcInspectionReport;
  /**
   * Used only for titles. Quantities and outcomes come from the report.
   */
  items: QcReview['items'];
  photos: string[];
  onView: (images: string[], index: number) => void;
};

/** The quantities, measurements and photos of the inspection. */
export function QcReport({ report, items, photos, onView }: Props) {
  const text = useTexts(TEXTS);
  // A normal line reads "Received 2 · No issue"; any other outcome reads "Issue" with its reason
  // code, or "Issue" alone without one. The index is part of the key, so two lines may name the
  // same item.
  const { items: lines, measurement } = report.inspection;
  const { weightKg, lengthCm, widthCm, heightCm } = measurement;
  return (
    <Card>
      <SectionHead title={text.title} />
      {lines.map(({ parcelItemId, actualQuantity, outcome, reasonCode }, index) => (
        <View key={`${index}:${parcelItemId}`}>
          <Text style={styles.title}>{lineTitle(items, parcelItemId)}</Text>
          <Text style={styles.fact}>
            {`${text.received(Number(actualQuantity))} · ${outcome === 'NORMAL' ? text.fine : `${text.issue} ${reasonCode ?? ''}`.trim()}`}
          </Text>
        </View>
      ))}
      <Text style={styles.fact}>{`${weightKg} kg · ${lengthCm} × ${widthCm} × ${heightCm} cm`}</Text>
      <RoundPhotos images={photos} onView={onView} label={text.photo} />
    </Card>
  );
}

/**
 * `received` is a function, so each language places the number itself.
 */
const TEXTS = texts({
  title: ['Inspection report', '质检报告'],
  received: [(count: number) => `Received ${count}`, (count) => `实收 ${count}`],
  fine: ['No issue', '正常'],
  issue: ['Issue', '异常'],
  photo: ['View report photo', '查看报告照片'],
});

const styles = StyleSheet.create({
  title: { ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: warehouseColors.ink },
  fact: { ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: warehouseColors.description },
});
