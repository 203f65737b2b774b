/*
 * Runs restores and changes of a small store against a held storage, where reads and writes wait
 * until the test lets them go on. That lets a test place a change before, during or after a read
 * and then see which text wins, in the store and on the phone. `phone.next` ends the operation in
 * front, with an error if it is given one, and `phone.flow` lets the others through.
 */
import { createStore } from 'zustand/vanilla';
import { createHeldStorage } from '@/core/state/heldStorage';
import { commitChange, hydrateStore } from '@/core/state/persistedStore';
import { createPersistenceCoordinator, type PersistenceError } from '@/core/state/persistence';

type Notes = { text: string; restored: boolean; error: PersistenceError | null };
type Snapshot = { version: number; text: string };

/** A small persisted store: it keeps a text, and converts snapshots of version 1. */
function setUp(stored?: string) {
  const phone = createHeldStorage(stored === undefined ? {} : { 'velmora.cart': stored });
  const store = createStore<Notes>()(() => ({ text: 'default', restored: false, error: null }));
  const writes = createPersistenceCoordinator((error) => store.setState({ error }));
  const restore = (value: unknown) => {
    const { version, text } = value as Snapshot;
    // An unknown version counts as invalid data, so the store shows its default.
    if (version > 2) return undefined;
    return { fields: { text }, rewrite: version === 1 ? { version: 2, text } : undefined };
  };
  return {
    phone,
    store,
    hydrate: () =>
      hydrateStore({
        key: 'velmora.cart',
        storage: phone.storage,
        writes,
        restore,
        markRestored: () => store.setState({ restored: true }),
        // Starts from the default, so that missing fields reset the text. `markRestored` leaves
        // the text alone, because by then it may hold a change.
        show: (fields, error) => store.setState({ text: 'default', ...fields, error, restored: true }),
      }),
    setText: (text: string) =>
      commitChange(writes, () => {
        // Throws before the store is touched, so a refused change leaves no trace in memory
        // either.
        if (!text) throw new Error('EMPTY');
        store.setState({ text, restored: true });
        return () => phone.storage.setItem('velmora.cart', JSON.stringify({ version: 2, text }));
      }),
  };
}

const kept = '{"version":2,"text":"kept"}';

test.each([
  [kept, undefined, 'kept', null],
  [undefined, undefined, 'default', null],
  [kept, new Error('locked'), 'default', 'PERSISTENCE_READ_FAILED'],
  ['{"version":', undefined, 'default', 'PERSISTENCE_INVALID_DATA'],
  ['{"version":3}', undefined, 'default', 'PERSISTENCE_INVALID_DATA'],
  ['null', undefined, 'default', 'PERSISTENCE_INVALID_DATA'],
])('%j, read with the failure %p, restores %s and %s', async (stored, failure, text, error) => {
  const { phone, store, hydrate } = setUp(stored);
  const done = hydrate();
  await phone.next(failure);
  await done;
  expect(store.getState()).toEqual({ text, error, restored: true });
  // Text that could not be read or understood stays on the phone; only a later change may replace
  // it.
  expect(phone.texts.get('velmora.cart')).toBe(stored);

  // otherwise the next test would read this store again
  void hydrate();
  await phone.flow();
});

test('a restore reads what was written before it started', async () => {
  const { phone, store, hydrate, setText } = setUp(kept);
  void setText('new');
  void hydrate();
  // The restore queues behind the write, so no read is waiting yet.
  expect(await phone.waiting()).toEqual(['write velmora.cart']);
  await phone.flow();
  expect(store.getState().text).toBe('new');
});

test.each([undefined, new Error('locked')])('a change made during the read stays; the read fails with %p', async (failure) => {
  const { phone, store, hydrate, setText } = setUp(kept);
  void hydrate();
  expect(await phone.waiting()).toEqual(['read velmora.cart']);
  // Raises the revision, which outdates the restore. A read that works then only marks the store
  // as restored, and one that fails reports nothing and doesn't block the write.
  void setText('new');
  await phone.next(failure);
  await phone.flow();
  expect(store.getState()).toEqual({ text: 'new', error: null, restored: true });
});

test('only the last of two restores counts', async () => {
  const { phone, store, hydrate } = setUp(kept);
  // Both begin before either goes on, with tokens 1 and 2. The first finds its token outdated and
  // doesn't read.
  void Promise.all([hydrate(), hydrate()]);
  await phone.flow();
  expect(store.getState().text).toBe('kept');
});

test('writes the converted snapshot, unless there is a newer change', async () => {
  const old = setUp('{"version":1,"text":"old"}');
  void old.hydrate();
  await old.phone.flow();
  expect(old.phone.texts.get('velmora.cart')).toBe('{"version":2,"text":"old"}');

  const changed = setUp('{"version":1,"text":"old"}');
  // Runs inside `show`, before the converted snapshot is queued. The change raises the revision
  // from 0 to 1, so the snapshot for revision 0 is skipped. The listener stops first, because
  // `setText` changes the store again and would call it once more.
  const stop = changed.store.subscribe(() => {
    stop();
    void changed.setText('new');
  });
  void changed.hydrate();
  await changed.phone.flow();
  expect(changed.phone.texts.get('velmora.cart')).toBe('{"version":2,"text":"new"}');
});

test('a refused change writes nothing, and a failed write is reported and kept in memory', async () => {
  const { phone, store, setText } = setUp();
  await expect(setText('')).rejects.toThrow('EMPTY');
  const full = new Error('full');
  const failure = setText('new');
  await phone.next(full);
  // A failed write doesn't reject: the caller gets the error itself, while the store shows only
  // the code.
  expect(await failure).toEqual({ error: full });
  expect(store.getState()).toMatchObject({ text: 'new', error: 'PERSISTENCE_WRITE_FAILED' });
  void setText('newer');
  await phone.flow();
  expect(store.getState().error).toBeNull();
});
