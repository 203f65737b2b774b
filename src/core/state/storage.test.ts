/*
 * Sends three keys through the routing storage, from writing to deleting, and looks into the plain
 * store to see whose text ends up there.
 */
import * as plainStorage from '@/platform/plainStorage';
import { OAUTH_PENDING_KEY, routingStorage, SESSION_STORAGE_KEY } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

test.each<[StoredKey, string | null]>([
  [SESSION_STORAGE_KEY, null],
  [OAUTH_PENDING_KEY, null],
  ['velmora.cart', 'text'],
])('of %s the plain store holds %j', async (key, plain) => {
  await routingStorage.setItem(key, 'text');
  expect(await routingStorage.getItem(key)).toBe('text');
  // Null means that the text went to the secure store instead.
  expect(await plainStorage.getItem(key)).toBe(plain);
  await routingStorage.removeItem(key);
  expect(await routingStorage.getItem(key)).toBeNull();
});
