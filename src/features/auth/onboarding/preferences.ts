/*
 * Keeps the customer's country, language and currency during onboarding and stores them with the
 * version of the onboarding that was completed. hydrate() must succeed before a choice is
 * accepted; it takes the stored record, or else the preferences of the session over the defaults.
 * The select methods and suggestCountry then change memory alone, and complete() writes first the
 * session and then the record. The busy flag keeps loading, saving and editing apart. Storage and
 * session access are passed in, so this module needn't import the bridge, which itself imports the
 * validators from here.
 */
import { createStore } from 'zustand/vanilla';
import { isCountryCode } from '@/core/rules/countryCodes';
import { DEFAULT_PREFERENCES, PREFERENCES_STORAGE_KEY as ONBOARDING_STORAGE_KEY } from '@/core/state/privacy';
import type { Locale } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';

export { ONBOARDING_STORAGE_KEY };

/** Increase this to show the onboarding to all customers again. */
export const ONBOARDING_VERSION = 1;

export const AVAILABLE_LANGUAGES: { code: Locale; name: string }[] = [
  { code: 'en-US', name: 'English' },
  { code: 'zh-CN', name: '简体中文' },
];

/**
 * Limits what can be selected, not what can be loaded: a stored EUR stays valid until something
 * replaces it.
 */
export const AVAILABLE_CURRENCIES = ['USD', 'CNY'];

export type OnboardingPreferences = {
  countryIso2: string;
  /** The country for phone numbers. Choosing another country doesn't change it. */
  phoneCountryIso2: string;
  locale: Locale;
  currency: string;
  manualCountry: boolean;
  manualLanguage: boolean;
  manualCurrency: boolean;
  onboardingVersion: number;
};

type SessionPreferences = { locale: Locale; currency: string };

type OnboardingState = OnboardingPreferences & {
  hasHydrated: boolean;
  busy: boolean;
  error: string | null;
  hydrate(): Promise<void>;
  selectCountry(code: string): void;
  selectPhoneCountry(code: string): void;
  selectLanguage(locale: string): void;
  selectCurrency(currency: string): void;
  suggestCountry(code: string): void;
  complete(): Promise<boolean>;
};

type Options = {
  storage: KeyValueStorage;
  /** Tries again to read the stores that could not be read, starting with the session. */
  retryUnreadStores(): Promise<void>;
  readLegacyPreferences(): Promise<SessionPreferences | null>;
  /** Rejects when the session could not be stored. */
  syncPreferences(preferences: SessionPreferences): Promise<void>;
};

const DEFAULTS: OnboardingPreferences = { ...DEFAULT_PREFERENCES, onboardingVersion: 0 };

/** The choices of the onboarding. They are stored in the session first, and only then count as made. */
export function createOnboardingPreferences({ storage, retryUnreadStores, readLegacyPreferences, syncPreferences }: Options) {
  return createStore<OnboardingState>()((set, get) => {
    // False until loading has succeeded and again during a save, so no choice is overwritten by a
    // late read or missing from the record being written.
    const isEditable = () => get().hasHydrated && !get().busy;

    // Drops the change silently if the code is not accepted or the store is locked. The change is
    // a function, so it is computed from the current state and only when it applies. An accepted
    // edit also clears the last error.
    const edit = (accepted: boolean, change: () => Partial<OnboardingPreferences>) => {
      if (accepted && isEditable()) set({ ...change(), error: null });
    };

    // Derives language and currency from the country, except where the customer chose them. CN
    // gives zh-CN and CNY, other countries en-US and USD; with a manual en-US, CN gives en-US and
    // CNY.
    const inCountry = (countryIso2: string) => {
      const { manualLanguage, manualCurrency, locale, currency } = get();
      const china = countryIso2 === 'CN';
      return {
        countryIso2,
        locale: manualLanguage ? locale : china ? ('zh-CN' as const) : ('en-US' as const),
        currency: manualCurrency ? currency : china ? 'CNY' : 'USD',
      };
    };

    return {
      ...DEFAULTS,
      hasHydrated: false,
      busy: false,
      error: null,

      async hydrate() {
        // A second call returns at once. After a failure hasHydrated is still false, so calling
        // again is the way to retry.
        if (get().hasHydrated || get().busy) return;
        set({ busy: true, error: null });
        try {
          const stored = readRecord(await storage.getItem(ONBOARDING_STORAGE_KEY));
          // The session is read only when there is no valid record. Without usable session
          // preferences, fromSession returns null, and spreading null leaves the defaults as they
          // are.
          const preferences = stored ?? { ...DEFAULTS, ...fromSession(await readLegacyPreferences()) };
          // Comes before hasHydrated is set: if it rejects, the loaded preferences are not taken
          // over and a later hydrate() starts from the beginning.
          await retryUnreadStores();
          set({ ...preferences, hasHydrated: true });
        } catch {
          set({ error: 'Saved preferences could not be loaded. Please retry.' });
        } finally {
          set({ busy: false });
        }
      },

      selectCountry: (code) => edit(isCountryCode(code), () => ({ ...inCountry(code), manualCountry: true })),
      selectPhoneCountry: (code) => edit(isCountryCode(code), () => ({ phoneCountryIso2: code })),
      selectLanguage(code) {
        const language = AVAILABLE_LANGUAGES.find((known) => known.code === code);
        if (language) edit(true, () => ({ locale: language.code, manualLanguage: true }));
      },
      selectCurrency: (currency) => edit(AVAILABLE_CURRENCIES.includes(currency), () => ({ currency, manualCurrency: true })),
      // Leaves manualCountry as it is, so a later suggestion can still replace this one. A country
      // chosen by hand blocks suggestions.
      suggestCountry(code) {
        if (isEditable() && !get().manualCountry && isCountryCode(code)) set(inCountry(code));
      },

      async complete() {
        if (!isEditable()) return false;
        // Copied before the first await, so the session and the record get the same values.
        const record = { ...recordOf(get()), onboardingVersion: ONBOARDING_VERSION };
        set({ busy: true, error: null });
        try {
          // Must stay first. If it rejects, no record is written and the onboarding isn't marked
          // as done. If the record fails afterwards, the session already has the choices, and a
          // retry writes both again.
          await syncPreferences({ locale: record.locale, currency: record.currency });
          await storage.setItem(ONBOARDING_STORAGE_KEY, JSON.stringify({ version: 1, ...record }));
          set({ onboardingVersion: ONBOARDING_VERSION });
          return true;
        } catch {
          set({ error: 'Preferences could not be saved. Please retry.' });
          return false;
        } finally {
          set({ busy: false });
        }
      },
    };
  });
}

/**
 * Lists the fields one by one, so that methods, busy and error stay out of the stored record, and
 * unknown fields of a stored record stay out of the state.
 */
const recordOf = (state: OnboardingPreferences): OnboardingPreferences => ({
  countryIso2: state.countryIso2,
  phoneCountryIso2: state.phoneCountryIso2,
  locale: state.locale,
  currency: state.currency,
  manualCountry: state.manualCountry,
  manualLanguage: state.manualLanguage,
  manualCurrency: state.manualCurrency,
  onboardingVersion: state.onboardingVersion,
});

/** Customers who chose a language and a currency in an old version find them selected. */
const fromSession = (preferences: SessionPreferences | null): Partial<OnboardingPreferences> | null =>
  preferences && {
    ...preferences,
    countryIso2: preferences.locale === 'zh-CN' ? 'CN' : 'US',
    manualLanguage: true,
    manualCurrency: true,
  };

/**
 * Accepts a record as a whole or not at all: one bad field gives undefined, and hydrate() falls
 * back to the session.
 */
function readRecord(text: string | null): OnboardingPreferences | undefined {
  const record = parse(text);
  const valid =
    record.version === 1 &&
    isCountryCode(record.countryIso2) &&
    isCountryCode(record.phoneCountryIso2) &&
    isSessionPreferences(record) &&
    Number.isInteger(record.onboardingVersion) &&
    Number(record.onboardingVersion) >= 0 &&
    [record.manualCountry, record.manualLanguage, record.manualCurrency].every((flag) => typeof flag === 'boolean');
  return valid ? recordOf(record as OnboardingPreferences) : undefined;
}

/**
 * Doesn't throw on broken text but returns an empty object, which fails the version check of the
 * callers. Object() also turns a JSON null into an empty object, so reading a field of the result
 * can't fail.
 */
export function parse(text: string | null): Record<string, unknown> {
  try {
    return Object(JSON.parse(text ?? ''));
  } catch {
    return {};
  }
}

export const isSessionPreferences = (value: Record<string, unknown>): value is Record<string, unknown> & SessionPreferences =>
  (value.locale === 'en-US' || value.locale === 'zh-CN') &&
  typeof value.currency === 'string' &&
  /^[A-Z]{3}$/.test(value.currency);
