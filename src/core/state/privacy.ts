/*
 * Puts a filter between the app and a key-value storage, controlled by the customer's own privacy
 * record in that same storage. Reads and writes of the covered keys look up the current choices
 * first, so a saved choice counts from the next call on. The record itself is read and written
 * past the filter.
 */
import { routingStorage, SESSION_STORAGE_KEY, type KeyValueStorage } from '@/core/state/storage';

export type PrivacyChoices = { functional: boolean; analytics: boolean; advertising: boolean };

export type PrivacyPreferences = {
  read(): Promise<PrivacyChoices>;
  save(choices: PrivacyChoices, policyVersion: string): Promise<void>;
  storage: KeyValueStorage;
};

export const PRIVACY_STORAGE_KEY = 'velmora.mobile.privacy.v1';
export const PREFERENCES_STORAGE_KEY = 'velmora.mobile.preferences.v1';
export const defaultPrivacyChoices: PrivacyChoices = { functional: true, analytics: false, advertising: false };

/** What the onboarding proposes. */
export const DEFAULT_PREFERENCES = {
  countryIso2: 'US',
  phoneCountryIso2: 'US',
  locale: 'en-US',
  currency: 'USD',
  manualCountry: false,
  manualLanguage: false,
  manualCurrency: false,
} as const;

/**
 * While the customer refuses functional storage, these fields
 * are stored with their defaults. Other fields are unchanged.
 */
const WITHOUT_FUNCTIONAL = new Map<string, object>([
  [SESSION_STORAGE_KEY, { locale: 'en-US', currency: 'USD', currencyPreferenceSet: false }],
  [PREFERENCES_STORAGE_KEY, DEFAULT_PREFERENCES],
]);

export function createPrivacyPreferences(storage: KeyValueStorage): PrivacyPreferences {
  async function read() {
    const text = await storage.getItem(PRIVACY_STORAGE_KEY);
    // Missing or empty text means that nothing was chosen. The copy keeps callers from changing
    // the shared defaults.
    return text ? choicesOf(text) : { ...defaultPrivacyChoices };
  }

  async function filter(key: string, text: string) {
    const replacement = WITHOUT_FUNCTIONAL.get(key);
    // The key is checked first, so records without covered fields cost no second read.
    if (!replacement || (await read()).functional) return text;
    const record = parse(text);
    // The replacement comes last, so it wins over stored fields. Object() turns a stored null into
    // {}, which leaves just the defaults.
    return record === undefined ? text : JSON.stringify({ ...Object(record), ...replacement });
  }

  return {
    read,
    save: (choices, policyVersion) =>
      storage.setItem(
        PRIVACY_STORAGE_KEY,
        JSON.stringify({ version: 1, ...choices, policyVersion, updatedAt: new Date().toISOString() }),
      ),
    storage: {
      async getItem(key) {
        const text = await storage.getItem(key);
        return text === null ? null : filter(key, text);
      },
      // What is covered here is gone: later consent can't bring it back, unlike a record that was
      // stored before the refusal.
      setItem: async (key, text) => storage.setItem(key, await filter(key, text)),
      removeItem: (key) => storage.removeItem(key),
    },
  };
}

/** With a damaged record, everything counts as refused. */
function choicesOf(text: string): PrivacyChoices {
  // Object() is needed because destructuring null, or the undefined of a failed parse, would
  // throw.
  const { version, functional, analytics, advertising } = Object(parse(text)) as Record<string, unknown>;
  const valid =
    version === 1 && typeof functional === 'boolean' && typeof analytics === 'boolean' && typeof advertising === 'boolean';
  return valid ? { functional, analytics, advertising } : { functional: false, analytics: false, advertising: false };
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export const mobilePrivacy = createPrivacyPreferences(routingStorage);
export const mobileStorage = mobilePrivacy.storage;
