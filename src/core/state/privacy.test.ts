/*
 * Checks the privacy wrapper around an in-memory storage: how a record of choices is read, what a
 * save writes, and what a refusal does to other records. Both sides of one storage are in play.
 * `privacy.storage` shows what the app gets, `phone` what is really stored, and the refusal tests
 * depend on that difference.
 */
import { createPrivacyPreferences, PREFERENCES_STORAGE_KEY, PRIVACY_STORAGE_KEY } from '@/core/state/privacy';
import { createMemoryStorage, SESSION_STORAGE_KEY } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

const choices = { functional: true, analytics: true, advertising: true };
const refusedAll = { functional: false, analytics: false, advertising: false };
const session = {
  customerId: '1',
  accessToken: 'token',
  locale: 'zh-CN',
  currency: 'CNY',
  currencyPreferenceSet: true,
};

function setUp() {
  const phone = createMemoryStorage();
  return { phone, privacy: createPrivacyPreferences(phone) };
}

// Without a record the defaults apply. A text that fails the check refuses everything, even where
// it says that functional storage is allowed.
test.each([
  [undefined, { functional: true, analytics: false, advertising: false }],
  ['', { functional: true, analytics: false, advertising: false }],
  [JSON.stringify({ version: 1, ...choices, policyVersion: '3' }), choices],
  [JSON.stringify({ version: 2, ...choices }), refusedAll],
  [JSON.stringify({ version: 1, functional: true, advertising: true }), refusedAll],
  ['null', refusedAll],
  ['{', refusedAll],
])('the record %j means %j', async (record, meaning) => {
  const { phone, privacy } = setUp();
  if (record !== undefined) await phone.setItem(PRIVACY_STORAGE_KEY, record);
  expect(await privacy.read()).toEqual(meaning);
});

test('stores the choices with the version of the policy', async () => {
  const { phone, privacy } = setUp();
  await privacy.save({ functional: false, analytics: true, advertising: false }, '2026-01');
  const text = await phone.getItem(PRIVACY_STORAGE_KEY);
  // The pattern also fixes the order of the fields, and a UTC time with milliseconds, as
  // toISOString writes it.
  expect(text).toMatch(
    /^{"version":1,"functional":false,"analytics":true,"advertising":false,"policyVersion":"2026-01","updatedAt":"\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z"}$/,
  );
});

test('a refusal affects old and new records, but never the identity', async () => {
  const { phone, privacy } = setUp();
  const read = async (key: StoredKey) => JSON.parse((await privacy.storage.getItem(key)) ?? 'null');
  const covered = { ...session, locale: 'en-US', currency: 'USD', currencyPreferenceSet: false };
  // Nothing is refused yet, so the session is stored as it is. The refusal then covers it on
  // reading, and consent brings zh-CN and CNY back.
  await privacy.storage.setItem(SESSION_STORAGE_KEY, JSON.stringify(session));

  await privacy.save(refusedAll, '');
  expect(await read(SESSION_STORAGE_KEY)).toEqual(covered);
  await privacy.save(choices, '');
  expect(await read(SESSION_STORAGE_KEY)).toEqual(session);

  await privacy.save(refusedAll, '');
  // During a refusal the defaults reach the phone itself: FR becomes US, missing fields are added,
  // and onboardingVersion stays 1.
  await privacy.storage.setItem(SESSION_STORAGE_KEY, JSON.stringify(session));
  await privacy.storage.setItem(PREFERENCES_STORAGE_KEY, '{"countryIso2":"FR","manualCountry":true,"onboardingVersion":1}');
  expect(JSON.parse((await phone.getItem(SESSION_STORAGE_KEY))!)).toEqual(covered);
  expect(JSON.parse((await phone.getItem(PREFERENCES_STORAGE_KEY))!)).toEqual({
    countryIso2: 'US',
    phoneCountryIso2: 'US',
    locale: 'en-US',
    currency: 'USD',
    manualCountry: false,
    manualLanguage: false,
    manualCurrency: false,
    onboardingVersion: 1,
  });
});

// The first key has no fields to cover. The second has, but its text can't be parsed, so it is
// passed on unchanged.
test.each<[StoredKey, string]>([
  ['velmora.cart', '{"locale":"zh-CN"}'],
  [SESSION_STORAGE_KEY, 'not JSON'],
])('a refusal leaves %s with %j alone', async (key, text) => {
  const { phone, privacy } = setUp();
  await privacy.save(refusedAll, '');
  await privacy.storage.setItem(key, text);
  expect(await phone.getItem(key)).toBe(text);
  await privacy.storage.removeItem(key);
  expect(await phone.getItem(key)).toBeNull();
});
