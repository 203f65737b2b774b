import type { AuthChannel } from '@/core/contracts/authFlow';
import { isEmailAddress } from '@/core/rules/email';

/** An e-mail address, or an international phone number such as "+12025550123". Spaces before and after it are ignored. */
export function validAuthIdentifier(channel: AuthChannel, value: string): boolean {
  if (channel === 'email') return value.length <= 320 && isEmailAddress(value);
  return /^\+[1-9]\d{6,14}$/.test(value.trim());
}

export const registrationPasswordPolicy = { minLength: 8, maxLength: 128 };

/** Which of the rules a new password follows. */
export function passwordRules(password: string) {
  const { minLength, maxLength } = registrationPasswordPolicy;
  return {
    length: password.length >= minLength && password.length <= maxLength,
    mixed: /[A-Za-z]/.test(password) && /\d/.test(password),
  };
}

export function validRegistrationPassword(password: string): boolean {
  const { length, mixed } = passwordRules(password);
  return length && mixed;
}

/** The code in an invitation link, or an empty text if there is none. */
export function invitationCodeFromLink(value: unknown): string {
  const code = typeof value === 'string' ? value.trim().toUpperCase() : '';
  return /^[A-Z0-9]{6}$/.test(code) ? code : '';
}
