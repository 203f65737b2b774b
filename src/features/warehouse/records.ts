import type { RetailConsolidation, RetailFulfillmentDetail, RetailItemStatus } from '@/core/contracts/retail';
import type { WarehouseItem, WarehouseItemStatus } from '@/core/contracts/warehouse';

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
  parcel?: WarehouseItem;
  disposition?: WarehouseItem['disposition'];
  /** The customer's note: empty if there is none, undefined if it is unknown. */
  note?: string;
};

const IN_WAREHOUSE: readonly RetailItemStatus[] = [
  'warehouse_received',
  'inspecting',
  'awaiting_user_decision',
  'ready_for_consolidation',
  'storage_active',
];
const GONE: readonly RetailItemStatus[] = [
  'returning',
  'returned',
  'wallet_refunded',
  'international_shipping',
  'delivered',
  'completed',
];

/** Everything that the customer has in the warehouse, without duplicates: a known item is shown instead of its parcel. */
export function warehouseRecords(
  parcels: WarehouseItem[],
  items: RetailFulfillmentDetail[],
  consolidations: RetailConsolidation[],
): WarehouseRecord[] {
  const shippedIds = new Set(
    consolidations.filter(({ status }) => status !== 'cancelled').flatMap((box) => box.items.map((item) => item.orderItemId)),
  );
  const parcelOf = findPhysicalParcels(parcels);
  const shown = items.filter((item) => {
    const { status } = item.fulfillment;
    const isHere = IN_WAREHOUSE.includes(status) || parcelOf(item) !== undefined;
    return isHere && !GONE.includes(status) && !shippedIds.has(item.item.id);
  });

  const shownKeys = new Set(shown.map(retailKey));
  const isShownAsItems = ({ sourceType, retailItemReferences: references = [] }: WarehouseItem) =>
    sourceType === 'purchase' &&
    references.length > 0 &&
    references.every((reference) => shownKeys.has(referenceKey(reference)) || shippedIds.has(reference.orderItemId));
  const shownParcels = parcels.filter(
    (parcel) => (parcel.status !== 'removed' || parcel.disposition?.kind === 'destroyed') && !isShownAsItems(parcel),
  );

  const boughtKeys = new Set(items.map(retailKey));
  // the first item of a parcel must win, so it is set last
  const itemIn = new Map(items.map((item) => [parcelOf(item), item] as const).reverse());
  return [
    ...shown.map((item) => retailRecord(item, parcelOf(item))),
    ...shownParcels.map((parcel) => parcelRecord(parcel, boughtKeys, parcel.disposition && itemIn.get(parcel))),
  ];
}

type Reference = { orderId: string; orderItemId: string };
const referenceKey = ({ orderId, orderItemId }: Reference) => `${orderId}:${orderItemId}`;
const retailKey = ({ fulfillment, item }: RetailFulfillmentDetail) => `${fulfillment.orderId}:${item.id}`;

/** Finds the parcel that contains exactly this item, in its full quantity. Only then its measurements apply to the item. */
function findPhysicalParcels(parcels: WarehouseItem[]) {
  const found = new Map<string, WarehouseItem>();
  for (const parcel of parcels) {
    const [reference, another] = parcel.retailItemReferences ?? [];
    if (parcel.sourceType !== 'purchase' || !reference || another) continue;
    const key = `${referenceKey(reference)}:${parcel.qc.receivedQuantity}`;
    if (!found.has(key)) found.set(key, parcel);
  }
  return (item: RetailFulfillmentDetail) => found.get(`${retailKey(item)}:${item.item.quantity}`);
}

function retailRecord(retail: RetailFulfillmentDetail, parcel?: WarehouseItem): WarehouseRecord {
  const { item, fulfillment, storage } = retail;
  const { status, orderId } = fulfillment;
  const disposition = parcel?.status === 'removed' ? parcel.disposition : undefined;
  const measured = measuresOf(parcel);
  const isParcelReady = !parcel || parcel.status === 'ready_to_pack';
  return {
    ...measured,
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
    deadline: storage?.freeUntil ?? fulfillment.storageExpiresAt ?? fulfillment.decisionDeadlineAt ?? undefined,
    paidStorage: status === 'storage_active',
    status,
    selectable:
      status === 'ready_for_consolidation' &&
      isParcelReady &&
      !disposition &&
      !storage?.limitReached &&
      !measured.logisticsReviewPending,
    group: `retail:${item.currency}`,
    orderId,
    retail,
    parcel,
    disposition,
  };
}

function parcelRecord(parcel: WarehouseItem, boughtKeys: Set<string>, retail?: RetailFulfillmentDetail): WarehouseRecord {
  const { id, itemNo, status, customerId, warehouseId = '', retailItemReferences: references = [] } = parcel;
  const item = retail?.item;
  const measured = measuresOf(parcel);
  const shipsAsBought =
    parcel.sourceType === 'purchase' && references.some((reference) => boughtKeys.has(referenceKey(reference)));
  return {
    ...measured,
    key: `parcel:${id}`,
    id,
    kind: 'parcel',
    title: item?.title || parcel.label || itemNo,
    spec: item?.spec || itemNo,
    packagingDescription:
      parcel.packagingDescription ?? references.find(({ orderItemId }) => orderItemId === item?.id)?.packagingDescription,
    image: item?.imageUrl || ownPicture(parcel),
    quantity: parcel.qc.receivedQuantity,
    price: item?.unitPriceMinor,
    currency: item?.currency,
    deadline: retail?.storage?.freeUntil ?? (parcel.storageFreeUntil || undefined),
    paidStorage: false,
    status,
    selectable: status === 'ready_to_pack' && !measured.logisticsReviewPending && !shipsAsBought,
    group: `parcel:${customerId}:${warehouseId}`,
    orderId: retail?.fulfillment.orderId,
    retail,
    parcel,
    disposition: parcel.disposition,
  };
}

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
