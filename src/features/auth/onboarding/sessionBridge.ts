/*
 * Connects the onboarding store to the session. Old preferences are read straight from the stored
 * session text, while new ones go through the session store, which is hydrated first if needed.
 */
import { retryUnreadStores } from '@/core/state/persistedStore';
import { SESSION_STORAGE_KEY, type SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { isSessionPreferences, parse } from '@/features/auth/onboarding/preferences';

/** Copies the choices of the onboarding to the session, which all screens read. */
export function createPreferenceSessionBridge(storage: KeyValueStorage, sessionStore: SessionStore) {
  return {
    retryUnreadStores,

    async readLegacyPreferences() {
      const record = parse(await storage.getItem(SESSION_STORAGE_KEY));
      if (record.version !== 1 || !isSessionPreferences(record)) return null;
      // Picks two fields, because the onboarding spreads this result into its state and a session
      // record holds more, such as the customer.
      return { locale: record.locale, currency: record.currency };
    },

    async syncPreferences(preferences: { locale: 'en-US' | 'zh-CN'; currency: string }) {
      if (!sessionStore.getState().hasHydrated) await sessionStore.getState().hydrate();
      await sessionStore.getState().setPreferences(preferences, { requirePersistence: true });
    },
  };
}
