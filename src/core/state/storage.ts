import * as plainStorage from '@/platform/plainStorage';
import * as secureStorage from '@/platform/secureStorage';

export type KeyValueStorage = {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
  removeItem(key: string): Promise<void>;
};

export const SESSION_STORAGE_KEY = 'velmora.session';
export const OAUTH_PENDING_KEY = 'velmora.mobile.oauth.pending.v1';

/** Secrets are stored in the phone's secure store, everything else in its normal storage. */
export const routingStorage: KeyValueStorage = {
  getItem: (key) => home(key).getItem(key),
  setItem: (key, text) => home(key).setItem(key, text),
  removeItem: (key) => home(key).removeItem(key),
};

const home = (key: string): KeyValueStorage =>
  key === SESSION_STORAGE_KEY || key === OAUTH_PENDING_KEY ? secureStorage : plainStorage;

export function createMemoryStorage(): KeyValueStorage {
  const texts = new Map<string, string>();
  return {
    getItem: async (key) => texts.get(key) ?? null,
    setItem: async (key, text) => void texts.set(key, text),
    removeItem: async (key) => void texts.delete(key),
  };
}
