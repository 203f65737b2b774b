/*
 * Plays a customer who edits an address book through the day's transport, and keeps two records of
 * it: `book` is the list that the app returned last, and `expected` holds the city for each id.
 * Each round draws one deed, and `finish` presses until the app returns a result. Only then is
 * `expected` updated, so it contains what the app has confirmed and nothing that was merely tried.
 * At the end it is compared with a reading that goes straight to the backend.
 */
import assert from 'node:assert/strict';

import type { AddressDraft, CustomerAddress } from '@/core/contracts/account';
import { draftOf, isActive } from '@/features/addresses/addressBook';
import { createAddressChanges } from '@/features/addresses/addressChanges';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { connectShop } from './shop';

/**
 * Every added address starts from this one and differs only in its city. Two additions with the
 * same city are therefore equal in all but their id.
 */
const typed: AddressDraft = {
  receiver: 'Ann Lee',
  contact: '(617) 555-0123',
  address: '12 Harbour Road',
  city: 'Boston',
  province: 'MA',
  postalCode: '02110',
  countryCode: 'US',
};

/**
 * Adds, changes and deletes addresses, also the same address twice. The customer repeats what the app calls undone. In the
 * end the address book must be what the app has said.
 */
export async function addresses(day: Day): Promise<void> {
  const { chance, session, log } = day;
  await createSteering(day.url).seed('new-customer', { customerId: session.customerId });
  const backend = connectShop(day, fetch).account;
  const repository = connectShop(day, day.transport).account;
  const read = async () => (await backend.listAddresses()).filter(isActive);

  let book = await read();
  const expected = new Map(book.map(({ id, city }) => [id, city]));
  for (let steps = 3 + chance.below(5); steps > 0; steps -= 1) {
    // New for each deed, so that no message or unconfirmed change of the last deed decides what
    // the next press does.
    const changes = createAddressChanges(repository);
    const address = chance.happens(0.5) && book.length > 0 ? chance.pick(book) : undefined;
    const deed = address ? chance.pick(['change', 'delete', 'default']) : 'add';
    const city = chance.pick(['Boston', 'Salem', 'Quincy']);
    log(`-- ${deed} ${address?.id ?? ''} ${city}`);
    const saved = await finish(changes, deed, address, city);
    book = saved.book.filter(isActive);
    // An added address must have an id that isn't known yet. This has to be checked before the id
    // is entered below, or the check would fail for every addition.
    if (deed === 'delete') expected.delete(address!.id);
    else if (deed === 'add') assert(!expected.has(saved.id), 'An older address counted as the new one');
    if (deed === 'add' || deed === 'change') expected.set(saved.id, city);
    if (deed === 'default') assert(book.find(({ id }) => id === saved.id)?.defaultAddress, 'The default was not changed');
  }
  // Both lists are sorted as text, so the order in which the backend lists the addresses doesn't
  // matter.
  const cities = (await read()).map(({ id, city }) => [id, city]);
  assert.deepEqual(cities.sort(), [...expected].sort(), 'The address book is not what the app has said');

  /** Presses until the app says that it is done. */
  async function finish(
    changes: ReturnType<typeof createAddressChanges>,
    deed: string,
    address: CustomerAddress | undefined,
    city: string,
  ) {
    for (let tries = 0; tries < 300; tries += 1) {
      // Without a newer reading in the store, the book after the last finished deed counts.
      const { unconfirmed, reread = book } = changes.store.getState();
      const seen = { addresses: reread, selectedId: '' };
      const current = reread.find(({ id }) => id === address?.id);
      const saved = await press();
      log(`-- ${saved ? 'done' : JSON.stringify(changes.store.getState().message)}`);
      if (saved) return saved;

      async function press() {
        // After an unclear result, the press reads the book again and does not send the deed a
        // second time.
        if (unconfirmed) return changes.reload(seen);
        if (deed === 'delete') return changes.remove(seen, current!);
        if (deed === 'default') return changes.makeDefault(seen, current!);
        return changes.save(seen, { ...(current ? draftOf(current) : typed), city }, current);
      }
    }
    throw new Error('The address book is stuck');
  }
}
