import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
import type { CartChange } from '@/core/contracts/cart';
import { fieldsOf } from '@/core/rules/values';
import { connectCloudCart } from '@/core/state/cloudCart';
import { mobileCartStore } from '@/core/state/commerceStores';
import { safeUuid } from '@/core/state/uuid';

/**
 * The backend stores the cart. Without a backend, the phone does. Always import the cart store from here: this connects
 * it to the backend before a screen reads it, and otherwise it would show the phone's old copy.
 */
export const mobileCloudCart =
  dataSource === 'http'
    ? connectCloudCart({
        cart: mobileCartStore,
        session: mobileSessionStore,
        repository: { cart: mobileProductCommerce.cart, changeCart },
        uuid: safeUuid,
      })
    : undefined;

export { mobileCartStore };

async function changeCart(change: CartChange) {
  try {
    return await mobileProductCommerce.changeCart(change);
  } catch (error) {
    // the customer must see the new price, or the backend would refuse it again
    if (fieldsOf(error).code === 'price_changed') await mobileRepositories.catalog.forgetRates?.();
    throw error;
  }
}
