import { requireDurableId } from '@/backend/client/durableId';
import { guarded, type Step } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { record, type Wire } from '@/backend/client/wire';
import { isOpen, mapPayment, paymentAction, paymentPath, requireSame } from '@/backend/repositories/payments';
import type { PaymentStart, PaymentStartOptions } from '@/core/contracts/payments';
import { RepeatedFailure } from '@/core/rules/paymentFailure';

type Attempts = {
  /** How often the backend gave up an attempt of this payment: the next one must not reuse its key. */
  failed: number;
  /** Whether the present one was under way when it was last heard of. */
  isUnderWay: boolean;
};

const attemptsSoFar = new WeakMap<HttpClient, Map<string, Attempts>>();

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

  const attempts = attemptsOf(client, `${id}:${idempotencyKey}`);
  const { failed } = attempts;
  const body = {
    expectedVersion: version,
    idempotencyKey: failed > 0 ? `${idempotencyKey}:retry:${failed}` : idempotencyKey,
    confirmedQuote,
    paymentMethod,
  };
  const answer = record(await step(client.requestDetail(`${path}/attempts`, { method: 'POST', body })));

  const { status: after, version: versionAfter } = read(answer.order);
  if (after === 'SUCCEEDED') return { payment: { paymentId: id, status: 'succeeded' }, order: answer.order };
  if (!isOpen(after)) throw new Error('PAYMENT_STATE_CHANGED');
  const attempt = record(answer.attempt);
  const wasUnderWay = attempts.isUnderWay;
  attempts.isUnderWay = !isLost(attempt);
  if (isLost(attempt)) {
    attempts.failed = failed + 1;
    // an attempt that changed nothing is an old one, perhaps from before the app was started
    if (wasUnderWay || versionAfter === version) throw new RepeatedFailure();
  }
  if (isLost(attempt) || (attempt.failureCode && !answer.nextAction)) throw new Error('PAYMENT_CHECKOUT_UNAVAILABLE');
  const nextAction = paymentAction(answer.nextAction);
  return { payment: { paymentId: id, status: 'pending', nextAction }, order: answer.order };
}

const isLost = ({ status }: Wire) => status === 'FAILED' || status === 'EXPIRED';

function attemptsOf(client: HttpClient, intent: string): Attempts {
  const known = attemptsSoFar.get(client) ?? new Map<string, Attempts>();
  const attempts = known.get(intent) ?? { failed: 0, isUnderWay: false };
  attemptsSoFar.set(client, known.set(intent, attempts));
  return attempts;
}
