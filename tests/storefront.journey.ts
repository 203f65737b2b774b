/*
 * Buys the same tee under different conditions: as a guest who signs in halfway, while price and
 * stock change, and with a lost connection. A last journey checks the scroll position of the feed.
 * What counts as bought is read from the backend's cart with a separate sign-in, so a message on
 * the screen alone doesn't pass.
 */
import assert from 'node:assert/strict';

import type { ServerCart } from '@/core/contracts/cart';
import { type App, journey } from './support/app';

const demo = { id: '1', name: 'Demo Customer' };

/** The backend's id of the tee in size M and the first colour. */
const catalogSkuId = '6121';

journey('a guest finds a product, signs in and has it in the cart', {}, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open('/');
  await press('tab', 'Trending');
  await press('tab', 'Top 100');
  await openOptions(app);
  await press('radio', 'Size: M');
  await press('radio', 'Color: As shown');
  // Raises the quantity from 1 to 2, which has to survive the sign-in.
  await press('button', 'Increase quantity');
  await press('button', 'Sign in to add');
  await fill('Email', 'demo@velmora.example');
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
  await fill('Password', 'velmora2026');
  await press('button', 'Next');

  // Size, colour and quantity aren't chosen again: the cart below has to show the choice from
  // before the sign-in.
  await openOptions(app);
  await press('button', 'Edit note to seller');
  await fill('Order note', 'No plastic, please');
  await press('button', 'Save');
  await press('checkbox', 'Agree to procurement terms');
  await press('button', 'Add to Cart');
  await sees('Added to cart');
  await page.getByRole('tab', { name: 'Cart' }).getByText('2').waitFor();
  // The whole list is compared, so an extra line would fail as well as a wrong one.
  assert.deepEqual(await boughtBy(app), [{ catalogSkuId, quantity: 2, note: 'No plastic, please' }]);
});

journey('shows what has changed before the customer buys', { customer: demo }, async (app) => {
  const { open, press, sees, sandbox } = app;
  await open('/');
  await openOptions(app);
  await press('radio', 'Size: M');
  await press('radio', 'Color: As shown');
  await press('button', 'Increase quantity');
  await press('checkbox', 'Agree to procurement terms');

  // Comes after the options were opened, so the customer still sees the old price when pressing
  // the button.
  await sandbox.seed('changed-option', { catalogSkuId, priceMinor: 4000 });
  await press('button', 'Add to Cart');
  await sees('Price updated');
  // The sandbox gets 4000 in minor units, and the shop shows it as $44.00.
  await sees('$44.00');
  await press('button', 'Next');
  // Two pieces are chosen, but one is left.
  await sandbox.seed('changed-option', { catalogSkuId, stockQuantity: 1 });
  await press('button', 'Add to Cart');
  await sees('Stock updated');
  // Both presses have just shown a notice; nothing may be in the cart until the customer presses
  // again.
  assert.deepEqual(await boughtBy(app), []);

  await press('button', 'Next');
  await press('button', 'Add to Cart');
  await sees('Added to cart');
  // The quantity has been lowered from 2 to the single piece in stock.
  assert.deepEqual(await boughtBy(app), [{ catalogSkuId, quantity: 1, note: '' }]);
});

journey(
  'with a bad connection and repeated presses, buys one piece, and only after the terms are accepted',
  { customer: demo },
  async (app) => {
    const { open, press, sees, page, sandbox } = app;
    await open('/');
    await openOptions(app);
    await press('radio', 'Size: M');
    await press('radio', 'Color: As shown');
    // The size and colour are chosen, so what still disables the button is the missing consent.
    await page.getByRole('button', { name: 'Add to Cart', disabled: true }).waitFor();
    await press('checkbox', 'Agree to procurement terms');

    // the cart takes the line, but the answer is lost twice
    await sandbox.fault({ request: 'POST /client/commerce/cart/changes', cut: true, times: 2 });
    // The second click comes while the first may still be running, and must not add a piece.
    await page.getByRole('button', { name: 'Add to Cart' }).dblclick();
    await sees('Could not connect. Please try again.');
    await press('button', 'Add to Cart');
    await sees('Added to cart');
    // The backend took the change before its answer was lost, yet all attempts together count as
    // one piece.
    assert.deepEqual(await boughtBy(app), [{ catalogSkuId, quantity: 1, note: '' }]);
  },
);

journey('the shop keeps its scroll position', {}, async ({ open, sees, page }) => {
  await open('/');
  await sees('Recommendation');
  const feed = page.getByTestId('home-product-feed');
  await feed.hover();
  // Ten moves of 500 pixels are up to 5000, well past the 3000 that are checked below.
  for (let step = 0; step < 10; step++) await page.mouse.wheel(0, 500);
  // Runs inside the page, so it can't use variables of this file.
  const isDeep = () => document.querySelector('[data-testid=home-product-feed]')!.scrollTop > 3000;
  await page.waitForFunction(isDeep);
  // any product at this position
  await page.mouse.click(100, 500);
  // Going back before the product has opened would leave the shop instead of returning to it.
  await feed.waitFor({ state: 'hidden' });
  await page.goBack();
  await page.waitForFunction(isDeep);
});

/** The shop shows this button in several places. */
const openOptions = ({ page }: App) =>
  page.getByRole('button', { name: 'Choose options for Heavyweight Boxy Tee' }).first().click();

/** The lines in the demo customer's cart on the backend. */
async function boughtBy({ page, sandbox }: App) {
  // A session of its own, independent of the one in the browser, so it also works while the app is
  // signed out.
  const { accessToken } = await sandbox.signIn(demo.id, demo.name);
  const headers = { authorization: `Bearer ${accessToken}` };
  // The path is resolved against the current page, so the request goes to the same origin as the
  // app.
  const answer = await page.request.get(new URL('/client/commerce/cart', page.url()).href, { headers });
  const { data } = (await answer.json()) as { data: ServerCart };
  // Keeps the three fields that the journeys compare; the others would break an exact comparison.
  return data.lines.map(({ catalogSkuId, quantity, note }) => ({ catalogSkuId, quantity, note }));
}
