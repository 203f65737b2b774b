/*
 * Answers sign-in, registration and password reset by fixed rules instead of stored accounts. The
 * checks run after the wait, so a refusal arrives as late as a success, and a failed check becomes
 * an error whose message is a code.
 */
import type { Wait } from '@/backend/mock/frame';
import type { AuthRepository } from '@/core/contracts/auth';

const DEMO_EMAIL = 'demo@velmora.example';
const MIN_PASSWORD = 8;

/** Knows one customer. Registrations are not stored. */
export function createAuthRepository(wait: Wait): AuthRepository {
  return {
    async signIn({ email, password }) {
      await wait();
      // The address is compared trimmed and in lower case, the password as typed: eight spaces are
      // long enough but fail the last test.
      const accepted = normalized(email) === DEMO_EMAIL && password.length >= MIN_PASSWORD && password.trim() !== '';
      if (!accepted) throw new Error('INVALID_CREDENTIALS');
      return { sessionId: 'session_001', displayName: 'Demo Shopper' };
    },
    signOut: wait,
    async register({ email, password, displayName }) {
      await wait();
      const address = normalized(email);
      if (address === DEMO_EMAIL) throw new Error('EMAIL_ALREADY_REGISTERED');
      const valid = address.includes('@') && password.length >= MIN_PASSWORD && displayName.trim().length >= 2;
      if (!valid) throw new Error('INVALID_REGISTRATION');
      return { email: address, status: 'created' };
    },
    async requestPasswordReset({ email }) {
      await wait();
      if (!email.includes('@')) throw new Error('INVALID_EMAIL');
      return { status: 'sent' };
    },
  };
}

const normalized = (email: string) => email.trim().toLowerCase();
