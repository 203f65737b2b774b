import { requireDurableId } from '@/backend/client/durableId';
import { guarded, type Step } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { record, type Wire } from '@/backend/client/wire';
import { isOpen, mapPayment, paymentAction, paymentPath, requireSame } from '@/backend/repositories/payments';
import type { PaymentStart, PaymentStartOptions } from '@/core/contracts/payments';
import { RepeatedFailure } from '@/core/rules/paymentFailure';

type Attempts = {
  /** How many attempts have failed or expired. The next attempt needs a new key. */
  failed: number;
  /** Whether the current attempt was still running when it was last read. */
  isUnderWay: boolean;
};

const attemptsSoFar = new WeakMap<HttpClient, Map<string, Attempts>>();

/**
 * Starts a payment: reads it, then sends one attempt with the version that it read. The same key means the same
 * attempt. After an attempt that failed or expired, this makes a new key itself.
 */
export async function startFinancePayment(
  client: HttpClient,
  paymentId: unknown,
  options: PaymentStartOptions,
  step?: Step,
): Promise<PaymentStart> {
  return (await startPaymentOrder(client, paymentId, options, step)).payment;
}

/** The same, but also returns the backend's latest record of the payment. */
export async function startPaymentOrder(
  client: HttpClient,
  paymentId: unknown,
  { idempotencyKey, paymentMethod, confirmedQuote, onPayment }: PaymentStartOptions,
  step = guarded(client),
): Promise<{ payment: PaymentStart; order: unknown }> {
  await step(undefined);
  const id = requireDurableId(paymentId, 'financePaymentId');
  await step(onPayment?.(id));
  const path = paymentPath(id);
  const read = (order: unknown) => requireSame(mapPayment(order), 'id', id, 'PAYMENT_ID_MISMATCH');

  const before = await step(client.requestDetail(path));
  const { status, version, paymentMethod: methodBefore } = read(before);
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

  const { status: after, version: versionAfter, paymentMethod: methodAfter } = read(answer.order);
  if (after === 'SUCCEEDED') return { payment: { paymentId: id, status: 'succeeded' }, order: answer.order };
  if (!isOpen(after)) throw new Error('PAYMENT_STATE_CHANGED');
  const attempt = record(answer.attempt);
  const wasUnderWay = attempts.isUnderWay;
  attempts.isUnderWay = !isLost(attempt);
  if (isLost(attempt)) {
    attempts.failed = failed + 1;
    // if the version is unchanged, the backend has probably repeated an old attempt, from before a restart of the app
    if (wasUnderWay || versionAfter === version) throw new RepeatedFailure();
  }
  if (isLost(attempt) || (attempt.failureCode && !answer.nextAction)) throw new Error('PAYMENT_CHECKOUT_UNAVAILABLE');
  // Another device has begun to pay, with another method. The customer didn't choose that provider's page here. But the
  // answer can also have another name for the method that was chosen.
  const isOther = !wasUnderWay && isOtherMethod(methodBefore, paymentMethod) && methodAfter === methodBefore;
  const nextAction = isOther ? undefined : paymentAction(answer.nextAction);
  return { payment: { paymentId: id, status: 'pending', nextAction }, order: answer.order };
}

const isOtherMethod = (known: string | undefined, chosen: string | undefined) =>
  known !== undefined && chosen !== undefined && known.toUpperCase() !== chosen.toUpperCase();

const isLost = ({ status }: Wire) => status === 'FAILED' || status === 'EXPIRED';

function attemptsOf(client: HttpClient, intent: string): Attempts {
  const known = attemptsSoFar.get(client) ?? new Map<string, Attempts>();
  const attempts = known.get(intent) ?? { failed: 0, isUnderWay: false };
  attemptsSoFar.set(client, known.set(intent, attempts));
  return attempts;
}
