/*
 * Checks the rules and lists for countries, phone numbers, languages and currencies with fixed
 * examples.
 */
import { countryOptions } from '@/core/rules/countries';
import { isCountryCode } from '@/core/rules/countryCodes';
import { displayPhoneNumber, normalizePhoneNumber } from '@/core/rules/phone';
import { currencies } from '@/features/auth/currencies';
import { languages } from '@/features/auth/languages';

// A leading "+" outweighs the chosen country, as the Chinese number typed under US shows. Letters
// make the input invalid, even beside a complete number. The row with 53 spaces is 65 characters
// long and is refused, although the first row shows that a few outer spaces do no harm.
test.each([
  [' (202) 555-0123 ', 'US', '+12025550123'],
  ['+86 138 0013 8000', 'US', '+8613800138000'],
  ['13800138000', 'CN', '+8613800138000'],
  ['13800138000', 'US', null],
  ['13800138', 'CN', null],
  ['202 555 0123 ext. 7', 'US', null],
  ['call 202 555 0123', 'US', null],
  [`+12025550123${' '.repeat(53)}`, 'US', null],
  ['', 'US', null],
])('"%s" from %s is %s', (typed, country, number) => {
  expect(normalizePhoneNumber(typed, country)).toBe(number);
});

// A number is shown in national form in its own country and in international form elsewhere. With
// an unknown country or unreadable text, the input comes back unchanged, spaces included.
test.each([
  ['+12025550123', 'US', '(202) 555-0123'],
  ['+12025550123', 'CN', '+1 202 555 0123'],
  [' +8613800138000', 'CN', '138 0013 8000'],
  ['+12025550123', 'ZZ', '+12025550123'],
  [' soon ', 'US', ' soon '],
])('"%s" is shown in %s as "%s"', (number, country, text) => {
  expect(displayPhoneNumber(number, country)).toBe(text);
});

test('countries are sorted by name in both languages', () => {
  const [english, chinese] = [countryOptions('en'), countryOptions('zh')];
  expect(english.filter(({ code }) => isCountryCode(code))).toHaveLength(245);
  expect(chinese).toHaveLength(245);
  expect(english).toContainEqual({ code: 'US', name: 'United States of America', callingCode: '+1' });
  // This is the order by pronunciation; by character code, the second name would come first.
  expect(chinese.slice(0, 2).map(({ name }) => name)).toEqual(['阿尔巴尼亚', '阿尔及利亚']);
});

test('two languages and two currencies are available', () => {
  const offered = [...languages, ...currencies].filter(({ available }) => available);
  expect(offered.map(({ code }) => code)).toEqual(['zh-CN', 'en-US', 'CNY', 'USD']);
});
