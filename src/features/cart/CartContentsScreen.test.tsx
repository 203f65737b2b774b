/*
 * Draws the cart page with real stores and presses its buttons as a customer would. The first test
 * uses a cart that only the phone stores, and the others start from named scenarios of the
 * commerce fixture. `getByText` and `getByRole` throw if nothing matches, so a bare call is a
 * check too.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { createCartStore } from '@/core/state/cart';
import { CartContentsScreen } from '@/features/cart/CartContentsScreen';
import * as samples from '@/core/state/samples';
import { createCommerceFixture } from '@/features/previews/commerceFixture';

const mug = { ...samples.mug, quantity: 1, shopName: 'Cups' };

const press = (name: string, role: 'button' | 'checkbox' = 'button') => fireEvent.press(screen.getByRole(role, { name }));

test('shows a cart on the phone, and removes and restores a line', async () => {
  // Language and currency are set first, because the texts and prices below are compared
  // literally.
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  const cartStore = createCartStore();
  await cartStore.getState().add(mug);
  // Another `sku` makes this a second line instead of a second mug. It starts unselected, so that
  // selecting the whole shop has something to change.
  await cartStore.getState().add({ ...mug, sku: 'red', variantValue: 'Red', selected: false });
  // This store isn't the app's own and no connection is given, so the page works without a server.
  await render(<CartContentsScreen cartStore={cartStore} />);
  screen.getByText('Est. $5.00');

  await press('Select all from Cups', 'checkbox');
  screen.getByRole('button', { name: 'Checkout (2)' });
  await fireEvent.press(screen.getAllByRole('button', { name: 'Decrease Mug quantity' })[0]!);
  await fireEvent.press(screen.getByText('At least 1 item is required.'));
  // Decreasing a quantity of 1 doesn't remove the line.
  expect(cartStore.getState().lines).toHaveLength(2);

  for (const line of ['first', 'second']) {
    await fireEvent.press(screen.getAllByRole('button', { name: 'Actions for Mug' })[0]!);
    await press('Remove Mug');
    // The second message contains more than these words, so only a part of it is matched.
    screen.getByText('Item removed', { exact: line === 'first' });
  }
  screen.getByText('Browse warehouse');
  // The page leaves out its `UndoBar` when the cart is empty, so this covers the undo offered in
  // that state. It restores only the line removed last, still selected.
  await press('Undo');
  expect(cartStore.getState().lines).toMatchObject([{ sku: 'red', selected: true }]);
});

/**
 * Passes the fixture's connection and status along with its cart, so that loading and errors come
 * from the scenario. The store is returned for checks of the lines behind the page.
 */
async function open(scenario: string) {
  const { cart, cartConnection, cartStatus, catalog } = createCommerceFixture(scenario);
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  await render(<CartContentsScreen cartStore={cart} connection={cartConnection} statusStore={cartStatus} catalog={catalog} />);
  return cart;
}

test('a cart that could not be loaded can be loaded again', async () => {
  await open('cart-load-error');
  screen.getByText('Could not load your cart');
  await press('Try again');
  expect(screen.getByRole('button', { name: 'Checkout (5)' })).toBeEnabled();
});

// The first press leads to the review instead of the checkout, and "Review cart" returns to the
// list.
test('opens the checkout only with the prices that the customer saw', async () => {
  await open('cart-price-review');
  await press('Checkout (5)');
  screen.getByText('Review your cart');
  await press('Review cart');
  expect(screen.getByText('$134.99')).toBeOnTheScreen();
});

test('a failed change of quantity keeps the old one and can be repeated', async () => {
  const cart = await open('cart-last-item-quantity-error');
  await fireEvent.press(screen.getByRole('button', { name: /^Increase/ }));
  // The store must still hold 1 after the failure, so that the retry ends at 2 and not at 3.
  expect(cart.getState().lines[0]?.quantity).toBe(1);
  await fireEvent.press(screen.getByText(/retry|try again/i));
  expect(cart.getState().lines[0]?.quantity).toBe(2);
});

test('a selected sold-out line blocks the checkout', async () => {
  await open('cart-out-stock');
  expect(screen.getByRole('button', { name: 'Checkout (5)' })).toBeDisabled();
  // Deselecting the line is enough; it may stay in the cart. The count falls from 5 to 4 and the
  // button works again.
  await fireEvent.press(screen.getAllByRole('checkbox', { name: /^Select Halden/ })[0]!);
  expect(screen.getByRole('button', { name: 'Checkout (4)' })).toBeEnabled();
});
