/*
 * Pays commission for referred orders and lets it be withdrawn, with the state in the shared mock
 * database. A referral adds a commission and raises the dashboard's totals in the same step, so
 * the list and the sums stay in line. A withdrawal moves money from the available to the withdrawn
 * amount. Both go through `command` with an idempotency key, and both raise the dashboard's
 * version.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { command, type Wait } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import type {
  AffiliateCommission,
  AffiliateDashboard,
  AffiliateRepository,
  CommissionWithdrawalRequest,
  ReferralRequest,
} from '@/core/contracts/affiliate';

const REFERRAL_POINTS = 60;

export function createAffiliateRepository(database: MockDatabase, wait: Wait): AffiliateRepository {
  const options = { wait, failsAtOnce: true, repeatsAtOnce: true };

  function refer({ orderNo, email, freightMinor }: ReferralRequest): AffiliateCommission {
    if (!email.includes('@') || freightMinor <= 0) throw new Error('INVALID_REFERRAL');
    const counter = ++database.affiliateCounter;
    // Freight of 1275 gives (7650 + 50) / 100 = 77, where the exact share is 76.5. Freight below 9
    // gives 0.
    const commissionMinor = sixPercent(freightMinor);
    const commission: AffiliateCommission = {
      id: numbered('affiliate_', counter),
      orderNo,
      referredEmail: email,
      freightMinor,
      commissionMinor,
      status: 'settled',
      createdAt: fixedTime('2026-07-18T03:00:00.000Z', counter, 'minute'),
    };
    // The newest commission comes first.
    database.affiliateCommissions.unshift(commission);
    const dashboard = database.affiliateDashboard;
    // The new version makes a withdrawal fail if it was prepared before this referral.
    database.affiliateDashboard = {
      ...dashboard,
      points: dashboard.points + REFERRAL_POINTS,
      invitedUsers: dashboard.invitedUsers + 1,
      orderedUsers: dashboard.orderedUsers + 1,
      totalOrders: dashboard.totalOrders + 1,
      totalFreightMinor: dashboard.totalFreightMinor + freightMinor,
      totalCommissionMinor: dashboard.totalCommissionMinor + commissionMinor,
      availableCommissionMinor: dashboard.availableCommissionMinor + commissionMinor,
      version: dashboard.version + 1,
    };
    return commission;
  }

  function withdraw({ amountMinor, expectedVersion }: CommissionWithdrawalRequest): AffiliateDashboard {
    const dashboard = database.affiliateDashboard;
    if (amountMinor <= 0) throw new Error('INVALID_AMOUNT');
    if (expectedVersion !== dashboard.version) throw new Error('AFFILIATE_VERSION_CONFLICT');
    // The whole available amount may be withdrawn, which leaves 0 but never less.
    if (amountMinor > dashboard.availableCommissionMinor) throw new Error('INSUFFICIENT_COMMISSION');
    // The total commission isn't reduced, because it counts what was earned and not what is left.
    database.affiliateDashboard = {
      ...dashboard,
      availableCommissionMinor: dashboard.availableCommissionMinor - amountMinor,
      withdrawnCommissionMinor: dashboard.withdrawnCommissionMinor + amountMinor,
      version: dashboard.version + 1,
    };
    return database.affiliateDashboard;
  }

  return {
    async getDashboard() {
      await wait();
      // The clone keeps callers from modifying the database through the result.
      return structuredClone(database.affiliateDashboard);
    },
    async listCommissions() {
      await wait();
      return structuredClone(database.affiliateCommissions);
    },
    // Referrals and withdrawals have separate reservations, so their keys don't share a store.
    recordReferral: (request) =>
      command(database.affiliateReservations.referrals, request.idempotencyKey, () => refer(request), options),
    requestWithdrawal: (request) =>
      command(database.affiliateReservations.withdrawals, request.idempotencyKey, () => withdraw(request), options),
  };
}

/** Rounded half up. */
const sixPercent = (minor: number) => Math.floor((minor * 6 + 50) / 100);
