/*
 * Runs sign-in through an outside provider and reports each outcome as a message or null. `choose`
 * either starts an attempt or keeps the provider until consent is given, after which `resume`
 * starts it. `start` takes a ticket and lets `signIn` talk to the driver; `cancel` closes the
 * tickets, so a late result is dropped. The refs guard against a second attempt at once, while
 * `running` is the copy that the page renders.
 */
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { mobileAuthFlow } from '@/backend/app/authFlow';
import type { mobileOAuth } from '@/backend/app/oauth';
import type { Ticket } from '@/core/async/latest';
import { authProviders, expandedAuthProviders } from '@/features/auth/kit/providers';
import { useLatest } from '@/ui/hooks/useLatest';

type Options = {
  controller: typeof mobileAuthFlow;
  driver: Pick<typeof mobileOAuth, 'start' | 'cancel'>;
  onStart: () => void;
  onMessage: (message: string | null) => void;
  onConsentMissing: () => void;
};

/** Signs in with another service, one attempt at a time. It needs the customer's consent first. */
export function useProviderSignIn({ controller, driver, onStart, onMessage, onConsentMissing }: Options) {
  /** The current service, as the backend names it. */
  const [running, setRunning] = useState<string | null>(null);
  // The provider chosen before consent, in the backend's spelling. `resume` uses it up and
  // `forget` drops it.
  const waitingForConsent = useRef<string | null>(null);
  // A ref and not state, so that a second tap sees the running attempt before the next render.
  const attempt = useRef<Ticket | null>(null);
  const attempts = useLatest();

  async function start(provider: string) {
    const mine = attempts.begin();
    attempt.current = mine;
    setRunning(provider);
    onStart();
    onMessage(null);
    const message = await signIn(provider, mine);
    // After a cancel, this attempt must not touch the state or replace the message any more.
    if (!mine.isCurrent()) return;
    attempt.current = null;
    setRunning(null);
    onMessage(message);
  }

  /** Returns the message for the customer, or null. */
  async function signIn(provider: string, { isCurrent, whileCurrent }: Ticket): Promise<string | null> {
    try {
      const { status } = await whileCurrent(driver.start(provider));
      // A status that isn't in the table gives null, which leaves the page without a message.
      const message = MESSAGES.get(status) ?? null;
      // A failed result can leave the flow in its "oauth" phase, so the driver is told to cancel.
      // If that call rejects, the catch below tries once more.
      if (message === FAILED && controller.getState().phase === 'oauth') await whileCurrent(driver.cancel());
      return message;
    } catch {
      if (isCurrent()) await driver.cancel().catch(() => {});
      return FAILED;
    }
  }

  return {
    running,

    choose(id: string) {
      const { busy, configuration, consentAccepted } = controller.getState();
      if (attempt.current || busy) return;
      Keyboard.dismiss();
      // `id` is expected in lower case: "abc" finds a provider listed as "ABC". The listed
      // spelling is what goes to the driver.
      const offered = configuration?.providers.find((provider) => provider.id.toLowerCase() === id);
      if (!offered) {
        onMessage(`${nameOf(id)} sign-in is currently unavailable. Please choose another method.`);
      } else if (consentAccepted) {
        void start(offered.id);
      } else {
        waitingForConsent.current = offered.id;
        onMessage(null);
        onConsentMissing();
      }
    },

    /** Continues with the service that the customer chose before giving consent. */
    resume() {
      const provider = waitingForConsent.current;
      // Cleared before starting, so a second `resume` does nothing.
      waitingForConsent.current = null;
      if (provider && !attempt.current) void start(provider);
    },

    forget() {
      waitingForConsent.current = null;
    },

    async cancel() {
      // Closed first, so that the interrupted attempt stays silent and only this method reports a
      // failure.
      attempts.close();
      attempt.current = null;
      setRunning(null);
      await driver.cancel().catch(() => onMessage('Sign-in could not be cancelled. Please try again.'));
    },
  };
}

const FAILED = 'Couldn’t sign in. Try again or choose another provider.';

/** After any other result, the flow opens its next page. */
const MESSAGES = new Map<string, string>([
  ['error', FAILED],
  ['invalid', FAILED],
  ['cancelled', 'Sign-in was cancelled.'],
  ['busy', 'Another sign-in is in progress. Finish or close it before trying again.'],
]);

const nameOf = (id: string) => [...authProviders, ...expandedAuthProviders].find((provider) => provider.id === id)?.name ?? id;
