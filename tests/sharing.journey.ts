/*
 * Follows a screenshot from a guest's product page through the sign-in to the share sheet. The
 * journey saves the picture, reads the QR code in it and compares its invitation code with the one
 * on the screen. At the end it hands the same screenshot over to the feedback form.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';

import { journey } from './support/app';
import { readQrCode } from './support/qrCode';

journey(
  'a guest signs in to share a product page, with a code that can be scanned',
  {},
  async ({ open, press, fill, sees, page }) => {
    await open('/product/item-5009');
    await sees('Add to Cart');
    // the app notices screenshots soon after its start
    while (!page.url().includes('/login')) {
      // A press before the app listens has no effect, so it is repeated every half second until
      // the login opens.
      await page.keyboard.press('PrintScreen');
      await page.waitForTimeout(500);
    }
    await fill('Email', 'demo@velmora.example');
    await press('button', 'Next');
    await press('button', 'I Fully Agree & Accept');
    await press('button', 'Next');
    await fill('Password', 'velmora2026');
    await press('button', 'Next');
    await page.waitForURL('**/product/item-5009');
    await sees('Screenshot ready to share');

    // Starts waiting before the press and is awaited later; otherwise a quick download could be
    // missed.
    const saved = page.waitForEvent('download');
    await press('button', 'Save Image');
    const address = await readQrCode(readFileSync(await (await saved).path()));
    const code = new URL(address ?? '').searchParams.get('invitationCode');
    assert.ok(code);
    // The code from the saved picture has to be the one that the page shows.
    await page.getByRole('img', { name: `Invitation code ${code}` }).waitFor();

    await press('button', 'Feedback');
    await page.getByRole('img', { name: 'Velmora-screenshot.jpg' }).waitFor();
    await page
      .getByRole('textbox', { name: 'Message' })
      .and(page.getByText("I'd like to share feedback about this screen: "))
      .waitFor();
  },
);
