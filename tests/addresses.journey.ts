import assert from 'node:assert/strict';

import { type App, journey } from './support/app';

const customer = { id: '2', name: 'New Customer' };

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

const written = async ({ sandbox }: App) => (await sandbox.requests('POST /client/customers/me/addresses')).length;

journey('adds the first address, which becomes the default, and deletes it again', { customer }, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open('/shipping-addresses');
  await fillIn(app);
  await fill('ZIP code', '2110');
  await press('button', 'Save address');
  await sees('Enter a valid ZIP code.');
  assert.equal(await page.evaluate(() => document.activeElement?.getAttribute('aria-label')), 'ZIP code');
  await fill('ZIP code', '02110');
  await press('button', 'Save address');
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
  await sandbox.fault({ request: 'POST /client/customers/me/addresses', cut: true });
  await press('button', 'Save address');
  await press('button', 'Got it');
  await press('button', 'Reload address book');
  await sees('12 Harbour Road');
  assert.equal(await written(app), 1);
});
