/*
 * Gathers the customer's warehouse parcels, addresses and bought goods for the shipment checkout,
 * and works out which requested parcels are ready. loadShipment starts its requests side by side,
 * turns order item ids into parcel ids when the source is retail, and hands the parcels it keeps
 * to shipmentRows. That function marks each row as selectable or not by the shared shipping rule
 * and dresses a single-item parcel as the bought item.
 */
import type { AccountRepository, CustomerAddress } from '@/core/contracts/account';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { ShippingRepository } from '@/core/contracts/shipping';
import type { WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { boughtIn, boughtKey, referenceKey } from '@/core/rules/boughtParcels';
import { type KnownGoods, shippingRule } from '@/core/rules/shippable';
import { loadBoughtItems, loadShipmentContents, type Shipments } from '@/features/warehouse/boughtGoods';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';
import { storagePaidUntil } from '@/features/warehouse/storageTime';

export type ShipmentSource = 'parcel' | 'retail';

export type BoughtGoods = Omit<KnownGoods, 'parcels'>;

type LoadedShipment = {
  parcels: WarehouseItem[];
  rows: WarehouseRecord[];
  bought: BoughtGoods;
  addresses: CustomerAddress[];
  /** The requested parcels that can be shipped. */
  readyIds: string[];
  /** Some requested parcels can't be shipped any more. */
  isIncomplete: boolean;
};

type Sources = {
  warehouse: Pick<WarehouseRepository, 'list'>;
  account: Pick<AccountRepository, 'listAddresses'>;
  shipping: Pick<ShippingRepository, 'listUnbooked'>;
  retail: Shipments & Pick<RetailOrderRepository, 'resolveShippingParcels' | 'listFulfillmentItems' | 'readBoughtItems'>;
};

/** Loads what can be shipped. With source "retail", `requested` has the ids of order items instead of parcels. */
export async function loadShipment(
  { warehouse, account, retail, shipping }: Sources,
  source: ShipmentSource,
  requested: readonly string[],
): Promise<LoadedShipment> {
  // asked at the same time as the parcels, although not everybody has bought something
  const bought = loadBought(retail);
  // Promise.all can reject first, or no parcel may need the bought goods, and then nobody awaits
  // this promise. The empty handler keeps its failure from becoming an unhandled rejection;
  // awaiting `bought` further down still throws.
  bought.catch(() => {});
  const [wanted, listed, addresses, unbooked] = await Promise.all([
    source === 'retail' && requested.length > 0 ? parcelsOf(retail, [...requested]) : requested,
    warehouse.list(),
    account.listAddresses(),
    shipping.listUnbooked?.(),
  ]);
  const isWanted = new Set(wanted);
  const parcels = listed.filter(({ id, status }) => isWanted.has(id) || (source === 'parcel' && status === 'ready_to_pack'));
  // what the customer has just chosen comes first
  parcels.sort((one, other) => Number(isWanted.has(other.id)) - Number(isWanted.has(one.id)));
  // Spreading false adds nothing, so without a bought parcel a failed request for bought goods
  // does no harm. With one, the await lets that failure stop the load.
  const goods = { ...(parcels.some((parcel) => boughtIn(parcel).length > 0) && (await bought)), unbooked };
  const rows = shipmentRows(parcels, goods);
  const readyIds = rows.filter(({ id, selectable }) => selectable && isWanted.has(id)).map(({ id }) => id);
  // Duplicate ids count once in the set, and an unknown id counts as missing: of 1, 3 and unknown
  // with 1 alone ready, 1 < 3 gives true.
  return { parcels, rows, bought: goods, addresses, readyIds, isIncomplete: readyIds.length < isWanted.size };
}

async function parcelsOf(retail: Sources['retail'], orderItemIds: string[]): Promise<string[]> {
  const ids = await retail.resolveShippingParcels?.(orderItemIds);
  // An empty answer is an error too, otherwise the checkout would open with none of the chosen
  // items.
  if (!ids?.length) throw new Error('SHIPPING_BRIDGE_UNAVAILABLE');
  return ids;
}

async function loadBought(retail: Sources['retail']): Promise<BoughtGoods> {
  const [shipments, items] = await Promise.all([loadShipmentContents(retail), loadBoughtItems(retail)]);
  return { ...items, shipments };
}

/** The parcels as the warehouse shows them. A parcel with exactly one bought item looks like this item. */
export function shipmentRows(parcels: WarehouseItem[], goods: BoughtGoods): WarehouseRecord[] {
  const { mayShipParcel } = shippingRule({ ...goods, parcels });
  const bought = new Map(goods.items?.map((item) => [boughtKey(item), item]));
  return warehouseRecords(parcels, undefined, undefined, goods).map((row) => {
    const selectable = row.parcel !== undefined && mayShipParcel(row.parcel);
    const [reference, another] = row.parcel?.retailItemReferences ?? [];
    // With two references the parcel isn't one item, so none is looked up. The quantities must
    // agree as well: 3 bought pieces against a row of 2 leave the row as the warehouse made it.
    const retail = reference && !another ? bought.get(referenceKey(reference)) : undefined;
    if (!reference || retail?.item.quantity !== row.quantity) return { ...row, selectable };
    const { item, fulfillment, storage } = retail;
    return {
      ...row,
      selectable,
      retail,
      title: item.title,
      spec: item.spec,
      image: item.imageUrl,
      price: item.unitPriceMinor,
      currency: item.currency,
      orderId: fulfillment.orderId,
      packagingDescription: reference.packagingDescription,
      deadline: storage ? storagePaidUntil(storage) : row.deadline,
    };
  });
}
