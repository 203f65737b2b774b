/*
 * Chooses the one sheet that is open above the warehouse list and connects it to the repositories.
 * `sheet.name` decides the branch: the guide, the estimate and the confirmation come first with
 * their own data, and the rest share one row. Sheets get functions for loading, so the requests
 * are made by the sheets and not here. Closing goes back to the page through `onClose`, in some
 * cases followed by a reload or a new page.
 */
import { useStore } from 'zustand';
import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { WarehouseItemDetail } from '@/features/warehouse/detail/WarehouseItemDetail';
import { estimateRows } from '@/features/warehouse/estimate/estimateRows';
import { WarehousePackageEstimateSheet } from '@/features/warehouse/estimate/WarehousePackageEstimateSheet';
import type { WarehousePage } from '@/features/warehouse/home/warehousePage';
import { WarehouseShippingGuide } from '@/features/warehouse/home/WarehouseShippingGuide';
import { loadNote, type RowMedia } from '@/features/warehouse/media';
import { asBought, type WarehouseRecord } from '@/features/warehouse/records';
import { endStorageOf } from '@/features/warehouse/retail/itemCommands';
import { shippingPage } from '@/features/warehouse/selection';
import { WarehouseServiceSheet } from '@/features/warehouse/services/WarehouseServiceSheet';
import { WarehouseInboundConfirmationSheet } from '@/features/warehouse/sheets/WarehouseInboundConfirmationSheet';
import { WarehouseNoteSheet } from '@/features/warehouse/sheets/WarehouseNoteSheet';
import { WarehouseStorageSheet } from '@/features/warehouse/sheets/WarehouseStorageSheet';
import { openPage } from '@/ui/navigation/openPage';

/**
 * `name` tells TypeScript which data comes with a sheet. The last four names share the shape with
 * `row`, so once the other three have returned, `sheet.row` can be read without a check.
 */
export type OpenSheet =
  | { name: 'guide' }
  | { name: 'estimate'; rows: WarehouseRecord[] }
  | { name: 'confirm'; detail: RetailFulfillmentDetail }
  | { name: 'details' | 'note' | 'services' | 'storage'; row: WarehouseRecord };

type Props = {
  sheet: OpenSheet;
  nowIso: string;
  media: RowMedia;
  page: WarehousePage;
  repository: WarehouseRepository;
  retailRepository: RetailOrderRepository;
  onClose(): void;
  onReload(): void;
  onConfirmed(detail: RetailFulfillmentDetail): void;
};

/** The sheet that is open above the list. */
export function OpenSheets({ sheet, nowIso, media, page, repository, retailRepository, onClose, onReload, onConfirmed }: Props) {
  // This hook must stay above the returns that depend on `sheet.name`, because React needs the
  // same hooks in each render, even if only the storage sheet uses the result.
  const selectedKeys = useStore(page.store, (state) => state.selectedKeys);
  if (sheet.name === 'guide') return <WarehouseShippingGuide onClose={onClose} />;
  if (sheet.name === 'estimate') {
    return (
      <WarehousePackageEstimateSheet
        selection={sheet.rows.map(({ key }) => key)}
        loadEstimate={() => estimateRows(sheet.rows, repository, retailRepository)}
        onClose={onClose}
      />
    );
  }
  if (sheet.name === 'confirm') {
    // Closing this sheet also reloads the list, whether or not the customer confirmed anything.
    // The other sheets get the plain `onClose`.
    const close = () => {
      onClose();
      onReload();
    };
    return (
      <WarehouseInboundConfirmationSheet
        detail={sheet.detail}
        repository={retailRepository}
        onClose={close}
        onConfirmed={onConfirmed}
      />
    );
  }

  // From here on `sheet` has a row. The sheets below get the result of `asBought`, not the row of
  // the list itself.
  const row = asBought(sheet.row);
  const shared = { row, repository: retailRepository, loadPhotos: media.photosOf, onClose };
  if (sheet.name === 'details') return <WarehouseItemDetail {...shared} />;
  if (sheet.name === 'services') return <WarehouseServiceSheet {...shared} />;
  if (sheet.name === 'note')
    return <WarehouseNoteSheet row={row} loadNote={() => loadNote(row, retailRepository)} onClose={onClose} />;
  // Reads the item again when the sheet asks for it, so the sheet doesn't depend on the storage
  // data that came with the list. It is passed on only for rows of the kind "retail".
  const loadStorage = async () => (await retailRepository.getFulfillmentItem(row.id)).storage;
  // The order matters: if ending the storage fails, the error goes to the sheet, which stays open,
  // and no page opens. Only after success does the sheet close and the shipping page open with
  // this one item.
  const endStorage = async () => {
    await endStorageOf(retailRepository, row.id);
    onClose();
    openPage(shippingPage('retail', [row.id]));
  };
  // The selection is looked up with the key of the list's row. `endStorage` is passed only if the
  // allowed actions include "end_storage"; a row without `retail` never gets it.
  return (
    <WarehouseStorageSheet
      row={row}
      nowIso={nowIso}
      loadStorage={row.kind === 'retail' ? loadStorage : undefined}
      quantitySelected={selectedKeys.has(sheet.row.key)}
      endStorage={row.retail?.allowedActions.includes('end_storage') ? endStorage : undefined}
      onClose={onClose}
    />
  );
}
