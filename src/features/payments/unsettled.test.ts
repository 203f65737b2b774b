/*
 * Checks how the note of a running command is written, read and cleared over a memory storage,
 * including storages that refuse to delete or to read.
 */
import { createMemoryStorage } from '@/core/state/storage';
import { createUnsettled } from '@/features/payments/unsettled';

test('a late answer to an earlier command doesn’t make the phone forget the last one', async () => {
  const { read, write, clear } = createUnsettled('recharge', '1', createMemoryStorage());
  await write({ key: 'earlier' });
  await write({ key: 'last' });
  await clear('earlier');
  expect(await read()).toEqual({ key: 'last' });
  await clear('last');
  expect(await read()).toBeUndefined();
});

test('a full phone forgets a command too, although it refuses to delete', async () => {
  const storage = { ...createMemoryStorage(), removeItem: () => Promise.reject(new Error('SQLITE_FULL')) };
  const { read, write, clear } = createUnsettled('recharge', '1', storage);
  await write({ key: 'a' });
  await clear('a');
  // The note is still in the storage. A second instance hides it because both share the cleared
  // keys of this one storage object.
  expect(await createUnsettled('recharge', '1', storage).read()).toBeUndefined();
  // Writing takes the key off the cleared ones; otherwise the new note would stay hidden.
  await write({ key: 'a' });
  expect(await read()).toEqual({ key: 'a' });
});

test('a command that the phone can’t read counts as unknown, not as none: the next one could move money again', async () => {
  const getItem = () => Promise.reject(new Error('locked'));
  await expect(createUnsettled('recharge', '1', { ...createMemoryStorage(), getItem }).read()).rejects.toThrow('NOT_STORED');
});
