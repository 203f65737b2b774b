/*
 * Runs failures of many kinds through `failureText` and checks which are shown, which are
 * translated and which give way to the screen's own sentence.
 */
import { createAppError, mapHttpFailure } from '@/backend/client/errors';
import { ProductCommerceError } from '@/backend/repositories/productCommerce';
import { failureText } from './failureText';

/**
 * Its message reads like a sentence, with spaces and a full stop. Only the code that starts with
 * `ERR_` keeps it from the customer.
 */
const native = Object.assign(new Error("Call to function 'Camera.open' has been rejected."), { code: 'ERR_CAMERA' });

/**
 * Must match the English text in `failureText` letter for letter, because the Chinese one is found
 * by the whole sentence.
 */
const OFFLINE = 'Could not connect. Please try again.';

// The record named `constructor` shows that the codes are looked up in a `Map`: a plain object
// would find its inherited member.
test.each([
  ['a sentence of a store', new Error('This item changed. Refresh your cart.'), '商品已变更，请刷新购物车。'],
  ['a lost connection to the cart', new ProductCommerceError('network_error', OFFLINE), '网络连接失败，请重试。'],
  ['a Chinese sentence', new Error('商品已变更。'), '商品已变更。'],
  ['what the backend says itself', new ProductCommerceError('limit', '仅剩 3 件'), '仅剩 3 件'],
  ['what it says only in English', new ProductCommerceError('limit', 'Only 3 left'), '加载失败'],
  ['a known code', new Error('INSUFFICIENT_STOCK'), '库存不足，请减少数量。'],
  ['a lost connection', mapHttpFailure({ kind: 'network' }), '网络连接失败，请重试。'],
  ['an unknown code', new Error('PAYMENT_STATE_CONFLICT'), '加载失败'],
  ['a code in small letters', new ProductCommerceError('no_product', 'no_product'), '加载失败'],
  ['an unknown record', createAppError('STATE_CONFLICT', 'constructor', false), '加载失败'],
  ['a fault of the program', new TypeError('undefined is not a function.'), '加载失败'],
  ['a native module', native, '加载失败'],
  ['nothing', undefined, '加载失败'],
])('%s', (_name, failure, text) => {
  expect(failureText(failure, '加载失败', 'zh')).toBe(text);
});

test('Who reads English gets every sentence as it was written.', () => {
  expect(failureText(new ProductCommerceError('limit', 'Only 3 left'), 'Could not load.', 'en')).toBe('Only 3 left');
});
