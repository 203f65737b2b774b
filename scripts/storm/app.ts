/*
 * Builds a running app around the storage of one phone, and can cut it off in the middle of its
 * work. Requests and storage calls share one countdown in `step`. Stores are made anew at each
 * launch, so only what was written to `phone` outlives an end, and a second launch with the same
 * `phone` is a restart.
 */
import { createCartStore } from '@/core/state/cart';
import { createCheckoutStore } from '@/core/state/checkoutDraft';
import { createCheckoutService } from '@/core/state/checkoutService';
import { connectCloudCart } from '@/core/state/cloudCart';
import { createSessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';

import type { Day } from './day';
import { connectShop } from './shop';

/** What the customer has chosen in the settings of the app. */
const SETTINGS = { currency: 'USD', language: 'en' };

/** Starts the app on this phone. The app can end at any request or write: then the answer never arrives. */
export async function launch(day: Day, phone: KeyValueStorage, { currency, language } = SETTINGS) {
  const { chance, session, transport, log } = day;
  let stepsLeft = Infinity;
  let end = () => {};
  const ended = new Promise<never>((_, reject) => (end = () => reject(new Error('The app has ended'))));
  // Keeps Node from reporting an unhandled rejection when the app ends while nobody waits in
  // `during`.
  ended.catch(() => {});

  const step = <T>(run: () => Promise<T>): Promise<T> => {
    stepsLeft -= 1;
    // With 3 steps left, two more run. The third brings the count to 0, ends the app and is itself
    // never carried out. Later steps go below 0 and only hang.
    if (stepsLeft === 0) end();
    return stepsLeft > 0 ? run() : new Promise<T>(() => {});
  };
  const storage: KeyValueStorage = {
    getItem: (key) => step(() => phone.getItem(key)),
    setItem: (key, text) => step(() => phone.setItem(key, text)),
    removeItem: (key) => step(() => phone.removeItem(key)),
  };

  log('-- the app starts');
  const send: typeof fetch = (url, init) =>
    step(() => transport(url, { ...init, headers: { ...init?.headers, 'accept-language': language } }));
  const { commerce, ...repositories } = connectShop(day, send, currency);
  const sessionStore = createSessionStore();
  sessionStore.setState({ hasHydrated: true, sessionId: session.customerId, ...session, currency, currencyPreferenceSet: true });
  const cart = createCartStore();
  const cloud = connectCloudCart({ cart, session: sessionStore, repository: commerce, uuid: () => `m${chance.below(2 ** 31)}` });
  const checkoutStore = createCheckoutStore(storage);
  await checkoutStore.getState().hydrate();
  const service = createCheckoutService({ repositories, cart, checkoutStore, sessionStore, storage });
  return {
    ...repositories,
    storage,
    cart,
    cloud,
    checkoutStore,
    service,
    // An answer of an ended app never settles. The race turns this endless wait into an error that
    // the storm can catch.
    during: <T>(answer: Promise<T>) => Promise.race([answer, ended]),
    hasEnded: () => stepsLeft <= 0,
    endSoon: () => {
      stepsLeft = 1 + chance.below(15);
    },
  };
}
