/*
 * Checks when Home uses the early answers and when it asks the catalogue again. A replaced `fetch`
 * notes the name of each catalogue request in `asked`, and can act as if the phone were offline.
 */
import { mobileSessionStore } from '@/backend/app/session';
import { askForFirstProducts, homeCatalog, homeQuery } from '@/features/home/homeCatalog';

const asked: string[] = [];
let isOnline = true;

beforeEach(async () => {
  asked.length = 0;
  isOnline = true;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input) => {
    const [, name] = /catalog\/(\w+)/.exec(String(input)) ?? [];
    if (name) asked.push(name);
    if (!isOnline) throw new TypeError('offline');
    const body = { code: 200, data: { currencies: [], collections: [] }, rows: [], total: 0 };
    return { ok: true, status: 200, headers: new Map(), text: async () => JSON.stringify(body) } as unknown as Response;
  });
  await mobileSessionStore.getState().setPreferences({ currency: 'USD' });
  // Each test therefore starts with one search and one discover already in `asked`.
  await askForFirstProducts();
});

afterEach(() => void jest.useRealTimers());

const openHome = () => Promise.allSettled([homeCatalog.list(homeQuery()), homeCatalog.discover()]);
const TWO = ['search', 'discover'];

test('Home takes the answers that were asked for before it was drawn, and asks for newer ones afterwards', async () => {
  await openHome();
  expect(asked).toEqual(TWO);
  await openHome();
  expect(asked).toEqual([...TWO, ...TWO]);
});

test.each([
  ['the currency has changed', () => mobileSessionStore.getState().setPreferences({ currency: 'EUR' })],
  [
    'they are old',
    async () => {
      jest.useFakeTimers({ advanceTimers: true });
      // One minute is well beyond the 10 seconds for which an early answer is kept.
      jest.setSystemTime(Date.now() + 60_000);
    },
  ],
])('asks again when %s', async (_, change) => {
  await new Promise(setImmediate);
  await change();
  await openHome();
  expect(asked).toEqual([...TWO, ...TWO]);
});

test('asks again after a failure', async () => {
  await openHome();
  isOnline = false;
  await askForFirstProducts();
  // Gives the rejected requests time to remove themselves from the early answers. Otherwise
  // `openHome` could take a failed one.
  await new Promise(setImmediate);
  isOnline = true;
  // Forgets the earlier requests, so that only those made after the failure are compared.
  asked.length = 0;
  const [products] = await openHome();
  expect(asked).toEqual(TWO);
  expect(products.status).toBe('fulfilled');
});
