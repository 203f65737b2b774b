// Tests how the session, settings, cart and repositories work together after they are loaded. The
// settings are read while their module is evaluated, so start first sets the environment, then
// empties the module registry and requires everything anew. What a test requires after start comes
// from the same registry, and so shares its stores with the modules that start returned. The
// deletion of private files is a mock, which lets a test count its calls.
jest.mock('@/platform/privateFiles', () => ({ forgetPrivateFiles: jest.fn(async () => {}) }));

type Settings = { EXPO_PUBLIC_API_URL?: string; EXPO_PUBLIC_DATA_SOURCE?: string };

/**
 * The tests replace process.env with a copy, so this object stays unchanged and can be put back
 * after each test.
 */
const usual = process.env;
afterEach(() => {
  process.env = usual;
});

function start(settings: Settings = {}) {
  process.env = { ...usual, ...settings };
  // Without this, a second start would get modules that were already evaluated, with the settings
  // and stores of the test before.
  jest.resetModules();
  const { clientOptions, displayCurrency, mobileSessionStore } =
    require('@/backend/app/session') as typeof import('@/backend/app/session');
  const { ownerStore } = require('@/core/state/owner') as typeof import('@/core/state/owner');
  const { mobileCloudCart } = require('@/backend/app/cart') as typeof import('@/backend/app/cart');
  const { mobileRepositories } = require('@/backend/app/repositories') as typeof import('@/backend/app/repositories');
  return { clientOptions, displayCurrency, mobileSessionStore, ownerStore, mobileCloudCart, mobileRepositories };
}

test('a new session begins only when another customer signs in or out', async () => {
  const { clientOptions, displayCurrency, mobileSessionStore, ownerStore } = start();
  const { setState } = mobileSessionStore;
  const session = () => [clientOptions.getSessionEpoch?.(), clientOptions.getToken?.() ?? null, displayCurrency()];

  // Three fields change in one call, which counts as one change: the epoch goes from 0 to 1.
  setState({ customerId: '1', sessionId: 's', accessToken: 't' });
  expect(session()).toEqual([1, 't', 'USD']);
  expect(ownerStore.getState().owner).toBe('1:s');
  setState({ locale: 'zh-CN', currency: 'CNY' });
  expect(session()).toEqual([1, 't', 'USD']);
  setState({ currencyPreferenceSet: true });
  expect(session()).toEqual([1, 't', 'CNY']);
  await clientOptions.onUnauthorized?.();
  expect(session()).toEqual([2, null, 'CNY']);
  // the pages wait for the same customer, until they go on as a guest
  expect(ownerStore.getState()).toEqual({ owner: '1:s', hasEnded: true });
  mobileSessionStore.getState().forgetEnded();
  expect(ownerStore.getState().owner).not.toContain('1');
});

test('whoever signs out leaves no address and no photo on the phone', async () => {
  const { signOut, acceptSession } = start().mobileSessionStore.getState();
  const { mobileCheckoutStore } = require('@/backend/app/checkout') as typeof import('@/backend/app/checkout');
  const { forgetPrivateFiles } = require('@/platform/privateFiles') as typeof import('@/platform/privateFiles');
  const keepOnlyAddressesOf = jest.fn(async () => {});
  // The session store looks this function up at each change of customer, so it finds the
  // replacement.
  mobileCheckoutStore.setState({ keepOnlyAddressesOf });
  const expiresAt = new Date(Date.now() + 60_000).toISOString();
  await acceptSession({ customerId: '1', displayName: 'Ada', accessToken: 't', expiresAt });
  // A sign-in passes the customer's id, and private files are deleted only for null.
  expect(forgetPrivateFiles).not.toHaveBeenCalled();
  await signOut({ signOut: async () => {} });
  expect(forgetPrivateFiles).toHaveBeenCalledTimes(1);
  expect(keepOnlyAddressesOf.mock.calls).toEqual([['1'], [null]]);
});

test('a build for memory needs no backend', async () => {
  // The spaces are trimmed, so this chooses memory, and the empty address doesn't throw.
  const { mobileRepositories, mobileCloudCart } = start({ EXPO_PUBLIC_DATA_SOURCE: ' mock ', EXPO_PUBLIC_API_URL: '' });
  expect(await mobileRepositories.catalog.getCategories()).not.toEqual([]);
  expect((await mobileRepositories.shipping.listConsolidations()).items).toEqual([]);
  expect(mobileRepositories.shipping.cancelUnpaid).toBeUndefined();
  expect(mobileCloudCart).toBeUndefined();
});

test('every other build does, and the backend stores its cart', async () => {
  // Only the exact word "mock" chooses memory, so the capital letter makes this an http build.
  const { mobileRepositories, mobileCloudCart } = start({ EXPO_PUBLIC_DATA_SOURCE: 'Mock' });
  expect(mobileRepositories.shipping.cancelUnpaid).toBeDefined();
  expect(mobileCloudCart).toBeDefined();
  expect(() => start({ EXPO_PUBLIC_DATA_SOURCE: 'http', EXPO_PUBLIC_API_URL: ' ' })).toThrow(
    /EXPO_PUBLIC_API_URL.*EXPO_PUBLIC_DATA_SOURCE/,
  );
});

test('when the backend refuses a price, the next one is calculated with new exchange rates', async () => {
  const { mobileSessionStore, mobileCloudCart, mobileRepositories } = start();
  const { envelope, pageOf } = require('@/backend/client/scripted') as typeof import('@/backend/client/scripted');
  // CNY per EUR, with USD at 1: 56 CNY / 8 is 7.00 USD, or 700, and 56 / 7 gives 800.
  const rates = [8, 7];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, { method } = {}) => {
    if (method === 'POST') return Response.json({ code: 'price_changed', message: 'The price has changed.' }, { status: 409 });
    const { pathname } = new URL(String(url));
    if (pathname.endsWith('/cart')) return Response.json(envelope({ version: 1, lines: [] }));
    if (pathname.endsWith('/search')) return Response.json(pageOf([{ id: 5, title: 'Mug', minPrice: 56, currency: 'CNY' }]));
    // Each request that gets this far uses up one rate.
    return Response.json(envelope({ markupRate: 0, unitsPerEur: { USD: 1, CNY: rates.shift() } }));
  });
  const price = async () => (await mobileRepositories.catalog.list({})).items[0]?.priceMinor;

  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', accessToken: 't' });
  // The second price still uses the rate 8. A new request would have taken 7 and given 800.
  expect([await price(), await price()]).toEqual([700, 700]);
  // The refusal reaches changeCart, which forgets the rates and throws the same error on.
  await expect(mobileCloudCart?.selectAll(true)).rejects.toMatchObject({ code: 'price_changed' });
  expect(await price()).toBe(800);
  jest.restoreAllMocks();
});
