/*
 * Takes a sign-in through an outside page from the first request to a final phase of the
 * controller. `start` gets a flow from the controller, stores it, opens the page and passes the
 * link it returns to `handleCallback`, which app links reach directly. There, links are redeemed
 * one at a time: the link is checked against the stored flow, then its ticket goes to the
 * controller. A cancel, a new start or a changed `invalidationRevision` outdates the ticket of the
 * attempt, so the code checks it again after waiting and drops results that came too late.
 */
import type { StoreApi } from 'zustand/vanilla';
import { createLatest, type Ticket } from '@/core/async/latest';
import { MOBILE_OAUTH_REDIRECT } from '@/core/state/appLinks';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { type OAuthContinuation, parseOAuthCallback } from '@/core/state/oauthPending';

type Options = {
  controller: StoreApi<AuthFlowController>;
  continuation: OAuthContinuation;
  /** Returns "success" and the address when the page led back to `redirectUri`. */
  openBrowser(url: string, redirectUri: string): Promise<{ type: string; url?: string }>;
};

const FINAL = ['complete', 'invitation', 'session_error'] as const;

export type OAuthDriverResult = {
  status: (typeof FINAL)[number] | 'cancelled' | 'invalid' | 'busy' | 'error';
  code?: string;
};

const CANCELLED: OAuthDriverResult = { status: 'cancelled' };
const INVALID: OAuthDriverResult = { status: 'invalid' };
const failed = (code: string | null): OAuthDriverResult => ({ status: 'error', code: code ?? 'oauth_failed' });

/**
 * Signs a customer in through another service. The service's answer can arrive twice, from the browser and as an app
 * link, and also after a restart of the app. Each answer is used once.
 */
export function createOAuthDriver({ controller, continuation, openBrowser }: Options) {
  const attempts = createLatest();
  let attempt = attempts.begin();
  /** The start that still runs. After a cancel it stops counting, unless the service's page is still open. */
  let running: { by: Ticket; hasPage: boolean } | null = null;
  /** True at the start, because the link may have started the app. */
  let expecting = true;
  /** The stored sign-in was used but could not be deleted. Until it is, no answer is accepted. */
  let mustClear = false;
  // The redemption in progress. The same link arriving again gets this promise, so its ticket
  // isn't sent twice.
  let underWay: { return: string; result: Promise<OAuthDriverResult> } | null = null;
  let redeemed: { return: string; by: Ticket; result: OAuthDriverResult } | null = null;

  // Outdates the running attempt and refuses links until `start` has stored a new flow.
  function supersede(): Ticket {
    expecting = false;
    attempt = attempts.begin();
    return attempt;
  }

  const dispose = controller.subscribe((now, before) => {
    if (now.invalidationRevision === before.invalidationRevision) return;
    const { isCurrent } = supersede();
    continuation.clear().catch(() => {
      if (isCurrent()) mustClear = true;
    });
  });

  async function clear(): Promise<void> {
    await continuation.clear();
    mustClear = false;
  }

  // The attempt ends before the deletion, so it stays ended even if the deletion fails and this
  // rejects.
  async function cancel(): Promise<void> {
    supersede();
    controller.getState().back();
    await clear();
  }

  async function start(provider: string): Promise<OAuthDriverResult> {
    // A cancelled start that still waits for the controller doesn't block a new one, but one whose
    // page is open does.
    if (underWay || running?.hasPage || running?.by.isCurrent()) return { status: 'busy' };
    redeemed = null;
    const mine = supersede();
    const run = { by: mine, hasPage: false };
    running = run;
    let reason = 'oauth_failed';
    try {
      const started = await controller.getState().beginOAuth(provider, MOBILE_OAUTH_REDIRECT);
      const { errorCode, nextPath, invitationCode } = controller.getState();
      if (!mine.isCurrent()) return CANCELLED;
      if (!started) return failed(errorCode);

      const { flowId, state, expiresAt, authorizeUrl } = started;
      reason = 'storage_unavailable';
      // Stored before the page opens, because an answer that arrives after a restart can only be
      // checked against this record.
      await continuation.save({ flowId, state, expiresAt, nextPath, ...(invitationCode && { invitationCode }) });
      reason = 'oauth_failed';
      if (!mine.isCurrent() || controller.getState().oauth?.flowId !== flowId) return CANCELLED;
      // The save has replaced any record that could not be deleted, so answers may be accepted
      // again.
      mustClear = false;
      expecting = true;

      run.hasPage = true;
      const { type, url } = await openBrowser(authorizeUrl, MOBILE_OAUTH_REDIRECT);
      if (!mine.isCurrent()) return CANCELLED;
      // Without `await`, the `finally` below would reset `running` while the link is still being
      // redeemed.
      if (type === 'success' && url) return await handleCallback(url);
      await cancel();
      return CANCELLED;
    } catch {
      // a newer attempt has started, and this one must not cancel it
      if (!mine.isCurrent()) return CANCELLED;
      await cancel().catch(() => {
        mustClear = true;
      });
      return failed(reason);
    } finally {
      // After a cancel, a newer start may have put its own run here.
      if (running === run) running = null;
    }
  }

  async function handleCallback(url: string): Promise<OAuthDriverResult> {
    const key = returnKey(url);
    if (redeemed?.return === key && redeemed.by.isCurrent()) return repeat(redeemed);
    if (underWay?.return === key) return underWay.result;
    if (underWay) {
      // Starts over after the wait, because the other link may have ended the attempt or signed
      // the customer in.
      await underWay.result;
      return handleCallback(url);
    }
    const result = redeem(url, attempt).finally(() => {
      underWay = null;
    });
    underWay = { return: key, result };
    return result;
  }

  // Handles a link that was already redeemed. If its record is still stored, the deletion is tried
  // again first; the ticket isn't sent a second time.
  async function repeat({ by, result }: NonNullable<typeof redeemed>): Promise<OAuthDriverResult> {
    if (!mustClear) return result;
    const isCleared = await clear().then(
      () => true,
      () => false,
    );
    if (!by.isCurrent()) return CANCELLED;
    return isCleared ? result : failed('storage_unavailable');
  }

  async function redeem(url: string, mine: Ticket): Promise<OAuthDriverResult> {
    if (!expecting) return CANCELLED;
    if (mustClear) return failed('storage_unavailable');
    try {
      const pending = await continuation.load();
      if (!mine.isCurrent()) return CANCELLED;
      if (!pending) return INVALID;
      const answer = parseOAuthCallback(url, pending);
      // The record stays, so a wrong link doesn't spoil the sign-in for the real answer.
      if (answer.kind === 'invalid') return INVALID;
      if (answer.kind !== 'ticket') {
        await cancel();
        return answer.kind === 'cancelled' ? CANCELLED : failed(answer.code);
      }

      const { busy, oauth, phase, resumeOAuth, finishOAuth } = controller.getState();
      if (busy) return { status: 'busy' };
      // A flow in the controller must be the stored one. With no flow there, as after a restart,
      // the stored one is resumed, but only from the `entry` phase.
      const isOurs = oauth
        ? oauth.flowId === pending.flowId
        : phase === 'entry' && resumeOAuth(pending, pending.nextPath, pending.invitationCode);
      if (!isOurs) return INVALID;

      await finishOAuth(answer.ticket, answer.state);
      if (!mine.isCurrent()) return CANCELLED;
      const { phase: reached, errorCode } = controller.getState();
      const status = FINAL.find((phase) => phase === reached);
      if (!status) return failed(errorCode);

      // Set before the deletion. If that fails, this call returns `storage_unavailable`, but the
      // same link can still get the real result through `repeat`.
      redeemed = { return: returnKey(url), by: mine, result: { status } };
      mustClear = true;
      await clear();
      return mine.isCurrent() ? { status } : CANCELLED;
    } catch {
      return failed('storage_unavailable');
    }
  }

  return { start, handleCallback, cancel, dispose };
}

/** Ignores the order of the parameters, so that the same answer has the same key. */
function returnKey(url: string): string {
  // `?ticket=t&state=s` and `?state=s&ticket=t` both end in `?state=s&ticket=t`.
  const [address, query = ''] = url.split('?', 2);
  return `${address}?${query.split('&').sort().join('&')}`;
}
