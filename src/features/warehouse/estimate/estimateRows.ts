import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { PackageEstimate, WarehouseRepository } from '@/core/contracts/warehouse';
import type { WarehouseRecord } from '@/features/warehouse/records';

/** The backend estimates no more parcels than this. */
const MOST_PARCELS = 100;

type Warehouse = Pick<WarehouseRepository, 'get' | 'estimatePackage'>;
type Retail = Pick<RetailOrderRepository, 'resolveShippingParcels'>;

/** What the rows would make as one parcel, by their measures of this moment. */
export async function estimateRows(rows: WarehouseRecord[], warehouse: Warehouse, retail: Retail): Promise<PackageEstimate> {
  if (!warehouse.estimatePackage) throw new Error('PACKAGE_ESTIMATE_UNAVAILABLE');
  const ids = [...new Set(await parcelIds(rows, retail))];
  if (ids.length > MOST_PARCELS) throw new Error('TOO_MANY_PARCELS');
  const parcels = await Promise.all(ids.map((id) => warehouse.get(id)));
  return warehouse.estimatePackage(parcels.map(({ id, version }) => ({ id, expectedVersion: version })));
}

async function parcelIds(rows: WarehouseRecord[], retail: Retail): Promise<string[]> {
  const ids = rows.flatMap(({ parcel }) => (parcel ? [parcel.id] : []));
  if (ids.length === rows.length) return ids;
  // something bought lies in a parcel together with other things: the backend knows in which
  if (!retail.resolveShippingParcels || rows.some(({ kind }) => kind !== 'retail')) {
    throw new Error('PACKAGE_MEASUREMENTS_UNAVAILABLE');
  }
  return retail.resolveShippingParcels(rows.map(({ id }) => id));
}
