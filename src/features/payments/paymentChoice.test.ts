/*
 * Checks `isUsable` against one base order, of which each row overrides only what its case needs.
 */
import { isUsable } from '@/features/payments/paymentChoice';

const card = { code: 'CARD', name: 'Card' };
const wallet = { code: 'WALLET', name: 'Wallet' };
/**
 * 1000 minor units are 10.00 USD, exactly the amount of the order, so 10.01 is already too much.
 */
const balance = { status: 'ready', summary: { availableMinor: 1000, frozenMinor: 0, currency: 'USD' } } as const;
const order = { methods: [wallet, card], balance, amount: '10.00', currency: 'USD', requireSelection: false };

// `undefined` and `''` both mean that no method is chosen. The backend can then choose only if
// there is a method besides the wallet.
test.each([
  ['a wallet with enough money', 'WALLET', {}, true],
  ['a wallet with one cent too little', 'WALLET', { amount: '10.01' }, false],
  ['a wallet that is not available', 'WALLET', { methods: [card] }, false],
  ['a wallet without a currency', 'WALLET', { currency: undefined }, false],
  ['a card', 'CARD', {}, true],
  ['a card that is no longer available', 'VISA', {}, false],
  ['any method', '', {}, true],
  ['any method if there is only a wallet', undefined, { methods: [wallet] }, false],
  ['no method if one must be chosen', '', { requireSelection: true }, false],
])('the customer can pay with %s, or not', (_, method, change, usable) =>
  expect(isUsable(method, { ...order, ...change })).toBe(usable),
);
