/*
 * Takes a customer from a seeded cart through the checkout to a placed order, and through what can
 * go wrong on the way: a missing address, a lost answer, a sold-out item and a cart that doesn't
 * load. The scenario fills the cart before the page opens, and faults are set right before the
 * request they are meant for. Whether an order exists, and how often, is read from the backend and
 * not from the page.
 */
import assert from 'node:assert/strict';

import { type App, journey } from './support/app';

const customer = { id: '2', name: 'New Customer' };
const sneakers = 'Classic Canvas Sneakers, Low-Top Lace-Up Casual Shoes for Men and Women, Soft Rubber Sole';

type Order = { id: string; status: string; couponCode: string | null };

/** Reads the customer's orders from the backend. */
async function ask<T>({ page, sandbox }: App, path = ''): Promise<T> {
  // Signs in for a token of its own, apart from the session in the page.
  const { accessToken } = await sandbox.signIn(customer.id, customer.name);
  const headers = { authorization: `Bearer ${accessToken}` };
  // The address is resolved against the open page, so the app has to be loaded before orders can
  // be read.
  return (await page.request.get(new URL(`/client/retail-orders${path}`, page.url()).href, { headers })).json();
}

const ordersOf = async (app: App) => (await ask<{ rows: Order[] }>(app)).rows;

async function enterAddress({ press, fill, page }: App) {
  await fill('Recipient', 'Ann Lee');
  await fill('Address line', '12 Harbour Road');
  await fill('City', 'Boston');
  // The country comes first on purpose. With the United States entered, the state is picked from a
  // list behind a button, while without a country it is a text field, as a later journey uses it.
  await page.getByRole('textbox', { name: 'Country' }).pressSequentially('United States');
  await press('button', 'State / Province');
  await fill('Search state or province', 'mass');
  await press('button', 'Massachusetts');
  await fill('Postal code', '02110');
  await fill('Phone', '(617) 555-0123');
  await fill('Email', 'ann@example.com');
}

journey('orders with services, a note with a photo, and a coupon', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await sandbox.seed('cart', { customerId: customer.id, count: 1 });
  await open('/checkout');

  await press('button', `View services for ${sneakers}`);
  await press('button', 'Increase Detail Close-Up Photos quantity');
  // This service needs instructions, so the first confirmation asks for them instead of finishing.
  // It has to be pressed again once they are filled in.
  await press('checkbox', 'Repackaging');
  await press('button', 'Confirm service');
  await sees(/^Add your repackaging instructions/);
  await fill('Service instructions', 'Keep the shoebox');
  await press('button', 'Confirm service');
  await press('button', 'Confirm');
  await sees('Selected Services');

  await press('button', `Edit note for ${sneakers}`);
  await fill('Product note', 'The left one is for me, too');
  // Listening has to start before the press. The chooser could otherwise open unnoticed, and the
  // wait would never end in success.
  const chooser = page.waitForEvent('filechooser');
  await press('button', 'Add photos');
  await (await chooser).setFiles('assets/products/classic-canvas-sneakers.jpg');
  await sees('Reference photo');
  await press('button', 'Confirm');
  await sees('Note saved.');

  await press('button', 'Coupon');
  await press('button', 'Select VELMORA10');
  await press('button', 'Apply');
  await sees('-$10.89');

  await press('checkbox', 'I have reviewed and agree to the purchase rules');
  // Submitting without an address is possible, but it leads to the form instead of an order.
  await press('button', 'Submit Order');
  await sees('Complete every delivery address field before payment.');
  // the first wrong field gets the focus a moment later, and would take the text of another one
  await page.getByRole('textbox', { name: 'Recipient' }).and(page.locator(':focus')).waitFor();
  await enterAddress(app);
  // The purchase rules stay accepted after the refused attempt, so they aren't ticked again.
  await press('button', 'Submit Order');
  await page.waitForURL(/\/orders\/\d+\?confirmed=1$/);

  // Exactly one order may exist, although the button was pressed twice.
  const [order, ...others] = await ordersOf(app);
  assert(order && others.length === 0, 'There is not one order');
  assert(page.url().includes(`/orders/${order.id}?`));
  assert.deepEqual([order.status, order.couponCode], ['UNPAID', 'VELMORA10']);
  const { data } = await ask<{ data: { note: string; mediaIds: string[] }[] }>(app, `/${order.id}/instructions`);
  assert.equal(data[0]?.note, 'The left one is for me, too');
  assert.equal(data[0].mediaIds.length, 1);
});

journey(
  'finds an order again if its answer was lost, although its coupon is used and its item sold out by then',
  { customer },
  async (app) => {
    const { open, press, sees, page, sandbox } = app;
    // Needed twice, because reloading the page forgets the consent.
    const accept = () => press('checkbox', 'I have reviewed and agree to the purchase rules');
    await sandbox.seed('cart', { customerId: customer.id, count: 2 });
    await open('/checkout');
    await press('button', 'Coupon');
    await press('button', 'Select VELMORA10');
    await press('button', 'Apply');
    await press('button', 'Change');
    await enterAddress(app);
    await accept();
    // Only the answer is cut: the order itself is placed, which the page can't know. Submitting
    // again therefore has to find it instead of creating another.
    await sandbox.fault({ request: 'POST /client/retail-orders', cut: true });
    await press('button', 'Submit Order');
    await sees('This order is not confirmed yet. Submit it again in a minute or two: it won’t be placed twice.');
    // The second attempt now fails while reading the cart. This must not make the app forget the
    // order that is still unconfirmed.
    await sandbox.fault({ request: 'GET /client/commerce/cart', cut: true, times: 9 });
    await press('button', 'Submit Order');
    await sees('Could not connect. Please try again.');
    await sandbox.clearFaults();

    // the order has taken the last pieces
    await sandbox.seed('changed-option', { catalogSkuId: '6001', stockQuantity: 0 });
    // What the page held in memory is gone after this, so the pending order has to be recognised
    // by something that outlasts the page.
    await page.reload();
    await accept();
    await press('button', 'Submit Order');
    await page.waitForURL(/\/orders\/\d+\?confirmed=1$/);
    // Three submissions, one order. The address was saved once too, so the repeated attempts used
    // the stored one.
    assert.equal((await ordersOf(app)).length, 1);
    assert.equal((await sandbox.requests('POST /client/customers/me/addresses')).length, 1);
  },
);

journey(
  'keeps a typed address on the way back to the cart, with the state that was typed before the country',
  { customer },
  async (app) => {
    const { open, press, sees, page, sandbox } = app;
    const field = (name: string) => page.getByRole('textbox', { name, exact: true });
    await sandbox.seed('cart', { customerId: customer.id, count: 1 });
    await open('/cart');
    await press('button', 'Checkout (1)');
    await press('button', 'Change');
    await field('City').pressSequentially('Toronto');
    // Typed before the country, so this is still free text. It must survive when the country is
    // added and when the customer goes back to the cart.
    await field('State / Province').pressSequentially('Ontario');
    await field('Country').pressSequentially('Canada');
    // More than one button can be called Back, and the last one is meant.
    await page.getByRole('button', { name: 'Back', exact: true }).last().click();
    await press('button', 'Checkout (1)');
    await sees('Toronto, Ontario, Canada');
  },
);

journey('says after a refusal what has changed, and can then place the order', { customer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  await sandbox.seed('cart', { customerId: customer.id, count: 2 });
  await open('/cart');
  await press('button', 'Checkout (3)');
  await press('button', 'Change');
  await enterAddress(app);
  await press('checkbox', 'I have reviewed and agree to the purchase rules');
  // Sold out only after the checkout has loaded and the address is complete, so it is the
  // submission that has to notice.
  await sandbox.seed('changed-option', { catalogSkuId: '6001', stockQuantity: 0 });
  await press('button', 'Submit Order');
  await sees('“Classic Canvas Sneakers” is sold out. Nothing was ordered.');
  // isDisabled looks once and doesn't wait, so it has to follow the message above, which shows
  // that the refusal has arrived.
  assert(await page.getByRole('button', { name: 'Submit Order' }).isDisabled());
  await press('button', 'Return to cart');
  // Deselects the sneakers, which takes the button from 3 pieces to 2. The address isn't entered
  // again afterwards, but the rules have to be accepted anew.
  await press('checkbox', /^Select Classic Canvas Sneakers/);
  await press('button', 'Checkout (2)');
  await press('checkbox', 'I have reviewed and agree to the purchase rules');
  await press('button', 'Submit Order');
  await page.waitForURL(/\/orders\/\d+\?confirmed=1$/);
});

journey('offers to load the cart again after a failure', { customer }, async (app) => {
  const { open, press, sees, sandbox } = app;
  await sandbox.seed('cart', { customerId: customer.id, count: 1 });
  // So many failures outlast repeated requests by the app itself. They end with clearFaults, after
  // which the button can succeed.
  await sandbox.fault({ request: 'GET /client/commerce/cart', status: 503, times: 1000 });
  await open('/checkout');
  await sees('Could not load your cart');
  await sandbox.clearFaults();
  await press('button', 'Try again');
  await sees(sneakers);
});
