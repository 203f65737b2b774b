import type { RetailDailyStorage } from '@/core/contracts/retail';
import { readDate } from '@/core/rules/dates';
import { type Language, texts } from '@/core/rules/texts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Milliseconds until the deadline, negative after it. Undefined if one of the dates is invalid. */
export function storageTimeLeft(deadline: string | undefined, nowIso: string): number | undefined {
  const left = readDate(deadline ?? '') - readDate(nowIso);
  return Number.isNaN(left) ? undefined : left;
}

/** Until then, storage costs nothing more: the free days have ended, and then those that were paid in advance. */
export const storagePaidUntil = ({ freeUntil, paidThroughDay }: RetailDailyStorage): string =>
  paidThroughDay > 0 ? new Date(readDate(freeUntil) + paidThroughDay * DAY).toISOString() : freeUntil;

/** Whole days, rounded up: less than a day past the deadline is still 0. */
export function storageDays(deadline: string | undefined, nowIso: string): number | undefined {
  const left = storageTimeLeft(deadline, nowIso);
  return left === undefined ? undefined : Math.ceil(left / DAY);
}

/**
 * For how many days storage is overdue. If the backend charges for it, these are the days that it charges, so that the
 * fee next to them is right. What it has calculated before the deadline says nothing about the time after it.
 */
export function daysOverdue(deadline: string | undefined, nowIso: string, storage?: RetailDailyStorage): number {
  const left = storageTimeLeft(deadline, nowIso) ?? 0;
  if (left >= 0) return 0;
  const isCharged = storage && !storage.limitReached && !(readDate(storage.asOf) < readDate(deadline ?? ''));
  return isCharged ? storage.unpaidDays : Math.ceil(-left / DAY);
}

/** The goods are destroyed at the limit, so in the last two weeks only that date matters. */
const LAST_DAYS = 14;

/** Writes "3 days left", "1 day overdue" or "Ship within 3 days". A started day, hour or minute counts as a full one. */
export function storageTimeLabel(
  deadline: string | undefined,
  nowIso: string,
  language: Language,
  storage?: RetailDailyStorage,
): string | undefined {
  const text = TEXTS[language];
  const timeLeft = storageTimeLeft(deadline, nowIso);
  if (timeLeft === undefined) return undefined;
  const daysToShip = storage?.limitReached ? 0 : (storageDays(storage?.limitAt, nowIso) ?? 0);
  if (daysToShip > 0 && daysToShip <= LAST_DAYS) return text.ship(daysToShip);
  const overdue = daysOverdue(deadline, nowIso, storage);
  if (overdue > 0) return text.overdue(overdue);
  const left = Math.max(0, timeLeft);
  if (left < HOUR) return text.minutes(Math.ceil(left / MINUTE));
  return left < DAY ? text.hours(Math.ceil(left / HOUR)) : text.days(Math.ceil(left / DAY));
}

const counted = (count: number, word: string) => `${count} ${word}${count === 1 ? '' : 's'}`;

const TEXTS = texts({
  minutes: [(count: number) => `${count} min left`, (count) => `剩余 ${count} 分钟`],
  hours: [(count: number) => `${counted(count, 'hour')} left`, (count) => `剩余 ${count} 小时`],
  days: [(count: number) => `${counted(count, 'day')} left`, (count) => `剩余 ${count} 天`],
  ship: [(count: number) => `Ship within ${counted(count, 'day')}`, (count) => `请在 ${count} 天内发货`],
  overdue: [(count: number) => `${counted(count, 'day')} overdue`, (count) => `已超期 ${count} 天`],
});
