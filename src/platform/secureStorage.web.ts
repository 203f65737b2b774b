import type { StoredKey } from '@/platform/storedKeys';

// A browser has no secure store. For development and tests, the page's normal storage is enough. "npm test" fails if an
// Android build contains this file, because a customer's session must never be stored this way.
export async function getItem(key: StoredKey): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: StoredKey, text: string): Promise<void> {
  localStorage.setItem(key, text);
}

export async function removeItem(key: StoredKey): Promise<void> {
  localStorage.removeItem(key);
}
