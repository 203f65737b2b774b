import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { createCartStore } from '@/core/state/cart';
import { CartContentsScreen } from '@/features/cart/CartContentsScreen';

const mug = {
  productId: 'mug',
  sku: 'blue',
  title: 'Mug',
  imageUrl: '/mug.jpg',
  imageKey: 'home',
  variantName: 'Color',
  variantValue: 'Blue',
  unitPriceMinor: 500,
  currency: 'USD',
  quantity: 1,
  available: 5,
  shopName: 'Cups',
};

const press = (name: string, role: 'button' | 'checkbox' = 'button') => fireEvent.press(screen.getByRole(role, { name }));

test('a cart on the phone is counted, emptied and filled again', async () => {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  const cartStore = createCartStore();
  await cartStore.getState().add(mug);
  await cartStore.getState().add({ ...mug, sku: 'red', variantValue: 'Red', selected: false });
  await render(<CartContentsScreen cartStore={cartStore} />);
  screen.getByText('Est. $5.00');

  await press('Select all from Cups', 'checkbox');
  screen.getByRole('button', { name: 'Checkout (2)' });
  await fireEvent.press(screen.getAllByRole('button', { name: 'Decrease Mug quantity' })[0]!);
  await fireEvent.press(screen.getByText('At least 1 item is required.'));
  expect(cartStore.getState().lines).toHaveLength(2);

  for (const line of ['first', 'second']) {
    await fireEvent.press(screen.getAllByRole('button', { name: 'Actions for Mug' })[0]!);
    await press('Remove Mug');
    screen.getByText('Item removed', { exact: line === 'first' });
  }
  screen.getByText('Browse warehouse');
  await press('Undo');
  expect(cartStore.getState().lines).toMatchObject([{ sku: 'red', selected: true }]);
});
