// The fees for storage in the warehouse.
import { inDays, now } from './retail';
import { nextId } from './state';
import { decimal } from './wire';

export interface StorageCycle extends Record<string, unknown> {
  status: string;
}

interface Stored {
  item: { id: string; quantity: number; currency: string };
  fulfillment: { orderId: string };
  /** The price that the customer paid, without services. */
  paidMinor: number;
  storageCycles: StorageCycle[];
}

const [FREE_DAYS, LIMIT_DAYS] = [30, 180];

function billableDaysIn(receivedAt: string): number {
  // a partial day counts as a full day
  const days = Math.ceil((Date.parse(now()) - Date.parse(receivedAt)) / 86_400_000);
  return Math.min(Math.max(0, days - FREE_DAYS), LIMIT_DAYS - FREE_DAYS);
}

/** After half a year, the goods can't be shipped any more. */
export const isOverLimit = (receivedAt: string | null) => receivedAt !== null && now() > inDays(LIMIT_DAYS, receivedAt);

export const storageFeeMinor = (paidMinor: number, receivedAt: string) =>
  Math.round((paidMinor * billableDaysIn(receivedAt)) / 100);

/** Storage is free for a month. After that it costs 1 % of the price each day, for half a year at most. */
export function storageAccount({ item, paidMinor }: Stored, receivedAt: string) {
  const asOf = now();
  const billableDays = billableDaysIn(receivedAt);
  const limitAt = inDays(LIMIT_DAYS, receivedAt);
  const fee = (charged: number) => ((paidMinor * charged) / 10_000).toFixed(4);
  return {
    policyCode: 'STANDARD-2026',
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays: FREE_DAYS,
    limitDays: LIMIT_DAYS,
    quantity: item.quantity,
    receivedAt,
    freeUntil: inDays(FREE_DAYS, receivedAt),
    limitAt,
    asOf,
    purchaseValue: decimal(paidMinor),
    currency: item.currency,
    dailyRate: '0.010000',
    dailyFee: fee(1),
    billableDays,
    paidThroughDay: 0,
    unpaidDays: billableDays,
    accruedFee: fee(billableDays),
    payableFee: fee(billableDays),
    limitReached: isOverLimit(receivedAt),
  };
}

/** Adds a month of storage for a tenth of the price. */
export function addMonth({ item, fulfillment, paidMinor, storageCycles }: Stored, feeMinor: number): void {
  const id = nextId();
  storageCycles.push({
    id,
    orderId: fulfillment.orderId,
    orderItemId: item.id,
    cycleNo: storageCycles.length + 1,
    itemValue: decimal(paidMinor),
    monthlyRate: '0.100000',
    feeAmount: decimal(feeMinor),
    currency: item.currency,
    status: 'ACTIVE',
    paymentReference: id,
    paymentTransactionId: null,
    startsAt: now(),
    expiresAt: inDays(30),
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  });
}

export function endStorage({ storageCycles }: Stored): void {
  for (const cycle of storageCycles) cycle.status = 'CONSUMED';
}
