/*
 * Runs the address book in a browser page, from the first address to an order that is sent to one.
 * `fillIn` prepares an American address and leaves the saving to the journey, while `typeAddress`
 * types a foreign one and saves it. The sandbox makes a save fail or loses its answer, and its
 * record of requests shows what the server really received.
 */
import assert from 'node:assert/strict';

import { type App, journey } from './support/app';

/**
 * The journeys count on this customer having no address at the start.
 */
const customer = { id: '2', name: 'New Customer' };

/**
 * Stops before the save, so that a journey can first spoil a field or set a fault. The state is
 * picked from a list, where 'mass' is enough to find Massachusetts.
 */
async function fillIn({ press, fill }: App) {
  await press('button', 'Add a New Address');
  await fill('Street address', ' 12 Harbour Road ');
  await fill('City', 'Boston');
  await press('button', 'State');
  await fill('Search state or province', 'mass');
  await press('button', 'Massachusetts');
  await fill('ZIP code', '02110');
  await fill('Full name', 'Ann Lee');
  await fill('Phone number', '(617) 555-0123');
}

/**
 * Counts the requests to create an address that reached the sandbox. A second attempt would show
 * here even if the list had only one address.
 */
const written = async ({ sandbox }: App) => (await sandbox.requests('POST /client/customers/me/addresses')).length;

journey('adds the first address, which becomes the default, and deletes it again', { customer }, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open('/shipping-addresses');
  await fillIn(app);
  // One digit short, so the form must refuse it before anything is saved.
  await fill('ZIP code', '2110');
  await press('button', 'Save address');
  await sees('Enter a valid ZIP code.');
  // A refused save moves the focus to the field that needs correcting.
  assert.equal(await page.evaluate(() => document.activeElement?.getAttribute('aria-label')), 'ZIP code');
  await fill('ZIP code', '02110');
  await press('button', 'Save address');
  // The state was chosen by its name, but the list writes its code.
  await sees('United States of America · MA · Boston · 02110');
  await sees('(617) 555-0123');
  await sees('Default');

  await press('button', 'Edit address Ann Lee');
  await press('button', 'Delete this address');
  await press('button', 'Delete address');
  await sees('Your next delivery starts here');
});

journey('keeps an address in the form until it is saved', { customer }, async (app) => {
  const { open, press, sees, sandbox, page } = app;
  await open('/shipping-addresses');
  await fillIn(app);
  // beside the sheet, which closes it
  await page.mouse.click(200, 10);
  // Nothing is filled in again. If closing the sheet had dropped the entries, the form would
  // refuse the save, and the fault below would never be met.
  await press('button', 'Add a New Address');
  // After a 503 the page cannot know whether the address was stored, so it has the customer reload
  // the list first. Only when the address is missing there does it ask for another save, which
  // then succeeds.
  await sandbox.fault({ request: 'POST /client/customers/me/addresses', status: 503 });
  await press('button', 'Save address');
  await sees('Address save was not confirmed. Reload the address book to check the result.');
  await press('button', 'Got it');
  await press('button', 'Reload address book');
  await sees('The address was not saved. What you entered is still here: please save it again.');
  await press('button', 'Got it');
  assert.equal(await page.getByRole('textbox', { name: 'City' }).inputValue(), 'Boston');
  await press('button', 'Save address');
  await sees('12 Harbour Road');
});

journey('saves an address once, although the answer is lost', { customer }, async (app) => {
  const { open, press, sees, sandbox } = app;
  await open('/shipping-addresses');
  await fillIn(app);
  // Here the server stores the address and only the answer is lost. The reload finds it, so the
  // customer has no reason to save again.
  await sandbox.fault({ request: 'POST /client/customers/me/addresses', cut: true });
  await press('button', 'Save address');
  await press('button', 'Got it');
  await press('button', 'Reload address book');
  await sees('12 Harbour Road');
  assert.equal(await written(app), 1);
});

/** What customers type for their country, its name in the list, and an address there. */
const WORLD = [
  ['hong kong', 'Hong Kong SAR China', 'Kowloon', '', '5123 4567'],
  ['uae', 'United Arab Emirates', 'Dubai', '', '050 123 4567'],
  ['turkey', 'Türkiye', 'Istanbul', '34000', '0501 234 56 78'],
  ['south korea', 'South Korea', 'Seoul', '04524', '02-312-3456'],
  ['czech republic', 'Czechia', 'Praha', '110 00', '601 123 456'],
  ['great britain', 'United Kingdom', 'London', 'SW1A 1AA', '07400 123456'],
  ['canada', 'Canada', 'Toronto', 'M5V 2T6', '506-234-5678'],
  ['germany', 'Germany', 'Berlin', '10115', '01512 3456789'],
  ['japan', 'Japan', 'Tokyo', '100-0001', '090-1234-5678'],
  ['australia', 'Australia', 'Sydney', '2000', '0412 345 678'],
] as const;

/**
 * Sends single key presses, so fields that search or format during typing react as they do to a
 * keyboard. `exact` keeps a name such as 'City' from matching longer ones.
 */
const type = ({ page }: App, field: string, text: string) =>
  page.getByRole('textbox', { name: field, exact: true }).pressSequentially(text);

/**
 * The receiver is named after the city, so the wait at the end can only be met by the address just
 * saved.
 */
async function typeAddress(app: App, [typed, country, city, postalCode, phone]: (typeof WORLD)[number]) {
  const { press, sees } = app;
  await press('button', 'Add a New Address');
  await press('button', 'Country / region');
  await type(app, 'Search country or region', typed);
  await press('button', country);
  await type(app, 'Street address', '1 Main Street');
  await type(app, 'City', city);
  // A place without a postal code skips this field, and the save must still be accepted.
  if (postalCode) await type(app, 'ZIP code', postalCode);
  await type(app, 'Full name', `Ann ${city}`);
  await type(app, 'Phone number', phone);
  await press('button', 'Save address');
  await sees(`Ann ${city}`);
}

journey('takes typed addresses from ten countries', { customer }, async (app) => {
  await app.open('/shipping-addresses');
  // All ten go through the same page in turn. Typing adds to what a field holds, so the form must
  // be empty again after each save.
  for (const place of WORLD) await typeAddress(app, place);
});

journey('orders to an address without a state', { customer }, async (app) => {
  const { open, press, sees, sandbox, page } = app;
  await open('/shipping-addresses');
  await typeAddress(app, WORLD[0]);
  await sandbox.seed('cart', { customerId: customer.id, count: 1 });
  await open('/checkout');
  await sees('Ann Kowloon');
  await press('checkbox', 'I have reviewed and agree to the purchase rules');
  await press('button', 'Submit Order');
  // The first attempt has to stop here, as no contact email has been entered.
  await sees('Enter a valid contact email before submitting your order.');
  await type(app, 'Email', 'ann@example.com');
  await press('button', 'Submit Order');
  await page.waitForURL(/\/orders\/\d+\?confirmed=1$/);
  const [order] = await sandbox.requests('POST /client/retail-orders');
  assert(order);
  const { shippingAddressJson } = order.body as { shippingAddressJson: string };
  // The address travels as JSON text inside the body, so it is parsed separately. Without a state,
  // the city takes the place of the region.
  assert.equal(JSON.parse(shippingAddressJson).region, 'Kowloon');
});
