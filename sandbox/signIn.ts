// Functions that all ways to sign in share.
import type { SandboxRequest } from './router';
import type { Account } from './customers';
import { openSession } from './rules';
import { keep, scenario } from './state';
import { json, Refusal } from './wire';

export const POLICY_VERSION = '2026-07';

export const PROVIDERS = [
  { id: 'google', name: 'Google' },
  { id: 'apple', name: 'Apple' },
  { id: 'facebook', name: 'Facebook' },
];

/** How long things are valid, in milliseconds. A test can make them shorter. */
export const times = keep(() => ({
  flow: 600_000,
  puzzle: 120_000,
  code: 300_000,
  resend: 30_000,
  lock: 900_000,
  reset: 1_800_000,
}));

scenario('sign-in-times', (changed) => void Object.assign(times, changed));

export const after = (milliseconds: number) => new Date(Date.now() + milliseconds).toISOString();
export const isOver = (moment: string) => Date.parse(moment) <= Date.now();

/** The app needs the code and the time of the next attempt. It has its own sentence for each code. */
export function refuseStep(code: string, retryAt?: string): never {
  throw new Refusal(json({ error: { code, retryAt } }, retryAt ? 429 : 400), code);
}

export function requireConsent({ consentAccepted, policyVersion }: SandboxRequest['body']): void {
  if (consentAccepted !== true) refuseStep('policy_required');
  if (policyVersion !== POLICY_VERSION) refuseStep('policy_version_mismatch');
}

const wrongPasswords = keep(() => ({ byCustomer: new Map<string, { count: number; retryAt: string }>() }));

/** After five wrong passwords in a row, the account is locked for a while. */
export function checkPassword({ id, password }: Account, typed: unknown): void {
  const wrong = wrongPasswords.byCustomer.get(id);
  const count = wrong && !isOver(wrong.retryAt) ? wrong.count : 0;
  if (count >= 5) refuseStep('account_locked', wrong?.retryAt);
  if (password && typed === password) return void forgetWrongPasswords(id);
  wrongPasswords.byCustomer.set(id, { count: count + 1, retryAt: after(times.lock) });
  refuseStep('invalid_credentials');
}

export const forgetWrongPasswords = (customerId: string) => wrongPasswords.byCustomer.delete(customerId);

export function signIn({ id, displayName }: Account, isNewCustomer = false) {
  const accessToken = openSession({ id, displayName });
  const session = { customerId: id, displayName, accessToken, expiresAt: after(30 * 86_400_000) };
  return { ...session, isNewCustomer, invitationEligible: isNewCustomer };
}
