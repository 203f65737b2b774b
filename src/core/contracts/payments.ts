import type { PaymentQuote } from '@/core/rules/money';

export type FinancePaymentStatus = 'CREATED' | 'PENDING' | 'SUCCEEDED' | 'FAILED' | 'EXPIRED' | 'PARTIALLY_REFUNDED' | 'REFUNDED';

export type PaymentAttemptStatus = 'CREATED' | 'INITIATING' | 'PENDING' | 'UNKNOWN' | 'FAILED' | 'EXPIRED' | 'SUCCEEDED';

/** Amounts are decimal texts with up to four decimals. */
export type FinancePayment = {
  id: string;
  paymentNo: string;
  businessType: string;
  businessReference: string;
  amount: string;
  serviceFeeAmount: string;
  totalAmount: string;
  refundedAmount: string;
  currency: string;
  status: FinancePaymentStatus;
  version: number;
  paymentMethod?: string;
};

/** What the customer does next: wait while the app polls, or pay at the provider's address. */
export type PaymentNextAction = { kind: 'poll' } | { kind: 'redirect'; url: string };

export type PaymentCheckout = FinancePayment & {
  attemptStatus?: PaymentAttemptStatus;
  nextAction?: PaymentNextAction;
};

export type PaymentMethodOption = {
  code: string;
  name: string;
  currency?: string;
  serviceFee?: string;
  totalAmount?: string;
};

type PaymentMethodFilter = { amount?: string; currency?: string; businessType?: string };

export type PaymentStartOptions = {
  idempotencyKey: string;
  paymentMethod?: string;
  /** The price with the fee that the customer has seen. With another fee, nothing is paid. */
  confirmedQuote?: PaymentQuote;
  /** Called before the payment starts. With its id, the caller can find out the result when the answer is lost. */
  onPayment?(paymentId: string): Promise<void>;
};

export type PaymentStart = {
  paymentId: string;
  status: 'succeeded' | 'pending';
  nextAction?: PaymentNextAction;
};

export type PaymentsRepository = {
  get(paymentId: string): Promise<FinancePayment>;
  getCheckout?(paymentId: string): Promise<PaymentCheckout>;
  getByNumber(paymentNo: string): Promise<FinancePayment>;
  methods(filter?: PaymentMethodFilter): Promise<PaymentMethodOption[]>;
};
