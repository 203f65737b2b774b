/*
 * Checks the demo data of the checkout against the real checkout logic. The first test walks
 * through the steps in order, from loading to the refused payment, and each step builds on the
 * state that the one before has left. The others check the address book's versions and the
 * pictures of the protection services.
 */
import { createWarehouseCheckoutFixture } from '@/features/previews/checkoutFixture';
import { designParcelProtection } from '@/features/previews/parcelProtection';
import { shipmentTotal } from '@/features/shipment/checkout/charges';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { createShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { serviceImage } from '@/features/shipment/packaging/packagingTexts';

/**
 * `setImmediate` fires after the promise callbacks that are already queued, so work that `load`
 * left running can finish first.
 */
const settle = () => new Promise(setImmediate);

test('the checkout runs with the demo data until the payment, which is refused', async () => {
  // One mock stands for paying and for both ways of leaving, so the last check rules out all
  // three.
  const openPayment = jest.fn();
  const fixture = createWarehouseCheckoutFixture(String);
  const page = createShipmentCheckout({
    ...fixture,
    customerId: 'design-only',
    source: 'parcel',
    openPayment,
    leaveForShipment: openPayment,
    leave: openPayment,
  } as unknown as CheckoutSources);
  // Reads the store anew at each call; a saved state would go stale after the next step.
  const state = () => page.store.getState();
  page.open();
  await page.load();
  await settle();
  expect(state()).toMatchObject({ routeId: 'design-standard-air', selectedIds: new Set(fixture.initialSelectedIds) });
  await page.next();
  page.choose({ ...state().choice, packagingType: 'Soft Mailer', serviceCodes: ['design-bubble', 'design-pallet'] });
  await page.next();
  await page.next();
  expect(state().step).toBe(3);
  page.choose({ ...state().choice, insuranceCode: '' });
  await page.next();
  // 2673 is the freight of the standard air route. With the other two amounts the total is 4455
  // cents, or US$44.55.
  expect(shipmentTotal(state())).toEqual({ amountMinor: 2673 + 297 + 1485, currency: 'USD' });
  // The weights add up to 1800 g, the actual weight that the fixture gives its shipment.
  expect(state().draft?.customerSnapshot?.customsDeclaration).toMatchObject({
    mode: 'SYSTEM',
    currency: 'USD',
    items: [
      { quantity: 1, unitValue: '148.48', weightGrams: 450 },
      { quantity: 1, unitValue: '148.48', weightGrams: 1350 },
    ],
  });
  await page.next();
  expect(state().message?.en).toMatch('could not be confirmed for payment');
  expect(openPayment).not.toHaveBeenCalled();
});

test('the demo address book refuses a change of an old version', async () => {
  const { account } = createWarehouseCheckoutFixture(String);
  const [address] = await account.listAddresses();
  const change = { addressId: 'design-address', expectedVersion: 1, address: address! };
  // The update raises the version from 1 to 2, so sending the same change again must fail.
  expect((await account.updateAddress(change)).version).toBe(2);
  await expect(account.updateAddress(change)).rejects.toThrow('version changed');
  expect((await account.createAddress(address!)).id).toBe('design-address-2');
  await account.deleteAddress({ addressId: 'design-address', expectedVersion: 2 });
  // An array in `toMatchObject` must also match in length, so this proves that the deleted address
  // is no longer listed.
  expect(await account.listAddresses()).toMatchObject([{ id: 'design-address-2' }]);
});

test('every protection service has a picture', () => {
  // Comparing the list with an empty one makes a failure show which services lack a picture.
  expect(designParcelProtection.filter((service) => !serviceImage(service))).toEqual([]);
});
