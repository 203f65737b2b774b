/*
 * Drives the update screen through two seeded releases in turn: a damaged one, whose installation
 * has to end in a failure message, and a mandatory one, whose download has to start.
 */
import { journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

journey('refuses a damaged update of the app and installs the right one', { customer }, async (app) => {
  const { open, press, sees, page, sandbox } = app;
  await sandbox.seed('app-release', { kind: 'damaged' });
  await open('/settings/update');
  // the app also looks by itself
  await press('button', 'Later');
  await press('button', 'Check for updates');
  await press('button', 'Download and install');
  await sees('Update failed');
  await press('button', 'OK');
  await sandbox.seed('app-release', { kind: 'mandatory' });
  await press('button', 'Check for updates');
  await sees('Update required');
  // The wait is set up before the click, since a download that starts during the click would be
  // missed.
  const file = page.waitForEvent('download');
  await page.getByRole('dialog').getByRole('button', { name: 'Download and install' }).click();
  await file;
});
