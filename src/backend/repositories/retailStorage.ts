import { isRecord } from '@/backend/client/json';
import { flag, text } from '@/backend/client/wire';
import type { RetailDailyStorage } from '@/core/contracts/retail';
import { isDateTime, readDate } from '@/core/rules/dates';
import { isAmount, isCurrency } from '@/core/rules/values';

const DAY_MS = 86_400_000;

/** The backend calculates days, dates and fees. They are shown only if they match each other. */
export function mapDailyStorage(value: unknown): RetailDailyStorage {
  if (!isRecord(value)) throw new TypeError('Invalid daily warehouse storage snapshot');
  const whole = (name: string) => (isAmount(value[name]) ? value[name] : refuseField(name));
  const moment = (name: string) => (isDateTime(value[name]) ? value[name] : refuseField(name));
  const minor = (name: string) => storageAmountMinor(value[name], name);
  const storage: RetailDailyStorage = {
    policyCode: String(value.policyCode ?? ''),
    valueBasis: 'NET_PURCHASE_VALUE',
    freeDays: whole('freeDays'),
    limitDays: whole('limitDays'),
    quantity: whole('quantity'),
    receivedAt: moment('receivedAt'),
    freeUntil: moment('freeUntil'),
    limitAt: moment('limitAt'),
    asOf: moment('asOf'),
    purchaseValueMinor: minor('purchaseValue'),
    currency: String(value.currency ?? ''),
    dailyRate: String(value.dailyRate ?? ''),
    dailyFeeMinor: minor('dailyFee'),
    billableDays: whole('billableDays'),
    paidThroughDay: whole('paidThroughDay'),
    unpaidDays: whole('unpaidDays'),
    accruedFeeMinor: minor('accruedFee'),
    payableFeeMinor: minor('payableFee'),
    limitReached: flag(value.limitReached),
  };
  const isComplete = value.valueBasis === storage.valueBasis && typeof value.limitReached === 'boolean';
  if (!isComplete || !hasValidPolicy(storage) || !hasValidDays(storage)) {
    throw new TypeError('Inconsistent daily warehouse storage snapshot');
  }
  return storage;
}

/** In the phone's zone, which a time without a zone is meant for elsewhere, some days have 23 hours. */
const inUtc = (date: string) => readDate(/[T ][^Z+-]*$/.test(date) ? `${date}Z` : date);

const hasValidPolicy = (storage: RetailDailyStorage) =>
  /^[A-Z0-9][A-Z0-9-]{0,63}$/.test(storage.policyCode) &&
  isCurrency(storage.currency) &&
  /^\d+(\.\d{1,6})?$/.test(storage.dailyRate) &&
  Number(storage.dailyRate) <= 1 &&
  storage.quantity >= 1 &&
  storage.payableFeeMinor <= storage.accruedFeeMinor;

function hasValidDays(storage: RetailDailyStorage): boolean {
  const { freeDays, limitDays, billableDays, paidThroughDay, unpaidDays, limitReached } = storage;
  const receivedAt = inUtc(storage.receivedAt);
  const limitAt = inUtc(storage.limitAt);
  const asOf = inUtc(storage.asOf);
  const mostDays = limitDays - freeDays;
  return (
    mostDays > 0 &&
    Math.max(billableDays, paidThroughDay) <= mostDays &&
    unpaidDays === Math.max(0, billableDays - paidThroughDay) &&
    asOf >= receivedAt &&
    inUtc(storage.freeUntil) === receivedAt + freeDays * DAY_MS &&
    limitAt === receivedAt + limitDays * DAY_MS &&
    // exactly at the limit, both answers are correct
    (asOf === limitAt || limitReached === asOf > limitAt)
  );
}

/** Storage fees can be smaller than a cent, so the result can have two decimals. */
export function storageAmountMinor(value: unknown, name: string): number {
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d{1,4}))?$/.exec(text(value)) ?? [];
  if (whole === undefined) refuseField(name);
  const units = Number(whole + fraction.padEnd(4, '0'));
  if (!Number.isSafeInteger(units)) throw new RangeError(`Invalid storage ${name}`);
  return units / 100;
}

function refuseField(name: string): never {
  throw new TypeError(`Invalid storage ${name}`);
}
