/*
 * Follows shipments from the sandbox through freight payment, cancellation and the choice of a
 * route. The seeded scene returns the ids of its shipments by name, and the journeys open them
 * directly.
 */
import { journey } from './support/app';
import { payFreight } from './support/payment';

const customer = { id: '1', name: 'Demo Customer' };

journey('pays the rest for a heavier parcel, and cancels another one although the answer is lost', { customer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  const parcels = (await sandbox.seed('shipments')) as Record<string, string>;
  await sandbox.seed('wallet');
  await open(`/parcels/${parcels.heavier}`);
  await sees('Additional payment required');
  await press('button', 'Pay additional freight');
  await payFreight(app);
  // Opened anew, so that the settled state comes from the backend and not from the payment page.
  await open(`/parcels/${parcels.heavier}`);
  await sees('Settled');

  await open('/parcels');
  await sandbox.fault({ request: 'POST /client/shipping/orders/:id/cancel', cut: true });
  await page.getByRole('button', { name: /^Cancel shipment SH/ }).click();
  // The first attempt is withdrawn, which must leave the button in place for the second.
  await press('button', 'Keep shipment');
  await page.getByRole('button', { name: /^Cancel shipment SH/ }).click();
  await press('button', 'Confirm');
  // The answer was lost, so the vanished button is the sign that the page learned of the
  // cancellation.
  await page.getByRole('button', { name: /^Cancel shipment SH/ }).waitFor({ state: 'detached' });
});

journey(
  'chooses the route of a quoted shipment, whose size stays known',
  { customer },
  async ({ open, press, sees, sandbox }) => {
    const { quoted } = (await sandbox.seed('shipments')) as Record<string, string>;
    await open(`/parcels/${quoted}`);
    await press('radio', 'Select route standard');
    await sees('Pay international freight');
    // Checked after the route is chosen, because the size must not disappear with that step.
    await sees('42 × 30 × 8 cm');
  },
);
