/*
 * Opens the start page twice: once with a stored language and a reload, and once while the backend
 * fails.
 */
import { journey } from './support/app';

journey('opens the shop in the stored language, also after a reload', { language: 'zh' }, async ({ open, sees, page }) => {
  await open('/');
  await sees('Product Highlights');
  await page.reload();
  await sees('Product Highlights');
  // The heading above is English even in this language, so the tab's label is what proves the
  // choice after the reload.
  await page.getByRole('tab', { name: '首页', selected: true }).waitFor();
});

journey('shows the highlights once the backend is back', {}, async ({ open, press, sees, sandbox }) => {
  // Enough failures to outlast automatic retries; `clearFaults` ends them.
  await sandbox.fault({ request: 'GET /public/*', status: 503, times: 99 });
  await open('/');
  await sees('Couldn’t load products.');
  await sandbox.clearFaults();
  await press('button', 'Retry highlights');
  await sees(/^Classic Canvas Sneakers/);
});
