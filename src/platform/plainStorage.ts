import AsyncStorage from '@react-native-async-storage/async-storage';
import { isTyped, isTypedBy, PHOTO_PURPOSE, type StoredKey } from '@/platform/storedKeys';

/** Whose input may be stored. Undefined until somebody signs in or out. */
let writer: string | undefined;

export function getItem(key: StoredKey): Promise<string | null> {
  return AsyncStorage.getItem(key);
}

export async function setItem(key: StoredKey, text: string): Promise<void> {
  // a page of the last customer may still save itself while it closes
  if (writer !== undefined && isTyped(key) && !isTypedBy(writer, key)) return;
  await AsyncStorage.setItem(key, text);
}

export function removeItem(key: StoredKey): Promise<void> {
  return AsyncStorage.removeItem(key);
}

/** Deletes what others than this customer have typed. Without a customer, nobody's input stays. */
export async function keepOnlyInputOf(customerId: string | null): Promise<void> {
  const kept = (writer = customerId ?? '');
  const keys = await AsyncStorage.getAllKeys();
  await AsyncStorage.multiRemove(keys.filter((key) => key === PHOTO_PURPOSE || (isTyped(key) && !isTypedBy(kept, key))));
}
