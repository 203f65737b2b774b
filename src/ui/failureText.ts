import { isAppError } from '@/backend/client/errors';
import { type Language, texts } from '@/core/rules/texts';

const TEXTS = texts({
  offline: ['Could not connect. Please try again.', '网络连接失败，请重试。'],
  signedOut: ['Sign in to continue.', '请先登录。'],
  accountChanged: ['Your account changed. Try again.', '账户已变更，请重试。'],
  outOfStock: ['There are not enough of these in stock.', '库存不足。'],
  balanceTooLow: ['Your wallet balance is too low.', '钱包余额不足。'],
});

const KNOWN_CODES = new Map<string, keyof (typeof TEXTS)['en']>([
  ['errors.network.timeout', 'offline'],
  ['errors.network.unreachable', 'offline'],
  ['TIME_LIMIT', 'offline'],
  ['errors.http.unauthorized', 'signedOut'],
  ['AUTHENTICATION_REQUIRED', 'signedOut'],
  ['AUTH_SESSION_SUPERSEDED', 'accountChanged'],
  ['CHECKOUT_OWNER_CHANGED', 'accountChanged'],
  ['CUSTOMER_CHANGED', 'accountChanged'],
  ['PAYMENT_SESSION_CHANGED', 'accountChanged'],
  ['INSUFFICIENT_STOCK', 'outOfStock'],
  ['INSUFFICIENT_BALANCE', 'balanceTooLow'],
]);

/**
 * The text to show for a failure. A sentence that was written for customers is shown unchanged. A known code is
 * translated. For everything else, the result is `fallback`, the screen's own sentence.
 */
export function failureText(failure: unknown, fallback: string, language: Language): string {
  if (isSentence(failure)) return failure.message;
  const known = KNOWN_CODES.get(isAppError(failure) ? failure.messageKey : messageOf(failure));
  return known ? TEXTS[language][known] : fallback;
}

const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : '');

/** The messages of JavaScript and of native modules are for engineers, not for customers. */
function isSentence(failure: unknown): failure is Error {
  if (!(failure instanceof Error) || /^[\w.:-]*$/.test(failure.message)) return false;
  if ('code' in failure) return typeof failure.code === 'string' && !/^(ERR_|E_|EUNSPECIFIED)/.test(failure.code);
  return failure.name === 'Error' && /[.!?。！？]$/.test(failure.message);
}
