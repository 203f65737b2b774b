/*
 * Joins the commission overview, the referral progress and the referral code into one dashboard,
 * and sends withdrawals. A 404 from the agent endpoints means "no agent" when reading and is
 * replaced by an empty value, but a withdrawal lets it through. A withdrawal reads the overview
 * for its currency, posts the amount, and then loads the dashboard again, and the failures before
 * and after the post are reported differently.
 */
import { asUnsent, isNotFound } from '@/core/rules/failure';
import { createNotAvailableError, createUnavailableError } from '@/backend/client/errors';
import type { HttpClient } from '@/backend/client/http';
import { newestRows } from '@/backend/client/pages';
import {
  idText,
  ledgerToMinor,
  minorToMajor,
  optionalText,
  pick,
  plainNumber,
  readable,
  record,
  text,
  toIsoString,
  type Wire,
} from '@/backend/client/wire';
import { both } from '@/core/async/both';
import type { AffiliateCommission, AffiliateDashboard, AffiliateRepository } from '@/core/contracts/affiliate';
import { secureUrl } from '@/core/rules/secureUrl';

/** What customers earn when friends join. A customer who is not an agent has a code and friends, but no commission. */
export function createAffiliateRepository(client: HttpClient): AffiliateRepository {
  const readOverview = async () => record(await client.requestDetail('/client/agent/overview'));

  async function getDashboard(): Promise<AffiliateDashboard> {
    // Only a 404 turns the overview into null; other failures of either request reject the
    // dashboard.
    const [overview, progress] = await both(
      readOverview().catch(forNoAgent(null)),
      client.requestDetail('/client/referrals/progress'),
    );
    // An empty record is neither an agent's overview nor a 404, so it fails here instead of being
    // read as amounts.
    if (overview && Object.keys(overview).length === 0) throw createUnavailableError({ method: 'affiliate.getDashboard' });
    const earned = overview ? commissions(overview) : NO_COMMISSIONS;
    const { invited, qualified } = record(progress);
    // This is a POST, and it is sent only after both reads have succeeded. It runs each time the
    // dashboard is loaded, also after a withdrawal.
    const referral = parseReferral(await client.requestDetail('/client/referral-codes', { method: 'POST' }));
    return {
      ...referral,
      level: 'starter',
      points: 0,
      invitedUsers: plainNumber(invited),
      orderedUsers: plainNumber(qualified),
      totalOrders: plainNumber(qualified),
      totalFreightMinor: 0,
      ...earned,
      version: 0,
    };
  }

  return {
    getDashboard,

    listCommissions: async () =>
      readable(await newestRows(client, '/client/agent/commissions').catch(forNoAgent([])), commission),

    recordReferral: async () => {
      throw createNotAvailableError({ method: 'affiliate.recordReferral' });
    },

    async requestWithdrawal({ amountMinor, idempotencyKey }) {
      // Nothing has been posted yet at this point, so `asUnsent` marks the failure as one where no
      // withdrawal went out. The 404 isn't replaced here, unlike in the dashboard.
      const { currency } = await readOverview().catch((error: unknown) => {
        throw asUnsent(error);
      });
      // 400 minor units go out as '4.00', in the currency of the overview or else in 'CNY'.
      const body = { amount: minorToMajor(amountMinor), currency: optionalText(currency) ?? 'CNY' };
      // The key comes from the caller, so a repeated attempt at the same withdrawal should bring
      // the same key.
      await client.requestDetail('/client/agent/withdrawals', { method: 'POST', idempotencyKey, body });
      // the money is on its way, so no later failure may look like a refusal
      return getDashboard().catch(() => {
        throw createUnavailableError({ method: 'affiliate.requestWithdrawal' });
      });
    },
  };
}

/**
 * Takes the substitute first and returns the handler for `catch`, so each caller chooses what "no
 * agent" means: null for the overview, an empty list for the commissions.
 */
const forNoAgent =
  <T>(instead: T) =>
  (error: unknown): T => {
    if (isNotFound(error)) return instead;
    throw error;
  };

const NO_COMMISSIONS = {
  totalCommissionMinor: 0,
  pendingCommissionMinor: 0,
  availableCommissionMinor: 0,
  withdrawnCommissionMinor: 0,
};

function commissions(overview: Wire) {
  const { estimated, locked, settled, withdrawable, paid, available, currency } = overview;
  // `available` is left out of the sum and reported separately. With 1, 2, 3, 4 and 5.5 the stages
  // add up to 1550, whatever `available` is.
  const stages = [estimated, locked, settled, withdrawable, paid].map(ledgerToMinor);
  return {
    totalCommissionMinor: stages.reduce((sum, amount) => sum + amount, 0),
    pendingCommissionMinor: ledgerToMinor(estimated) + ledgerToMinor(locked),
    availableCommissionMinor: ledgerToMinor(available),
    withdrawnCommissionMinor: ledgerToMinor(paid),
    currency: optionalText(currency),
  };
}

/** Customers share this code, so it must be valid: six characters, with a link that is safe to open. */
function parseReferral(value: unknown) {
  const { code, referralUrl } = record(value);
  const isCode = typeof code === 'string' && /^[A-Z0-9]{6}$/.test(code);
  const link = typeof referralUrl === 'string' ? secureUrl(referralUrl) : undefined;
  // Null is the one accepted way to say that there is no link, and it gives an empty
  // `referralUrl`. A missing field, or a string that `secureUrl` turns down, fails just like a
  // wrong code.
  if (!isCode || (!link && referralUrl !== null)) throw createUnavailableError({ method: 'affiliate.getReferralCode' });
  // the sign-up reads the code from this parameter
  link?.searchParams.set('invitationCode', code);
  return { referralCode: code, referralUrl: link?.href ?? '' };
}

/**
 * Two stages share 'settled', and a word outside the table falls back to 'pending'.
 */
const STATUSES: Readonly<Record<string, AffiliateCommission['status']>> = {
  SETTLED: 'settled',
  WITHDRAWABLE: 'settled',
  PAID: 'withdrawn',
};

const commission = (value: unknown): AffiliateCommission => {
  const r = record(value);
  // `||` moves on to `sourceId` when the reference gives an empty string, which `??` would keep.
  return {
    id: idText(r.id),
    orderNo: idText(r.sourceReference) || idText(r.sourceId),
    referredEmail: '',
    freightMinor: ledgerToMinor(r.baseAmount),
    commissionMinor: ledgerToMinor(r.amount),
    status: pick(text(r.status).toUpperCase(), STATUSES, 'pending'),
    createdAt: toIsoString(r.createdAt),
  };
};
