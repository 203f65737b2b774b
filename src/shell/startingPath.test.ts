/**
 * Checks which path `startingPath` gives the router across restarts of the app. This object plays
 * the phone: its stored texts outlast a restart within a test, while the module's own state
 * doesn't. Its name begins with `mock` because Jest lets the factories below refer to outside
 * variables only then.
 */
const mockPhone = { newestLink: null as string | null, texts: new Map<string, string>() };

jest.mock('expo-linking', () => ({ getLinkingURL: () => mockPhone.newestLink }));
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockPhone.texts.get(key) ?? null,
  setItemAsync: async (key: string, text: string) => void mockPhone.texts.set(key, text),
}));

/** Starts the app with the path that the router knows and the link that the phone has delivered. */
function start(known: string, handedOver: string | null = null) {
  // Makes the `require` below load a fresh module, with `isStarting` true and no stored answer, as
  // in a new process.
  jest.resetModules();
  mockPhone.newestLink = handedOver;
  const { startingPath, finishStart } = require('./startingPath') as typeof import('./startingPath');
  return { ask: () => startingPath(known), finishStart };
}

const SCHEME = 'velmora-native:/';
const HOME = `${SCHEME}//`;
const RETURN = `${SCHEME}/auth/callback?state=s&ticket=t`;
const PRODUCT = `${SCHEME}/product/cup`;
const pathOf = (link: string) => link.replace(SCHEME, '');

beforeEach(() => mockPhone.texts.clear());

test('after a restart, the app still opens the link from the sign-in page of another service', async () => {
  const { ask } = start(HOME, RETURN);
  expect(await ask()).toBe(pathOf(RETURN));
  // The first call has already saved this link as used. Only the remembered answer keeps the
  // second from giving `/`.
  expect(await ask()).toBe(pathOf(RETURN));
});

test('a used sign-in link opens home after a restart, and a product link opens its product again', async () => {
  expect(await start(RETURN, RETURN).ask()).toBe(pathOf(RETURN));
  expect(await start(RETURN, RETURN).ask()).toBe('/');
  expect(await start(PRODUCT, PRODUCT).ask()).toBe(pathOf(PRODUCT));
  expect(await start(PRODUCT, PRODUCT).ask()).toBe(pathOf(PRODUCT));
});

test('a link that was already opened isn’t opened again', async () => {
  const { ask, finishStart } = start(HOME);
  expect(await ask()).toBe('/');
  // From here on the delivered link is ignored and the forgotten answer is worked out again, from
  // the path the router knows.
  finishStart();
  mockPhone.newestLink = RETURN;
  expect(await ask()).toBe('/');
});

test('the link that the phone has delivered can’t claim anything either', async () => {
  expect(await start(HOME, `${SCHEME}/orders?state=G11-S04&status=toPay`).ask()).toBe('/orders?status=toPay');
});
