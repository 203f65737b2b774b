import type { RetailFulfillmentDetail, RetailItemStatus, ShipmentContents } from '@/core/contracts/retail';
import type { RetailItemReference, WarehouseItem, WarehouseItemStatus } from '@/core/contracts/warehouse';
import { boughtIn, boughtKey, findPhysicalParcels, referenceKey } from '@/core/rules/boughtParcels';
import { ITEM_STATES } from '@/core/rules/retailStates';
import { itemsInShipments, type KnownGoods, shipmentOf, shippingRule } from '@/core/rules/shippable';
import { storagePaidUntil } from '@/features/warehouse/storageTime';

/** One row of the warehouse: an item that was bought in the app, or a parcel. */
export type WarehouseRecord = {
  key: string;
  /** The id of the order item or of the parcel. */
  id: string;
  kind: 'retail' | 'parcel';
  title: string;
  spec: string;
  packagingDescription?: string;
  image: string;
  quantity: number;
  price?: number;
  currency?: string;
  /** In grams. Undefined until the parcel was weighed. */
  weight?: number;
  dimensions?: string;
  deadline?: string;
  paidStorage: boolean;
  status: RetailItemStatus | WarehouseItemStatus;
  /** The warehouse is still checking how it can be shipped. */
  logisticsReviewPending: boolean;
  selectable: boolean;
  /** Only rows of one group can be shipped together. */
  group: string;
  orderId?: string;
  retail?: RetailFulfillmentDetail;
  /** The parcel that contains nothing else. */
  parcel?: WarehouseItem;
  /** The id of the parcel that contains it, also if the parcel contains more. */
  parcelId?: string;
  /** The paid shipment that contains it, until the backend has booked the payment. */
  shipmentId?: string;
  disposition?: WarehouseItem['disposition'];
  /** The customer's note: empty if there is none, undefined if it is unknown. */
  note?: string;
};

/**
 * Everything that the customer has in the warehouse, without duplicates: a known item is shown instead of its parcel.
 * Without the items or the shipments, the app can't know what may be shipped, so pass undefined for an unknown list.
 */
export function warehouseRecords(
  parcels: WarehouseItem[],
  items: RetailFulfillmentDetail[] | undefined,
  shipments: ShipmentContents[] | undefined,
  { unreadable, unbooked = [] }: Pick<KnownGoods, 'unreadable' | 'unbooked'> = {},
): WarehouseRecord[] {
  const bought = items ?? [];
  const inShipment = itemsInShipments(shipments ?? []);
  const { mayShipItem, mayShipParcel } = shippingRule({ parcels, items, shipments, unreadable, unbooked });
  const parcelOf = findPhysicalParcels(parcels);
  const shown = bought.filter((item) => {
    const { place } = ITEM_STATES[item.fulfillment.status];
    const hasLeft = place === 'gone' || place === 'home';
    const isHere = place === 'inspection' || place === 'warehouse' || parcelOf(item) !== undefined;
    return isHere && !hasLeft && !inShipment.has(item.item.id);
  });

  const shownKeys = new Set(shown.map(boughtKey));
  const refunded = new Set(bought.filter(({ fulfillment }) => fulfillment.status === 'wallet_refunded').map(boughtKey));
  /** Its items are shown instead, or are in a shipment, or were refunded before they could arrive. */
  const isCovered = (parcel: WarehouseItem) => {
    const contents = boughtIn(parcel);
    const isDone = (reference: RetailItemReference) =>
      shownKeys.has(referenceKey(reference)) ||
      inShipment.has(reference.orderItemId) ||
      (refunded.has(referenceKey(reference)) && !hasArrived(parcel));
    return contents.length > 0 && contents.every(isDone);
  };
  const shownParcels = parcels.filter(
    (parcel) => (parcel.status !== 'removed' || parcel.disposition?.kind === 'destroyed') && !isCovered(parcel),
  );

  // the first item of a parcel must win, so it is set last
  const itemIn = new Map(bought.map((item) => [parcelOf(item), item] as const).reverse());
  const parcelWith = new Map(parcels.flatMap((parcel) => boughtIn(parcel).map((item) => [referenceKey(item), parcel.id])));
  return [
    ...shown.map((item) => {
      const parcelId = parcelWith.get(boughtKey(item));
      const shipmentId = shipmentOf(parcelId, unbooked)?.id;
      return { ...retailRecord(item, parcelOf(item)), parcelId, shipmentId, selectable: mayShipItem(item) };
    }),
    ...shownParcels.map((parcel) => ({
      ...parcelRecord(parcel, parcel.disposition && itemIn.get(parcel)),
      parcelId: parcel.id,
      shipmentId: shipmentOf(parcel.id, unbooked)?.id,
      selectable: mayShipParcel(parcel),
    })),
  ];
}

type Facts = Omit<WarehouseRecord, 'selectable' | 'parcelId' | 'shipmentId'>;

function retailRecord(retail: RetailFulfillmentDetail, parcel?: WarehouseItem): Facts {
  const { item, fulfillment, storage } = retail;
  const { status, orderId } = fulfillment;
  return {
    ...measuresOf(parcel),
    key: `retail:${item.id}`,
    id: item.id,
    kind: 'retail',
    title: item.title,
    spec: item.spec,
    packagingDescription: parcel?.retailItemReferences?.[0]?.packagingDescription,
    image: item.imageUrl,
    quantity: item.quantity,
    price: item.unitPriceMinor,
    currency: item.currency,
    deadline:
      (storage && storagePaidUntil(storage)) ?? fulfillment.storageExpiresAt ?? fulfillment.decisionDeadlineAt ?? undefined,
    paidStorage: status === 'storage_active',
    status,
    group: `retail:${item.currency}`,
    orderId,
    retail,
    parcel,
    disposition: parcel?.status === 'removed' ? parcel.disposition : undefined,
  };
}

function parcelRecord(parcel: WarehouseItem, retail?: RetailFulfillmentDetail): Facts {
  const { id, itemNo, customerId, warehouseId = '', retailItemReferences: references = [] } = parcel;
  const item = retail?.item;
  return {
    ...measuresOf(parcel),
    key: `parcel:${id}`,
    id,
    kind: 'parcel',
    title: item?.title || parcel.label || itemNo,
    spec: item?.spec || numbersOf(parcel),
    packagingDescription:
      parcel.packagingDescription ?? references.find(({ orderItemId }) => orderItemId === item?.id)?.packagingDescription,
    image: item?.imageUrl || ownPicture(parcel),
    quantity: parcel.qc.receivedQuantity,
    price: item?.unitPriceMinor,
    currency: item?.currency,
    deadline: (retail?.storage && storagePaidUntil(retail.storage)) ?? (parcel.storageFreeUntil || undefined),
    paidStorage: false,
    status: hasArrived(parcel) ? parcel.status : 'to_warehouse',
    group: `parcel:${customerId}:${warehouseId}`,
    orderId: retail?.fulfillment.orderId,
    retail,
    parcel,
    disposition: parcel.disposition,
  };
}

/** The numbers of a parcel. Who ordered it elsewhere knows only that of the courier. */
const numbersOf = ({ itemNo, sourceType, trackingNo }: Pick<WarehouseItem, 'itemNo' | 'sourceType' | 'trackingNo'>) =>
  [itemNo, sourceType === 'forwarding' && trackingNo].filter(Boolean).join(' · ');

/** The backend's status is the same for an expected parcel and for one that waits for its inspection. */
export const hasArrived = ({ status, receivedAt }: WarehouseItem): boolean => status !== 'qc_pending' || receivedAt !== '';

/** The picture of the parcel itself. Empty if the backend has only a general picture of its category. */
export const ownPicture = ({ imageUrl }: Pick<WarehouseItem, 'imageUrl'>): string =>
  imageUrl.startsWith('/images/products/') ? '' : imageUrl;

function measuresOf(parcel?: WarehouseItem) {
  const { weightGrams = 0, lengthCm = 0, widthCm = 0, heightCm = 0 } = parcel ?? {};
  const sides = [lengthCm, widthCm, heightCm];
  return {
    weight: weightGrams > 0 ? weightGrams : undefined,
    dimensions: sides.every((side) => side > 0) ? `${sides.join('×')}cm` : undefined,
    logisticsReviewPending: parcel?.attributeCodesResolved === false,
  };
}

/** The services that were bought for an item. If the backend sent no list, only the inspection is known. */
export function purchasedServices({ retail }: Pick<WarehouseRecord, 'retail'>) {
  if (!retail) return undefined;
  return retail.services ?? (retail.inspectionService ? [retail.inspectionService] : undefined);
}

/** Allows line breaks after hyphens. Don't use it for labels, because screen readers may read it differently. */
export const breakable = (title: string): string => title.replaceAll('-', '-\u200b');

/** Shows a parcel as the bought item in it, whose id the sheets about bought items need. */
export const asBought = (row: WarehouseRecord): WarehouseRecord =>
  row.retail ? { ...row, id: row.retail.item.id, kind: 'retail' } : row;
