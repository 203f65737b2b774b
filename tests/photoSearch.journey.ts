/*
 * Drives one guest through a photo search in the browser, from the camera to a product in the
 * cart, with the sign-in in between. All steps share one page and start from what the step before
 * left on it, so their order matters. After the sign-in an upload is made to fail, and the same
 * button must then succeed with the photo chosen earlier.
 */
import { journey } from './support/app';

journey('a guest takes a photo, signs in, finds the product by it and adds it to the cart', {}, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await open('/search');
  await press('button', 'Photo search');
  await press('checkbox', 'Agree to the Privacy Policy');
  await press('button', 'Continue');
  await press('button', 'Take photo');
  await press('button', 'Retake');

  // Listens before the press but isn't awaited yet: the chooser opens only because of the press,
  // so waiting here would never end.
  const chooser = page.waitForEvent('filechooser');
  await press('button', 'Upload from Library');
  await (await chooser).setFiles('assets/products/compact-mechanical-keyboard.jpg');
  await press('button', 'Find products');
  await press('button', 'Sign in');
  await fill('Email', 'demo@velmora.example');
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
  await fill('Password', 'velmora2026');
  await press('button', 'Next');

  // the photo is still there
  await sandbox.fault({ request: 'POST /client/ai/attachments', status: 503 });
  await press('button', 'Find products');
  await sees('Could not connect. Check your connection and try again.');
  await press('button', 'Find products');
  // Several products can match the pattern, and Playwright refuses to click a locator with more
  // than one match, hence first().
  await page
    .getByRole('button', { name: /^Choose options for .*机械键盘/ })
    .first()
    .click();
  await sees('Choose an option');
  await page.getByRole('radio').first().click();
  await press('button', 'Add to cart');
  await press('button', 'Added to cart · Done');
  await page.getByText('Choose an option').waitFor({ state: 'hidden' });

  // back leads to the camera, then to the search field
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Take photo' }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('textbox', { name: 'Search products or paste a link' }).waitFor();
});
