import { clientOptions, mobileSessionStore } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAuthFlowRepository } from '@/backend/repositories/authFlow';
import { MOBILE_PASSWORD_RESET_REDIRECT } from '@/core/state/appLinks';
import { createAuthFlowController } from '@/core/state/authFlow';

export const mobileAuthFlowRepository = createAuthFlowRepository(createHttpClient(clientOptions), {
  passwordResetRedirectUri: MOBILE_PASSWORD_RESET_REDIRECT,
});

/** The one sign-in of the app: it outlives the screen that began it, as on the way to a provider and back. */
export const mobileAuthFlow = createAuthFlowController({
  repository: mobileAuthFlowRepository,
  async acceptSession(session, isCurrent) {
    try {
      await mobileSessionStore.getState().acceptSession(session, { isCurrent });
    } catch (cause) {
      // no words of the phone's storage for the customer: without any, the flow says its own
      throw new Error('', { cause });
    }
  },
});
