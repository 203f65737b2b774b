/*
 * Takes a guest through one product's page: reading reviews, saving, signing in from the review
 * button, reviewing with a photo and adding to the cart. Each step relies on the page that the
 * last one left open. The two calls of goBack return to the product, where the next buttons are.
 */
import { journey } from './support/app';

const SHOES = '/product/classic-canvas-sneakers-5001';

journey('a guest opens a product, saves it, signs in, buys it and reviews it with a photo', {}, async (app) => {
  const { open, press, fill, sees, page } = app;
  await open(SHOES);
  await press('button', 'View All Reviews');
  await press('tab', 'Photos');
  await sees('VERIFIED PURCHASE');
  await page.goBack();
  await press('button', 'Add to favorites');
  await sees('Added to favorites');

  // after signing in, a guest returns to the review that they wanted to write
  await press('button', 'Write a Review');
  await fill('Email', 'demo@velmora.example');
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
  await fill('Password', 'velmora2026');
  await press('button', 'Next');
  await press('radio', '4 stars');
  await fill('Review text', 'Light, and true to size.');
  // The listener comes first in the array, so it is in place before the press can open the
  // chooser.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('button', 'Add photos')]);
  await chooser.setFiles('assets/products/classic-canvas-sneakers.jpg');
  await press('button', 'Submit Review');
  await sees('Your review is published.');
  await sees('Light, and true to size.');
  await page.goBack();

  // The product was saved before the sign-in, so this button shows that the favorite outlived it.
  await page.getByRole('button', { name: 'Remove from favorites' }).waitFor();
  await press('button', 'Add to Cart');
  await press('radio', 'Size: US 8');
  await press('radio', 'Color: As shown');
  await press('checkbox', 'Agree to procurement terms');
  // The button that opened the options can still be in the page under the same name; last() takes
  // the later one.
  await page.getByRole('button', { name: 'Add to Cart' }).last().click();
  await sees('Added to cart');
  await press('button', 'Cart, 1 items');
  await sees(/Classic Canvas Sneakers/);
  await page.waitForURL('**/cart');
});
