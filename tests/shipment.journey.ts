/*
 * Takes two parcels from the warehouse through packaging, declaration, insurance and payment. Two
 * troubles are built in: the answer to the creation is lost, and the backend books the payment
 * late. The app has to recover the same shipment and must not offer its parcels as free in the
 * meantime.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';
import { payFreight } from './support/payment';

const customer = { id: '1', name: 'Demo Customer' };

journey(
  'ships two parcels with a declaration of the customer’s own, although the connection fails',
  { customer },
  async (app) => {
    const { open, press, fill, sees, page, sandbox } = app;
    await sandbox.seed('warehouse', { customerId: '1' });
    await open('/consolidations/new');
    await page.getByRole('checkbox', { name: /Knit cap/ }).click();
    await page.getByRole('checkbox', { name: /Camp lantern/ }).click();
    await press('button', 'Continue');

    await page.getByRole('radio', { name: /5-Layer/ }).click();
    await press('checkbox', 'Parcel Bubble Cushioning');
    await press('button', 'Next');

    await page.getByRole('button', { name: 'Select', exact: true }).first().click();
    await press('tab', 'Self declaration');
    // The numbers belong to the two chosen parcels, so both need a value.
    await fill('Unit value 1', '12.5');
    await fill('Unit value 2', '8');
    await press('button', 'Confirm Declaration');
    await sees('Confirmed');
    await press('button', 'Next');

    await press('radio', 'Ship without insurance');
    await press('button', 'Continue without insurance');
    // the shipment is created, but the answer is lost
    await sandbox.fault({ request: 'POST /client/shipping/consolidations', cut: true });
    await press('button', 'Next');
    await press('button', 'Got it');
    await press('button', 'Recover shipment');
    await sees('Shipment Breakdown');
    // The first request comes from "Next", the second from "Recover shipment". Equal bodies show
    // that the recovery repeats the request instead of building a new one.
    const created = (await sandbox.requests('POST /client/shipping/consolidations')).map(({ body }) => body);
    assert.equal(created.length, 2);
    assert.deepEqual(created[0], created[1]);

    await press('button', 'Continue to Payment');
    await page.waitForURL('**/payments/transport?*');

    // In minor units: 1,000,000 are 10,000.00 USD. The wallet has to be filled before the payment
    // below.
    await sandbox.seed('wallet-balance', { customerId: '1', currency: 'USD', balanceMinor: 1_000_000 });
    // One hour, far longer than the journey, so the booking is still open when the warehouse is
    // checked.
    await sandbox.seed('late-booking', { milliseconds: 3_600_000 });
    await payFreight(app);
    await press('button', 'View Order');
    await sees('Awaiting picking');
    // the checkout was open below the payment, and has closed
    await page.goBack();
    assert.doesNotMatch(page.url(), /consolidations/);
    // the backend hasn't booked the payment, and still offers the parcels
    await open('/warehouse');
    await sees('Already in a paid shipment');
  },
);
