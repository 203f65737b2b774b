/*
 * Plays two unlucky courses through the pages of the app, as the same new customer. Scenarios put
 * the backend into a state or let time pass, and the customer then reacts with the messages and
 * buttons on the page. The order matters: a message or button exists only after the scenario
 * before it has run.
 */
import { journey } from './support/app';

const newcomer = { id: '2', name: 'Lin Demo' };

journey(
  'a damaged item is refused, another is returned, and a third is received, all from messages and buttons',
  { customer: newcomer },
  async ({ open, press, sees, page, sandbox }) => {
    // The input is spread last, so a scenario could also be given another customer.
    const seed = (scenario: string, input = {}) => sandbox.seed(scenario, { customerId: '2', ...input });
    const openMessage = async (text: string | RegExp) => {
      await open('/account');
      await page.getByRole('button', { name: /^Messages/ }).click();
      // Several messages can match the text, and the first one is opened.
      await page.getByRole('link', { name: text }).first().click();
    };
    await seed('new-customer');
    await seed('warehouse');

    await openMessage('There is a problem with Ceramic Pour Over Set');
    await press('radio', 'Request a full refund');
    await press('button', 'Confirm selection');
    await sees('Your selection: Request a full refund');
    await sees('Preference recorded · team follow-up');
    // The customer's choice is merely recorded at first. This step carries it out, and the message
    // opened next is its result.
    await seed('move-on');
    await openMessage('We send Ceramic Pour Over Set back to the seller');
    await sees(/^Ceramic Pour Over Set/);

    await open('/warehouse');
    await page.getByRole('button', { name: /^Manage item Heavyweight Boxy Tee/ }).click();
    await press('button', 'Decide later / other options');
    const tee = page.getByRole('group', { name: /^Heavyweight Boxy Tee/ });
    await tee.getByRole('button', { name: 'Return to wallet' }).click();
    await tee.getByText('Returning', { exact: true }).waitFor();

    const { delivered } = (await seed('orders')) as { delivered: string };
    await open(`/orders/${delivered}`);
    await press('button', 'Confirm receipt / other options');
    await press('button', 'Confirm receipt');
    await sees('The cloud warehouse instruction has been saved.');
  },
);

journey(
  'a shipment whose item was stored too long can’t be paid, says so, and is cancelled',
  { customer: newcomer },
  async ({ open, press, sees, page, sandbox }) => {
    await sandbox.seed('new-customer', { customerId: '2' });
    await sandbox.seed('shipments', { customerId: '2' });
    // The days have to pass after the shipment was created. It then still offers its payment,
    // although its item has been stored for too long.
    await sandbox.seed('days-pass', { days: 185 });
    await open('/parcels?status=consolidation');
    await page.getByText('Pay', { exact: true }).click();
    await press('radio', /^Use Wallet Credit/);
    await press('button', /^Pay USD/);
    await sees(/^Some items of this shipment can’t be shipped any more\. You have paid nothing\./);
    await press('button', 'Back');
    await press('button', /^Cancel /);
    await press('button', 'Confirm');
    // Waits until the button is gone, because the cancellation takes effect some time after the
    // press.
    await page.getByText('Pay', { exact: true }).waitFor({ state: 'detached' });
  },
);
