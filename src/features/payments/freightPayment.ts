/*
 * Holds the state of one freight payment and takes it from loading to paid. A load reads the
 * shipment and then its methods. A payment runs under the guard, reads both again, and sends only
 * if version, price and quote still match what the customer saw. After an error, the shipment is
 * read once more if the request had already gone out. The page follows the store, and `leave` ends
 * the visit. Loads drop late answers through their own trackers, payments through `step`.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { type PaymentQuote, samePaymentQuote } from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { isRefused } from '@/core/rules/failure';
import { createKeyRing } from '@/core/state/keyRing';
import { isSamePrice, methodQuote, methodsFor, shipmentPrice } from '@/features/payments/freightPrice';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import { METHOD_FOR_NOTHING } from '@/features/payments/nothingDue';
import { type PaymentGuard, payOnce, type Step } from '@/features/payments/paymentGuard';
import { type Balance, type WalletBalanceState, walletCanPay } from '@/features/payments/walletCanPay';

type FreightPaymentState = {
  shipment?: Consolidation;
  methods: PaymentMethodOption[];
  methodsStatus: 'loading' | 'ready' | 'error';
  /** The code of a method, or empty. */
  chosen: string;
  busy: boolean;
  message?: 'unloaded' | 'shipmentChanged' | 'feesChanged' | 'failed' | 'unconfirmed';
  /** Why the backend refused the last payment. It can have a sentence for the customer. */
  refusal?: unknown;
};

type Tools = {
  shipping: Pick<ShippingRepository, 'getConsolidation' | 'payFreight' | 'paySupplement'>;
  payments: Pick<PaymentsRepository, 'methods'>;
  guard: PaymentGuard;
  openCheckout: typeof openMobilePayment;
  leave(exit: { to: 'status'; paymentId: string } | { to: 'shipment'; id: string }): void;
};

/**
 * One object per payment, shared by `submit` and `explain`. It separates an error before the
 * request from one whose outcome is unknown.
 */
type Attempt = { isSent: boolean };

const EMPTY: FreightPaymentState = { methods: [], methodsStatus: 'loading', chosen: '', busy: false };

/**
 * Pays the freight of a shipment, or the additional freight. Before it pays, it reads the shipment and the fees again.
 * If something has changed, it shows the change and doesn't pay.
 */
export function createFreightPayment(id: string, supplement: boolean, tools: Tools) {
  const { shipping, payments, guard, openCheckout, leave } = tools;
  const store = createStore<FreightPaymentState>()(() => EMPTY);
  const show = (changes: Partial<FreightPaymentState>) => store.setState(changes);
  const loads = createLatest();
  const methodLoads = createLatest();
  const keys = createKeyRing('transport_');

  // Without a shipment, nothing is payable or free. A supplement also can't be paid if the
  // repository has no `paySupplement`; as it is never free, `payableQuote` then gives undefined.
  function priceOf(shipment: Consolidation | undefined) {
    const price = shipment ? shipmentPrice(shipment, supplement) : { isPayable: false, isFree: false };
    return supplement && !shipping.paySupplement ? { ...price, isPayable: false } : price;
  }

  const readShipment = () => shipping.getConsolidation(id, { withContents: false });

  async function load(): Promise<void> {
    const { isCurrent } = loads.begin();
    // A method list still on its way belongs to the earlier shipment and must not land in the
    // state that is reset below.
    methodLoads.close();
    keys.clear();
    // The `true` replaces the state instead of merging. Otherwise an old `shipment`, `message` or
    // `refusal` would stay, since EMPTY has no such fields.
    store.setState({ ...EMPTY }, true);
    const shipment = await readShipment().catch(() => undefined);
    if (!isCurrent()) return;
    if (shipment?.id !== id) return show({ message: 'unloaded' });
    show({ shipment });
    await loadMethods();
  }

  async function loadMethods(): Promise<void> {
    const { isCurrent } = methodLoads.begin();
    show({ methods: [], methodsStatus: 'loading', chosen: '' });
    const { shipment } = store.getState();
    // A free shipment stops here too, because an amount of 0 isn't payable. Its status stays
    // 'loading'.
    if (!shipment || !priceOf(shipment).isPayable) return;
    const methods = await readMethods(shipment).catch(() => undefined);
    // An empty list still counts as ready. Only a failed read, which gives undefined, shows the
    // error.
    if (isCurrent()) show(methods ? { methods, methodsStatus: 'ready' } : { methodsStatus: 'error' });
  }

  async function readMethods(shipment: Consolidation): Promise<PaymentMethodOption[]> {
    const { amount, currency, isFree } = priceOf(shipment);
    if (isFree) return [];
    return methodsFor(shipment, await payments.methods({ businessType: 'SHIPPING_ORDER', amount, currency }));
  }

  /** Runs when the customer presses "Pay". */
  async function pay(balance: Balance): Promise<void> {
    // Shipment, choice and quote are taken once, at the press. A choice made while the payment
    // runs doesn't change what is sent.
    const { shipment, chosen, busy } = store.getState();
    const quote = payableQuote(balance.state);
    if (!shipment || !quote || busy) return;
    const attempt = { isSent: false };
    await payOnce(guard, {
      show,
      run: (step) => submit(shipment, chosen, quote, attempt, step),
      explain: (error, step) => explain(error, balance, attempt, step),
    });
  }

  async function submit(seen: Consolidation, chosen: string, quote: PaymentQuote, attempt: Attempt, step: Step) {
    const now = await step(readShipment());
    if (now.id !== id) throw new Error('SHIPMENT_MISMATCH');
    // Both must match. Seen at version 3 with 12.00 and now at version 4 with 12.00, the payment
    // still stops, and the customer has to press again.
    if (now.version !== seen.version || !isSamePrice(priceOf(now), priceOf(seen))) {
      return showNewer(now, { chosen: '', message: 'shipmentChanged' });
    }

    const methods = await step(readMethods(seen));
    const confirmedQuote = methodQuote(
      methods.find(({ code }) => code === chosen),
      priceOf(seen),
    );
    // A method that has left the list gives no quote, so it ends here just like a changed fee.
    if (!confirmedQuote || !samePaymentQuote(confirmedQuote, quote)) return show({ methods, chosen: '', message: 'feesChanged' });

    const send = (idempotencyKey: string) => {
      const options = { paymentMethod: chosen || METHOD_FOR_NOTHING, confirmedQuote, idempotencyKey };
      return supplement && shipping.paySupplement
        ? shipping.paySupplement(id, seen.version, options)
        : shipping.payFreight(id, seen.version, options);
    };
    // Set before the wait, not after it: if the answer gets lost, `explain` has to know that the
    // payment may exist.
    attempt.isSent = true;
    const { payment, ...paid } = await step(keys.send(id, (key) => payWithNewAttempt(() => send(key))));
    if (payment) {
      // No context is passed, and without one `openMobilePayment` opens the checkout itself, not
      // the return page.
      await step(openCheckout(payment.nextAction));
      return leave({ to: 'status', paymentId: payment.paymentId });
    }
    // `isSent` is already set, so this error makes `explain` read the shipment again before it
    // shows a message.
    if (paid.status === 'awaiting_payment') throw new Error('PAYMENT_PENDING');
    show({ shipment: paid });
    leave({ to: 'shipment', id: paid.id });
  }

  /** Finds out what to show after an error. The payment can have succeeded, with only its answer lost. */
  async function explain(error: unknown, balance: Balance, { isSent }: Attempt, step: Step) {
    void balance.refresh();
    if (!isSent) return show({ message: 'failed' });
    // A failed read becomes undefined and leads to 'unconfirmed'. If the epoch has ended, `step`
    // throws, and `payOnce` swallows it.
    const now = await step(readShipment().catch(() => undefined));
    if (now?.id !== id) return show({ message: 'unconfirmed' });
    if (isSettled(now)) return leave({ to: 'shipment', id });
    showNewer(now, isRefused(error) ? { message: 'failed', refusal: error } : { message: 'unconfirmed' });
  }

  /** For another amount, the methods have other fees. */
  function showNewer(shipment: Consolidation, changes: Partial<FreightPaymentState>): void {
    // Compare before `show`: afterwards the store holds the new shipment, and the prices would
    // always be equal.
    const hasSamePrice = isSamePrice(priceOf(shipment), priceOf(store.getState().shipment));
    show({ ...changes, shipment });
    if (!hasSamePrice) void loadMethods();
  }

  const isSettled = ({ status, freightSettlement }: Consolidation) =>
    supplement ? freightSettlement?.status !== 'SUPPLEMENT_REQUIRED' : status !== 'awaiting_payment';

  /** What the customer pays when they press "Pay". Undefined while they can't pay. */
  function payableQuote(balance: WalletBalanceState): PaymentQuote | undefined {
    const { shipment, methods, methodsStatus, chosen } = store.getState();
    const price = priceOf(shipment);
    const quote = methodQuote(
      methods.find(({ code }) => code === chosen),
      price,
    );
    // This comes before the check of the status, because no methods are loaded for a free price
    // and the status never becomes 'ready'.
    if (price.isFree) return quote;
    if (!quote || !price.isPayable || methodsStatus !== 'ready') return undefined;
    return chosen !== 'WALLET' || walletCanPay(balance, quote.amount, quote.currency) ? quote : undefined;
  }

  return {
    store,
    load,
    loadMethods,
    pay,
    priceOf,
    payableQuote,
    choose: (chosen: string) => show({ chosen, message: undefined }),
    /** Ignores all answers that arrive later. */
    close(): void {
      // These two cover only the loads. A running payment ends through the guard, which has its
      // own `close`.
      loads.close();
      methodLoads.close();
    },
  };
}

export type FreightPayment = ReturnType<typeof createFreightPayment>;
