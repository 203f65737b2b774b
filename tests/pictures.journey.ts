import { type App, journey } from './support/app';

const PICTURES = '**/storefront/pictures/**';

journey('loads missing pictures when the connection is back', {}, async (app) => {
  const missing = await openWithoutPictures(app);
  await app.page.evaluate(() => window.dispatchEvent(new Event('online')));
  await missing.evaluate(load);
});

journey('loads missing pictures when a page is opened', {}, async (app) => {
  const missing = await openWithoutPictures(app);
  await app.press('tab', 'Cart');
  await missing.evaluate(load);
});

/** Runs in the page. Throws when the picture can't be loaded. */
const load = (picture: Element) => (picture as HTMLImageElement).decode();

/** Opens Home, where no picture of a product loads, and lets later ones load. Returns one that is missing. */
async function openWithoutPictures({ page, open, sandbox }: App) {
  // only this catalogue has its pictures on the backend
  await sandbox.seed('large-catalog');
  await page.route(PICTURES, (route) => route.abort());
  const [failed] = await Promise.all([
    page.waitForEvent('requestfailed', (request) => request.url().includes('/storefront/pictures/')),
    open('/'),
  ]);
  const missing = page.locator(`img[src*="${new URL(failed.url()).pathname}"]`).first();
  // the app removes it, because browsers have a sign for a broken picture
  await missing.waitFor({ state: 'detached' });
  await page.unroute(PICTURES);
  return missing;
}
