/*
 * Checks how amounts are written and how the words for a test method are translated.
 */
import { paymentMethodLabel, paymentMoney } from '@/features/payments/paymentMoney';

// In 12.345678, the fifth decimal, 7, rounds the fourth up: 12.3457. In 9999.99995, the carry
// reaches the whole part, and the four decimals stay as zeros.
test.each([
  ['1234.5', 'USD', 'USD 1,234.50'],
  ['0.1000', 'USD', 'USD 0.10'],
  ['12.3450', 'CNY', 'CNY 12.345'],
  ['12.0001', 'CNY', 'CNY 12.0001'],
  ['12.345678', 'USD', 'USD 12.3457'],
  ['9999.99995', 'USD', 'USD 10,000.0000'],
  ['-5', 'EUR', '-EUR 5.00'],
  ['1200', 'JPY', 'JPY 1,200'],
  ['12345678901234567.89', 'USD', 'USD 12,345,678,901,234,567.89'],
  ['', 'USD', '—'],
])('the amount %s in %s is shown as %s', (amount, currency, shown) =>
  expect(paymentMoney(amount, currency).replace('\u00a0', ' ')).toBe(shown),
);

test.each([
  ['银行卡 沙箱测试 （不扣款）', '银行卡 Sandbox · no charge'],
  ['Card 沙箱测试(不扣款)', 'Card Sandbox · no charge'],
  ['Card 沙箱测试', 'Card Sandbox'],
  ['沙箱 Card', 'Sandbox Card'],
  ['Visa', 'Visa'],
])('the method %s is shown as %s', (name, label) => {
  expect(paymentMethodLabel(name, 'en')).toBe(label);
  // In Chinese, the name stays untouched.
  expect(paymentMethodLabel(name, 'zh')).toBe(name);
});
