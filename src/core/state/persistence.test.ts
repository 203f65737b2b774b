/*
 * Checks the order of the write queue, what it reports, and the conversion of old carts. Writes go
 * to a held storage under their own names, so the waiting list and the stored keys show which ones
 * ran and when.
 */
import { createHeldStorage } from '@/core/state/heldStorage';
import { createPersistenceCoordinator, migratePersistedState } from '@/core/state/persistence';

function setUp() {
  const phone = createHeldStorage();
  const reports: (string | null)[] = [];
  const writes = createPersistenceCoordinator((error) => reports.push(error));
  return { phone, reports, writes, write: (name: string) => () => phone.storage.setItem(name, '') };
}

test('writes run one at a time, in the order in which their actions started', async () => {
  const { phone, writes, write } = setUp();
  const first = writes.reserveMutation();
  const second = writes.reserveMutation();
  void second.commit(write('second'));
  // The first reservation has no write yet and holds up the queue, although the second is ready.
  expect(await phone.waiting()).toEqual([]);
  void first.commit(write('first'));
  expect(await phone.waiting()).toEqual(['write first']);
  await phone.next();
  expect(await phone.waiting()).toEqual(['write second']);
});

test('a reservation can be committed or cancelled only once', async () => {
  const { phone, reports, writes, write } = setUp();
  const ahead = writes.reserveMutation();
  const given = writes.reserveMutation();
  const dropped = writes.reserveMutation();
  dropped.cancel();
  void dropped.commit(write('dropped'));
  const done = given.commit(write('given'));
  // A second commit returns the same promise and drops its write.
  expect(given.commit(write('given again'))).toBe(done);
  given.cancel();
  ahead.cancel();
  await phone.flow();
  await writes.waitForPending();
  expect([...phone.texts.keys()]).toEqual(['given']);
  // Three reservations raised the revision to 3. The write that ran has revision 2, so even its
  // success isn't reported.
  expect(reports).toEqual([]);
});

test('reports only the failure of the newest write, and clears it after the next success', async () => {
  const { phone, reports, writes, write } = setUp();
  void writes.reserveMutation().commit(write('1'));
  void writes.reserveMutation().commit(write('2'));
  await phone.next(new Error('full'));
  expect(await phone.waiting()).toEqual(['write 2']);
  // Write 1 failed when revision 2 was already the newest, so its failure stays silent.
  expect(reports).toEqual([]);
  await phone.next(new Error('full'));
  await writes.waitForPending();
  expect(reports).toEqual(['PERSISTENCE_WRITE_FAILED']);
  void writes.reserveMutation().commit(write('3'));
  await phone.flow();
  expect(reports).toEqual(['PERSISTENCE_WRITE_FAILED', null]);
});

test('an error in a listener doesn’t stop the next writes', async () => {
  // If this error left the queue's loop, the loop would still count as running, and later writes
  // would wait forever.
  const writes = createPersistenceCoordinator(() => {
    throw new Error('broken listener');
  });
  await writes.reserveMutation().commit(async () => {});
  await expect(writes.waitForPending()).resolves.toBeUndefined();
});

// `toBe` asks for the same object, not a copy. Version 1 is converted only if its cart is a list.
test.each([null, 7, { version: 2, cart: [{}] }, { version: 1 }, { version: 1, cart: {} }])('leaves %j as it is', (value) =>
  expect(migratePersistedState(value)).toBe(value),
);

// A stored `selected: false` is overwritten too, and the other fields stay.
test('selects every line of the first version of the cart', () =>
  expect(migratePersistedState({ version: 1, couponCode: 'X', cart: [{ sku: 'a', selected: false }, { sku: 'b' }] })).toEqual({
    version: 2,
    couponCode: 'X',
    cart: [
      { sku: 'a', selected: true },
      { sku: 'b', selected: true },
    ],
  }));
