/** Where the app goes on after signing in: the path that was asked for, or the home page when that leads astray. */
export function safeAuthNext(path: string | null | undefined): string {
  if (!path || path.length > 2048) return '/';
  return isWithinApp(decoded(path)) ? path : '/';
}

/** Where closing the sign-in leads: only pages that anyone can browse, because another would ask to sign in again. */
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

/** Escapes can hide in escapes, and routers undo more than one layer. */
function decoded(path: string): string {
  try {
    return decodeURIComponent(decodeURIComponent(decodeURIComponent(path)));
  } catch {
    return '';
  }
}
