/*
 * Turns the backend's delivery facts into texts and flags for the product page. Freshness and
 * expiry decide first whether the seller's policy and the dates can be used; the dates must also
 * belong to today in China. The fee flag depends on neither check.
 */
import type { ProductDelivery } from '@/core/contracts/catalog';
import { readDate, writeDate } from '@/core/rules/dates';
import { type Language, texts } from '@/core/rules/texts';
import { backendNow } from '@/core/state/backendTime';

export type DeliveryPresentation = {
  seller: 'COVERED' | 'NOT_COVERED' | 'PENDING';
  sellerLabel: string;
  /** True if `arrival` contains dates. */
  estimated: boolean;
  arrival: string;
  feeIncluded: boolean;
};

/** What to show about the shipping to the warehouse. The backend's facts expire, and its dates are valid for one day. */
export function deliveryPresentation(
  delivery: ProductDelivery | undefined,
  language: Language,
  now = backendNow(),
): DeliveryPresentation {
  const facts = delivery ?? {};
  const text = TEXTS[language];
  const isUsable = facts.freshness === 'FRESH' && readDate(facts.validUntil ?? '') > now;
  // A usable answer without `sellerShipping` is pending too.
  const seller = (isUsable && facts.sellerShipping) || 'PENDING';
  const days = isUsable && isForToday(facts, now) ? arrivalDays(facts, language) : '';
  return {
    seller,
    sellerLabel: text[seller],
    estimated: days !== '',
    arrival: days || (seller === 'PENDING' ? text.checking : text.datePending),
    feeIncluded: facts.domesticShippingCharge === 'INCLUDED_IN_SERVICE_FEE' && facts.separatelyCharged === false,
  };
}

/** The dates are for a payment on a certain day. This checks that it is today in China. */
function isForToday({ estimatedFrom, minDays }: ProductDelivery, now: number): boolean {
  // Catches null and undefined, while 0 days remains a valid number.
  if (minDays == null) return false;
  // With 9 July and 2 days, the payment day is 7 July. At 16:00 UTC on 6 July, 8 hours more also
  // give 7 July, so the dates count.
  return dayNumber(readDate(estimatedFrom ?? '')) - minDays === dayNumber(now + CHINA_OFFSET);
}

function arrivalDays({ arrivalStatus, estimatedFrom, estimatedTo }: ProductDelivery, language: Language): string {
  // An end that is missing or has the wrong form becomes an empty text, and then no range is shown
  // at all.
  const [first, last] = [estimatedFrom, estimatedTo].map((day) => (isDay(day) ? writeDate(day, 'Jul 6', language, 'UTC') : ''));
  if (arrivalStatus !== 'ESTIMATED' || !first || !last) return '';
  return first === last ? first : `${first} – ${last}`;
}

/**
 * Checks only the form: 2026-02-30 passes here.
 */
const isDay = (text: string | null | undefined): text is string => /^\d{4}-\d\d-\d\d$/.test(text ?? '');

const DAY = 86_400_000;
/**
 * A third of a day is 8 hours, China's distance from UTC all year.
 */
const CHINA_OFFSET = DAY / 3;
const dayNumber = (moment: number) => Math.floor(moment / DAY);

const TEXTS = texts({
  COVERED: ['Covered by seller', '卖家包邮'],
  NOT_COVERED: ['Not covered by seller', '卖家不包邮'],
  PENDING: ['Pending', '待确认'],
  checking: ['Checking seller policy', '正在确认卖家配送信息'],
  datePending: ['Date pending', '日期待确认'],
});
