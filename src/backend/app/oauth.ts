/*
 * Joins the app's one sign-in flow to the platform's browser. The continuation is given
 * mobileStorage, the storage that session and checkout also use.
 */
import { mobileAuthFlow } from '@/backend/app/authFlow';
import { createOAuthDriver } from '@/core/state/oauthDriver';
import { createOAuthContinuation } from '@/core/state/oauthPending';
import { mobileStorage } from '@/core/state/privacy';
import { openAuthSession } from '@/platform/browser';

export const mobileOAuth = createOAuthDriver({
  controller: mobileAuthFlow,
  continuation: createOAuthContinuation(mobileStorage),
  openBrowser: openAuthSession,
});
