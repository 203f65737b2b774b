/*
 * Runs the forwarding repository against a scripted client that answers by method and path and
 * records what was sent. The tests cover page limits, the reading of parcels, and the warehouse
 * address, which is accepted only when complete. Where a test needs several answers, it takes them
 * from a list, so its calls must come in the same order.
 */
import { envelope, pageOf, type Script, scriptedClient } from '@/backend/client/scripted';
import { createForwardingRepository } from '@/backend/repositories/forwarding';

const preAlerts = '/client/shipping/forwarding/pre-alerts';
const preAlert = { id: 7, preAlertNo: 'FW-1', trackingNo: 'SF123456' };
const over = (script: Script) => {
  const { client, sent } = scriptedClient(script);
  return { forwarding: createForwardingRepository(client), sent };
};

test.each([
  [0, 20],
  [1.5, 20],
  [1, 0],
  [1, 101],
])('refuses to request page %d of %d', async (page, size) => {
  const { forwarding, sent } = over({});
  await expect(forwarding.listPage({ page, size })).rejects.toThrow('INVALID_FORWARDING_PAGE');
  expect(sent).toEqual([]);
});

test('a page has the total, and each parcel has its numbers', async () => {
  // The second answer is a bare list without a total. The third is a page whose row lacks both
  // required numbers.
  const answers = [pageOf([preAlert], 101), [preAlert], pageOf([{ id: 8 }])];
  const { forwarding } = over({ [`GET ${preAlerts}`]: () => answers.shift() });
  const page = () => forwarding.listPage({ page: 2, size: 100 });
  expect(await page()).toMatchObject({ items: [{ ...preAlert, id: '7' }], page: 2, size: 100, total: 101 });
  await expect(page()).rejects.toMatchObject({ details: { reason: 'missing-or-invalid-page-total' } });
  await expect(page()).rejects.toMatchObject({ details: { resource: 'forwarding.preAlert' } });
});

test('refuses an incomplete warehouse address', async () => {
  const texts = {
    recipient: 'A',
    phone: '1',
    postalCode: '2',
    line1: 'B',
    city: 'C',
    region: 'D',
    country: 'E',
    fullAddress: 'F',
  };
  // A field with only a blank counts as missing, and null as no address; both lead to the same
  // refusal.
  const answers = [{ ...texts, note: 'Gate 3' }, { ...texts, line1: ' ' }, null];
  const { forwarding } = over({ 'GET /client/shipping/forwarding/warehouse-address': () => envelope(answers.shift()) });
  expect(await forwarding.getWarehouseAddress()).toEqual({ ...texts, note: 'Gate 3' });
  const refusal = { details: { resource: 'forwarding.warehouseAddress' } };
  await expect(forwarding.getWarehouseAddress()).rejects.toMatchObject(refusal);
  await expect(forwarding.getWarehouseAddress()).rejects.toMatchObject(refusal);
});
