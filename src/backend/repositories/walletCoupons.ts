/*
 * Loads the customer's coupons in two ways with different strictness. The list for display takes
 * every page whatever the state, and the mapping gives unknown states a place. The count asks for
 * the usable states only and throws on anything doubtful, because a wrong number would look just
 * like a right one.
 */
import { requireDurableId } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { countedPage, mapInBatches, shownPage, walkPages } from '@/backend/client/pages';
import { record, toIsoString, type Wire } from '@/backend/client/wire';
import { walletCoupon } from '@/backend/repositories/walletWire';
import type { WalletCoupon } from '@/core/contracts/wallet';
import { readDate } from '@/core/rules/dates';
import { backendNow } from '@/core/state/backendTime';

const USABLE = ['ISSUED', 'RELEASED'];
const SPENT = ['LOCKED', 'REDEEMED', 'EXPIRED', 'VOID'];
/**
 * allCoupons divides by this too, though it passes no size to shownPage, so it must equal the size
 * of the pages that shownPage returns.
 */
const SIZE = 100;

const COUPONS = '/client/coupons';

/** All coupons. The backend isn't asked by state, because then those with an unknown one would be missing. */
export async function allCoupons(client: HttpClient): Promise<WalletCoupon[]> {
  const step = guarded(client);
  const read = (page: number) => step(shownPage(client, COUPONS, walletCoupon, page));
  const first = await read(1);
  // The first page tells how many more there are: a total of 105 gives [2], and 100 gives none. A
  // total of 0 gives a length of -1, which Array.from treats as 0.
  const others = Array.from({ length: Math.ceil(first.total / SIZE) - 1 }, (_, index) => index + 2);
  return [first, ...(await mapInBatches(others, 5, read))].flatMap(({ items }) => items);
}

/** The exact number of coupons that the customer can use now. Throws when it can't count all of them. */
export async function countUsableCoupons(client: HttpClient): Promise<number> {
  const step = guarded(client);
  // Both walks share this set, so a coupon that changes from ISSUED to RELEASED during the count
  // is refused as a duplicate instead of being counted twice.
  const seen = new Set<string>();
  const readAll = (status: string) =>
    walkPages({
      read: (page) => step(countedPage(client, COUPONS, { status, page, size: SIZE })),
      size: SIZE,
      id: (row) => requireDurableId(record(row).id, 'coupon.id'),
      onInconsistent: () => refused('incomplete-or-changing-coupon-pages'),
      onDuplicate: () => refused('duplicate-coupon-pages'),
      seen,
    });
  const coupons = (await Promise.all(USABLE.map(readAll))).flat();
  // States are checked first, so an unreadable expiry matters only for a coupon that would
  // otherwise count.
  const expiries = coupons.map(record).filter(isUsable).map(expiryOf);
  const now = backendNow();
  // A coupon that expires at this very moment still counts, as it does in walletCoupon.
  return expiries.filter((expiry) => expiry >= now).length;
}

function isUsable({ status }: Wire): boolean {
  if (USABLE.some((known) => known === status)) return true;
  if (SPENT.some((known) => known === status)) return false;
  throw refused('unknown-coupon-status');
}

function expiryOf({ expiresAt }: Wire): number {
  // Only null means that a coupon never expires. Infinity then passes the comparison with the
  // current time.
  const expiry = expiresAt === null ? Infinity : readDate(toIsoString(expiresAt));
  if (Number.isNaN(expiry)) throw refused('unknown-coupon-expiry');
  return expiry;
}

const refused = (reason: string) => createUnavailableError({ method: 'wallet.getAvailableCouponCount', reason });
