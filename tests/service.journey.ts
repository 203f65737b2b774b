/*
 * Checks two support cases in which the backend's answer gets lost after a form is sent. The
 * journeys cut the answer, go on as a customer would, and expect the app to show the result
 * without a second submission. The first also counts the recorded requests.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const customer = { id: '2', name: 'Lin Demo' };

journey('asks the support in one conversation, although an answer is lost', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await open('/messages?channel=consult');
  await press('button', 'Contact Seller');
  // Has to come before the press, since it applies to the request that the press sends.
  await sandbox.fault({ request: 'POST /client/storefront/support/tickets', cut: true });
  await press('button', 'Send');
  await sees("I'd like help with: Contact Seller");
  await fill('Message', 'It is about the red mug.');
  await press('button', 'Send');
  await sees('It is about the red mug.');
  assert.equal(await page.getByText("I'd like help with: Contact Seller").count(), 1);
  // One ticket and one reply: the app found the created ticket again instead of posting it twice,
  // and the second message joined it.
  assert.equal((await sandbox.requests('POST /client/storefront/support/tickets')).length, 1);
  assert.equal((await sandbox.requests('POST /client/storefront/support/tickets/*/replies')).length, 1);
});

journey('returns a thing that arrived broken, and finds the request again', { customer }, async (app) => {
  const { open, page, press, fill, sees, sandbox } = app;
  await sandbox.seed('warehouse', { customerId: customer.id });
  await open('/after-sales');
  // an empty list offers it a second time
  await page.getByRole('button', { name: 'New request' }).first().click();
  await press('radio', 'Damaged');
  await fill('DESCRIPTION', 'The lens is cracked.');
  await sandbox.fault({ request: 'POST /client/retail-items/:id/return', cut: true });
  await press('button', 'Submit request');
  await sees('After-sales Request Detail');
  await sees('The lens is cracked.');
  await press('button', 'Back');
  // The row in the list starts with the reason in lower case, so the anchored pattern can't match
  // the "Damaged" option of the form.
  await sees(/^damaged · /);
});
