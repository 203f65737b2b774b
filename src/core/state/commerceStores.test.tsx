/*
 * Checks that the phone's cart and wishlist stores read their storage only when a component asks
 * for it, and share one read between components. The stores live as long as the module, so the
 * render without restoring must come first.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { cartCount, CART_STORAGE_KEY } from '@/core/state/cart';
import { mobileCartStore, mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { mobileStorage } from '@/core/state/privacy';
import { WISHLIST_STORAGE_KEY } from '@/core/state/wishlist';

function Counts({ restore }: { restore?: boolean }) {
  const pieces = useCommerceStore(mobileCartStore, cartCount, restore);
  const hearts = useCommerceStore(mobileWishlistStore, ({ productIds }) => productIds.length, restore);
  return <Text>{`${pieces} pieces, ${hearts} hearts`}</Text>;
}

test('a store is restored when a screen first reads it, and only once', async () => {
  // One line with quantity 3, which shows that the count adds up pieces, not lines.
  await mobileStorage.setItem(CART_STORAGE_KEY, '{"version":2,"cart":[{"productId":"mug","quantity":3,"selected":true}]}');
  await mobileStorage.setItem(WISHLIST_STORAGE_KEY, '{"version":1,"productIds":["mug"]}');
  // Spies only after the setup, so the calls below come from rendering.
  const reads = jest.spyOn(mobileStorage, 'getItem');

  await render(<Counts restore={false} />);
  expect(reads).not.toHaveBeenCalled();
  await render(
    <>
      <Counts />
      <Counts />
    </>,
  );
  expect(await screen.findAllByText('3 pieces, 1 hearts')).toHaveLength(2);
  // Two components, yet one read per key, in the order of the hooks in `Counts`.
  expect(reads.mock.calls).toEqual([[CART_STORAGE_KEY], [WISHLIST_STORAGE_KEY]]);
});
