import { createStore } from 'zustand/vanilla';
import type { PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
import type { WalletRepository } from '@/core/contracts/wallet';
import { minorFromInput } from '@/core/rules/amountInput';
import {
  decimalOf,
  paymentNeedsStatusCheck,
  type PaymentQuote,
  paymentQuoteForMethod,
  samePaymentQuote,
} from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { safeUuid } from '@/core/state/uuid';
import type { Unsettled } from '@/features/account/wallet/unsettled';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentOptionsAvailability } from '@/features/payments/MobilePaymentOptions';
import { createStep, type PaymentGuard, type Step } from '@/features/payments/paymentGuard';
import { readCheckout } from '@/features/payments/retailPayable';

export type RechargeState = {
  /** As typed. */
  amount: string;
  hasAgreed: boolean;
  /** The code of a method, or empty. */
  method: string;
  offer: PaymentOptionsAvailability;
  /** The price that the customer is asked to confirm. */
  quote?: PaymentQuote;
  busy: boolean;
  message?: 'unavailable' | 'changed' | 'failed' | 'unclear';
};

type Tools = {
  /** The currency that a link asked for. Without one, it is the currency that the customer has chosen. */
  linkedCurrency?: string;
  wallet: Pick<WalletRepository, 'recharge'>;
  payments: Pick<PaymentsRepository, 'methods' | 'get' | 'getCheckout'>;
  guard: PaymentGuard;
  unsettled: Unsettled;
  openCheckout: typeof openMobilePayment;
  /** Opens the page that shows the result. */
  leave(paymentId: string): void;
};

const EMPTY: RechargeState = {
  amount: '',
  hasAgreed: false,
  method: '',
  offer: { status: 'loading', methods: [] },
  busy: false,
};

export type Recharge = ReturnType<typeof createRecharge>;

/**
 * Tops up the wallet. Just before money moves, it asks for the fee again. If the fee has changed, it shows the new one
 * and sends nothing. A top-up with an unclear result is settled before the next one begins.
 */
export function createRecharge(tools: Tools) {
  const { linkedCurrency, wallet, payments, guard, unsettled, openCheckout, leave } = tools;
  const store = createStore<RechargeState>()(() => EMPTY);
  const show = (changes: Partial<RechargeState>) => store.setState(changes);
  let key = newKey();

  /** Runs when the customer presses "Confirm and pay". */
  async function confirm(): Promise<void> {
    const { quote, busy } = store.getState();
    if (!quote || busy) return;
    if (!isReady(store.getState(), quote.currency)) return show({ message: 'unavailable' });
    const epoch = guard.begin();
    if (epoch === undefined) return;
    const step = createStep(guard, epoch);
    show({ busy: true, message: undefined });
    try {
      if (!(await leaveToUnsettled(step))) await send(quote, step);
    } catch {
      if (guard.current(epoch)) await explain(step).catch(() => {});
    } finally {
      if (guard.current(epoch)) show({ busy: false });
      guard.finish(epoch);
    }
  }

  async function send(quote: PaymentQuote, step: Step): Promise<void> {
    const { method } = store.getState();
    const { amount, currency } = quote;
    const methods = await step(payments.methods({ businessType: 'WALLET_RECHARGE', amount, currency }));
    const fresh = rechargeQuote(methodOf(methods, method), amount, currency);
    if (!fresh || !samePaymentQuote(fresh, quote)) {
      return show({ offer: { status: 'ready', methods }, quote: undefined, message: 'changed' });
    }
    const request = {
      amountMinor: minorFromInput(amount) ?? 0,
      idempotencyKey: key,
      currency: linkedCurrency,
      expectedCurrency: currency,
      method,
      confirmedQuote: quote,
      onPayment: unsettled.write,
    };
    const { payment } = await step(payWithNewAttempt(() => wallet.recharge(request)));
    // if the provider's page doesn't open, the customer can open it from the next page
    await step(openCheckout(payment.nextAction).catch(() => {}));
    await step(unsettled.clear());
    leave(payment.paymentId);
  }

  /** Opens the page of the last top-up if its answer was lost, but it is paid or can still be paid. */
  async function leaveToUnsettled(step: Step): Promise<boolean> {
    const paymentId = await step(unsettled.read());
    if (!paymentId) return false;
    const payment = await step(readCheckout(payments, paymentId));
    const isUnderWay = payment.status === 'SUCCEEDED' || paymentNeedsStatusCheck(payment);
    if (isUnderWay) {
      await step(unsettled.clear());
      leave(paymentId);
    } else if (payment.status !== 'CREATED') key = newKey(); // with the old key, the backend would return this payment again
    return isUnderWay;
  }

  async function explain(step: Step): Promise<void> {
    try {
      if (!(await leaveToUnsettled(step))) show({ message: 'failed' });
    } catch {
      show({ message: 'unclear' });
    }
  }

  return {
    store,
    confirm,
    edit(amount: string): void {
      key = newKey();
      show({ amount });
    },
    choose: (method: string) => show({ method }),
    agree: (hasAgreed: boolean) => show({ hasAgreed }),
    offer: (offer: PaymentOptionsAvailability) => show({ offer }),
    review: (currency: string) => show({ quote: currentQuote(store.getState(), currency) }),
    closeReview(): void {
      if (!store.getState().busy) show({ quote: undefined });
    },
  };
}

const newKey = () => `wallet_recharge_${safeUuid()}`;

const methodOf = (methods: PaymentMethodOption[], chosen: string) => methods.find(({ code }) => code === chosen);

/** The typed amount as a decimal text, or "0.00" while it isn't valid. */
export const typedAmount = ({ amount }: Pick<RechargeState, 'amount'>): string => decimalOf(minorFromInput(amount) ?? 0);

/** What the customer pays for the typed amount with the chosen method. */
export const currentQuote = (state: RechargeState, currency?: string): PaymentQuote | undefined =>
  minorFromInput(state.amount) === undefined
    ? undefined
    : rechargeQuote(methodOf(state.offer.methods, state.method), typedAmount(state), currency);

export const isReady = (state: RechargeState, currency?: string): boolean =>
  !state.busy && state.hasAgreed && state.offer.status === 'ready' && currentQuote(state, currency) !== undefined;

/** Undefined if the method has another currency, or if its price doesn't add up. */
export function rechargeQuote(method: PaymentMethodOption | undefined, amount: string, currency?: string) {
  try {
    return method && currency ? paymentQuoteForMethod(method, amount, currency) : undefined;
  } catch {
    return undefined;
  }
}
