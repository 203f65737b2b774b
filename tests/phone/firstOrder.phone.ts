/*
 * Walks one customer without a session through the sign-in, the choice of a product, the cart and
 * the payment with wallet credit. Each press waits for its button, so the order of the steps is
 * itself part of what is tested.
 */
import assert from 'node:assert/strict';

import { phoneTest } from './phoneTest';

phoneTest('a customer opens the app for the first time, signs in, orders and pays', { onboarded: false }, async (app) => {
  const { press, pressBack, fill, sees } = app;
  await press('Close Location Services');
  await press('Next');
  await fill('Email', 'demo@velmora.example');
  await press('Next');
  await press('I Fully Agree & Accept');
  await press('Next');
  await fill('Password', 'velmora2026');
  await press('Next');

  await press(/^Insulated Trail Bottle/);
  await press('Add to Cart');
  await press('Volume: 600ml');
  // Back has to close the half-finished choice of options but keep the product open, which the
  // route proves.
  await pressBack();
  assert.equal(app.route(), 'product/[slug]');
  await press('Add to Cart');
  await press('Volume: 600ml');
  await press('Color: Black');
  await press('Agree to procurement terms');
  await press('Add to Cart');
  await press('Cart, 1 items');
  await press('Checkout (1)');
  await press('I have reviewed and agree to the purchase rules');
  await press('Submit Order');
  await press('Pay now');
  await press('Use Wallet Credit');
  await press('Review payment');
  await press('Pay');
  await sees('Payment received');
  await press('View Order');
});
