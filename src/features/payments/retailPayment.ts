import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WalletRepository } from '@/core/contracts/wallet';
import { paymentNeedsStatusCheck, type PaymentQuote, samePaymentQuote } from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { safeUuid } from '@/core/state/uuid';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentGuard } from '@/features/payments/paymentGuard';
import {
  findPayable,
  type Payable,
  type PaymentExit,
  quoteOf,
  readPaidOrder,
  remainingAmount,
} from '@/features/payments/retailPayable';
import { type WalletBalanceState, walletCanPay } from '@/features/payments/walletCanPay';

export type RetailPaymentState = {
  detail?: RetailOrderDetail;
  methods: PaymentMethodOption[];
  /** The code of a method, or empty. */
  chosen: string;
  step: 'select' | 'review';
  loading: boolean;
  busy: boolean;
  /** A payment was sent and nobody knows what became of it: no other may follow. */
  unconfirmed: boolean;
  message?: 'unloaded' | 'changed' | 'short' | 'unconfirmed';
};

type Tools = Parameters<typeof findPayable>[1] & {
  retail: Pick<RetailOrderRepository, 'pay'>;
  wallet: Pick<WalletRepository, 'getSummary'>;
  guard: PaymentGuard;
  openCheckout: typeof openMobilePayment;
  /** Another page goes on from here. */
  leave(exit: PaymentExit): void;
};

/** The balance on the screen. */
type Balance = { state: WalletBalanceState; refresh(): Promise<void> };

const EMPTY: RetailPaymentState = { methods: [], chosen: '', step: 'select', loading: true, busy: false, unconfirmed: false };

export type RetailPayment = ReturnType<typeof createRetailPayment>;

/**
 * Pays what is left of an order. Before money moves, everything is read again and has to be as the customer saw it;
 * afterwards only the backend says how it went.
 */
export function createRetailPayment(orderId: string, tools: Tools) {
  const { retail, wallet, guard, openCheckout, leave } = tools;
  const store = createStore<RetailPaymentState>()(() => EMPTY);
  const show = (changes: Partial<RetailPaymentState>) => store.setState(changes);
  const loads = createLatest();
  /** One for all tries at this payment, until the page is loaded again. */
  let key: string | undefined;

  async function load(): Promise<void> {
    const { isCurrent } = loads.begin();
    const epoch = guard.stamp();
    key = undefined;
    store.setState({ ...EMPTY }, true);
    const found = await find().catch(() => undefined);
    if (!isCurrent() || !guard.current(epoch)) return;
    if (found && 'to' in found) return leave(found);
    show(found ? { ...found, loading: false } : { message: 'unloaded', loading: false });
  }

  async function find(): Promise<Payable | PaymentExit> {
    if (!isOrderId(orderId)) throw new Error('INVALID_ORDER');
    return findPayable(orderId, tools);
  }

  /** One press on "Pay". */
  async function confirm(balance: Balance): Promise<void> {
    const { chosen, busy, unconfirmed } = store.getState();
    const quote = chosenQuote(store.getState());
    if (!quote || busy || unconfirmed) return;
    if (chosen === 'WALLET' && !walletCanPay(balance.state, quote.amount, quote.currency)) return;
    const epoch = guard.begin();
    if (epoch === undefined) return;
    show({ busy: true, message: undefined });
    const attempt = createAttempt(epoch);
    try {
      await pay(chosen, quote, balance, attempt);
    } catch {
      if (guard.current(epoch)) await explain(chosen, balance, attempt).catch(() => {});
    } finally {
      if (guard.current(epoch)) show({ busy: false });
      guard.finish(epoch);
    }
  }

  /** `step` waits for an answer, and throws where nobody is there any more to hear it. */
  const createAttempt = (epoch: number) => ({
    isSent: false,
    async step<T>(answer: Promise<T>): Promise<T> {
      const value = await answer;
      if (!guard.current(epoch)) throw new Error('SUPERSEDED');
      return value;
    },
  });

  type Attempt = ReturnType<typeof createAttempt>;

  async function pay(chosen: string, seen: PaymentQuote, balance: Balance, attempt: Attempt): Promise<void> {
    const { step } = attempt;
    const found = await step(findPayable(orderId, tools));
    if ('to' in found) return leave(found);
    const quote = chosenQuote({ ...found, chosen });
    if (!quote || !samePaymentQuote(quote, seen)) {
      return show({ ...found, chosen: quote ? chosen : '', step: 'select', message: 'changed' });
    }
    key ??= `retail-pay-${orderId}-${safeUuid()}`;
    const request = { orderId, idempotencyKey: key, paymentMethod: chosen, confirmedQuote: quote };
    if (chosen === 'WALLET') {
      const summary = await step(wallet.getSummary(quote.currency));
      if (!walletCanPay({ status: 'ready', summary }, quote.amount, quote.currency)) {
        await step(balance.refresh());
        return show({ step: 'select', message: 'short' });
      }
    }
    attempt.isSent = true;
    const { status, paymentId, nextAction } = await step(payWithNewAttempt(() => retail.pay(request)));
    // a page that can't be opened is offered again by the next one
    if (status !== 'succeeded') await step(openCheckout(nextAction, { orderId, paymentId }).catch(() => {}));
    leave({ to: 'status', paymentId });
  }

  /** What was sent may have arrived all the same. */
  async function explain(chosen: string, balance: Balance, { isSent, step }: Attempt): Promise<void> {
    if (chosen === 'WALLET') void balance.refresh();
    if (!isSent) return show({ message: 'unconfirmed' });
    const read = await step(readPaidOrder(orderId, tools).catch(() => undefined));
    if (!read) return show({ unconfirmed: true, message: 'unconfirmed' });
    const { detail, latest } = read;
    if (latest && (paymentNeedsStatusCheck(latest) || latest.status === 'SUCCEEDED')) {
      return leave({ to: 'status', paymentId: latest.id });
    }
    show({ detail, chosen: '', step: 'select', message: 'unconfirmed' });
  }

  return {
    store,
    load,
    confirm,
    choose: (chosen: string) => show({ chosen, message: undefined }),
    goTo: (step: RetailPaymentState['step']) => show({ step }),
  };
}

/** What the customer pays by the method they chose. */
export function chosenQuote({ detail, methods, chosen }: Pick<RetailPaymentState, 'detail' | 'methods' | 'chosen'>) {
  const method = methods.find(({ code }) => code === chosen);
  return detail && quoteOf(method, detail.order);
}

export const amountDue = ({ detail }: Pick<RetailPaymentState, 'detail'>) => (detail ? remainingAmount(detail.order) : '0.00');

/** Ids of orders and payments, wherever they come from outside. */
export const isOrderId = (text: string) => /^[a-zA-Z0-9][a-zA-Z0-9_-]{0,127}$/.test(text);
