/*
 * Goes through signing out, a late save and signing in as one sequence, because the module
 * remembers whose input it may store.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { getItem, keepOnlyInputOf, setItem } from '@/platform/plainStorage';
import { PHOTO_PURPOSE, type StoredKey } from '@/platform/storedKeys';

const ADDRESS = 'velmora.checkout-address.1';

test('signing out deletes what the customer has typed, and keeps what prevents a second payment', async () => {
  const keys: StoredKey[] = [
    ADDRESS,
    'velmora.unfinished-shipment.v1.1',
    PHOTO_PURPOSE,
    'velmora.wallet.withdrawal.1',
    'velmora.purchase-draft.1',
  ];
  jest.spyOn(AsyncStorage, 'getAllKeys').mockResolvedValue(keys);
  // Nobody has signed in or out yet, so every key is accepted.
  for (const key of keys) await setItem(key, 'text');
  await keepOnlyInputOf(null);
  expect(await Promise.all(keys.map(getItem))).toEqual([null, null, null, 'text', 'text']);

  // a page that saves itself while it closes
  await setItem(ADDRESS, 'text');
  expect(await getItem(ADDRESS)).toBeNull();

  await keepOnlyInputOf('1');
  await setItem(ADDRESS, 'text');
  await keepOnlyInputOf('1');
  expect(await getItem(ADDRESS)).toBe('text');
  // The id "12" begins with "1" but is another customer, so ids must match as a whole.
  await keepOnlyInputOf('12');
  expect(await getItem(ADDRESS)).toBeNull();
});
