/*
 * Checks which address the checkout holds after typing, choosing, reloading the address book and
 * restarting. A restart is imitated by creating a second delivery address over the same memory
 * storage. Writes to storage run in the background, so tests that restart first let the pending
 * promise steps finish.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import { createMemoryStorage } from '@/core/state/storage';
import { rememberDeleted } from '@/features/addresses/addressBook';
import { checkoutAddress } from '@/features/addresses/writtenAddress';
import { createDeliveryAddress } from '@/features/checkout/deliveryAddress';

const saved = (id: string, fields: Partial<CustomerAddress> = {}): CustomerAddress => ({
  id,
  addressLabel: '',
  receiver: `Ann ${id}`,
  contact: '+12025550123',
  email: 'ann@example.com',
  countryCode: 'US',
  province: 'NY',
  city: 'New York',
  district: '',
  address: 'Main Street',
  houseNo: '',
  postalCode: '10001',
  customsCode: '',
  identityNo: '',
  defaultAddress: false,
  status: 'active',
  version: 1,
  ...fields,
});
const home = saved('home', { defaultAddress: true });
const work = saved('work');

/**
 * Passing the storage of an earlier call restores what was typed there. The first load is awaited,
 * and it waits for the stored text too, so the state is settled on return.
 */
async function open(book: CustomerAddress[], storage = createMemoryStorage()) {
  const delivery = createDeliveryAddress(storage, 'ann');
  const load = (addresses: CustomerAddress[]) => delivery.load(async () => addresses);
  await load(book);
  return { delivery, load, storage, state: delivery.store.getState };
}

const typeCountry = ({ delivery }: Awaited<ReturnType<typeof open>>, name: string) => {
  // Starts with an empty country, then "C", "Ca" and so on. Changes that contain a country don't
  // make type call leaveField, so the prefixes are never judged as countries.
  for (let length = 0; length <= name.length; length++) delivery.type({ country: name.slice(0, length) });
};

test('typing a country letter by letter keeps the state, unless it becomes another country', async () => {
  const page = await open([]);
  page.delivery.type({ region: 'Ontario' });
  typeCountry(page, 'Canada');
  page.delivery.leaveField();
  expect(page.state().address.region).toBe('Ontario');
  typeCountry(page, 'Canada');
  page.delivery.leaveField();
  expect(page.state().address.region).toBe('Ontario');
  // Only here does the country change from one known country to another, and Ontario is not found
  // in the new one, so it is emptied. The first time there was no earlier country, and the second
  // time it was the same.
  typeCountry(page, 'Australia');
  page.delivery.leaveField();
  expect(page.state().address.region).toBe('');
});

test('a state in Chinese becomes one that a carrier in that country can read', async () => {
  const page = await open([]);
  page.delivery.type({ region: '加州' });
  typeCountry(page, '美国');
  page.delivery.leaveField();
  expect(page.state().address.region).toBe('CA');
  // Both fields change in one call. The country differs from before, but the region is found in
  // the new one and therefore stays.
  page.delivery.type({ region: '广东', country: '中国' });
  page.delivery.leaveField();
  expect(page.state().address.region).toBe('广东');
});

test('a typed address survives a restart, and still belongs to its saved address', async () => {
  const { delivery, storage } = await open([home, work]);
  delivery.choose(work);
  delivery.type({ city: 'Albany' });
  await new Promise(process.nextTick);
  // The stored text holds only the id of the saved address. The load looks it up in the book and
  // restores selected, while the typed city stays.
  const later = await open([home, work], storage);
  expect(later.state()).toMatchObject({ address: { recipient: 'Ann work', city: 'Albany' }, selected: work, isEdited: true });
  // Taking the saved address ends the editing, which removes the stored text. The next start
  // therefore falls back to the default address.
  later.delivery.takeSaved({ ...work, city: 'Albany' });
  await new Promise(process.nextTick);
  expect((await open([home, work], storage)).state().selected).toBe(home);
});

test('an order goes to another address only when the customer has deleted the chosen one', async () => {
  const { delivery, load, state } = await open([home, work]);
  expect(state().selected).toBe(home);
  delivery.choose(work);
  // The chosen address is gone from the book, but it was not deleted on this phone. Its text is
  // kept as if typed, with nothing selected.
  await load([home]);
  expect(state()).toMatchObject({ address: { recipient: 'Ann work' }, selected: undefined });

  // Choosing again ends the edited state that the last load left. Otherwise the next load would
  // keep the text whatever was deleted.
  delivery.choose(work);
  rememberDeleted(work);
  await load([home]);
  expect(state()).toMatchObject({ address: { recipient: 'Ann home' }, selected: home });
  // Unlike load, takeBook doesn't fall back to the default address when the id isn't found: it
  // empties the form, although home is in the book.
  expect(delivery.takeBook([home], '')).toBe(false);
  expect(state().address.recipient).toBe('');

  delivery.choose(home);
  rememberDeleted(home);
  await load([]);
  expect(state()).toMatchObject({ address: { recipient: '' }, selected: undefined });
});

test('goods that may be ordered already go to the same address as before, also after a restart', async () => {
  const sentTo = checkoutAddress(work);
  // The third argument names where an earlier order went. A match with it is preferred to the
  // default address, so work wins over home.
  const delivery = createDeliveryAddress(createMemoryStorage(), 'ann', () => sentTo);
  await delivery.load(async () => [home, work]);
  expect(delivery.store.getState().selected).toBe(work);
});

test('a late address book doesn’t replace the one that the customer has just changed', async () => {
  const { delivery, state } = await open([home]);
  let arrive: (book: CustomerAddress[]) => void = () => {};
  const late = delivery.load(() => new Promise((resolve) => (arrive = resolve)));
  // Taking a book starts a new run, so the load begun before it is no longer current and its
  // answer isn't stored.
  delivery.takeBook([home, work], 'work');
  arrive([home]);
  await late;
  expect(state().addresses).toEqual([home, work]);
});
