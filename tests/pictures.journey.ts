import { type App, journey } from './support/app';

const PICTURES = '**/storefront/pictures/**';

journey('loads missing pictures when the connection is back', {}, async (app) => {
  const missing = await openWithoutPictures(app);
  await app.page.evaluate(() => window.dispatchEvent(new Event('online')));
  await missing.waitFor({ state: 'detached' });
});

journey('loads missing pictures when a page is opened', {}, async (app) => {
  const missing = await openWithoutPictures(app);
  await app.press('tab', 'Cart');
  await missing.waitFor({ state: 'detached' });
});

/** Opens Home, where no picture of a product loads, and lets later ones load. */
async function openWithoutPictures({ page, open, sandbox }: App) {
  // only this catalogue has its pictures on the backend
  await sandbox.seed('large-catalog');
  await page.route(PICTURES, (route) => route.abort());
  await open('/');
  // the app takes the address away, because browsers have a sign for a broken picture
  const missing = page.locator('img:not([src])').first();
  await missing.waitFor({ state: 'attached' });
  await page.unroute(PICTURES);
  return missing;
}
