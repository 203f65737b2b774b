/*
 * Browses the shop by its categories. One journey narrows a group down with a filter and buys a
 * product from it; the other checks that the selected tabs and the scrolled list follow each
 * other. Both wait for visible results before the next step.
 */
import { journey } from './support/app';

const demo = { id: '1', name: 'Demo Customer' };

journey('finds a product through the categories and filters, and adds it to the cart', { customer: demo }, async (app) => {
  const { open, press, sees, page } = app;
  await open('/categories');
  await press('tab', 'Clothing & Shoes');
  await press('button', "Men's T-Shirts");
  await sees('3 results');

  await press('button', 'Filter');
  await press('radio', 'Sort Price: high to low');
  await press('button', 'Apply filters');
  // Both sheets and lists can hold matching text, so this keeps to enabled buttons whose name
  // contains "Tee,".
  const tees = page.getByRole('button', { name: /Tee,/, disabled: false });
  // With the highest price first, the first tee costs $35.20. Waiting for it makes sure that the
  // click below meets the sorted list.
  await tees.first().getByText('$35.20').waitFor();
  await tees.filter({ hasText: 'Boxy Tee' }).click();

  await press('button', 'Add to Cart');
  await press('radio', 'Size: M');
  await press('radio', 'Color: As shown');
  await press('checkbox', 'Agree to procurement terms');
  // The product page has a button of this name as well, so the last one is taken.
  await page.getByRole('button', { name: 'Add to Cart' }).last().click();
  await sees('Added to cart');
});

journey('the tabs of the categories follow the list, and open any group', {}, async ({ open, press, page }) => {
  await open('/categories');
  // Waits for a tab that is selected, not just present. The journey uses it for both the top
  // category and the group.
  const chip = (name: string) => page.getByRole('tab', { name, selected: true, exact: true }).waitFor();
  // a popular group can be far down in its top category
  await press('button', 'Tea Ware');
  await chip('Tea, Coffee & Incense');
  await chip('Tea Ware');

  const list = page.getByTestId('category-directory');
  // The wheel acts where the mouse is, so the mouse has to be over the list first.
  await list.hover();
  await page.mouse.wheel(0, 5000);
  // Nobody pressed this tab: scrolling alone has to select it.
  await chip('Incense');
  await press('button', 'Show all subcategories');
  await press('button', 'Coffee');
  await chip('Coffee');
  await press('button', 'All Coffee');
  await page.getByRole('heading', { name: 'Coffee', exact: true }).waitFor();
});
