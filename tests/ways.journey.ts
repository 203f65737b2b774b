/*
 * Checks which pages lie behind the current one after a customer has gone round in links, moved
 * between a receipt and the order list, or signed in on the way. wayBack() walks the browser
 * history to Home and returns the paths it met, so a page opened twice would show up as an extra
 * entry. Because it really goes back, the steps after it start from Home.
 */
import assert from 'node:assert/strict';

import { type App, journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

const pathOf = (url: string) => new URL(url).pathname;

/** The pages that a customer sees on the way back, until Home. */
async function wayBack({ page }: App): Promise<string[]> {
  const paths = [];
  for (let path = pathOf(page.url()); path !== '/'; path = pathOf(page.url())) {
    paths.push(path);
    await page.goBack();
    // The address can change after goBack() has returned, so the next path is read only once it
    // differs. Two neighbouring entries with the same path would make this wait time out.
    await page.waitForURL((url) => pathOf(url.href) !== path);
  }
  return paths;
}

journey('links that lead in a circle open no page twice', { customer }, async (app) => {
  const { open, press, page, sandbox } = app;
  // Matches that are not visible are left out first, so that first() cannot pick a button the
  // customer does not see.
  const pressFirst = (name: RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first().click();
  await sandbox.seed('cart');
  await open('/');
  await press('tab', 'Cart');
  for (let round = 0; round < 3; round++) {
    await pressFirst(/^Open Modular Desk Organizer/);
    await pressFirst(/^Cart, /);
    await page.waitForURL('**/cart');
  }
  // Three rounds between cart and product leave one entry above Home.
  assert.deepEqual(await wayBack(app), ['/cart']);

  await pressFirst(/^Modular Desk Organizer/);
  for (let round = 0; round < 3; round++) {
    await press('button', 'Enter Store');
    await pressFirst(/^Modular Desk Organizer/);
    await page.waitForURL('**/product/*');
  }
  // The store was entered three times as well, but only the product may remain.
  assert.deepEqual(await wayBack(app), ['/product/item-5009']);
});

journey('a receipt and the list of orders open each other, and neither is open twice', { customer }, async (app) => {
  const { open, press, page, sandbox } = app;
  const { unpaid } = (await sandbox.seed('orders', { customerId: '1' })) as { unpaid: string };
  // The journey starts at the receipt, not at Home, yet two presses of Back have to be enough at
  // the end: one to the list and one to Home.
  await open(`/orders/${unpaid}?confirmed=1`);
  for (let round = 0; round < 3; round++) {
    await press('button', 'My orders');
    await press('button', 'View order');
    await page.getByRole('button', { name: 'Pay now' }).waitFor();
  }
  // a link has opened this order, and it belongs to the list
  await press('button', 'Back');
  await page.waitForURL('**/orders');
  await press('button', 'Back');
  await page.waitForURL('**/');
});

journey('a guest who is asked to sign in keeps Home and the product below', {}, async (app) => {
  const { open, press, fill, page, sees } = app;
  await open('/');
  await sees('Product Highlights');
  const product = page.getByRole('button', { name: /^Stackable Storage Crates/ }).last();
  await product.scrollIntoViewIfNeeded();
  // The box is measured from the visible part of the page, so an equal box later means that Home
  // has also kept its scroll position.
  const place = await product.boundingBox();
  await press('tab', 'Cart');
  await press('button', 'Close sign-in');
  assert.deepEqual(await product.boundingBox(), place);

  await product.click();
  await page.getByRole('button', { name: /^Cart/ }).click();
  await fill('Email', 'demo@velmora.example');
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
  await fill('Password', 'velmora2026');
  await press('button', 'Next');
  await page.waitForURL('**/cart');
  // None of the sign-in steps may appear here. The walk also returns to Home, where the product is
  // measured once more.
  assert.deepEqual(await wayBack(app), ['/cart', '/product/item-5011']);
  assert.deepEqual(await product.boundingBox(), place);
});
