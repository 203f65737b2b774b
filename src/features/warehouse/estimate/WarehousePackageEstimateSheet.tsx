/*
 * Shows the package estimate in a sheet for the rows that the caller has selected. The shared hook
 * loads it, and the sheet shows a busy sign until there is either data or a failure. Data becomes
 * a list of facts with a sentence below it, and a failure goes to the shared error component.
 */
import { Text, View } from 'react-native';
import { estimateFacts, estimateTexts } from '@/features/warehouse/estimate/facts';
import { EstimateFailure, type EstimateSource, useEstimate } from '@/features/warehouse/estimate/useEstimate';
import { Busy, SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentFact } from '@/ui/shipment/controls';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

/** The estimated weight and size if the selected rows are packed together. */
export function WarehousePackageEstimateSheet({ onClose, ...source }: EstimateSource & { onClose(): void }) {
  const text = useTexts(estimateTexts);
  const estimate = useEstimate(source);
  // An empty selection still loads an estimate. The facts then come with a prompt to select items
  // instead of the explanation, and the sheet is lower.
  const isEmpty = source.selection.length === 0;
  return (
    <WarehouseDetailSheet
      title={text.title}
      actionLabel={text.done}
      closeLabel={text.close}
      height={isEmpty ? '63%' : '72%'}
      onClose={onClose}
    >
      <SheetBody>
        {!estimate.data && !estimate.failed && <Busy label={text.calculating} />}
        {estimate.data && (
          <>
            <View>
              {estimateFacts(estimate.data, text).map(([label, value]) => (
                <ShipmentFact key={label} label={label} value={value} />
              ))}
            </View>
            <Text style={sheet.quiet}>{isEmpty ? text.empty : text.explanation}</Text>
          </>
        )}
        <EstimateFailure of={estimate} retry={text.retry} />
      </SheetBody>
    </WarehouseDetailSheet>
  );
}
