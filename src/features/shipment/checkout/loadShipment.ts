import { mapInBatches } from '@/backend/client/pages';
import type { AccountRepository, CustomerAddress } from '@/core/contracts/account';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseItem, WarehouseRepository } from '@/core/contracts/warehouse';
import { boughtIn, boughtKey, referenceKey } from '@/core/rules/boughtParcels';
import { type KnownGoods, shippingRule } from '@/core/rules/shippable';
import { type WarehouseRecord, warehouseRecords } from '@/features/warehouse/records';

export type ShipmentSource = 'parcel' | 'retail';

/** What the customer bought, and the notes on those orders by item. */
export type BoughtGoods = Pick<KnownGoods, 'items' | 'shipments'> & { notes: ReadonlyMap<string, string> };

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
  retail: Pick<
    RetailOrderRepository,
    'resolveShippingParcels' | 'listFulfillmentItems' | 'listRetailConsolidations' | 'listInstructions'
  >;
};

/** Loads what can be shipped. With source "retail", `requested` has the ids of order items instead of parcels. */
export async function loadShipment(
  { warehouse, account, retail }: Sources,
  source: ShipmentSource,
  requested: readonly string[],
): Promise<LoadedShipment> {
  const wanted = source === 'retail' && requested.length > 0 ? await parcelsOf(retail, [...requested]) : [...requested];
  const [listed, addresses] = await Promise.all([warehouse.list(), account.listAddresses()]);
  const isWanted = new Set(wanted);
  const parcels = listed.filter(({ id, status }) => isWanted.has(id) || (source === 'parcel' && status === 'ready_to_pack'));
  // what the customer has just chosen comes first
  parcels.sort((one, other) => Number(isWanted.has(other.id)) - Number(isWanted.has(one.id)));
  const bought = await loadBought(retail, parcels);
  const rows = shipmentRows(parcels, bought);
  const readyIds = rows.filter(({ id, selectable }) => selectable && isWanted.has(id)).map(({ id }) => id);
  return { parcels, rows, bought, addresses, readyIds, isIncomplete: readyIds.length < isWanted.size };
}

async function parcelsOf(retail: Sources['retail'], orderItemIds: string[]): Promise<string[]> {
  const ids = await retail.resolveShippingParcels?.(orderItemIds);
  if (!ids?.length) throw new Error('SHIPPING_BRIDGE_UNAVAILABLE');
  return ids;
}

async function loadBought(retail: Sources['retail'], parcels: WarehouseItem[]): Promise<BoughtGoods> {
  const keys = new Set(parcels.flatMap(boughtIn).map(referenceKey));
  if (keys.size === 0) return { notes: new Map() };
  const [items, shipments] = await Promise.all([retail.listFulfillmentItems(), retail.listRetailConsolidations()]);
  const orderIds = new Set(items.filter((item) => keys.has(boughtKey(item))).map(({ fulfillment }) => fulfillment.orderId));
  const notes = await mapInBatches([...orderIds], 6, async (orderId) => {
    const entries = (await retail.listInstructions?.(orderId)) ?? [];
    return entries.map(({ itemId, note }) => [referenceKey({ orderId, orderItemId: itemId }), note] as const);
  });
  return { items, shipments, notes: new Map(notes.flat()) };
}

/** The parcels as the warehouse shows them. A parcel with exactly one bought item looks like this item. */
export function shipmentRows(parcels: WarehouseItem[], { items, shipments, notes }: BoughtGoods): WarehouseRecord[] {
  const { mayShipParcel } = shippingRule({ parcels, items, shipments });
  const bought = new Map(items?.map((item) => [boughtKey(item), item]));
  return warehouseRecords(parcels, undefined, undefined).map((row) => {
    const selectable = row.parcel !== undefined && mayShipParcel(row.parcel);
    const [reference, another] = row.parcel?.retailItemReferences ?? [];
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
      deadline: storage?.freeUntil ?? row.deadline,
      note: notes.get(boughtKey(retail)) ?? '',
    };
  });
}
