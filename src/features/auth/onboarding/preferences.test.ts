/*
 * Exercises the onboarding store together with the real session store and the bridge between them,
 * on storage kept in memory. Most tests fill the storage, hydrate, act and then compare the state
 * or the stored text. Failures are simulated by replacing getItem or setItem on the shared storage
 * object, which reaches the code under test because it looks the method up at each call.
 */
import { createHeldStorage } from '@/core/state/heldStorage';
import { createMemoryStorage } from '@/core/state/storage';
import { createSessionStore, SESSION_STORAGE_KEY } from '@/core/state/session';
import { createOnboardingPreferences, ONBOARDING_STORAGE_KEY } from '@/features/auth/onboarding/preferences';
import { createPreferenceSessionBridge } from '@/features/auth/onboarding/sessionBridge';

/**
 * A complete valid record. EUR can't be selected in the onboarding, but a stored one is accepted,
 * since reading asks just for three capital letters.
 */
const saved = {
  version: 1,
  countryIso2: 'DE',
  phoneCountryIso2: 'AT',
  locale: 'en-US',
  currency: 'EUR',
  manualCountry: true,
  manualLanguage: false,
  manualCurrency: false,
  onboardingVersion: 1,
};

/**
 * Builds a phone whose storage already holds the given records. Neither store is hydrated yet, so
 * a test can still break the storage first.
 */
async function phoneWith(stored: Record<string, unknown> = {}) {
  const storage = createMemoryStorage();
  for (const [key, record] of Object.entries(stored)) await storage.setItem(key, JSON.stringify(record));
  const session = createSessionStore(storage);
  const store = createOnboardingPreferences({ storage, ...createPreferenceSessionBridge(storage, session) });
  return { storage, session, store, state: store.getState };
}

// The session row has no onboarding record, so zh-CN leads to CN while the phone country keeps its
// default. In the damaged row, 1.5 is no integer, which discards the entire record, DE included.
test.each([
  ['a new phone', {}, { countryIso2: 'US', locale: 'en-US', currency: 'USD', onboardingVersion: 0 }],
  [
    'a customer who came before',
    { [ONBOARDING_STORAGE_KEY]: saved },
    { countryIso2: 'DE', currency: 'EUR', onboardingVersion: 1 },
  ],
  [
    'a session from before the first run existed',
    { [SESSION_STORAGE_KEY]: { version: 1, customerId: null, locale: 'zh-CN', currency: 'CNY' } },
    {
      countryIso2: 'CN',
      phoneCountryIso2: 'US',
      locale: 'zh-CN',
      manualLanguage: true,
      manualCountry: false,
      onboardingVersion: 0,
    },
  ],
  [
    'a damaged record',
    { [ONBOARDING_STORAGE_KEY]: { ...saved, onboardingVersion: 1.5 } },
    { countryIso2: 'US', onboardingVersion: 0 },
  ],
])('starts %s', async (_, stored, preferences) => {
  const { state } = await phoneWith(stored);
  await state().hydrate();
  expect(state()).toMatchObject({ ...preferences, hasHydrated: true, busy: false, error: null });
});

// Both stores fail to read at first. Later just the onboarding is hydrated again, so ann can come
// back only through retryUnreadStores.
test('when the phone can be read again, the session is restored too', async () => {
  const customer = { version: 1, customerId: 'ann', accessToken: 'a1', locale: 'en-US', currency: 'USD' };
  const { state, storage, session } = await phoneWith({ [ONBOARDING_STORAGE_KEY]: saved, [SESSION_STORAGE_KEY]: customer });
  const { getItem } = storage;
  storage.getItem = () => Promise.reject(new Error('locked'));
  await session.getState().hydrate();
  await state().hydrate();
  expect([state().hasHydrated, session.getState().customerId]).toEqual([false, null]);

  storage.getItem = getItem;
  await state().hydrate();
  expect([state().hasHydrated, session.getState().customerId]).toEqual([true, 'ann']);
});

test('a country sets its language and currency, unless the customer has chosen them', async () => {
  const { state } = await phoneWith();
  await state().hydrate();
  state().suggestCountry('CN');
  expect(state()).toMatchObject({ locale: 'zh-CN', currency: 'CNY', manualCountry: false });
  state().selectLanguage('en-US');
  state().selectCountry('CN');
  expect(state()).toMatchObject({ locale: 'en-US', currency: 'CNY', phoneCountryIso2: 'US' });
  // All three calls must change nothing: CN was chosen by hand, so a suggestion no longer counts;
  // "constructor" is a property name that plain objects inherit, not a country; EUR is not on
  // offer.
  state().suggestCountry('DE');
  state().selectCountry('constructor');
  state().selectCurrency('EUR');
  expect(state()).toMatchObject({ countryIso2: 'CN', currency: 'CNY' });
});

test('stores the choices in the session before the onboarding counts as done', async () => {
  const { state, storage, session } = await phoneWith();
  await state().hydrate();
  const setItem = storage.setItem;
  // Fails for the onboarding record alone, so the session is written before complete() gives up.
  storage.setItem = async (key, text) => {
    if (key === ONBOARDING_STORAGE_KEY) throw new Error('full');
    await setItem(key, text);
  };
  expect(await state().complete()).toBe(false);
  expect(state()).toMatchObject({ error: 'Preferences could not be saved. Please retry.', onboardingVersion: 0 });
  expect(session.getState()).toMatchObject({ locale: 'en-US', currency: 'USD', currencyPreferenceSet: true });

  storage.setItem = setItem;
  // The first call sets busy before it waits for anything, so the second finds the store locked
  // and returns false.
  const [first, second] = await Promise.all([state().complete(), state().complete()]);
  expect([first, second]).toEqual([true, false]);
  expect(state()).toMatchObject({ error: null, onboardingVersion: 1 });
});

test('a new version of the onboarding is shown once, also on a phone with slow storage', async () => {
  const earlier = { ...saved, onboardingVersion: 0 };
  const phone = createHeldStorage({ [ONBOARDING_STORAGE_KEY]: JSON.stringify(earlier) });
  const session = createSessionStore(phone.storage);
  const store = createOnboardingPreferences({
    storage: phone.storage,
    ...createPreferenceSessionBridge(phone.storage, session),
  });
  void store.getState().hydrate();
  await phone.flow();
  void store.getState().complete();
  await phone.flow();
  // Compares the entire record, so that DE, AT, EUR and the flags must survive while the version
  // rises from 0 to 1.
  expect(JSON.parse(phone.texts.get(ONBOARDING_STORAGE_KEY)!)).toEqual({ ...saved, onboardingVersion: 1 });
});

test('never overwrites a session that can’t be read', async () => {
  const { state, storage } = await phoneWith();
  await state().hydrate();
  // Watches writes under every key, so neither the session nor the onboarding record may be
  // touched.
  const write = jest.spyOn(storage, 'setItem');
  storage.getItem = async () => {
    throw new Error('locked');
  };
  expect(await state().complete()).toBe(false);
  expect(write).not.toHaveBeenCalled();
});
