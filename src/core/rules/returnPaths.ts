import { pathFromOutside } from '@/core/rules/outsideAddress';

/** The path to open after signing in. It is the home page when the requested path is unsafe. */
export function safeAuthNext(path: string | null | undefined): string {
  if (!path || path.length > 2048) return '/';
  return isWithinApp(decoded(path)) ? pathFromOutside(path) : '/';
}

/** The path to open when the sign-in is closed. Only pages without a sign-in: another page would ask for it again. */
export function safeAuthDismiss(path: string | null | undefined): string {
  const next = safeAuthNext(path);
  return BROWSABLE.test(next) ? next : '/';
}

const BROWSABLE = /^\/(ai|products?(\/[^?#]+)?|shop|search|categories)([?#]|$)/;
const SIGN_IN = /^\/(login|register|forgot-password|forgotPassword|reset-password|auth|onboarding)([/?#]|$)/;

function isWithinApp(path: string): boolean {
  const isPlain = !path.includes('\\') && !path.includes('..') && [...path].every((character) => character >= ' ');
  return isPlain && /^\/(?!\/)/.test(path) && !SIGN_IN.test(path);
}

/** A path can be encoded several times, and routers decode more than once. */
function decoded(path: string): string {
  try {
    return decodeURIComponent(decodeURIComponent(decodeURIComponent(path)));
  } catch {
    return '';
  }
}
