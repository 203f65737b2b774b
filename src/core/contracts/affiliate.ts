/**
 * Describes an agent's referral figures, the commissions behind them and the requests that change
 * them. Amounts ending in `Minor` are in minor units: 1250 is 12.50 in a currency with two
 * decimals. A withdrawal sends the dashboard's `version` back as `expectedVersion`, and its answer
 * is a whole dashboard.
 */
export type AffiliateDashboard = {
  referralCode: string;
  referralUrl: string;
  level: 'starter' | 'partner' | 'ambassador';
  points: number;
  invitedUsers: number;
  orderedUsers: number;
  totalOrders: number;
  totalFreightMinor: number;
  totalCommissionMinor: number;
  /** Earned, but not yet available. */
  pendingCommissionMinor: number;
  availableCommissionMinor: number;
  withdrawnCommissionMinor: number;
  version: number;
  /** Missing for a customer who is not an agent. */
  currency?: string;
};

export type AffiliateCommission = {
  id: string;
  orderNo: string;
  referredEmail: string;
  freightMinor: number;
  commissionMinor: number;
  status: 'pending' | 'settled' | 'withdrawn';
  createdAt: string;
};

/**
 * A repeated attempt should keep its `idempotencyKey`; a new key makes it a different request.
 */
export type ReferralRequest = { orderNo: string; email: string; freightMinor: number; idempotencyKey: string };

export type CommissionWithdrawalRequest = { amountMinor: number; expectedVersion: number; idempotencyKey: string };

export type AffiliateRepository = {
  getDashboard(): Promise<AffiliateDashboard>;
  listCommissions(): Promise<AffiliateCommission[]>;
  recordReferral(request: ReferralRequest): Promise<AffiliateCommission>;
  requestWithdrawal(request: CommissionWithdrawalRequest): Promise<AffiliateDashboard>;
};
