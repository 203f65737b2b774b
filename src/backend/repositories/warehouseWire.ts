/*
 * Translates raw parcels and package estimates into the types the app uses. Parcels are read
 * leniently: `mapParcel` replaces gaps with defaults, so one absent field doesn't cost the
 * customer the parcel. Records of destruction and package estimates are strict and throw when
 * something doesn't fit. `parcelWithTask` combines `mapParcel` with `withQcTask`, which can also
 * be applied later to put a newer inspection on an item. The functions share no state and leave
 * their input unchanged.
 */
import { createUnavailableError } from '@/backend/client/errors';
import { parseJsonBody } from '@/backend/client/json';
import {
  idText,
  knownWord,
  list,
  optionalFlag,
  optionalText,
  pick,
  pictureUrl,
  record,
  text,
  texts,
  toGrams,
  toNumber,
  type Wire,
} from '@/backend/client/wire';
import type {
  PackageEstimate,
  QcTaskStatus,
  RetailItemReference,
  WarehouseItem,
  WarehouseItemStatus,
} from '@/core/contracts/warehouse';
import { isDateTime } from '@/core/rules/dates';
import { isAmount } from '@/core/rules/values';

/**
 * Nine states become three statuses. A state that is not listed is read as `qc_pending`, so the
 * parcel stays visible. When adding one here, also add it to `PRESENT` or `GONE` in the
 * repository, or long lists will need a full extra read.
 */
const STATUSES: Readonly<Record<string, WarehouseItemStatus>> = {
  EXPECTED: 'qc_pending',
  UNCLAIMED: 'qc_pending',
  RECEIVED: 'qc_pending',
  IN_TRANSFER: 'qc_pending',
  IN_STOCK: 'ready_to_pack',
  FROZEN: 'removed',
  OUTBOUND: 'removed',
  ABANDONED: 'removed',
  RETURNED: 'removed',
};

const TASK_STATUSES: readonly QcTaskStatus[] = ['PENDING', 'AWAITING_DECISION', 'RESUPPLY', 'MANUAL_REVIEW', 'RESOLVED'];

export function mapParcel(value: unknown): WarehouseItem {
  const r = record(value);
  // The attributes are JSON inside a text field. They are parsed once here and then used for the
  // pictures, the packaging and the order references.
  const items = list(r.items, record).map((item) => ({ ...item, attributes: attributesOf(item) }));
  // `another` just tells whether there is more than one item. A parcel gets a packaging
  // description of its own from a single item, because with two it would be unclear which one
  // applies.
  const [first, another] = items;
  // A source type other than SELF_MAILED is shown as a purchase, but order references need exactly
  // PURCHASE. A parcel without a source type is therefore a purchase with no references. The label
  // falls back from the first item's title to the remark and then to the parcel number.
  return {
    disposition: mapDisposition(r),
    retailItemReferences: r.sourceType === 'PURCHASE' ? retailReferences(items) : undefined,
    packagingDescription: first && !another ? packagingDescription(first.attributes) : undefined,
    id: idText(r.id),
    warehouseId: idText(r.warehouseId) || undefined,
    itemNo: text(r.parcelNo),
    customerId: idText(r.customerId),
    sourceType: r.sourceType === 'SELF_MAILED' ? 'forwarding' : 'purchase',
    sourceNo: text(r.sourceReference) || text(r.trackingNo),
    trackingNo: text(r.trackingNo) || undefined,
    label: text(record(first).title) || text(r.remark) || text(r.parcelNo),
    imageUrl: items.map(({ attributes }) => pictureUrl(attributes.imageUrl)).find(Boolean) ?? '/images/products/home.svg',
    imageKey: 'home',
    weightGrams: toGrams(r.weightKg),
    lengthCm: toNumber(r.lengthCm),
    widthCm: toNumber(r.widthCm),
    heightCm: toNumber(r.heightCm),
    category: 'general',
    attributeCodes: Array.isArray(r.attributeCodes) ? texts(r.attributeCodes) : undefined,
    attributeCodesResolved: optionalFlag(r.attributeCodesResolved),
    status: pick(r.status, STATUSES, 'qc_pending'),
    qc: { photoPaths: [], ...qcQuantities(r, items), exteriorResult: 'pending', issueAccepted: false },
    receivedAt: text(r.receivedAt),
    storageFreeUntil: '',
    version: toNumber(r.version),
  };
}

/** Reads a parcel, or a parcel together with its inspection. */
export const parcelWithTask = (value: unknown): WarehouseItem => {
  // In the combined form the inspection lies beside the parcel, not inside it, so `qcTask` is read
  // from the outer record in both cases.
  const r = record(value);
  return withQcTask(mapParcel(r.parcel ?? r), r.qcTask);
};

export function withQcTask(item: WarehouseItem, value: unknown): WarehouseItem {
  const task = record(value);
  const taskId = idText(task.id);
  // Without a task the item is returned as it is. Otherwise a copy is made that keeps the counted
  // quantities and replaces just the three task fields.
  if (!taskId) return item;
  const taskStatus = knownWord(task.status, TASK_STATUSES);
  return { ...item, qc: { ...item.qc, taskId, taskVersion: toNumber(task.version), taskStatus } };
}

/** Customers see why an item was destroyed, so the record must be complete. */
function mapDisposition(r: Wire): WarehouseItem['disposition'] {
  const { kind, occurredAt, reason } = record(r.disposition);
  // Another kind of disposition is ignored, not refused. The strict checks below apply to
  // destructions alone.
  if (kind !== 'DESTROYED') return undefined;
  const why = text(reason);
  // The length is measured before trimming, so outer spaces count towards the 1000 characters. "
  // Mould " passes with 7 and is returned as "Mould".
  if (r.status !== 'ABANDONED' || !why.trim() || why.length > 1000 || !isDateTime(occurredAt)) {
    throw createUnavailableError({ method: 'warehouse.disposition', reason: 'invalid-confirmed-destruction' });
  }
  return { kind: 'destroyed', occurredAt, reason: why.trim() };
}

type ParcelItem = Wire & { attributes: Wire };

/** The order items inside the parcel. Undefined if any of them is invalid. */
function retailReferences(items: ParcelItem[]): RetailItemReference[] | undefined {
  const references = items.flatMap(({ attributes, sourceItemReference }) => {
    const order = attributes.purchaseOrderId;
    // An order id may come as a number or as text: 7 and "7" both give "7". A number outside the
    // safe range is not converted here, as its digits may already be wrong.
    const orderId = Number.isSafeInteger(order) ? String(order) : text(order);
    const orderItemId = text(sourceItemReference);
    return orderId && orderItemId ? [{ orderId, orderItemId, packagingDescription: packagingDescription(attributes) }] : [];
  });
  // An item without a usable reference adds nothing above, so a shorter list shows that one was
  // invalid. A parcel without items gives undefined too, not an empty list.
  return items.length > 0 && references.length === items.length ? references : undefined;
}

function packagingDescription(attributes: Wire): string | undefined {
  const description = text(attributes.packagingDescription).trim();
  // A description of more than 120 characters is dropped, not cut, and a blank one becomes
  // undefined.
  return description.length <= 120 ? description || undefined : undefined;
}

/** The item's attributes. Empty if they can't be read. */
export const attributesOf = ({ attributesJson }: Wire): Wire => record(parseJsonBody(text(attributesJson)));

function qcQuantities({ status, itemQuantity }: Wire, items: Wire[]) {
  const whole = Math.round(toNumber(itemQuantity));
  // With no items to add up, the parcel's own quantity serves as both numbers: 4 means 4 expected
  // and 4 received.
  if (items.length === 0) return { expectedQuantity: whole, receivedQuantity: whole };
  const sum = (field: string) => items.reduce((total, item) => total + toNumber(item[field]), 0);
  const expected = sum('quantity');
  const counted = sum('goodQuantity') + sum('damagedQuantity');
  // stock without counts is treated as complete
  const complete = status === 'IN_STOCK' && counted === 0 && expected > 0 && toNumber(itemQuantity) === expected;
  // Items of 2 and 1 give 3 expected. In stock, uncounted and with a parcel quantity of 3, all 3
  // are received; with a parcel quantity of 4 it is 0. Rounding comes last, so the comparison
  // above uses the exact sums.
  return { expectedQuantity: Math.round(expected), receivedQuantity: Math.round(complete ? expected : counted) };
}

/**
 * Checks each field by itself first and then whether they fit together. `selected` is the number
 * of items the caller asked about, so an estimate for another number is refused.
 */
export function packageEstimate(value: unknown, selected: number): PackageEstimate {
  const r = record(value);
  const whole = (field: string) => (isAmount(r[field]) ? r[field] : invalid());
  // Further fields of the answer are kept by the spread. It must come first, so that the checked
  // values replace the raw ones.
  const estimate = {
    ...r,
    selectedItems: whole('selectedItems'),
    itemWeightGrams: whole('itemWeightGrams'),
    packingMaterialWeightGrams: whole('packingMaterialWeightGrams'),
    packedWeightGrams: whole('packedWeightGrams'),
    lengthCm: measure(r.lengthCm),
    widthCm: measure(r.widthCm),
    heightCm: measure(r.heightCm),
    volumeCubicMeters: optionalText(r.volumeCubicMeters) ?? null,
    ruleVersion: text(r.ruleVersion) || invalid(),
    asOf: isDateTime(r.asOf) ? r.asOf : invalid(),
  };
  const { lengthCm, widthCm, heightCm, volumeCubicMeters: volume, itemWeightGrams: weight } = estimate;
  const measures = [lengthCm, widthCm, heightCm];
  const isMeasured = weight > 0 && !measures.includes(null) && /^\d+\.\d{5}$/.test(volume ?? '');
  // Looks at the raw volume, so a value of the wrong kind is not mistaken for an absent one.
  const isEmpty = weight === 0 && measures.every((length) => length === null) && r.volumeCubicMeters == null;
  const addsUp =
    estimate.selectedItems === selected && estimate.packedWeightGrams === weight + estimate.packingMaterialWeightGrams;
  // For one item, 50 g + 10 g must equal the packed 60 g, and all measures must be there. For an
  // empty selection the measures must all be missing: a size without items is as wrong as items
  // without a size.
  return addsUp && (selected > 0 ? isMeasured : isEmpty) ? estimate : invalid();
}

function measure(value: unknown): number | null {
  if (value == null) return null;
  // Text may have up to four decimals and no leading zeros: "2.5" passes, "1.00001" and "02"
  // don't. "0" fits the pattern but fails the check for a positive length below.
  if (typeof value === 'string' && !/^(0|[1-9]\d*)(\.\d{1,4})?$/.test(value)) return invalid();
  const length = Number(value);
  // Within this limit a length counted in ten-thousandths still fits a safe integer. NaN fails
  // both comparisons and is refused as well.
  return length > 0 && length <= Number.MAX_SAFE_INTEGER / 10_000 ? length : invalid();
}

/**
 * The return type `never` lets this stand inside expressions such as `text(...) || invalid()`
 * without changing their type.
 */
function invalid(): never {
  throw new Error('Invalid package estimate response');
}
