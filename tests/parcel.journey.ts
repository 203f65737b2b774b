/*
 * Plays two visits to the warehouse while answers get lost. The first asks about a dented item,
 * accepts it and prepares its shipment; the second stores one item, returns another and ships the
 * first. Each ends at the form for a new consolidation, whose address shows where the items came
 * from. Faults are set right before the step that they should hit.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const demo = { id: '1', name: 'Demo Customer' };

journey(
  'what arrived dented is questioned, accepted and shipped, although an answer is lost',
  { customer: demo },
  async ({ open, press, fill, sees, page, sandbox }) => {
    await sandbox.seed('warehouse');
    await open('/warehouse');
    // there can be an older one below it
    const question = page.getByText('QC issue · Your confirmation is needed').first();
    await question.click();
    await sees('One corner of the box is dented. The item looks fine.');
    await press('button', 'View inspection photo');
    await press('button', 'Close image viewer');

    // the message is stored, but its answer is lost: it must not be sent again
    await sandbox.fault({ request: 'POST /client/warehouse/qc-tasks/:id/review', cut: true });
    await fill('Message the team', 'Is the cup whole?');
    await press('button', 'Send message');
    // The page can't know by itself that the message arrived, so it is asked to load the state
    // again.
    await press('button', 'Refresh status');
    // This reply appears only if the question was stored in spite of the lost answer.
    await sees('We took everything out and checked all sides. Only the box has a dent. The item is fine.');
    // The empty field shows that the page recognised its message as sent. With the text still
    // there, the customer would send it again.
    assert.equal(await page.getByRole('textbox', { name: 'Message the team' }).inputValue(), '');

    // a small phone, where the next step is below the screen
    await page.setViewportSize({ width: 360, height: 640 });
    await press('radio', 'Accept item');
    await press('button', 'Confirm selection');
    await sees('Your selection: Accept item');
    await sees('Defect accepted · QC hold released');

    const next = page.getByRole('button', { name: 'Confirm warehouse intake' });
    // The page itself has to scroll to the next step. This waits until the button's lower edge is
    // within the window, and must come before the press, because a click scrolls to its target and
    // would hide a failure.
    await page.waitForFunction((button) => button!.getBoundingClientRect().bottom < innerHeight, await next.elementHandle());
    await press('button', 'Confirm warehouse intake');
    await press('checkbox', 'I have reviewed the item and inspection results');
    await press('button', 'Confirm and prepare shipment');
    await press('button', 'Ship this item');
    await page.waitForURL(/consolidations\/new\?source=parcel&items=/);
  },
);

journey(
  'one thing is stored for a single month, another goes back, and the rest is shipped',
  { customer: demo },
  async ({ open, press, sees, page, sandbox }) => {
    await sandbox.seed('orders');
    // the list draws only visible rows, so make the window high
    await page.setViewportSize({ width: 402, height: 4000 });
    await open('/warehouse/manage');
    const card = (text: string) => page.getByRole('group', { name: text });
    // Several items offer the same buttons, so each press is limited to the card of one item.
    const pressOn = (item: string, button: string) => card(item).getByRole('button', { name: button }).click();

    // The card must be there before the faults are set, or they would hit the first load of the
    // page.
    await card('Utility Crossbody Bag').waitFor();

    // it is paid, but the answers and the next reads are lost: the page finds out by itself
    await sandbox.fault({ request: 'POST /client/retail-items/:id/storage', cut: true, times: 2 });
    await sandbox.fault({ request: 'GET /client/retail-items', status: 503, times: 9 });
    await pressOn('Utility Crossbody Bag', 'Legacy storage for 30 days');
    // Two lost answers and failing reads leave the page without any proof of payment, so it must
    // say so and not claim a failure.
    await sees('We could not confirm your payment for storage. Tap again in a minute or two: you won’t pay twice.');
    // From here on reads succeed again, and the page has to notice the stored payment without
    // another tap.
    await sandbox.clearFaults();
    await sees('The cloud warehouse instruction has been saved.');
    // One period, although the request may have reached the backend more than once.
    await card('Utility Crossbody Bag').getByText('Historical paid periods: 1').waitFor();

    await pressOn('Recycled Knit Cap', 'Return to wallet');
    await card('Recycled Knit Cap').getByText('Returning', { exact: true }).waitFor();

    // The stored item can be shipped only after its storage is ended, which this button does in
    // the same step.
    await pressOn('Utility Crossbody Bag', 'End storage and ship');
    await press('button', 'Create consolidation and calculate freight');
    await page.waitForURL(/consolidations\/new\?source=retail&items=/);
  },
);
