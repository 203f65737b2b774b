import { createQueue } from '@/core/async/queue';
import { invitationCodeFromLink } from '@/core/rules/authInput';
import { readDate } from '@/core/rules/dates';
import { safeAuthNext } from '@/core/rules/returnPaths';
import { MOBILE_APP_SCHEME } from '@/core/state/appLinks';
import { backendNow, clockDifference, restoreClockDifference } from '@/core/state/backendTime';
import { OAUTH_PENDING_KEY, type KeyValueStorage } from '@/core/state/storage';

/** A sign-in through another service that has not ended yet. */
export type PendingOAuth = {
  flowId: string;
  state: string;
  expiresAt: string;
  nextPath: string;
  invitationCode?: string;
};

export type OAuthContinuation = ReturnType<typeof createOAuthContinuation>;

/**
 * Android may end the app while the customer is on the provider's page. So the data to check the answer with is stored
 * on the phone. Operations run one after the other.
 */
export function createOAuthContinuation(storage: KeyValueStorage) {
  const inTurn = createQueue();
  return {
    save: (pending: PendingOAuth) =>
      inTurn(async () => {
        const checked = checkPending(pending);
        if (!checked) throw new Error('Invalid authorization attempt.');
        await storage.setItem(OAUTH_PENDING_KEY, JSON.stringify({ version: 1, ...checked, clockDifference: clockDifference() }));
      }),

    /** Deletes a record that is damaged or has expired. */
    load: () =>
      inTurn(async () => {
        const text = await storage.getItem(OAUTH_PENDING_KEY);
        if (!text) return null;
        const pending = restore(text);
        if (!pending) await storage.removeItem(OAUTH_PENDING_KEY);
        return pending ?? null;
      }),

    clear: () => inTurn(() => storage.removeItem(OAUTH_PENDING_KEY)),
  };
}

function restore(text: string): PendingOAuth | undefined {
  try {
    const record = JSON.parse(text);
    restoreClockDifference(record.clockDifference);
    return record.version === 1 ? checkPending(record) : undefined;
  } catch {
    return undefined;
  }
}

function checkPending(value: object): PendingOAuth | undefined {
  const { flowId, state, expiresAt, nextPath, invitationCode } = value as Record<string, unknown>;
  if (!isToken(flowId) || !isToken(state) || !isAhead(expiresAt) || typeof nextPath !== 'string') return undefined;
  const code = invitationCodeFromLink(invitationCode);
  return { flowId, state, expiresAt, nextPath: safeAuthNext(nextPath), ...(code && { invitationCode: code }) };
}

export type OAuthCallbackResult =
  | { kind: 'ticket'; ticket: string; state: string }
  | { kind: 'cancelled' }
  | { kind: 'error'; code: 'oauth_failed' | 'oauth_conflict' }
  | { kind: 'invalid' };

/** Reads a link that claims to come from the provider. Any app can send one, so everything unexpected makes it invalid. */
export function parseOAuthCallback(url: string, pending: PendingOAuth): OAuthCallbackResult {
  const query = url.length <= 4096 && isAhead(pending.expiresAt) ? callbackQuery(url) : undefined;
  if (!query || query.get('state') !== pending.state) return { kind: 'invalid' };

  // each parameter may appear once, and no others are allowed
  const names = [...query.keys()].sort().join('&');
  const ticket = query.get('ticket');
  if (names === 'state&ticket' && isToken(ticket)) return { kind: 'ticket', ticket, state: pending.state };
  const error = names === 'error&state' ? query.get('error') : undefined;
  if (error === 'oauth_cancelled') return { kind: 'cancelled' };
  if (error === 'oauth_failed' || error === 'oauth_conflict') return { kind: 'error', code: error };
  return { kind: 'invalid' };
}

function callbackQuery(link: string): URLSearchParams | undefined {
  try {
    const { protocol, host, pathname, username, password, hash, searchParams } = new URL(link);
    const isOurs = protocol === `${MOBILE_APP_SCHEME}:` && host === 'auth' && pathname === '/callback';
    return isOurs && !username && !password && !hash ? searchParams : undefined;
  } catch {
    return undefined;
  }
}

const isToken = (value: unknown): value is string => typeof value === 'string' && /^[A-Za-z0-9_-]{1,512}$/.test(value);
const isAhead = (moment: unknown): moment is string => typeof moment === 'string' && readDate(moment) > backendNow();
