/** An error of the backend layer. It is a plain record, so that it can be stored and compared. */
export type AppError = {
  code: 'NETWORK_TIMEOUT' | 'STATE_CONFLICT' | 'PAYMENT_FAILED';
  messageKey: string;
  /** Whether the same request can succeed when it is sent again. */
  retryable: boolean;
  requestId: string;
  details: Record<string, unknown>;
};
