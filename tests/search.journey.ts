/*
 * Leads a browser through the product search and back again. The first journey searches by words,
 * then by a pasted link, and buys on the way; the second checks the browser history between
 * results, a product and a new search. Both work on what is visible on the page, and each step
 * waits for the state that the previous one leaves.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

journey('finds a product by words and by its link, and adds it to the cart', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await open('/search');
  // The extra spaces are part of the case: "  tea   cup " has to become "tea cup" in the button
  // below.
  await fill('Search products or paste a link', '  tea   cup ');
  await press('button', 'Search tea cup');
  await press('button', 'Choose options for Aroma Cup Set, Tall Cup for the Scent and Low Cup for the Tea, on a Wooden Tray');
  await press('radio', 'Pack: 2 pieces');
  await press('button', 'Add to cart');
  await press('button', 'Added to cart · Done');

  // back leads to an empty field, which now offers the last search
  await page.keyboard.press('Escape');
  // Without exact, a longer name that contains these words would match too.
  await page.getByRole('button', { name: 'Search tea cup', exact: true }).waitFor();

  await fill('Search products or paste a link', 'https://item.taobao.com/item.htm?id=68001260');
  // Has to be set before the submit, so that this request meets it and the retry gets through.
  await sandbox.fault({ request: 'POST /public/catalog/link-search', status: 503 });
  await press('button', 'Submit search');
  await sees('Couldn’t load products. Please try again.');
  await press('button', 'Try again');
  await page.getByRole('button', { name: /^Choose options for/ }).click();
  await sees('Choose an option');
});

journey('a search from a product begins with an empty field, and back leads to the old results', { customer }, async (app) => {
  const { open, press, page } = app;
  const field = page.getByTestId('search-input').filter({ visible: true });
  // Compares path and query together, so "/search" doesn't match "/search?q=keyboard".
  const isAt = (path: string) => page.waitForURL((url) => url.pathname + url.search === path);
  await open('/search');
  await field.fill('keyboard');
  await press('button', 'Submit search');
  await page
    .getByRole('button', { name: /^Compact Mechanical Keyboard/ })
    .first()
    .click();
  await page.waitForURL('**/product/*');
  const product = new URL(page.url()).pathname;
  await press('button', 'Search products');
  await isAt('/search');
  assert.equal(await field.inputValue(), '');
  await page.goBack();
  await isAt(product);
  await page.goBack();
  await isAt('/search?q=keyboard');
});
