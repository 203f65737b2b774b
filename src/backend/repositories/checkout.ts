/*
 * Paying runs in a fixed order: read the order, work out what is still owed, open a payment under
 * that order, then start the finance payment that the answer names. The version and the amount
 * come from the fresh read, so both checks run before anything is posted. The same guarded step
 * wraps each request and is also handed on to the payment start.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { majorToMinor, minorToMajor, record } from '@/backend/client/wire';
import { startFinancePayment } from '@/backend/repositories/paymentStart';
import { pickOrder } from '@/backend/repositories/purchaseOrderWire';
import type { CheckoutRepository } from '@/core/contracts/checkout';

/** Pays the open amount of a buy-for-me order. */
export function createCheckoutRepository(client: HttpClient): CheckoutRepository {
  return {
    async pay({ orderId, idempotencyKey, shownMinor, addressId, paymentMethod, confirmedQuote, onPayment }) {
      const step = guarded(client);
      const path = `/client/purchase-orders/${segment(orderId, 'purchase.orderId')}`;
      const { payableTotal, paidTotal, version } = pickOrder(await step(client.requestDetail(path)));
      // Subtracts in whole minor units to avoid decimal rounding: 10.5 payable and 4 paid give
      // 1050 - 400 = 650.
      const owedMinor = majorToMinor(payableTotal) - majorToMinor(paidTotal);
      if (!Number.isSafeInteger(version)) throw new Error('INVALID_ORDER_VERSION');
      // Only a rise above the shown amount stops the payment. Without shownMinor the debt is
      // compared with itself and passes.
      if (owedMinor > (shownMinor ?? owedMinor)) throw new Error('CHECKOUT_AMOUNT_CHANGED');

      const opening = {
        expectedOrderVersion: version,
        amount: minorToMajor(owedMinor),
        addressId: addressId === undefined ? undefined : requireDurableId(addressId, 'addressId'),
      };
      const opened = await step(client.requestDetail(`${path}/payments`, { method: 'POST', idempotencyKey, body: opening }));

      // with the same method, a press after a lost answer finds the same page of the provider
      const attempt = ['purchase', idempotencyKey, paymentMethod].filter(Boolean).join(':');
      // The key differs per method, as in purchase:k:card, and is just purchase:k when no method
      // is given.
      const options = { idempotencyKey: attempt, paymentMethod, confirmedQuote, onPayment };
      const { financePaymentId } = record(opened);
      return step(startFinancePayment(client, financePaymentId, options, step));
    },
  };
}
