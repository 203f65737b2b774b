/*
 * Runs the wishlist store on a storage whose calls wait until the test lets them go on, or fail
 * with an error it chooses. So the list on the screen can be compared with the stored text between
 * two writes.
 */
import { createHeldStorage } from '@/core/state/heldStorage';
import { whenRestored } from '@/core/state/useStore';
import { createWishlistStore, WISHLIST_STORAGE_KEY } from '@/core/state/wishlist';

function setUp(stored?: string) {
  const phone = createHeldStorage(stored === undefined ? {} : { [WISHLIST_STORAGE_KEY]: stored });
  return { phone, store: createWishlistStore(phone.storage) };
}

const kept = (...productIds: string[]) => JSON.stringify({ version: 1, productIds });

// A repeated id keeps its first place. One wrong element, or another version, rejects the whole
// list.
test.each([
  [kept('a', 'b', 'a', 'a'), ['a', 'b'], null],
  ['{"version":1,"productIds":["a",2]}', [], 'PERSISTENCE_INVALID_DATA'],
  ['{"version":2,"productIds":["a"]}', [], 'PERSISTENCE_INVALID_DATA'],
])('%s comes back as %j, with the error %j', async (stored, productIds, persistenceError) => {
  const { phone, store } = setUp(stored);
  void store.getState().hydrate();
  await phone.flow();
  expect(store.getState()).toMatchObject({ productIds, persistenceError });
});

test('a change is visible at once, and changes are stored in their order', async () => {
  const { phone, store } = setUp();
  const { toggle, has, clear } = store.getState();
  // The list becomes [a], then [a, b], then [b].
  for (const id of ['a', 'b', 'a']) void toggle(id);
  expect([has('a'), has('b')]).toEqual([false, true]);
  await phone.next();
  // Each write has the list of its own change, so the first one stores only 'a' although the list
  // is already [b].
  expect(phone.texts.get(WISHLIST_STORAGE_KEY)).toBe(kept('a'));
  await phone.flow();
  expect(phone.texts.get(WISHLIST_STORAGE_KEY)).toBe(kept('b'));

  await expect(toggle('')).rejects.toThrow('INVALID_PRODUCT_ID');
  void clear();
  await phone.flow();
  // No text is left, because clearing deletes the key instead of storing an empty list.
  expect([has('b'), phone.texts.size]).toEqual([false, 0]);
});

test('an early change is added to the stored list', async () => {
  const { phone, store } = setUp(kept('a'));
  const marked = whenRestored(store).then(() => store.getState().toggle('b'));
  await phone.flow();
  await marked;
  expect(phone.texts.get(WISHLIST_STORAGE_KEY)).toBe(kept('a', 'b'));
});

test('an unreadable list isn’t overwritten by the first change', async () => {
  const { phone, store } = setUp(kept('a'));
  const locked = new Error('locked');
  void store.getState().hydrate();
  await phone.next(locked);
  void store.getState().toggle('b');
  // The toggle tries to read the list again first. As this fails too, 'b' is shown but not stored.
  await phone.next(locked);
  await phone.flow();
  expect([store.getState().productIds, phone.texts.get(WISHLIST_STORAGE_KEY)]).toEqual([['b'], kept('a')]);

  void store.getState().toggle('c');
  await phone.flow();
  // This time the second reading works, and 'c' is added to the stored list. 'b' was only shown,
  // so it is gone.
  expect(phone.texts.get(WISHLIST_STORAGE_KEY)).toBe(kept('a', 'c'));
});
