import { isUsable } from '@/features/payments/paymentChoice';

const card = { code: 'CARD', name: 'Card' };
const wallet = { code: 'WALLET', name: 'Wallet' };
const balance = { status: 'ready', summary: { availableMinor: 1000, frozenMinor: 0, currency: 'USD' } } as const;
const order = { methods: [wallet, card], balance, amount: '10.00', currency: 'USD', requireSelection: false };

test.each([
  ['the wallet, which covers it', 'WALLET', {}, true],
  ['the wallet, which lacks a cent', 'WALLET', { amount: '10.01' }, false],
  ['the wallet, which is not offered', 'WALLET', { methods: [card] }, false],
  ['the wallet, without a currency', 'WALLET', { currency: undefined }, false],
  ['the card', 'CARD', {}, true],
  ['a card that is gone', 'VISA', {}, false],
  ['whatever there is', '', {}, true],
  ['whatever there is, which is the wallet', undefined, { methods: [wallet] }, false],
  ['nothing, where one must be chosen', '', { requireSelection: true }, false],
])('%s', (_, method, change, usable) => expect(isUsable(method, { ...order, ...change })).toBe(usable));
