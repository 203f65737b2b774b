/*
 * Turns selected rows into parcel ids, reads each parcel afresh and asks the backend for one
 * package estimate. Each check throws an error with a fixed code as its message, before the next
 * and more costly step runs.
 */
import { mapInBatches } from '@/backend/client/pages';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { PackageEstimate, WarehouseRepository } from '@/core/contracts/warehouse';
import type { WarehouseRecord } from '@/features/warehouse/records';

/** The backend estimates at most this many parcels. */
const MAX_PARCELS = 100;
/**
 * EstimateFailure recognises this case by the message of the error, so the code must be thrown
 * unchanged.
 */
export const TOO_MANY_PARCELS = 'TOO_MANY_PARCELS';

type Warehouse = Pick<WarehouseRepository, 'get' | 'estimatePackage'>;
type Retail = Pick<RetailOrderRepository, 'resolveShippingParcels'>;

/** Estimates the package for these rows, with their current measurements. */
export async function estimateRows(rows: WarehouseRecord[], warehouse: Warehouse, retail: Retail): Promise<PackageEstimate> {
  if (!warehouse.estimatePackage) throw new Error('PACKAGE_ESTIMATE_UNAVAILABLE');
  // Items that share a parcel give the same id. The set makes sure that the parcel is counted and
  // measured once.
  const ids = [...new Set(await parcelIds(rows, retail))];
  if (ids.length > MAX_PARCELS) throw new Error(TOO_MANY_PARCELS);
  // Only rows without a parcel are an error here. An empty selection goes on and is estimated with
  // an empty list.
  if (ids.length === 0 && rows.length > 0) throw new Error('PACKAGE_MEASUREMENTS_UNAVAILABLE');
  const parcels = await mapInBatches(ids, 6, (id) => warehouse.get(id));
  // The rows can be older than the parcels, so the status is checked on what was just read. The
  // versions sent below come from the same reading.
  if (parcels.some(({ status }) => status !== 'ready_to_pack')) throw new Error('PACKAGE_SELECTION_CHANGED');
  return warehouse.estimatePackage(parcels.map(({ id, version }) => ({ id, expectedVersion: version })));
}

async function parcelIds(rows: WarehouseRecord[], retail: Retail): Promise<string[]> {
  const ids = rows.flatMap(({ parcel }) => (parcel ? [parcel.id] : []));
  // This shortcut holds only if every row has its own parcel. If one of three rows lacks it, the
  // ids found so far are dropped and the backend resolves all three.
  if (ids.length === rows.length) return ids;
  // an item can share a parcel with others, and only the backend knows which parcel
  if (!retail.resolveShippingParcels || rows.some(({ kind }) => kind !== 'retail')) {
    throw new Error('PACKAGE_MEASUREMENTS_UNAVAILABLE');
  }
  return retail.resolveShippingParcels(rows.map(({ id }) => id));
}
