// Facts about the delivery from a seller to the warehouse.
import type { ProductDelivery } from '@/core/contracts/catalog';

import { inDays, now } from './calendar';

type Facts = Pick<ProductDelivery, 'sellerShipping' | 'arrivalStatus' | 'minDays' | 'maxDays' | 'freshness' | 'reason'>;

const KNOWN: Facts = {
  sellerShipping: 'COVERED',
  arrivalStatus: 'ESTIMATED',
  minDays: 2,
  maxDays: 5,
  freshness: 'FRESH',
  reason: 'VERIFIED_POLICY',
};
const UNCONFIRMED: Facts = { ...KNOWN, arrivalStatus: 'PENDING', minDays: null, maxDays: null, reason: 'ARRIVAL_UNCONFIRMED' };

/** For most products all facts are known, for some only a few. */
const POLICIES: Facts[] = [
  KNOWN,
  { ...KNOWN, minDays: 3, maxDays: 3 },
  { ...KNOWN, sellerShipping: 'NOT_COVERED', minDays: 4, maxDays: 7 },
  KNOWN,
  UNCONFIRMED,
  { ...UNCONFIRMED, sellerShipping: 'PENDING', freshness: 'STALE', reason: 'EXPIRED' },
];

/** Dates are counted from today in China. */
export function deliveryFacts(productId: string): ProductDelivery {
  const facts = POLICIES[(Number(productId) - 5001) % POLICIES.length]!;
  const day = (days: number | null | undefined) => (days == null ? null : inDays(days + 8 / 24).slice(0, 10));
  return {
    ...facts,
    domesticShippingCharge: 'INCLUDED_IN_SERVICE_FEE',
    separatelyCharged: false,
    estimatedFrom: day(facts.minDays),
    estimatedTo: day(facts.maxDays),
    estimateBasis: 'SELLER_PAYMENT_TODAY',
    timeZone: 'Asia/Shanghai',
    checkedAt: now(),
    validUntil: inDays(facts.freshness === 'FRESH' ? 1 : -1),
  };
}
