import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { countedPage, walkPages } from '@/backend/client/pages';
import { record, toIsoString, type Wire } from '@/backend/client/wire';
import { readDate } from '@/core/rules/dates';
import { backendNow } from '@/core/state/backendTime';

const USABLE = ['ISSUED', 'RELEASED'];
const SPENT = ['LOCKED', 'REDEEMED', 'EXPIRED', 'VOID'];
const SIZE = 100;

export const COUPONS = '/client/coupons';

/** All coupons that the customer can use now. Throws when some are missing, because their number is shown too. */
export async function usableCoupons(client: HttpClient): Promise<Wire[]> {
  const step = guarded(client);
  const seen = new Set<string>();
  const usable: Wire[] = [];
  for (const status of USABLE) {
    const coupons = await walkPages({
      read: (page) => step(countedPage(client, COUPONS, { status, page, size: SIZE })),
      size: SIZE,
      id: (row) => requireDurableId(record(row).id, 'coupon.id'),
      onInconsistent: () => refused('incomplete-or-changing-coupon-pages'),
      onDuplicate: () => refused('duplicate-coupon-pages'),
      seen,
    });
    usable.push(...coupons.map(record).filter(isUsable));
  }
  const now = backendNow();
  return usable.filter((coupon) => expiryOf(coupon) >= now);
}

function isUsable({ status }: Wire): boolean {
  if (USABLE.some((known) => known === status)) return true;
  if (SPENT.some((known) => known === status)) return false;
  throw refused('unknown-coupon-status');
}

function expiryOf({ expiresAt }: Wire): number {
  const expiry = expiresAt === null ? Infinity : readDate(toIsoString(expiresAt));
  if (Number.isNaN(expiry)) throw refused('unknown-coupon-expiry');
  return expiry;
}

const refused = (reason: string) => createUnavailableError({ method: 'wallet.getAvailableCouponCount', reason });
