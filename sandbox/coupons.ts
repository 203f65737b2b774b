// Coupons for products, at least one in each state.
import { both } from './languages';
import { inDays } from './calendar';
import { keepForEach } from './state';
import { decimal } from './wire';

interface Coupon {
  id: string;
  code: string;
  name: string;
  /** If it is missing, `value` is a percentage. */
  currency?: string;
  value: number;
  minSpendMinor?: number;
  /** Missing for a coupon that can still be used. */
  expiresAt?: string;
  isGold?: boolean;
}

/** Always some weeks from now, as if the shop renewed its coupons. */
export const couponsEnd = () => `${inDays(45).slice(0, 10)}T23:59:59Z`;

const LONG_AGO = '2026-05-31T23:59:59Z';

const COUPONS: Coupon[] = [
  { id: '9001', code: 'VELMORA10', name: both('10% off your order', '订单九折'), value: 10, isGold: true },
  {
    id: '9002',
    code: 'WELCOME5',
    name: both('A welcome gift', '新人礼'),
    currency: 'USD',
    value: 500,
    minSpendMinor: 10_000,
  },
  { id: '9004', code: 'HELLO3', name: both('A small gift', '小小心意'), currency: 'USD', value: 300 },
  { id: '9003', code: 'SPRING8', name: both('Spring saving', '春季优惠'), currency: 'USD', value: 800, expiresAt: LONG_AGO },
];

/** The codes that each customer has used. Cancelling an order removes its code. */
export const spentCoupons = keepForEach((customerId) => ({ codes: new Set(customerId === '1' ? ['HELLO3'] : []) }));

const gifts = keepForEach(() => ({ coupons: [] as Coupon[] }));

/** Gives a coupon to one customer. It can be used already. */
export function giveCoupon(customerId: string, coupon: Coupon, isSpent = false): void {
  gifts(customerId).coupons.unshift(coupon);
  if (isSpent) spentCoupons(customerId).codes.add(coupon.code);
}

const couponsOf = (customerId: string) => [...gifts(customerId).coupons, ...COUPONS];

export const couponsFor = (customerId: string, currency: string, merchandiseMinor: number) =>
  couponsOf(customerId).map((coupon) => {
    const reason = reasonAgainst(customerId, coupon, currency, merchandiseMinor);
    return {
      ...toWire(coupon, currency),
      ...judged(reason),
      discount: decimal(reason ? 0 : discount(coupon, merchandiseMinor)),
    };
  });

/** Null if the coupon can't be used for this order, and 0 without a coupon. */
export function couponDiscount(customerId: string, code: unknown, currency: string, merchandiseMinor: number) {
  if (code === undefined) return 0;
  const coupon = couponsOf(customerId).find((known) => known.code === String(code).toUpperCase());
  if (!coupon || reasonAgainst(customerId, coupon, currency, merchandiseMinor)) return null;
  return discount(coupon, merchandiseMinor);
}

const discount = ({ currency, value }: Coupon, merchandiseMinor: number) =>
  currency ? Math.min(value, merchandiseMinor) : Math.floor((merchandiseMinor * value) / 100);

function reasonAgainst(customerId: string, coupon: Coupon, currency: string, merchandiseMinor: number) {
  if (spentCoupons(customerId).codes.has(coupon.code)) return 'USED';
  if (coupon.expiresAt) return 'EXPIRED';
  if (coupon.currency && coupon.currency !== currency) return 'CURRENCY_MISMATCH';
  return merchandiseMinor < (coupon.minSpendMinor ?? 0) ? 'MIN_SPEND_NOT_MET' : null;
}

const judged = (reason: ReturnType<typeof reasonAgainst>) => ({
  eligible: reason === null,
  reason,
  state: reason === null ? 'AVAILABLE' : reason === 'USED' || reason === 'EXPIRED' ? reason : 'UNAVAILABLE',
});

const toWire = (coupon: Coupon, currency: string) => ({
  id: coupon.id,
  code: coupon.code,
  name: coupon.name,
  currency: coupon.currency ?? currency,
  minSpend: decimal(coupon.minSpendMinor ?? 0),
  discountType: coupon.currency ? 'FIXED' : 'PERCENT',
  discountValue: coupon.currency ? decimal(coupon.value) : coupon.value,
  startsAt: null,
  expiresAt: coupon.expiresAt ?? couponsEnd(),
  targetingJson: coupon.isGold ? '{"appearance":"GOLD"}' : null,
});
