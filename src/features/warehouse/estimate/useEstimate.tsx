/*
 * Connects the estimate to the shared loading hook and shows its failures. The sheet and the
 * summary both use the two parts together: the hook gives a Loadable, and the component reads the
 * error and the retry from it.
 */
import type { PackageEstimate } from '@/core/contracts/warehouse';
import { TOO_MANY_PARCELS } from '@/features/warehouse/estimate/estimateRows';
import { estimateTexts } from '@/features/warehouse/estimate/facts';
import { SheetLink } from '@/features/warehouse/sheets/sheetParts';
import { type Loadable, useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';

export type EstimateSource = {
  /** The keys of the rows. When they change, the estimate loads again. */
  selection: readonly string[];
  loadEstimate(): Promise<PackageEstimate>;
};

/**
 * The selection is a part of the key, so each set of rows has its own estimate. loadEstimate is
 * not, so it must load the estimate for exactly this selection.
 */
export const useEstimate = ({ selection, loadEstimate }: EstimateSource) =>
  useLoad(['package estimate', selection], loadEstimate, { clearOnReload: true });

/** Shows an error dialog and a button to try again. */
export function EstimateFailure({ of, retry }: { of: Loadable<PackageEstimate>; retry: string }) {
  const text = useTexts(estimateTexts);
  // Too many parcels get their own message and no retry link, because trying again with the same
  // selection would not help. The user has to deselect some first.
  const isTooLarge = of.error instanceof Error && of.error.message === TOO_MANY_PARCELS;
  return (
    <>
      <ShipmentErrorDialog message={of.failed ? (isTooLarge ? text.tooMany : text.failed) : ''} />
      {of.failed && !isTooLarge && <SheetLink label={retry} accessibilityLabel={text.retryEstimate} onPress={of.retry} />}
    </>
  );
}
