/*
 * Takes a customer through the warehouse pages with seeded goods. The first journey looks at an
 * item's photos and note, confirms the item and ships it with a second one, while faults interrupt
 * the confirmation and the loading. What the customer has done must survive both faults. The
 * second journey leaves a search without results behind and checks that a stage opened from "Me"
 * is not narrowed by it.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const newcomer = { id: '2', name: 'Lin Demo' };

journey('confirms an item after its inspection, and ships it together with another one', { customer: newcomer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const card = (title: string) => page.getByTestId(/^warehouse-card-/).filter({ hasText: title });
  // Several cards can have a button of the same name, so the search for it is limited to the card
  // with this title.
  const pressOn = (title: string, entry: string | RegExp) => card(title).getByRole('button', { name: entry }).first().click();
  await sandbox.seed('new-customer', { customerId: '2' });
  await sandbox.seed('warehouse', { customerId: '2' });
  await open('/warehouse');

  await pressOn('Pocket Camera', /QC photos 1$/);
  await sees('1 / 4');
  await press('button', 'Viewer item 4 Video');
  await press('button', 'Play video');
  await press('button', 'Pause video');
  await page.keyboard.press('Escape');
  await pressOn('Pocket Camera', /Order note$/);
  await sees('Please leave the film door closed.');
  await press('button', 'Done');

  await pressOn('Boxy Tee', /^Manage item/);
  await page.getByRole('checkbox', { name: /^I have reviewed/ }).click();
  // the item is confirmed, but the answer is lost
  await sandbox.fault({ request: 'POST /client/retail-items/:id/consolidation', cut: true });
  await press('button', 'Confirm and prepare shipment');
  const confirmed = 'Intake confirmed. Select the item to submit a parcel.';
  await sees(confirmed);
  // it would be read as the answer to anything that the customer does next
  await pressOn('Boxy Tee', /Order note$/);
  await press('button', 'Done');
  // count() does not wait, so the message has to be gone by the time the note is closed.
  assert.equal(await page.getByText(confirmed).count(), 0);

  await card('Boxy Tee').getByRole('checkbox').click();
  await sees('0.34 kg');
  // The first item weighs 0.34 kg, and this brings the sum to 0.76 kg, so the other one adds 0.42
  // kg. Both have to arrive in the address checked at the end.
  await page.getByRole('checkbox', { name: 'All (1)' }).click();
  await sees('0.76 kg');

  // without a connection, the goods and the selection stay
  await sandbox.fault({ request: 'GET /client/*', status: 503, times: 99 });
  await press('button', 'Ship');
  await sees('Could not check your items. Your selection is kept. Please try again.');
  await press('button', 'Refresh');
  await sees('Some warehouse records could not be loaded.');
  // The fault would answer up to 99 reads, enough to cover the refresh and any repeated attempts.
  // It has to be lifted before the goods can be checked again.
  await sandbox.clearFaults();
  await press('button', 'Ship');
  await page.waitForURL('**/consolidations/new?*');
  const asked = new URL(page.url()).searchParams;
  assert.equal(asked.get('source'), 'retail');
  // The selection travels as JSON in the address, and its length shows that neither item was lost
  // in the failed attempt.
  assert.equal(JSON.parse(asked.get('items') ?? '').length, 2);
});

journey('a stage that "Me" opens has all its items, also after a search', { customer: newcomer }, async (app) => {
  const { open, press, fill, page, sandbox } = app;
  await sandbox.seed('new-customer', { customerId: '2' });
  await sandbox.seed('warehouse', { customerId: '2' });
  await open('/warehouse');
  await press('button', 'Search warehouse');
  await fill('Product or color', 'no such thing');
  await press('button', 'Search');
  // The list must be seen empty before the tab changes. Otherwise a card left from before the
  // search could satisfy the last wait.
  await page
    .getByTestId(/^warehouse-card-/)
    .first()
    .waitFor({ state: 'hidden' });
  await press('tab', 'Me');
  await page.getByRole('button', { name: /^Quality Control/ }).click();
  await page
    .getByTestId(/^warehouse-card-/)
    .first()
    .waitFor();
});
