/*
 * Follows one order of a signed-in customer from the home page through cart, checkout and wallet
 * to the warehouse. The browser does what the customer does; the sandbox moves the goods, which no
 * button in the app does here. The id read after the payment connects the two.
 */
import { journey } from './support/app';
import { payFromWallet } from './support/payment';

const customer = { id: '1', name: 'Demo Customer' };

journey('a product is found, bought and paid, and arrives in the warehouse', { customer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  await open('/');
  await page
    .getByRole('button', { name: /^Insulated Trail Bottle/ })
    .first()
    .click();
  await press('button', 'Add to Cart');
  await press('radio', 'Volume: 600ml');
  await press('radio', 'Color: Black');
  await press('checkbox', 'Agree to procurement terms');
  // Limited to the dialog, because the product's page has a button of this name as well.
  await page.getByRole('dialog').getByRole('button', { name: 'Add to Cart' }).click();
  await press('button', 'Cart, 1 items');
  await press('button', 'Checkout (1)');

  await press('checkbox', 'I have reviewed and agree to the purchase rules');
  await press('button', 'Submit Order');
  await press('button', 'Pay now');
  await payFromWallet(app);
  // The id has to be read now, since the next step leaves this page.
  const item = await page.getByTestId(/^fulfillment-item-/).getAttribute('data-testid');
  await press('button', 'Back');
  await sees('Your cart is empty');

  await press('tab', 'Warehouse');
  // A locator searches again at each use, so the same one finds the card after the refresh.
  const bottle = page.getByTestId(/^warehouse-card-/).filter({ hasText: 'Insulated Trail Bottle' });
  await bottle.getByText('Order processing').waitFor();
  // The sandbox wants the bare id: "fulfillment-item-17" becomes "17".
  await sandbox.seed('move-on', { customerId: '1', id: item?.replace('fulfillment-item-', ''), state: 'AWAITING_USER_DECISION' });
  await press('button', 'Refresh');
  await bottle.getByText('7 days left').waitFor();
  await bottle.getByText('QC1').click();
  await sees('1 / 2');
});
