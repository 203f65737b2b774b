/*
 * Trades a handoff token for a customer session: the token's form is checked before anything is
 * sent, and an answer that lacks a part of the session or a usable expiry is refused.
 */
import type { HttpClient } from '@/backend/client/http';
import { record, text, type Wire } from '@/backend/client/wire';
import { pickCustomer, pickCustomerId, pickToken } from '@/backend/repositories/auth';
import type { AdminHandoffRepository } from '@/core/contracts/auth';
import { backendNow } from '@/core/state/backendTime';

export function createAdminHandoffRepository(client: Pick<HttpClient, 'requestDetail'>): AdminHandoffRepository {
  return {
    async redeem(handoffToken) {
      const token = handoffToken.trim();
      if (!/^[A-Za-z0-9_-]{1,512}$/.test(token)) throw new Error('AUTH_HANDOFF_INVALID_TOKEN');
      const request = { method: 'POST', body: { token }, auth: false } as const;
      const answer = record(await client.requestDetail('/client/auth/admin-handoff', request));
      const customer = pickCustomer(answer);
      const session = {
        customerId: pickCustomerId(customer),
        displayName: text(customer.displayName),
        accessToken: pickToken(answer),
      };
      // An empty string is falsy, so a blank name, id or token fails here too.
      if (!Object.values(session).every(Boolean)) throw new Error('AUTH_HANDOFF_INVALID_RESPONSE');
      return { ...session, expiresAt: pickExpiry(answer) };
    },
  };
}

function pickExpiry({ expiresIn, expireIn }: Wire): string {
  const seconds = expiresIn ?? expireIn;
  // A missing, zero or negative number of seconds, or one sent as a string, becomes an invalid
  // date. The check must come before `toISOString`, which throws its own error for such a date.
  // With 3600 the session ends 3,600,000 ms after the backend's time.
  const end = new Date(typeof seconds === 'number' && seconds > 0 ? backendNow() + seconds * 1000 : Number.NaN);
  if (Number.isNaN(end.getTime())) throw new Error('AUTH_HANDOFF_INVALID_EXPIRY');
  return end.toISOString();
}
