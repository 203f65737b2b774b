import type { PageResult } from './page';
import type { PaymentNextAction, PaymentStart, PaymentStartOptions } from './payments';

export type WalletSummary = { availableMinor: number; frozenMinor: number; currency: string };

export type WalletTransactionType = 'recharge' | 'withdrawal' | 'payment' | 'refund';

export type WalletTransaction = {
  id: string;
  currency?: string;
  detail: string;
  type: WalletTransactionType;
  /** Negative for money that left the wallet. */
  amountMinor: number;
  balanceAfterMinor: number;
  orderNo?: string;
  createdAt: string;
};

type WalletTransactionFilter = {
  type?: WalletTransactionType;
  /** The first part of `createdAt`, such as "2026-07". */
  month?: string;
};

export type WalletCouponStatus = 'available' | 'used' | 'expired';

export type WalletCoupon = {
  id: string;
  title: string;
  currency?: string;
  /** Missing if the coupon takes off a fixed amount. */
  percent?: number;
  /** With a `percent`, the most that it takes off, or 0 without a limit. */
  discountMinor: number;
  minimumMinor: number;
  status: WalletCouponStatus;
  /** Empty when the coupon doesn't expire. */
  expiresAt: string;
};

export type WalletWithdrawal = {
  id: string;
  reference: string;
  amountMinor: number;
  currency: string;
  status: 'processing' | 'completed' | 'failed';
  payoutReference: string;
  version: number;
};

export type PaymentTargetKind = 'shopping' | 'transport';

/** Something that the customer can pay from the wallet, or has paid. */
export type PaymentTarget = {
  id: string;
  kind: PaymentTargetKind;
  orderNo: string;
  description: string;
  amountMinor: number;
  status: 'awaiting_payment' | 'paid';
  version: number;
  currency?: string;
};

export type WalletRechargeRequest = {
  amountMinor: number;
  idempotencyKey: string;
  currency?: string;
  /** The wallet's currency that the customer saw. */
  expectedCurrency?: string;
  method?: string;
} & Pick<PaymentStartOptions, 'confirmedQuote' | 'onPayment'>;

/** The balance is from before the recharge. */
export type WalletRechargeResult = WalletSummary & {
  payment: PaymentStart;
  rechargeId: string;
  rechargeStatus: string;
  paymentCollected: boolean;
};

export type WalletWithdrawalRequest = {
  amountMinor: number;
  destination: string;
  idempotencyKey: string;
  expectedCurrency?: string;
};

export type WalletPaymentRequest = PaymentStartOptions & { targetId: string; expectedVersion: number };

export type WalletRepository = {
  getSummary(currency?: string): Promise<WalletSummary>;
  /** All transactions, newest first. */
  transactionPage(page: number): Promise<PageResult<WalletTransaction>>;
  /** Those of the newest page that pass the filter. */
  listTransactions(filter?: WalletTransactionFilter): Promise<WalletTransaction[]>;
  getAvailableCouponCount(): Promise<number>;
  listCoupons(status?: WalletCouponStatus): Promise<WalletCoupon[]>;
  listPaymentTargets(kind: PaymentTargetKind): Promise<PaymentTarget[]>;
  recharge(request: WalletRechargeRequest): Promise<WalletRechargeResult>;
  withdraw(request: WalletWithdrawalRequest): Promise<WalletSummary>;
  /** With a reference only its withdrawal, and then no other one has to be readable. */
  listWithdrawals(reference?: string): Promise<WalletWithdrawal[]>;
  payBusinessOrder(request: WalletPaymentRequest): Promise<PaymentTarget & { nextAction?: PaymentNextAction }>;
};
