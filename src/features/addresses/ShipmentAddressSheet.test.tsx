/*
 * Plays a version conflict through the real address sheet with a fake repository: edit, failed
 * save, reload, second save. It checks what each save sent, which shows how the sheet merges the
 * backend's change with the customer's typing.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { CustomerAddress } from '@/core/contracts/account';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import { ShipmentAddressSheet } from '@/features/addresses/ShipmentAddressSheet';
import { press, settle } from '@/ui/testing';

const home: CustomerAddress = {
  id: 'home',
  addressLabel: 'Home',
  receiver: 'Ann Lee',
  contact: '+16175550123',
  email: '',
  countryCode: 'US',
  province: 'MA',
  city: 'Boston',
  district: '',
  address: '12 Harbour Road',
  houseNo: '',
  postalCode: '02110',
  customsCode: '',
  identityNo: '',
  defaultAddress: true,
  status: 'active',
  version: 3,
};

test('an address that changed on another phone keeps that change, together with what was typed here', async () => {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US' });
  // The backend's copy is one version ahead and has another city, while the sheet starts from
  // `home` with version 3.
  const changed = { ...home, city: 'Salem', version: 4 };
  // Rejects both saves, so each of them ends in a dialog that "Got it" closes. Only the arguments
  // of the calls matter.
  const updateAddress = jest.fn<Promise<never>, Parameters<AddressRepository['updateAddress']>>(() =>
    Promise.reject(new Error('VERSION_CONFLICT')),
  );
  const repository = { updateAddress, listAddresses: async () => [changed] } as unknown as AddressRepository;
  const nothing = () => {};
  const book = { addresses: [home], selectedId: '', repository, onSelect: nothing, onSaved: nothing, onClose: nothing };
  await renderRouter({ index: () => <ShipmentAddressSheet mode="manage" {...book} /> });
  await settle();
  await press('Edit address Ann Lee');
  await fireEvent.changeText(screen.getByLabelText('Full name'), 'Ann Miller');
  await press('Save address');
  await press('Got it');
  await press('Reload address book');
  await press('Got it');
  // Throws if no field shows the new city, so it is a check although nothing is compared.
  screen.getByDisplayValue('Salem');
  await press('Save address');
  const sent = updateAddress.mock.calls.map(([{ expectedVersion, address }]) => [
    expectedVersion,
    address.receiver,
    address.city,
  ]);
  // The second save has the new version and city from the reload, and still the name typed before
  // it.
  expect(sent).toEqual([
    [3, 'Ann Miller', 'Boston'],
    [4, 'Ann Miller', 'Salem'],
  ]);
});
