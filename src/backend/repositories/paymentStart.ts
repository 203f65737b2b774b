import { requireDurableId } from '@/backend/client/durableId';
import { guarded, type Step } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { record, type Wire } from '@/backend/client/wire';
import { isOpen, mapPayment, paymentAction, paymentPath, requireSame } from '@/backend/repositories/payments';
import type { PaymentStart, PaymentStartOptions } from '@/core/contracts/payments';

/** How often the backend gave up an attempt of a payment: the next one must not reuse its key. */
const failedAttempts = new WeakMap<HttpClient, Map<string, number>>();

/**
 * Starts a payment, whatever it pays for: reads it, then posts one attempt with the version just read. The same key
 * means the same intent; after an attempt that failed or expired the key moves on by itself.
 */
export async function startFinancePayment(
  client: HttpClient,
  paymentId: unknown,
  options: PaymentStartOptions,
  step?: Step,
): Promise<PaymentStart> {
  return (await startPaymentOrder(client, paymentId, options, step)).payment;
}

/** The same, with the payment's record as the backend sent it last. */
export async function startPaymentOrder(
  client: HttpClient,
  paymentId: unknown,
  { idempotencyKey, paymentMethod, confirmedQuote }: PaymentStartOptions,
  step = guarded(client),
): Promise<{ payment: PaymentStart; order: unknown }> {
  await step(undefined);
  const id = requireDurableId(paymentId, 'financePaymentId');
  const path = paymentPath(id);
  const read = (order: unknown) => requireSame(mapPayment(order), 'id', id, 'PAYMENT_ID_MISMATCH');

  const before = await step(client.requestDetail(path));
  const { status, version } = read(before);
  if (status === 'SUCCEEDED') return { payment: { paymentId: id, status: 'succeeded' }, order: before };
  if (!isOpen(status)) throw new Error('PAYMENT_STATE_CHANGED');

  const failures = failuresOf(client, `${id}:${idempotencyKey}`);
  const body = {
    expectedVersion: version,
    idempotencyKey: failures.count > 0 ? `${idempotencyKey}:retry:${failures.count}` : idempotencyKey,
    confirmedQuote,
    paymentMethod,
  };
  const answer = record(await step(client.requestDetail(`${path}/attempts`, { method: 'POST', body })));

  const after = read(answer.order).status;
  if (after === 'SUCCEEDED') return { payment: { paymentId: id, status: 'succeeded' }, order: answer.order };
  if (!isOpen(after)) throw new Error('PAYMENT_STATE_CHANGED');
  const attempt = record(answer.attempt);
  if (isLost(attempt)) failures.add();
  if (isLost(attempt) || (attempt.failureCode && !answer.nextAction)) throw new Error('PAYMENT_CHECKOUT_UNAVAILABLE');
  const nextAction = paymentAction(answer.nextAction);
  return { payment: { paymentId: id, status: 'pending', nextAction }, order: answer.order };
}

const isLost = ({ status }: Wire) => status === 'FAILED' || status === 'EXPIRED';

function failuresOf(client: HttpClient, intent: string) {
  const counts = failedAttempts.get(client) ?? new Map<string, number>();
  failedAttempts.set(client, counts);
  const count = counts.get(intent) ?? 0;
  return { count, add: () => counts.set(intent, count + 1) };
}
