// The fees for storage in the warehouse, and the warnings before they begin and before the limit.
import { moneyText } from '@/core/rules/moneyText';

import { shortName } from './goods';
import { inChinese } from './languages';
import { type Facts, exactTime, tell } from './news';
import { inDays, now, onDate } from './calendar';
import { nextId } from './state';
import { decimal } from './wire';

const [FREE_DAYS, LIMIT_DAYS, PERIOD_DAYS] = [30, 180, 30];
const MOST_DAYS = LIMIT_DAYS - FREE_DAYS;

export interface Stored {
  /** Since then it is stored. */
  since: string;
  /** How many days after the free ones are paid. */
  paidDays: number;
}

interface StoredParcel {
  id: string;
  customerId: string;
  parcelNo: string;
  /** The id of the item, if it was bought in the app. */
  recordId?: string;
  status: string;
  contents: { title: string; paidMinor?: number }[];
  storage: Stored | null;
  attributeCodesResolved: boolean;
}

/** A partial day counts as a full day. */
const billableDays = ({ since }: Stored) =>
  Math.min(Math.max(0, Math.ceil((Date.parse(now()) - Date.parse(since)) / 86_400_000) - FREE_DAYS), MOST_DAYS);

const unpaidDays = (stored: Stored) => Math.max(0, billableDays(stored) - stored.paidDays);

const limitOf = ({ since }: Stored) => inDays(LIMIT_DAYS, since);

/** After half a year, the goods can't be shipped any more. */
export const isOverLimit = ({ storage }: Pick<StoredParcel, 'storage'>) => storage !== null && now() > limitOf(storage);

/** The price of the goods, in the currency of the freight. It isn't known for parcels from elsewhere. */
const valueOf = ({ contents }: Pick<StoredParcel, 'contents'>) =>
  contents.reduce((sum, { paidMinor = 1000 }) => sum + paidMinor, 0);

/** What has to be paid with the freight. */
export const storageFeeMinor = (parcel: Pick<StoredParcel, 'contents' | 'storage'>) =>
  parcel.storage ? Math.round((valueOf(parcel) * unpaidDays(parcel.storage)) / 100) : 0;

/** In the warehouse, in whatever state. */
const isHere = ({ status }: StoredParcel) => ['RECEIVED', 'IN_STOCK', 'FROZEN'].includes(status);

/** The customer learns of fees three days before the free or paid days end, and of the limit 30, 7 and 1 days before. */
export function warnAboutStorage(parcel: StoredParcel & { storage: Stored }, destroy: () => void): void {
  const { customerId, storage } = parcel;
  const limit = limitOf(storage);
  const plan = (date: string, run: () => void) => onDate(customerId, date, () => void (isHere(parcel) && run()));
  const warn = (event: string, date: string, facts: Facts = {}) =>
    tell(customerId, event, { ...facts, ...nextStep(parcel), name: goodsIn(parcel), date: exactTime(date) });

  for (let paidDays = 0; paidDays < MOST_DAYS; paidDays += PERIOD_DAYS) {
    const end = paidUntil({ ...storage, paidDays });
    plan(inDays(-3, end), () => {
      const which = paidDays === 0 ? (['Free', '免费'] as const) : (['Paid', '已付费'] as const);
      const amount = moneyText(Math.max(1, Math.round(valueOf(parcel) / 100)), 'USD');
      if (storage.paidDays === paidDays) warn('storage costs', end, { which, amount });
    });
  }
  for (const days of [30, 7]) plan(inDays(-days, limit), () => warn('storage limit', limit, { days: String(days) }));
  plan(inDays(-1, limit), () => warn('storage lastDay', limit));
  plan(inDays(7, limit), destroy);
}

function nextStep({ id, recordId, attributeCodesResolved }: StoredParcel): Facts {
  // its page leads to the support
  if (!attributeCodesResolved)
    return {
      page: `/warehouse/${id}`,
      todo: ['It can’t be shipped yet, so write to support by then.', '目前还不能发货，请在此之前联系客服'],
    };
  // only items that were bought in the app can be returned
  if (recordId)
    return { page: `/warehouse/manage?item=${recordId}`, todo: ['Ship or return it by then.', '请在此之前发货或退货'] };
  return { page: '/warehouse', todo: ['Ship it by then.', '请在此之前发货'] };
}

/** The name of the item, or the number of a parcel that contains several. */
export function goodsIn({ contents, parcelNo }: Pick<StoredParcel, 'contents' | 'parcelNo'>) {
  const [only, another] = contents;
  return only && !another ? nameOf(only.title) : parcelNo;
}

export const nameOf = (title: string) => [shortName(title), inChinese(shortName(title, true))] as const;

export interface StorageCycle extends Record<string, unknown> {
  status: string;
}

interface StoredItem {
  item: { id: string; quantity: number; totalPrice: string; currency: string };
  fulfillment: { orderId: string };
  /** The price that the customer paid, without services. */
  paidMinor: number;
  storageCycles: StorageCycle[];
}

/** Storage is free for a month. After that it costs 1 % of the price each day, for half a year at most. */
export function storageAccount({ item, paidMinor }: StoredItem, stored: Stored, isDestroyed: boolean) {
  const fee = (charged: number) => ((paidMinor * charged) / 10_000).toFixed(4);
  const days = billableDays(stored);
  return {
    policyCode: 'STANDARD-2026',
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays: FREE_DAYS,
    limitDays: LIMIT_DAYS,
    quantity: item.quantity,
    receivedAt: stored.since,
    freeUntil: inDays(FREE_DAYS, stored.since),
    limitAt: limitOf(stored),
    asOf: now(),
    purchaseValue: decimal(paidMinor),
    currency: item.currency,
    dailyRate: '0.010000',
    dailyFee: fee(1),
    billableDays: days,
    paidThroughDay: stored.paidDays,
    unpaidDays: unpaidDays(stored),
    accruedFee: fee(days),
    payableFee: fee(isDestroyed ? 0 : unpaidDays(stored)),
    limitReached: now() > limitOf(stored),
  };
}

/** Whether another month can be paid: it must end before the limit. */
export const canAddMonth = (storage: Stored) => !isOverLimit({ storage }) && storage.paidDays + PERIOD_DAYS <= MOST_DAYS;

/** A tenth of the price, also after a coupon: the app shows it before the payment. */
export const monthlyFeeMinor = ({ totalPrice }: Pick<StoredItem['item'], 'totalPrice'>) => Math.round(Number(totalPrice) * 10);

/** Pays a month after the free or paid days, for a tenth of the price. Days that were overdue are paid first. */
export function addMonth({ item, fulfillment, storageCycles }: StoredItem, stored: Stored, feeMinor: number): void {
  const id = nextId();
  const startsAt = inDays(FREE_DAYS + stored.paidDays, stored.since);
  stored.paidDays += PERIOD_DAYS;
  storageCycles.push({
    id,
    orderId: fulfillment.orderId,
    orderItemId: item.id,
    cycleNo: storageCycles.length + 1,
    itemValue: item.totalPrice,
    monthlyRate: '0.100000',
    feeAmount: decimal(feeMinor),
    currency: item.currency,
    status: 'ACTIVE',
    paymentReference: id,
    paymentTransactionId: null,
    startsAt,
    expiresAt: inDays(PERIOD_DAYS, startsAt),
    createdAt: now(),
    updatedAt: now(),
    version: 0,
  });
}

/** When the paid days end. */
export const paidUntil = ({ since, paidDays }: Stored) => inDays(FREE_DAYS + paidDays, since);

export function endStorage({ storageCycles }: Pick<StoredItem, 'storageCycles'>): void {
  for (const cycle of storageCycles) cycle.status = 'CONSUMED';
}
