import { createStore } from 'zustand/vanilla';
import { isNotFound } from '@/core/rules/failure';
import type { PaymentCheckout, PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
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
import { createKeyRing } from '@/core/state/keyRing';
import { NotStored, type Unsettled } from '@/features/payments/unsettled';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentOptionsAvailability } from '@/features/payments/MobilePaymentOptions';
import { type PaymentGuard, payOnce, type Step } from '@/features/payments/paymentGuard';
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
  /** An earlier top-up that the customer doesn't know to be received, or that they can still pay. */
  earlier?: PaymentCheckout;
  message?: 'unavailable' | 'changed' | 'failed' | 'unclear' | 'notStored';
};

type Tools = {
  /** The currency that a link asked for. Without one, it is the currency that the customer has chosen. */
  linkedCurrency?: string;
  wallet: Pick<WalletRepository, 'recharge'>;
  payments: Pick<PaymentsRepository, 'methods' | 'get' | 'getCheckout'>;
  guard: PaymentGuard;
  unsettled: Unsettled<'recharge'>;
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
 * and sends nothing. When the result of the last top-up is unclear, it tells the customer before the next one begins.
 */
export function createRecharge(tools: Tools) {
  const { linkedCurrency, wallet, payments, guard, unsettled, openCheckout, leave } = tools;
  const store = createStore<RechargeState>()(() => EMPTY);
  const show = (changes: Partial<RechargeState>) => store.setState(changes);
  /** Has the key of the top-up that the customer wants now. Another amount gets a new one. */
  const keys = createKeyRing('wallet_recharge_');
  /** The top-up that the customer wants now, and its payment as soon as this page has begun one. */
  let wanted: { paymentId?: string } = {};

  /** Runs when the customer presses "Confirm and pay". */
  async function confirm(): Promise<void> {
    const { quote, busy } = store.getState();
    if (!quote || busy) return;
    if (!isReady(store.getState(), quote.currency)) return show({ message: 'unavailable' });
    const epoch = guard.stamp();
    const isHere = () => guard.current(epoch);
    await payOnce(guard, {
      show,
      async run(step) {
        if (!tell(await step(settle(isHere)))) await send(quote, step);
      },
      async explain(error, step) {
        if (error instanceof NotStored) return show({ message: 'notStored' });
        show({ message: 'unclear' });
        if (!tell(await step(settle(isHere)))) show({ message: 'failed' });
      },
    });
  }

  /** Shows what became of the last top-up, and returns false if there is nothing new. */
  function tell(last: PaymentCheckout | undefined): boolean {
    if (!last || isShown(last)) return false;
    // the payment that the customer wants now, whose answer was lost
    if (last.id === wanted.paymentId) leave(last.id);
    else show({ earlier: last, quote: undefined, message: undefined });
    return true;
  }

  function isShown({ id, status }: PaymentCheckout): boolean {
    const { earlier } = store.getState();
    // an old answer can arrive last, but what was received stays so
    return id === earlier?.id && (status === earlier.status || earlier.status === 'SUCCEEDED');
  }

  async function send(quote: PaymentQuote, step: Step): Promise<void> {
    const { method } = store.getState();
    const { amount, currency } = quote;
    const topUp = wanted;
    const methods = await step(payments.methods({ businessType: 'WALLET_RECHARGE', amount, currency }));
    const fresh = rechargeQuote(methodOf(methods, method), amount, currency);
    if (!fresh || !samePaymentQuote(fresh, quote)) {
      return show({ offer: { status: 'ready', methods }, quote: undefined, message: 'changed' });
    }
    const request = {
      amountMinor: minorFromInput(amount) ?? 0,
      currency: linkedCurrency,
      expectedCurrency: currency,
      method,
      confirmedQuote: quote,
      async onPayment(paymentId: string) {
        // the late answer of a page that was left must not replace the note about a newer top-up
        await step(Promise.resolve());
        await unsettled.write({ key: paymentId });
        topUp.paymentId = paymentId;
      },
    };
    const { payment } = await step(
      keys.send('', (idempotencyKey) => payWithNewAttempt(() => wallet.recharge({ ...request, idempotencyKey }))),
    );
    // if the provider's page doesn't open, the customer can open it from the next page
    await step(openCheckout(payment.nextAction).catch(() => {}));
    await step(unsettled.clear(payment.paymentId));
    leave(payment.paymentId);
  }

  /**
   * The last top-up of this phone if its result is news: it was received, or it can still be paid. The phone forgets a
   * result only if the customer is there to see it.
   */
  async function settle(isHere: () => boolean): Promise<PaymentCheckout | undefined> {
    const last = await unsettled.read();
    if (!last) return undefined;
    const paymentId = last.key;
    const payment = await readCheckout(payments, paymentId).catch((error: unknown) => {
      if (!isNotFound(error)) throw error;
    });
    if (payment && paymentNeedsStatusCheck(payment)) return payment;
    if (!isHere()) return undefined;
    // with the old key, the backend would return this payment again
    if (payment?.status !== 'CREATED') keys.clear();
    const forgotten = unsettled.clear(paymentId);
    // told at once: while the phone forgets it, the customer could pay again
    if (payment?.status === 'SUCCEEDED') return payment;
    await forgotten;
    return undefined;
  }

  return {
    store,
    confirm,
    /** Looks what became of the last top-up. Call it on every visit. */
    async visit(): Promise<void> {
      // the payment that is just being made isn't an earlier one
      const epoch = guard.stamp();
      const isIdle = () => !store.getState().busy && guard.current(epoch);
      const last = await settle(isIdle).catch(() => undefined);
      if (!isIdle()) return;
      if (last && !isShown(last)) show({ earlier: last, quote: undefined, message: undefined });
      if (!last && store.getState().earlier?.status !== 'SUCCEEDED') show({ earlier: undefined });
    },
    edit(amount: string): void {
      keys.clear();
      wanted = {};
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
