import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import type { PaymentQuote } from '@/core/rules/money';
import { payWithNewAttempt } from '@/core/rules/paymentFailure';
import type { openMobilePayment } from '@/features/payments/hostedCheckout';
import type { PaymentMethodChoice } from '@/features/payments/paymentChoice';
import type { Step } from '@/features/payments/paymentGuard';
import { purchaseTerms } from '@/features/procurement/orders/purchaseTerms';

const MOST_ROUNDS = 20;

type Tools = {
  repository: Pick<PurchasingRepository, 'applyAction'>;
  step: Step;
  replace(changed: PurchaseOrder): void;
  openCheckout: typeof openMobilePayment;
};

/** Pays or cancels an order from a link as the customer sees it. Returns the id of the payment whose result comes next. */
export async function changePurchase(
  name: 'pay' | 'cancel',
  order: PurchaseOrder,
  { paymentMethod, addressId, confirmedQuote }: PaymentMethodChoice & { confirmedQuote?: PaymentQuote },
  { repository, step, replace, openCheckout }: Tools,
): Promise<string | undefined> {
  const { id, version } = order;
  const shownMinor = purchaseTerms(order).due.amountMinor;

  /**
   * One debt has one payment. Only another address needs a new one, because the backend takes it when the payment opens.
   * It then closes the old payment, and returns it again for the old key. `round` counts how often that has happened.
   */
  async function apply(round = 0): Promise<PurchaseOrder> {
    const idempotencyKey = ['pay', id, `v${version}`, addressId, round].filter(Boolean).join('-');
    const chosen = { paymentMethod: paymentMethod || undefined, addressId: addressId || undefined, confirmedQuote };
    const options = { ...chosen, idempotencyKey, shownMinor };
    try {
      return await step(payWithNewAttempt(() => repository.applyAction(id, name, version, options)));
    } catch (error) {
      const isClosed = error instanceof Error && error.message === 'PAYMENT_STATE_CHANGED';
      if (!isClosed || round === MOST_ROUNDS) throw error;
      return apply(round + 1);
    }
  }

  const changed = await apply();
  replace(changed);
  if (name === 'cancel' || !changed.payment) return undefined;
  await step(openCheckout(changed.payment.nextAction));
  return changed.payment.paymentId;
}
