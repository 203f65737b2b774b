/*
 * Turns one demo item into the records that the contracts describe: storage fees, the fulfilment
 * detail and the warehouse parcel. The storage record is made first and handed to fulfillmentOf,
 * which only passes it on. All three share a fixed present and one id for order and parcel, so
 * that lookups from either side meet. The jackets are the exception in several places: they
 * reached the storage limit and were destroyed, which changes their dates, status and disposition.
 */
import type { RetailDailyStorage, RetailFulfillmentDetail } from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { readDate } from '@/core/rules/dates';
import type { DemoGood } from '@/features/previews/warehouseGoods';
import { goodsPictures, inspectionPhotos } from '@/features/previews/warehousePictures';
import { servicesOf } from '@/features/previews/warehouseServices';
import type { Picture } from '@/ui/assets/picture';

/**
 * Fixed, because the billable days are written by hand to fit it. The urgent headphones arrive on
 * 11 September at 12:30, so their 30 free days end half an hour after this.
 */
export const NOW = '2026-10-11T12:00:00Z';
const DAY_MS = 86_400_000;
/**
 * The limit counts from the arrival and includes the free days, which leaves at most 150 days to
 * pay.
 */
const [FREE_DAYS, LIMIT_DAYS] = [30, 180];

/**
 * One order per item. The same id also serves as parcel id, source number and catalogue id.
 */
export const orderIdOf = ({ id }: DemoGood) => `design-${id}`;

/** The storage fees of an item that arrived at this time, with nothing paid yet. */
export function storageOf(good: DemoGood, receivedAt: string, billableDays: number): RetailDailyStorage {
  // Cuts the milliseconds off, so that the result looks like the dates written by hand:
  // 2026-10-05T12:00:00Z plus 30 days gives 2026-11-04T12:00:00Z.
  const after = (days: number) => new Date(readDate(receivedAt) + days * DAY_MS).toISOString().replace('.000', '');
  // The fee rests on the value of all pieces. For the jackets, 26428 cents give 264.28 a day and
  // 39642 for 150 days.
  const purchaseValueMinor = good.unitPriceMinor * good.quantity;
  // in hundredths of a cent, 1 % of the value is a whole number
  const fee = (days: number) => (purchaseValueMinor * days) / 100;
  const limitAt = after(LIMIT_DAYS);
  // billableDays comes from the caller and isn't checked against the dates. As nothing is paid,
  // unpaid days equal billable days, and the accrued and payable fees are the same. The limit
  // counts as reached at the very moment it falls due; for the jackets that was 10 October at
  // 12:00, a day before NOW.
  return {
    policyCode: 'WAREHOUSE-DAILY-20261019-V1',
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays: FREE_DAYS,
    limitDays: LIMIT_DAYS,
    receivedAt,
    freeUntil: after(FREE_DAYS),
    limitAt,
    asOf: NOW,
    purchaseValueMinor,
    quantity: good.quantity,
    currency: 'USD',
    dailyRate: '0.010000',
    dailyFeeMinor: fee(1),
    billableDays,
    unpaidDays: billableDays,
    paidThroughDay: 0,
    accruedFeeMinor: fee(billableDays),
    payableFeeMinor: fee(billableDays),
    limitReached: readDate(NOW) >= readDate(limitAt),
  };
}

type Resolve = (picture: Picture) => string;

export function fulfillmentOf(
  good: DemoGood,
  createdAt: string,
  uriOf: Resolve,
  storage?: RetailDailyStorage,
): RetailFulfillmentDetail {
  const { id, title, spec, unitPriceMinor, quantity, decisionDeadlineAt } = good;
  const orderId = orderIdOf(good);
  // The jackets arrived in April, so the order date that the caller passes, in September or
  // October, would be later than their arrival. They get a date of their own, three days before
  // it.
  const isDestroyed = id === 'patagonia';
  return {
    storage,
    services: servicesOf(good),
    fulfillment: {
      orderId,
      orderItemId: id,
      status: 'ready_for_consolidation',
      decisionDeadlineAt,
      storageExpiresAt: null,
      deliveryConfirmDeadlineAt: null,
      createdAt: isDestroyed ? '2026-04-10T00:00:00Z' : createdAt,
      updatedAt: isDestroyed ? '2026-10-10T12:00:00Z' : '2026-10-10T00:00:00Z',
      version: 1,
    },
    item: {
      id,
      catalogSnapshotId: orderId,
      catalogSkuId: orderId,
      title,
      spec,
      unitPriceMinor,
      quantity,
      totalPriceMinor: unitPriceMinor * quantity,
      imageUrl: uriOf(goodsPictures[good.picture]),
      currency: 'USD',
    },
    inspectionService: null,
    allowedActions: [],
    storageCycles: [],
    itemReturn: null,
  };
}

export function parcelOf(good: DemoGood, uriOf: Resolve): WarehouseItem {
  const { id, quantity, packaging } = good;
  // Equal to the order id, which is why the repository can find a parcel and an order with the
  // same lookup.
  const parcelId = orderIdOf(good);
  // An empty object leaves the field out, instead of setting it to undefined. It is spread twice,
  // into the parcel and into its reference to the retail item.
  const described = packaging === undefined ? {} : { packagingDescription: packaging };
  const [lengthCm, widthCm, heightCm] = good.size;
  const isDestroyed = id === 'patagonia';
  // Spreading `false` adds nothing, so a parcel that still exists has no `disposition` field.
  return {
    ...described,
    ...(isDestroyed && {
      disposition: {
        kind: 'destroyed',
        occurredAt: '2026-10-10T12:00:00Z',
        reason: 'Disposed of after 180 days in the warehouse.',
      },
    }),
    id: parcelId,
    customerId: 'design-only',
    warehouseId: 'design-warehouse',
    itemNo: `DESIGN-${id}`,
    sourceType: 'purchase',
    sourceNo: parcelId,
    label: good.title,
    imageUrl: uriOf(goodsPictures[good.picture]),
    imageKey: 'home',
    weightGrams: good.weightGrams,
    lengthCm,
    widthCm,
    heightCm,
    category: 'general',
    status: isDestroyed ? 'removed' : 'ready_to_pack',
    receivedAt: good.receivedAt ?? '2026-04-13T00:00:00Z',
    storageFreeUntil: good.decisionDeadlineAt,
    version: 1,
    qc: {
      photoPaths: inspectionPhotos[good.ownPhotos ?? 'generic'].map(uriOf),
      expectedQuantity: quantity,
      receivedQuantity: quantity,
      exteriorResult: 'passed',
      issueAccepted: false,
    },
    retailItemReferences: [{ orderId: parcelId, orderItemId: id, ...described }],
  };
}
