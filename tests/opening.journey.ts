import { journey } from './support/app';

journey('the first screen speaks the chosen language, also after a reload', {}, async ({ open, press, sees, page }) => {
  await open('/');
  await sees('Categories');
  await press('button', '中文');
  await sees('分类');
  await page.reload();
  await sees('分类');
});

journey('the first screen recovers when the backend comes back', {}, async ({ open, press, sees, sandbox }) => {
  await sandbox.fault({ request: 'GET /public/*', status: 503, times: 99 });
  await open('/');
  await press('button', /Try again/);
  await sandbox.clearFaults();
  await press('button', /Try again/);
  await sees('Kitchenware');
});
