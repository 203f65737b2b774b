import * as SecureStore from 'expo-secure-store';
import type { StoredKey } from '@/platform/storedKeys';

// Readable only while the phone is unlocked, and not part of backups.
const options = { keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY };

// The secure store accepts only letters, digits, ".", "-" and "_" in keys.

export function getItem(key: StoredKey): Promise<string | null> {
  return SecureStore.getItemAsync(key, options);
}

export function setItem(key: StoredKey, text: string): Promise<void> {
  return SecureStore.setItemAsync(key, text, options);
}

export function removeItem(key: StoredKey): Promise<void> {
  return SecureStore.deleteItemAsync(key, options);
}
