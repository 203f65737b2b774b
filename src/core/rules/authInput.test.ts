/*
 * Checks the limits of sign-in names, new passwords and invitation codes, mostly with values just
 * inside or just outside each limit.
 */
import { invitationCodeFromLink, passwordRules, validAuthIdentifier } from '@/core/rules/authInput';

// The long address has 309 + 12 = 321 characters, one too many. A phone number needs 7 to 15
// digits after the plus, and the first can't be 0.
test.each([
  ['email', ' ann@example.com ', true],
  ['email', `${'a'.repeat(309)}@example.com`, false],
  ['email', 'ann@example', false],
  ['email', 'ann@b@example.com', false],
  ['phone', '+1234567', true],
  ['phone', '+123456', false],
  ['phone', `+${'1'.repeat(16)}`, false],
  ['phone', '+02025550101', false],
  ['phone', '2025550101', false],
] as const)('%s %s: %s', (channel, value, valid) => expect(validAuthIdentifier(channel, value)).toBe(valid));

// Both rules are reported separately. "1234567é" is long enough, but é doesn't count as a letter.
test.each([
  ['abcd123', false, true],
  ['abcdefgh', true, false],
  ['1234567é', true, false],
  [`a1${'!'.repeat(126)}`, true, true],
  [`a1${'!'.repeat(127)}`, false, true],
])('password %s', (password, length, mixed) => expect(passwordRules(password)).toEqual({ length, mixed }));

test('finds the code only in a valid invitation link', () => {
  const codes = [' abc123 ', 'abc12', 'abc1234', 'ab-123', 123_456, ['abc123']].map(invitationCodeFromLink);
  expect(codes).toEqual(['ABC123', '', '', '', '', '']);
});
