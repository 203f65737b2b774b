import { isAppError } from '@/backend/client/errors';
import { type Language, texts } from '@/core/rules/texts';

/** Repositories and stores throw some of these sentences in English. Who reads Chinese gets the other one. */
const TEXTS = texts({
  offline: ['Could not connect. Please try again.', '网络连接失败，请重试。'],
  notCompleted: ['Could not complete this request. Please try again.', '请求失败，请重试。'],
  signedOut: ['Sign in to continue.', '请先登录。'],
  accountChanged: ['Your account changed. Try again.', '账户已变更，请重试。'],
  outOfStock: ['Not enough in stock. Choose a smaller quantity.', '库存不足，请减少数量。'],
  notStored: [
    'Your phone could not store this safely, so nothing was sent. Free some storage and try again.',
    '手机无法安全保存，因此未提交任何内容。请清理存储空间后重试。',
  ],
  notConfirmed: [
    'This is not confirmed yet. Try again in a minute or two: it won’t be done twice.',
    '尚未确认。请稍后重试，不会重复提交。',
  ],
  balanceTooLow: ['Your wallet balance is too low.', '钱包余额不足。'],
  lineChanged: ['This item changed. Refresh your cart.', '商品已变更，请刷新购物车。'],
  noOption: ['Choose a current product option.', '请重新选择商品规格。'],
  priceChanged: [
    'The price changed. Review the latest price before adding this item.',
    '价格已更新，请确认最新价格后再加入购物车。',
  ],
  stockChanged: ['The available quantity changed. Review this option and try again.', '库存已更新，请确认该规格后重试。'],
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
  ['NOT_STORED', 'notStored'],
  ['NOT_CONFIRMED', 'notConfirmed'],
  ['INSUFFICIENT_STOCK', 'outOfStock'],
  ['INSUFFICIENT_BALANCE', 'balanceTooLow'],
]);

/**
 * The text to show for a failure, in the customer's language. A sentence that was written for customers is shown as it
 * is. A known code is translated. For everything else, the result is `fallback`, the screen's own sentence.
 */
export function failureText(failure: unknown, fallback: string, language: Language): string {
  if (isSentence(failure)) return language === 'zh' ? inChinese(failure.message, fallback) : failure.message;
  const known = KNOWN_CODES.get(isAppError(failure) ? failure.messageKey : messageOf(failure));
  return known ? TEXTS[language][known] : fallback;
}

const inChinese = (sentence: string, fallback: string) =>
  /[\u4E00-\u9FFF]/.test(sentence) ? sentence : (CHINESE.get(sentence) ?? fallback);

const CHINESE = new Map(Object.values(TEXTS.en).map((english, index) => [english, Object.values(TEXTS.zh)[index]]));

const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : '');

/** The messages of JavaScript and of native modules are for engineers, not for customers. */
function isSentence(failure: unknown): failure is Error {
  if (!(failure instanceof Error) || /^[\w.:-]*$/.test(failure.message)) return false;
  if ('code' in failure) return typeof failure.code === 'string' && !/^(ERR_|E_|EUNSPECIFIED)/.test(failure.code);
  return failure.name === 'Error' && /[.!?。！？]$/.test(failure.message);
}
