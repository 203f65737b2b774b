import type { HttpClient } from '@/backend/client/http';
import { record, text, type Wire } from '@/backend/client/wire';
import type { AuthRepository } from '@/core/contracts/auth';

/** Signs in with e-mail and password in one step. The sign-in screens use `authFlow`, which has several steps. */
export function createAuthRepository(client: Pick<HttpClient, 'requestDetail'>): AuthRepository {
  const post = (step: string, body: object) =>
    client.requestDetail(`/client/auth/${step}`, { method: 'POST', body, auth: false });

  return {
    async signIn({ email, password }) {
      const identifier = normalizeEmail(email);
      const answer = record(await post('login', { identifier, email: identifier, password }));
      const customer = pickCustomer(answer);
      return {
        sessionId: pickCustomerId(customer),
        displayName: typeof customer.displayName === 'string' ? customer.displayName : identifier,
        accessToken: pickToken(answer),
      };
    },

    async signOut() {
      try {
        await client.requestDetail('/client/auth/logout', { method: 'POST' });
      } catch {
        // the phone signs the customer out even if the backend can't
      }
    },

    async register({ email, password, displayName }) {
      await post('register', { email, password, displayName });
      return { email: normalizeEmail(email), status: 'created' };
    },

    async requestPasswordReset({ email }) {
      await post('password-reset-requests', { email });
      return { status: 'sent' };
    },
  };
}

const normalizeEmail = (email: string) => email.trim().toLowerCase();

export const pickToken = (answer: Wire): string => text(answer.accessToken ?? answer.access_token ?? answer.token);

export const pickCustomer = (answer: Wire): Wire => record(answer.customer ?? answer.user);

/** If the id is too large to be exact, uses the customer's number, which is a text. */
export function pickCustomerId({ id, customerNo }: Wire): string {
  const inexact = typeof id === 'number' && !Number.isSafeInteger(id);
  const chosen = inexact ? (customerNo ?? id) : (id ?? customerNo);
  return typeof chosen === 'number' ? String(chosen) : text(chosen);
}
