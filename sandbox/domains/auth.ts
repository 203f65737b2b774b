// Sign-in with a password in one step, password resets, and invitations.
import { randomUUID } from 'node:crypto';

import { validAuthIdentifier } from '@/core/rules/authInput';

import { sendCode } from '../control';
import { accountOf, type Account, addAccount, findAccount } from '../customers';
import { routes } from '../router';
import { closeSession, requireCustomer, requireText } from '../rules';
import { after, checkPassword, forgetWrongPasswords, isOver, refuseStep, signIn, times } from '../signIn';
import { keep, scenario } from '../state';
import { refuse } from '../wire';

/**
 * Signs customers in by password or by a link from the staff, registers them, and handles password
 * resets and invitations. Tokens for resets and staff links are keys in the shared maps, each
 * leading to an account, and are deleted once used. Both ways of signing in end in handOver, which
 * builds the same answer for them. Registering and resetting a password don't sign the customer
 * in.
 */
const auth = keep(() => ({
  resets: new Map<string, { account: Account; expiresAt: string }>(),
  handoffs: new Map<string, Account>(),
  invitedBy: new Map<string, string>(),
}));

/** A link from the staff for a customer who can't sign in. */
scenario('staff-link', ({ customerId = '1' }) => {
  const token = randomUUID();
  auth.handoffs.set(token, accountOf(String(customerId)) ?? refuse(404, 404, 'No such customer'));
  return { token, path: `/auth/admin-handoff?token=${token}` };
});

export const authRoutes = routes({
  'POST /client/auth/login': ({ body }) => {
    const account = findAccount('email', requireText(body, 'identifier')) ?? refuseStep('invalid_credentials');
    checkPassword(account, body.password);
    return handOver(account);
  },

  'POST /client/auth/admin-handoff': ({ body }) => {
    const token = requireText(body, 'token');
    const account = auth.handoffs.get(token) ?? refuse(410, 410, 'This link has expired or has been used');
    // Deleted before the sign-in, so a link works once and then gives 410.
    auth.handoffs.delete(token);
    return handOver(account);
  },

  'POST /client/auth/register': ({ body }) => {
    // Trimmed and in lower case before the search and the saving, so that different spellings of
    // one address meet the same account.
    const email = requireText(body, 'email').trim().toLowerCase();
    const [displayName, password] = [requireText(body, 'displayName').trim(), requireText(body, 'password')];
    if (findAccount('email', email)) refuse(409, 409, 'This address has an account');
    addAccount({ displayName, email, password });
  },

  'POST /client/auth/logout': (request) => closeSession(request),

  'POST /client/auth/invitations': (request) => {
    const { id } = requireCustomer(request);
    // The first invitation stays: a later code is not even looked up.
    if (auth.invitedBy.has(id)) return { status: 'already_bound' };
    const friend =
      findAccount('invitationCode', requireText(request.body, 'code').toUpperCase()) ?? refuseStep('invitation_invalid');
    if (friend.id === id) refuseStep('invitation_self');
    auth.invitedBy.set(id, friend.id);
    return { status: 'accepted' };
  },

  'POST /client/auth/password-reset-requests': ({ body }) => {
    const email = requireText(body, 'email').trim().toLowerCase();
    const link = String(body.redirectUri ?? 'velmora-native://auth/reset-password');
    if (!validAuthIdentifier('email', email)) refuseStep('invalid_identifier');
    // Only the two app schemes with exactly this path pass, and the default link does too. Both
    // checks run before the account is looked up, so a refusal says nothing about whether one
    // exists.
    if (!/^velmora-(native|usb):\/\/auth\/reset-password$/.test(link)) refuseStep('invalid_redirect');
    const account = findAccount('email', email);
    if (account) {
      const token = randomUUID();
      // The token is the key, so a second request adds another link and leaves the first one
      // working until it expires.
      auth.resets.set(token, { account, expiresAt: after(times.reset) });
      sendCode(email, token, `${link}?token=${token} (in a browser: /auth/reset-password?token=${token})`);
    }
    // always the same answer, so that nobody can find out who has an account
    return { message: 'If an account uses this address, a link is on its way.' };
  },

  'POST /client/auth/password-resets': ({ body }) => {
    const { token, newPassword } = body;
    const reset = auth.resets.get(String(token));
    // Unknown, used and expired tokens get the same answer.
    if (!reset || isOver(reset.expiresAt)) return refuseStep('CUSTOMER_PASSWORD_RESET_INVALID');
    // Lengths from 8 to 128 are accepted. This comes before the token is deleted, so after a
    // refused password the customer can try again with the same link.
    if (typeof newPassword !== 'string' || newPassword.length < 8 || newPassword.length > 128) {
      return refuseStep('CUSTOMER_IDENTITY_REQUEST_INVALID');
    }
    auth.resets.delete(String(token));
    forgetWrongPasswords(reset.account.id);
    reset.account.password = newPassword;
    return { customerId: reset.account.id };
  },
});

/**
 * The session is announced as 86_400 seconds, which is one day.
 */
function handOver(account: Account) {
  const { accessToken, customerId: id, displayName } = signIn(account);
  return { accessToken, customer: { id, displayName }, expiresIn: 86_400 };
}
