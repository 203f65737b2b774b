// Sign-in through another service. Its page asks for consent and then leads back to the app.
import { randomUUID } from 'node:crypto';

import { addAccount, findAccount } from '../customers';
import { escape, layout, pageUrl } from '../webPages';
import { routes } from '../router';
import { after, isOver, PROVIDERS, refuseStep, requireConsent, signIn } from '../signIn';
import { keep } from '../state';
import { html } from '../wire';

/**
 * A sign-in between its start and its completion. The flowId that serves as its key is part of the
 * page's address, while state travels to the app and has to come back unchanged.
 */
interface Attempt {
  provider: string;
  redirectUri: string;
  state: string;
  expiresAt: string;
  /** Created when the customer has agreed. Valid for one sign-in. */
  ticket?: string;
}

const attempts = keep(() => ({ open: new Map<string, Attempt>() }));

/**
 * Shown on the button that agrees, and given to each account that is created here, whatever the
 * provider.
 */
const PERSON = 'Robin Vale';

/** The buttons that refuse, and the error that the app gets for each. */
const REFUSALS = new Map([
  ['oauth_cancelled', 'Cancel'],
  ['oauth_failed', 'Let it fail'],
  ['oauth_conflict', 'Say that it belongs to another account'],
]);

/**
 * The start returns the address of a page. The choice made there leads to redirectUri with the
 * state and either a ticket or an error, and the last step exchanges flowId, state and ticket for
 * a session.
 */
export const authProviderRoutes = routes({
  'POST /client/auth/oauth/start': (request) => {
    const { provider, redirectUri } = request.body;
    requireConsent(request.body);
    if (typeof provider !== 'string' || !providerName(provider)) return refuseStep('oauth_disabled');
    // Matches the whole address. As it can't contain a query, the page can later append "?state="
    // without looking for one.
    if (typeof redirectUri !== 'string' || !/^velmora-(native|usb):\/\/auth\/callback$/.test(redirectUri))
      return refuseStep('oauth_invalid');
    const flowId = randomUUID();
    const attempt = { provider, redirectUri, state: randomUUID(), expiresAt: after(600_000) };
    attempts.open.set(flowId, attempt);
    const { state, expiresAt } = attempt;
    return { flowId, state, authorizeUrl: pageUrl(request, `/__sandbox/providers/${flowId}`), expiresAt };
  },

  'POST /client/auth/oauth/complete': ({ body }) => {
    const attempt = attempts.open.get(String(body.flowId));
    // The first test matters: before the customer agrees, ticket is undefined and would equal a
    // ticket that is missing from the request.
    const isValid =
      attempt?.ticket && attempt.ticket === body.ticket && attempt.state === body.state && !isOver(attempt.expiresAt);
    if (!isValid) return refuseStep('oauth_invalid');
    // Removed before the sign-in, so the same ticket can't be used twice. A refusal above leaves
    // the attempt open.
    attempts.open.delete(String(body.flowId));
    // The provider's id serves as the identifier, so everyone who comes through one provider gets
    // the same account. The first sign-in creates it and is reported as new.
    const known = findAccount('provider', attempt.provider);
    return signIn(known ?? addAccount({ displayName: PERSON, provider: attempt.provider }), !known);
  },

  'GET /__sandbox/providers/:flowId': ({ params }) => {
    const attempt = attempts.open.get(params.flowId);
    return attempt ? html(askPage(params.flowId, attempt)) : html(layout('Sign in', '<h1>This sign-in is over.</h1>'), 404);
  },

  'POST /__sandbox/providers/:flowId/:choice': ({ params }) => {
    const attempt = attempts.open.get(params.flowId);
    if (!attempt) return html(layout('Sign in', '<h1>This sign-in is over.</h1>'), 404);
    const { redirectUri, state } = attempt;
    // The choice is itself the error code for the app. The attempt stays open and gets no new
    // ticket.
    if (REFUSALS.has(params.choice)) return html(returnPage(`${redirectUri}?state=${state}&error=${params.choice}`));
    // Agreeing a second time replaces the ticket, and the earlier one no longer works.
    attempt.ticket = randomUUID();
    return html(returnPage(`${redirectUri}?state=${state}&ticket=${attempt.ticket}`));
  },
});

/**
 * Undefined for an unknown provider, which the start uses as its check.
 */
const providerName = (id: unknown) => PROVIDERS.find((provider) => provider.id === id)?.name;

function askPage(flowId: string, { provider }: Attempt): string {
  // formaction gives each button an address of its own, so one form can send any of the choices
  // without a script.
  const button = (choice: string, text: string, look = '') =>
    `<button class="${look}" formaction="/__sandbox/providers/${flowId}/${choice}">${text}</button>`;
  return layout(
    `Sign in with ${providerName(provider)}`,
    `
    <p>${providerName(provider)}</p>
    <h1>Sign in to Velmora?</h1>
    <form method="post">
      ${button('allow', `Continue as ${PERSON}`, 'main')}
      ${[...REFUSALS].map(([code, text]) => button(code, text)).join('\n')}
    </form>
    <small>A practice page. Nobody’s account is behind it.</small>`,
  );
}

/**
 * On a phone, the page opens a link of the app. A browser can't do that, so there the page sends the link to the window
 * that opened it.
 */
const returnPage = (link: string) =>
  layout(
    'Back to Velmora',
    `
  <h1><a href="${escape(link)}">Back to Velmora</a></h1>
  <script>
    const link = ${JSON.stringify(link)};
    if (opener) opener.postMessage(link, '*');
    else location.replace(link);
  </script>`,
  );
