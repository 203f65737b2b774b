/*
 * Builds the repositories for payable things on one shared HTTP client, and wraps such a set for
 * an app on a phone. The storm scripts use the bare set to ask the backend what is true, and the
 * wrapped one, with its record of received payments in the phone's storage, as the app.
 */
import { createHttpClient } from '@/backend/client/http';
import { createPaymentsRepository } from '@/backend/repositories/payments';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { withReceivedPayments } from '@/backend/repositories/receivedPayments';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createReceivedPayments } from '@/core/state/receivedPayments';
import type { KeyValueStorage } from '@/core/state/storage';

import type { Day } from './day';

/**
 * Taken from the wrapper's own parameter, so startApp accepts whatever the wrapper accepts.
 */
type Repositories = Parameters<typeof withReceivedPayments>[0];

/** Everything that can be paid, as the backend knows it. */
export function connectPaying({ url, session }: Day, fetchImpl: typeof fetch, getToken = () => session.accessToken) {
  // The token is passed as a function, so a caller can switch customers behind an existing client.
  const client = createHttpClient({ baseUrl: url, fetchImpl, getToken });
  return {
    payments: createPaymentsRepository(client),
    retail: createRetailOrderRepository(client, url),
    shipping: createShippingRepository(client),
    purchasing: createPurchasingRepository(client),
    wallet: createWalletRepository(client, () => 'USD'),
  };
}

/** The same in the app, which is started on this phone. */
export const startApp = <All extends Repositories>(repositories: All, phone: KeyValueStorage): All =>
  withReceivedPayments(repositories, createReceivedPayments(phone));
