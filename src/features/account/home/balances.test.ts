/*
 * Checks the texts of the wallet card for matching, mixed and missing currencies, and the currency
 * signs on a Chinese page.
 */
import { balanceTexts } from '@/features/account/home/balances';

const wallet = { availableMinor: 123456, frozenMinor: 0, currency: 'USD' };

// Expected values are total, wallet, commission and `isMixed`, in that order. A negative
// commission lowers the total: 1,234.56 − 10.00 = 1,224.56. A zero commission without a currency
// borrows the wallet's, and becomes a dash when there is no wallet either. A missing wallet is not
// a mix, even beside a commission in yuan.
test.each([
  ['one currency', wallet, { amountMinor: -1000, currency: 'USD' }, ['$1,224.56', '$1,234.56', '-$10.00', false]],
  ['two currencies', wallet, { amountMinor: 1000, currency: 'CNY' }, ['—', '$1,234.56', 'CN¥10.00', true]],
  ['no commissions yet', wallet, { amountMinor: 0, currency: null }, ['$1,234.56', '$1,234.56', '$0.00', false]],
  ['no wallet, after a failure', undefined, { amountMinor: 1000, currency: 'CNY' }, ['—', '—', 'CN¥10.00', false]],
  ['neither wallet nor currency', undefined, { amountMinor: 0, currency: null }, ['—', '—', '—', false]],
])('the wallet card shows %s', (_, purse, affiliate, expected) => {
  const { total, wallet: balance, affiliate: commission, isMixed } = balanceTexts(purse, affiliate, 'en');
  expect([total, balance, commission, isMixed]).toEqual(expected);
});

// In Chinese the bare ¥ belongs to the yuan, so the dollars need the longer sign US$, the reverse
// of the English case above.
test('a Chinese page tells the dollars from the yuan', () => {
  expect(balanceTexts(wallet, { amountMinor: 1000, currency: 'CNY' }, 'zh')).toMatchObject({
    wallet: 'US$1,234.56',
    affiliate: '¥10.00',
  });
});
