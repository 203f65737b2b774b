type Settings = { EXPO_PUBLIC_API_URL?: string; EXPO_PUBLIC_DATA_SOURCE?: string };

const usual = process.env;
afterEach(() => {
  process.env = usual;
});

/** A start of the app, in a build with these settings. */
function start(settings: Settings = {}) {
  process.env = { ...usual, ...settings };
  jest.resetModules();
  const { clientOptions, displayCurrency, mobileSessionStore } = require('@/backend/app/session') as typeof import('@/backend/app/session');
  const { mobileCartStore, mobileCloudCart } = require('@/backend/app/cart') as typeof import('@/backend/app/cart');
  const { mobileRepositories } = require('@/backend/app/repositories') as typeof import('@/backend/app/repositories');
  return { clientOptions, displayCurrency, mobileSessionStore, mobileCartStore, mobileCloudCart, mobileRepositories };
}

test('every change of who is signed in begins another session, and nothing else does', async () => {
  const { clientOptions, displayCurrency, mobileSessionStore } = start();
  const { setState } = mobileSessionStore;
  const epochs = [() => setState({ customerId: '1', sessionId: 's', accessToken: 't' }), () => setState({ locale: 'zh-CN', currency: 'CNY' })].map((change) => {
    change();
    return clientOptions.getSessionEpoch?.();
  });
  expect(epochs).toEqual([1, 1]);
  expect(displayCurrency()).toBe('USD');
  setState({ currencyPreferenceSet: true });
  expect(displayCurrency()).toBe('CNY');
  await mobileSessionStore.getState().clear();
  expect([clientOptions.getSessionEpoch?.(), clientOptions.getToken?.()]).toEqual([2, null]);
});

test('a build for memory needs no backend', async () => {
  const { mobileRepositories, mobileCloudCart } = start({ EXPO_PUBLIC_DATA_SOURCE: ' mock ', EXPO_PUBLIC_API_URL: '' });
  expect(await mobileRepositories.catalog.getCategories()).not.toEqual([]);
  expect(await mobileRepositories.shipping.listConsolidations()).toEqual([]);
  expect(mobileRepositories.shipping.cancelUnpaid).toBeUndefined();
  expect(mobileCloudCart).toBeUndefined();
});

test('any other build does, and the backend keeps its cart', async () => {
  const { mobileRepositories, mobileCloudCart } = start({ EXPO_PUBLIC_DATA_SOURCE: 'Mock' });
  expect(mobileRepositories.shipping.cancelUnpaid).toBeDefined();
  expect(mobileCloudCart).toBeDefined();
  expect(() => start({ EXPO_PUBLIC_DATA_SOURCE: 'http', EXPO_PUBLIC_API_URL: ' ' })).toThrow(/EXPO_PUBLIC_API_URL.*EXPO_PUBLIC_DATA_SOURCE/);
});

test('the backend keeps no wishes, so memory does', async () => {
  const { mobileRepositories } = start();
  expect(await mobileRepositories.commerce.toggleWishlist('product_001')).toContain('product_001');
});
