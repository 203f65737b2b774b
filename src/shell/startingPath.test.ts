const mockPhone = { newestLink: null as string | null, texts: new Map<string, string>() };

jest.mock('expo-linking', () => ({ getLinkingURL: () => mockPhone.newestLink }));
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockPhone.texts.get(key) ?? null,
  setItemAsync: async (key: string, text: string) => void mockPhone.texts.set(key, text),
}));

/** Starts the app with the path that the router knows and the link that the phone has delivered. */
function start(known: string, handedOver: string | null = null) {
  jest.resetModules();
  mockPhone.newestLink = handedOver;
  const { startingPath, finishStart } = require('./startingPath') as typeof import('./startingPath');
  return { ask: () => startingPath(known), finishStart };
}

const HOME = 'velmora-native:///';
const RETURN = 'velmora-native://auth/callback?state=s&ticket=t';
const PRODUCT = 'velmora-native://product/cup';

beforeEach(() => mockPhone.texts.clear());

test('after a restart, the app still opens the link from the sign-in page of another service', async () => {
  const { ask } = start(HOME, RETURN);
  expect(await ask()).toBe(RETURN);
  expect(await ask()).toBe(RETURN);
});

test('a used sign-in link opens home after a restart, and a product link opens its product again', async () => {
  expect(await start(RETURN, RETURN).ask()).toBe(RETURN);
  expect(await start(RETURN, RETURN).ask()).toBe('/');
  expect(await start(PRODUCT, PRODUCT).ask()).toBe(PRODUCT);
  expect(await start(PRODUCT, PRODUCT).ask()).toBe(PRODUCT);
});

test('a link that was already opened isn’t opened again', async () => {
  const { ask, finishStart } = start(HOME);
  expect(await ask()).toBe(HOME);
  finishStart();
  mockPhone.newestLink = RETURN;
  expect(await ask()).toBe(HOME);
});

test.each([
  ['velmora-native://orders?state=G11-S04', 'velmora-native://orders'],
  ['/orders?status=paid&st%61te=G11-S04&state=x#top', '/orders?status=paid#top'],
  [RETURN, RETURN],
  [PRODUCT, PRODUCT],
])('%s never draws a designed state', (link, expected) => {
  const { withoutDesignedState } = require('./startingPath') as typeof import('./startingPath');
  expect(withoutDesignedState(link)).toBe(expected);
});
