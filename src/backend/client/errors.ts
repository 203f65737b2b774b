/*
 * Turns failures into `AppError` objects: a stable code, a message key, a retry flag, the request
 * id and details. `mapHttpFailure` does this for whatever goes wrong with a request, and two
 * shorthands do it for calls that aren't offered and for invalid answers. The results are plain
 * objects and not instances of `Error`, so they are recognised by their fields.
 */
import { isRecord } from '@/backend/client/json';
import type { AppError } from '@/core/contracts/errors';

export function createAppError(
  code: AppError['code'],
  messageKey: string,
  retryable: boolean,
  requestId = '',
  details: AppError['details'] = {},
): AppError {
  return { code, messageKey, retryable, requestId, details };
}

/**
 * Compares the types of the fields only, so a copy of such an object passes too, and any text is
 * accepted as `code`. An ordinary `Error` fails for lack of a `messageKey`.
 */
export function isAppError(value: unknown): value is AppError {
  return (
    isRecord(value) &&
    typeof value.code === 'string' &&
    typeof value.messageKey === 'string' &&
    typeof value.retryable === 'boolean' &&
    typeof value.requestId === 'string' &&
    isRecord(value.details)
  );
}

/** For an operation that the backend doesn't offer, or a call with missing input. */
export const createNotAvailableError = (details?: AppError['details']) =>
  createAppError('STATE_CONFLICT', 'errors.api.notAvailable', false, '', details);

/** For an answer that is invalid. */
export const createUnavailableError = (details?: AppError['details']) =>
  createAppError('STATE_CONFLICT', 'errors.api.unavailable', false, '', details);

type HttpFailure =
  | { kind: 'timeout' | 'network' }
  | { kind: 'http'; status: number; body: unknown; requestId: string }
  | { kind: 'business'; code: number; message: string; body: unknown; requestId: string };

export function mapHttpFailure(failure: HttpFailure): AppError {
  switch (failure.kind) {
    case 'timeout':
      return createAppError('NETWORK_TIMEOUT', 'errors.network.timeout', true, '', { reason: 'timeout' });
    case 'network':
      return createAppError('NETWORK_TIMEOUT', 'errors.network.unreachable', true, '', { reason: 'network' });
    // All business codes share one message key and aren't retryable. What tells them apart, the
    // code and the backend's message, is in the details.
    case 'business': {
      const { code: businessCode, message, body, requestId } = failure;
      return createAppError('STATE_CONFLICT', 'errors.api.business', false, requestId, { businessCode, message, body });
    }
    case 'http': {
      const { status, body, requestId } = failure;
      const [code, name] = statusMeaning(status);
      // The retry flag follows from the code: 503 and 429 give true, 404 and 402 give false.
      return createAppError(code, `errors.http.${name}`, code === 'NETWORK_TIMEOUT', requestId, { status, body });
    }
  }
}

function statusMeaning(status: number): [AppError['code'], string] {
  // This comes before the table, so an entry for 500 or above would have no effect there. Statuses
  // below 500 that the table lacks, such as 400 and 422, become "badRequest".
  if (status >= 500) return ['NETWORK_TIMEOUT', 'serverError'];
  return STATUS_MEANINGS.get(status) ?? ['STATE_CONFLICT', 'badRequest'];
}

const STATUS_MEANINGS = new Map<number, [AppError['code'], string]>([
  [401, ['STATE_CONFLICT', 'unauthorized']],
  [402, ['PAYMENT_FAILED', 'paymentRequired']],
  [403, ['STATE_CONFLICT', 'forbidden']],
  [404, ['STATE_CONFLICT', 'notFound']],
  [408, ['NETWORK_TIMEOUT', 'retryable']],
  [409, ['STATE_CONFLICT', 'conflict']],
  [425, ['NETWORK_TIMEOUT', 'retryable']],
  [429, ['NETWORK_TIMEOUT', 'retryable']],
]);
