/*
 * Keeps the list of payable targets, the chosen one and a message in a store, and pays the chosen
 * one in steps. A payment first compares the wallet balance with the amount, then sends the order
 * request with a key that belongs to the target's id, then opens the checkout and leaves the page.
 * When an attempt fails, the target list is read again to find out whether the payment went
 * through after all. A target has to be selected before pay does anything.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { PaymentTarget, PaymentTargetKind, WalletRepository } from '@/core/contracts/wallet';
import { decimalOf } from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import { createKeyRing } from '@/core/state/keyRing';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import { type PaymentGuard, payOnce, type Step } from '@/features/payments/paymentGuard';
import { walletCanPay } from '@/features/payments/walletCanPay';

/**
 * Without targets, the message tells the two cases apart: 'unloaded' means that the list could not
 * be read, no message that it is still to come.
 */
type State = {
  targets?: PaymentTarget[];
  /** What the customer is asked to confirm. */
  selected?: PaymentTarget;
  busy: boolean;
  message?: 'unloaded' | 'short' | 'failed';
};

type Tools = {
  wallet: Pick<WalletRepository, 'listPaymentTargets' | 'getSummary' | 'payBusinessOrder'>;
  guard: PaymentGuard;
  openCheckout: typeof openMobilePayment;
  leave(paymentId: string): void;
};

export type WalletPayment = ReturnType<typeof createWalletPayment>;

/** Pays open payments of one kind from the wallet, each with the same key at every attempt. */
export function createWalletPayment(kind: PaymentTargetKind, { wallet, guard, openCheckout, leave }: Tools) {
  const store = createStore<State>()(() => ({ busy: false }));
  const show = (changes: Partial<State>) => store.setState(changes);
  const loads = createLatest();
  const keys = createKeyRing('wallet_payment_');

  async function load(): Promise<void> {
    // A load that has been overtaken by a newer one must not write its answer over the newer list.
    const { isCurrent } = loads.begin();
    show({ targets: undefined, selected: undefined, message: undefined });
    const targets = await wallet.listPaymentTargets(kind).catch(() => undefined);
    if (isCurrent()) show(targets ? { targets } : { message: 'unloaded' });
  }

  /** Runs when the customer presses "Confirm wallet payment". */
  async function pay(refreshBalance: () => Promise<void>): Promise<void> {
    // Read once, so the balance check, the request and the explanation all concern the same
    // target, even if the selection changes meanwhile.
    const { selected, busy } = store.getState();
    if (!selected || busy) return;
    await payOnce(guard, {
      show,
      async run(step) {
        if (await isCovered(selected, step)) return send(selected, step);
        // Not awaited: the message appears without waiting for the new balance.
        void refreshBalance();
        show({ message: 'short' });
      },
      explain: (_, step) => explain(selected, step),
    });
  }

  async function isCovered({ amountMinor, currency }: PaymentTarget, step: Step): Promise<boolean> {
    // Without a currency there is no balance to ask for, so the payment ends as 'short' and
    // nothing is sent.
    if (!currency) return false;
    const summary = await step(wallet.getSummary(currency));
    return walletCanPay({ status: 'ready', summary }, decimalOf(amountMinor), currency);
  }

  async function send({ id, version }: PaymentTarget, step: Step): Promise<void> {
    const request = { targetId: id, expectedVersion: version, paymentMethod: 'WALLET' };
    const pay = (idempotencyKey: string) => payWithNewAttempt(() => wallet.payBusinessOrder({ ...request, idempotencyKey }));
    // The key ring hands its key for this id to the request, so leaving has to wait for both the
    // answer and the checkout.
    const { nextAction } = await step(keys.send(id, pay));
    await step(openCheckout(nextAction));
    leave(id);
  }

  /** The payment can have succeeded, with only its answer lost. */
  async function explain({ id }: PaymentTarget, step: Step): Promise<void> {
    // A list that can't be read proves nothing, so it counts as not paid and the customer sees
    // 'failed'.
    const targets = await step(wallet.listPaymentTargets(kind).catch(() => undefined));
    if (targets?.some((target) => target.id === id && target.status === 'paid')) return leave(id);
    show({ message: 'failed' });
  }

  return {
    store,
    load,
    pay,
    select: (selected: PaymentTarget) => show({ selected, message: undefined }),
    closeReview(): void {
      // During a payment the selection stays, so the customer keeps seeing what is being paid.
      if (!store.getState().busy) show({ selected: undefined });
    },
    /** Ignores all answers that arrive later. */
    close: () => loads.close(),
  };
}
