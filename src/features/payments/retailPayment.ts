import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { RetailOrder, RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WalletRepository } from '@/core/contracts/wallet';
import { paymentNeedsStatusCheck, type PaymentQuote, samePaymentQuote } from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { createKeyRing } from '@/core/state/keyRing';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import { METHOD_FOR_NOTHING } from '@/features/payments/nothingDue';
import { type PaymentGuard, payOnce, type Step } from '@/features/payments/paymentGuard';
import {
  findPayable,
  type Payable,
  type PaymentExit,
  quoteOf,
  readPaidOrder,
  remainingAmount,
} from '@/features/payments/retailPayable';
import { type Balance, walletCanPay } from '@/features/payments/walletCanPay';

export type RetailPaymentState = {
  /** Known before the methods, so that the page can ask for the wallet's balance together with them. */
  currency?: string;
  detail?: RetailOrderDetail;
  methods: PaymentMethodOption[];
  /** The code of a method, or empty. */
  chosen: string;
  step: 'select' | 'review';
  loading: boolean;
  busy: boolean;
  /** A payment was sent, but its result is unknown. The customer must not pay again. */
  unconfirmed: boolean;
  message?: 'unloaded' | 'changed' | 'short' | 'unconfirmed';
};

type Tools = Parameters<typeof findPayable>[1] & {
  retail: Pick<RetailOrderRepository, 'pay'>;
  wallet: Pick<WalletRepository, 'getSummary'>;
  guard: PaymentGuard;
  openCheckout: typeof openMobilePayment;
  /** Opens the next page. */
  leave(exit: PaymentExit): void;
};

type Attempt = { isSent: boolean };

const EMPTY: RetailPaymentState = { methods: [], chosen: '', step: 'select', loading: true, busy: false, unconfirmed: false };

export type RetailPayment = ReturnType<typeof createRetailPayment>;

/**
 * Pays the rest of an order. Before it pays, it reads the order and the fees again. If something has changed, it shows
 * the change and doesn't pay. Afterwards it asks the backend for the result.
 */
export function createRetailPayment(orderId: string, tools: Tools) {
  const { retail, wallet, guard, openCheckout, leave } = tools;
  const store = createStore<RetailPaymentState>()(() => EMPTY);
  const show = (changes: Partial<RetailPaymentState>) => store.setState(changes);
  const loads = createLatest();
  const keys = createKeyRing(`retail-pay-${orderId}-`);

  async function load(): Promise<void> {
    const { isCurrent } = loads.begin();
    const epoch = guard.stamp();
    keys.clear();
    store.setState({ ...EMPTY }, true);
    const found = await find(({ currency }) => isCurrent() && show({ currency })).catch(() => undefined);
    if (!isCurrent() || !guard.current(epoch)) return;
    if (found && 'to' in found) return leave(found);
    show(found ? { ...found, loading: false } : { message: 'unloaded', loading: false });
  }

  async function find(onPrice: (order: RetailOrder) => void): Promise<Payable | PaymentExit> {
    if (!isOrderId(orderId)) throw new Error('INVALID_ORDER');
    return findPayable(orderId, tools, onPrice);
  }

  /** Runs when the customer presses "Pay" on the second step. */
  async function confirm(balance: Balance): Promise<void> {
    const { chosen, busy, unconfirmed } = store.getState();
    const quote = chosenQuote(store.getState());
    if (!quote || busy || unconfirmed) return;
    if (chosen === 'WALLET' && !walletCanPay(balance.state, quote.amount, quote.currency)) return;
    const attempt = { isSent: false };
    await payOnce(guard, {
      show,
      run: (step) => pay(chosen, quote, balance, attempt, step),
      explain: (_, step) => explain(chosen, balance, attempt, step),
    });
  }

  async function pay(chosen: string, seen: PaymentQuote, balance: Balance, attempt: Attempt, step: Step) {
    const found = await step(findPayable(orderId, tools));
    if ('to' in found) return leave(found);
    const quote = chosenQuote({ ...found, chosen });
    if (!quote || !samePaymentQuote(quote, seen)) {
      return show({ ...found, chosen: quote ? chosen : '', step: 'select', message: 'changed' });
    }
    const request = { orderId, paymentMethod: chosen || METHOD_FOR_NOTHING, confirmedQuote: quote };
    if (chosen === 'WALLET') {
      const summary = await step(wallet.getSummary(quote.currency));
      if (!walletCanPay({ status: 'ready', summary }, quote.amount, quote.currency)) {
        await step(balance.refresh());
        return show({ step: 'select', message: 'short' });
      }
    }
    attempt.isSent = true;
    const { status, paymentId, nextAction } = await step(
      keys.send(orderId, (idempotencyKey) => payWithNewAttempt(() => retail.pay({ ...request, idempotencyKey }))),
    );
    // if the provider's page doesn't open, the customer can open it from the next page
    if (status !== 'succeeded') await step(openCheckout(nextAction, { orderId, paymentId }).catch(() => {}));
    leave({ to: 'status', paymentId });
  }

  /** Finds out what to show after an error. The payment can have succeeded, with only its answer lost. */
  async function explain(chosen: string, balance: Balance, { isSent }: Attempt, step: Step) {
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

/** What the customer pays with the chosen method. */
export function chosenQuote({ detail, methods, chosen }: Pick<RetailPaymentState, 'detail' | 'methods' | 'chosen'>) {
  const method = methods.find(({ code }) => code === chosen);
  return detail && quoteOf(method, detail.order);
}

export const amountDue = ({ detail }: Pick<RetailPaymentState, 'detail'>) => (detail ? remainingAmount(detail.order) : '0.00');

/** Whether a text from a link can be the id of an order, payment or shipment. */
export const isOrderId = (text: string) => /^[a-zA-Z0-9][a-zA-Z0-9_-]{0,127}$/.test(text);
