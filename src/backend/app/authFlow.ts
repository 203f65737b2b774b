import { clientOptions, mobileSessionStore } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAuthFlowRepository } from '@/backend/repositories/authFlow';
import { MOBILE_PASSWORD_RESET_REDIRECT } from '@/core/state/appLinks';
import { createAuthFlowController } from '@/core/state/authFlow';

export const mobileAuthFlowRepository = createAuthFlowRepository(createHttpClient(clientOptions), {
  passwordResetRedirectUri: MOBILE_PASSWORD_RESET_REDIRECT,
});

/** The app's one sign-in. It continues when the screen closes, for example while the customer is on a provider's page. */
export const mobileAuthFlow = createAuthFlowController({
  repository: mobileAuthFlowRepository,
  async acceptSession(session, isCurrent) {
    try {
      await mobileSessionStore.getState().acceptSession(session, { isCurrent });
    } catch (cause) {
      // the customer must not see a storage error: with an empty message, the flow shows its own
      throw new Error('', { cause });
    }
  },
});
