/*
 * Creates the repository that cart.ts uses to read and change the backend's cart.
 */
import { clientOptions, displayCurrency, mobileSessionStore } from '@/backend/app/session';
import { createHttpClient, TENANT } from '@/backend/client/http';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';

export const mobileProductCommerce = createProductCommerceRepository(createHttpClient(clientOptions), {
  baseUrl: clientOptions.baseUrl,
  ...TENANT,
  // A function, so that a later sign-in or sign-out changes the answer.
  isSignedIn: () => Boolean(mobileSessionStore.getState().accessToken),
  currency: displayCurrency,
});
