/*
 * Changes a seeded cart on its page while answers get lost and prices move, and ends at the
 * checkout. The number on the checkout button counts the selected pieces and shows after each step
 * whether the change arrived. Backend state is read directly only to find the option whose price
 * is then changed.
 */
import assert from 'node:assert/strict';

import type { ServerCart } from '@/core/contracts/cart';
import { type App, journey } from './support/app';

const demo = { id: '1', name: 'Demo Customer' };
const changes = 'POST /client/commerce/cart/changes';

journey('changes a full cart with a bad connection, and opens the checkout', { customer: demo }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const pressFirst = (role: 'button' | 'checkbox', name: RegExp) => page.getByRole(role, { name }).first().click();
  await sandbox.seed('cart');
  await open('/cart');
  await sees('Checkout (12)');

  // both answers are lost, and the second attempt must not add another piece
  await sandbox.fault({ request: changes, cut: true, times: 2 });
  await pressFirst('button', /^Increase Recycled Knit Cap/);
  await press('button', /^Quantity could not be updated/);
  await sees('Quantity updated.');
  // One piece more than the 12 from the start. If the repeated request were counted again, this
  // would be 14.
  await sees('Checkout (13)');

  await pressFirst('button', /^Actions for Classic Canvas Sneakers/);
  await pressFirst('button', /^Remove Classic Canvas Sneakers/);
  await sees('Item removed');
  await sees('Checkout (12)');
  await press('button', 'Undo');
  await sees('Checkout (13)');

  await press('checkbox', 'Select all items');
  await sees('Adjust unavailable items or deselect them to continue.');
  await press('checkbox', 'Select all items');
  // The first press selected everything, including what is unavailable, and the second clears it
  // all. The cap is then the only selected line.
  await sees('Checkout (0)');
  await pressFirst('checkbox', /^Select Recycled Knit Cap/);
  await sees('Checkout (4)');

  const [cap] = (await cartOf(app)).filter(({ selected }) => selected);
  assert.equal(cap?.quantity, 4);
  await sandbox.seed('changed-option', { catalogSkuId: cap.catalogSkuId, priceMinor: 4000 });
  await pressFirst('button', /^Increase Recycled Knit Cap/);
  await sees(/The price has changed\. Check it and try again\.$/);
  // The increase was refused, and the page shows the new price: 4000 appears as $44.00, a tenth
  // more. Later, 5000 becomes $55.00, and four pieces make $220.00.
  await sees('$44.00');

  await sandbox.seed('changed-option', { catalogSkuId: cap.catalogSkuId, priceMinor: 5000 });
  await press('button', 'Checkout (4)');
  await sees('Review your cart');
  await press('button', 'Review cart');
  await sees('$220.00');
  await press('button', 'Checkout (4)');
  await page.waitForURL('**/checkout');
});

/** The demo customer's cart on the backend. */
async function cartOf({ page, sandbox }: App) {
  const { accessToken } = await sandbox.signIn(demo.id, demo.name);
  const headers = { authorization: `Bearer ${accessToken}` };
  // The address is built from the open page, so a page of the app has to be loaded first.
  const answer = await page.request.get(new URL('/client/commerce/cart', page.url()).href, { headers });
  return ((await answer.json()) as { data: ServerCart }).data.lines;
}
