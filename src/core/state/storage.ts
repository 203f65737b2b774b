/*
 * Chooses between two stores by the key, behind one asynchronous interface for texts, and offers a
 * store in memory with the same methods. The choice depends on the key alone, so a text is
 * written, read and deleted in the same place.
 */
import * as plainStorage from '@/platform/plainStorage';
import * as secureStorage from '@/platform/secureStorage';
import type { StoredKey } from '@/platform/storedKeys';

export type KeyValueStorage = {
  getItem(key: StoredKey): Promise<string | null>;
  setItem(key: StoredKey, text: string): Promise<void>;
  removeItem(key: StoredKey): Promise<void>;
};

export const SESSION_STORAGE_KEY = 'velmora.session';
export const OAUTH_PENDING_KEY = 'velmora.mobile.oauth.pending.v1';

/** Secrets are stored in the phone's secure store, everything else in its normal storage. */
export const routingStorage: KeyValueStorage = {
  getItem: (key) => home(key).getItem(key),
  setItem: (key, text) => home(key).setItem(key, text),
  removeItem: (key) => home(key).removeItem(key),
};

/**
 * A new key goes to the plain store unless it is named here.
 */
const home = (key: StoredKey): KeyValueStorage =>
  key === SESSION_STORAGE_KEY || key === OAUTH_PENDING_KEY ? secureStorage : plainStorage;

/**
 * Each call makes its own empty map, so two stores never share texts.
 */
export function createMemoryStorage() {
  const texts = new Map<string, string>();
  return {
    getItem: async (key: string) => texts.get(key) ?? null,
    setItem: async (key: string, text: string) => void texts.set(key, text),
    removeItem: async (key: string) => void texts.delete(key),
  };
}
