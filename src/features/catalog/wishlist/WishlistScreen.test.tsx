/*
 * Tests the wishlist through the rendered screen, with a new cart, a new wishlist and a fake
 * catalogue for each opening. `open` saves the given ids, renders the route and returns the stores
 * and the mock, so that a test can press buttons by label and then check the stores or the calls.
 * The session store is the app's own, because the card reads that one directly.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { ProductDetail } from '@/core/contracts/catalog';
import { createCartStore } from '@/core/state/cart';
import { createWishlistStore } from '@/core/state/wishlist';
import { WishlistScreen } from '@/features/catalog/wishlist/WishlistScreen';
import { press, settle } from '@/ui/testing';

const variant = (sku: string) => ({ sku, name: 'Color', value: sku });

/**
 * Holds only some of a product's fields, hence the cast. The price is in minor units: 123456 is
 * shown as ¥1,234.56.
 */
const product = (id: string, title: string, skus: string[]) =>
  ({
    id,
    slug: id,
    title,
    imageUrl: '',
    imageKey: 'home',
    priceMinor: 123456,
    currency: 'CNY',
    tags: [],
    variants: skus.map(variant),
  }) as unknown as ProductDetail;

/**
 * The Lamp has no variants, so its cart button is disabled. Ids that are not in this map are
 * refused by `open`.
 */
const shop = new Map([
  ['1', product('1', 'Mug', ['red', 'blue'])],
  ['2', product('2', 'Lamp', [])],
]);

async function open(...ids: string[]) {
  const [cartStore, wishlistStore] = [createCartStore(), createWishlistStore()];
  for (const id of ids) await wishlistStore.getState().toggle(id);
  // 'late' fails as if offline, and other unknown ids as not found. The tests below expect
  // different results: 'late' keeps a card in the list, while '404' is not counted among the
  // items.
  const refuse = (id: string) => Promise.reject(new Error(id === 'late' ? 'offline' : 'PRODUCT_NOT_FOUND'));
  const getBySlug = jest.fn(async (id: string) => shop.get(id) ?? refuse(id));
  const Wishlist = () => <WishlistScreen {...{ cartStore, wishlistStore }} catalog={{ getBySlug }} />;
  // The catch-all route gives links to other pages somewhere to land.
  await renderRouter({ wishlist: Wishlist, '[...other]': () => null }, { initialUrl: '/wishlist' });
  await settle();
  return { cartStore, wishlistStore, getBySlug };
}

// Two presses on the Mug make one line with quantity 2, and the press on the Lamp adds nothing.
test('a saved product can be added to the cart with its first option, or removed', async () => {
  const { cartStore } = await open('1', '2');
  screen.getByText('2 items');
  expect(screen.getAllByText('¥1,234.56')).toHaveLength(2);
  await press('Add Mug to cart');
  await press('Add Mug to cart');
  await press('Add Lamp to cart');
  expect(cartStore.getState().lines).toMatchObject([{ productId: '1', sku: 'red', quantity: 2 }]);
  screen.getByText('Added to cart');

  await press('Remove Mug from wishlist');
  await press('Remove Lamp from wishlist');
  screen.getByText('Your wishlist is empty');
});

test('tells why a product could not be added to the cart', async () => {
  // Without a customer, the failed add would open the login page and no message would appear.
  mobileSessionStore.setState({ customerId: '1' });
  const { cartStore } = await open('1');
  cartStore.setState({ add: () => Promise.reject(new Error('Only 1 left.')) });
  await press('Add Mug to cart');
  expect(screen.getByText('Only 1 left.')).toBeOnTheScreen();
});

test('a product that cannot be loaded stays saved, and the customer can try again', async () => {
  const { wishlistStore, getBySlug } = await open('1', '404');
  screen.getByText('1 item');
  screen.getByText('Some saved products could not be loaded. Your saved items have been kept; try again.');
  await press('Retry');
  // The retry asks only for the product that failed: '1' is fetched once and '404' twice.
  expect(getBySlug.mock.calls.flat()).toEqual(['1', '404', '404']);
  expect(wishlistStore.getState().productIds).toEqual(['1', '404']);
});

test('in place of a product that could not be loaded, the customer can try again or remove it', async () => {
  const { getBySlug } = await open('1', 'late');
  screen.getByText('Could not load this product.');
  // Answers just the next call, which is the one that TRY AGAIN makes.
  getBySlug.mockResolvedValueOnce(product('late', 'Pan', []));
  await press('TRY AGAIN');
  screen.getByText('Pan');
  await screen.unmount();

  const { wishlistStore } = await open('1', 'late');
  await press('Remove this product from wishlist');
  expect(wishlistStore.getState().productIds).toEqual(['1']);
});
