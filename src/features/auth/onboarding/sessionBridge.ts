import { SESSION_STORAGE_KEY, type SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { isSessionPreferences, parse } from '@/features/auth/onboarding/preferences';

/** Ties the choices of the first run to the session, whose language and currency every screen reads. */
export function createPreferenceSessionBridge(storage: KeyValueStorage, sessionStore: SessionStore) {
  const isUnreadable = () => sessionStore.getState().persistenceError === 'PERSISTENCE_READ_FAILED';
  /** What kept the phone from reading the session may have passed. */
  const readAgain = async () => {
    if (isUnreadable()) await sessionStore.getState().hydrate();
  };
  return {
    readAgain,

    async readLegacyPreferences() {
      const record = parse(await storage.getItem(SESSION_STORAGE_KEY));
      if (record.version !== 1 || !isSessionPreferences(record)) return null;
      return { locale: record.locale, currency: record.currency };
    },

    async syncPreferences(preferences: { locale: 'en-US' | 'zh-CN'; currency: string }) {
      if (!sessionStore.getState().hasHydrated) await sessionStore.getState().hydrate();
      await readAgain();
      // a write now would replace the saved session by a signed-out one
      if (isUnreadable()) throw new Error('Preferences are unavailable until the saved session can be read.');
      await sessionStore.getState().setPreferences(preferences, { requirePersistence: true });
    },
  };
}
