import { mobileCheckoutStore } from '@/backend/app/checkout';
import { MOBILE_BACKEND_BASE_URL } from '@/backend/app/settings';
import { type HttpClientOptions, TENANT } from '@/backend/client/http';
import { ownerStore } from '@/core/state/owner';
import { mobileStorage } from '@/core/state/privacy';
import { createSessionStore } from '@/core/state/session';
import { whenRestored } from '@/core/state/useStore';
import { keepOnlyInputOf } from '@/platform/plainStorage';
import { forgetPrivateFiles } from '@/platform/privateFiles';

export const mobileSessionStore = createSessionStore(mobileStorage, {
  preservePreferencesOnClear: true,
  keepOnlyInputOf: async (customerId) => {
    const cleaned = [
      keepOnlyInputOf(customerId),
      whenRestored(mobileCheckoutStore).then(() => mobileCheckoutStore.getState().keepOnlyAddressesOf(customerId)),
      // whoever signs in has perhaps only come back
      customerId === null && forgetPrivateFiles(),
    ];
    // a phone that can't delete now does it at the next change of customer
    await Promise.allSettled(cleaned);
  },
});

let sessionEpoch = 0;

mobileSessionStore.subscribe((now, before) => {
  const changed =
    now.customerId !== before.customerId || now.sessionId !== before.sessionId || now.accessToken !== before.accessToken;
  if (changed) sessionEpoch++;
  // after the end of a session, its pages wait for the same customer, until somebody signs in
  const ended = now.customerId === null ? now.ended : null;
  const { customerId, sessionId } = ended ?? now;
  ownerStore.setState({ owner: [customerId, sessionId].join(':'), hasEnded: ended !== null });
});

/** US dollars until the customer has chosen a currency. */
export function displayCurrency(): string {
  const { currencyPreferenceSet, currency } = mobileSessionStore.getState();
  return currencyPreferenceSet ? currency : 'USD';
}

/** Requests are sent for the customer who is signed in at that moment. */
export const clientOptions: HttpClientOptions = {
  baseUrl: MOBILE_BACKEND_BASE_URL,
  ...TENANT,
  getToken: () => mobileSessionStore.getState().accessToken,
  getSessionEpoch: () => sessionEpoch,
  onUnauthorized: () => mobileSessionStore.getState().end(),
};
