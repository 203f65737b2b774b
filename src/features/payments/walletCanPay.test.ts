/*
 * Checks the comparison of a balance in whole cents with an amount written as decimal text, and
 * that doubtful input means no.
 */
import { walletCanPay } from '@/features/payments/walletCanPay';

const holding = (availableMinor: number, currency = 'USD') =>
  ({ status: 'ready', summary: { availableMinor, frozenMinor: 0, currency } }) as const;

// 9.9900 is exactly 999 cents, but 9.991 has a part of a cent. The largest safe integer,
// 9007199254740991 cents, pays 90071992547409.91 and not a cent more.
test.each([
  [1000, '10.00', true],
  [1000, '10', true],
  [1000, '10.01', false],
  [1000, '9.9900', true],
  [1000, '9.991', false],
  [1000, '0.00', false],
  [1000, '-1.00', false],
  [Number.NaN, '1.00', false],
  [2 ** 53 - 1, '90071992547409.91', true],
  [2 ** 53 - 1, '90071992547409.92', false],
  ...['', ' 1', '+1', '1e2', '.5', '5.'].map((text): [number, string, boolean] => [1000, text, false]),
])('a wallet with %d cents can pay %s: %s', (available, amount, can) =>
  expect(walletCanPay(holding(available), amount, 'USD')).toBe(can),
);

test('the wallet can pay only when its balance is loaded and has the right currency', () => {
  expect(walletCanPay(holding(1000), '1.00', 'usd')).toBe(false);
  expect(walletCanPay(holding(1000, 'CNY'), '1.00', 'USD')).toBe(false);
  expect(walletCanPay({ status: 'loading' }, '1.00', 'USD')).toBe(false);
});
