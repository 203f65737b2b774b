/**
 * These let a page say something that the backend didn't: `state` covers it with a designed state, such as "Your refund
 * is complete", `title` is the headline above a conversation, and `paymentReview` says that an amount has changed. Only
 * our own pages may use them, not a link that anybody can send.
 */
const OUR_OWN = ['state', 'title', 'paymentReview'];

/** The path of an address that comes from outside, without what only our own pages may say. */
export function pathFromOutside(address: string): string {
  // The router skips line breaks too. And it would decode a whole link twice, so it gets a path.
  const path = address.replace(/[\t\r\n]/g, '').replace(/^[\w-]+:\/*/, '/');
  const [, page = path, query, rest = ''] = /^([^?#]*)\?([^#]*)(.*)$/.exec(path) ?? [];
  // the `state` of a sign-in with another service proves that the answer is ours
  if (query === undefined || page === SIGN_IN_ANSWER) return path;
  const kept = query.split('&').filter((part) => !OUR_OWN.includes(nameOf(part)));
  return page + (kept.length > 0 ? `?${kept.join('&')}` : '') + rest;
}

export const SIGN_IN_ANSWER = '/auth/callback';

const nameOf = (part: string): string => new URLSearchParams(part).keys().next().value ?? '';
