import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileSessionStore } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
import { connectCloudCart } from '@/core/state/cloudCart';
import { mobileCartStore } from '@/core/state/commerceStores';
import { safeUuid } from '@/core/state/uuid';

/**
 * The backend keeps the cart; without a backend, the phone does. The navigation bar imports the cart from here, and is
 * loaded before any screen draws: whoever read the store earlier would bring back the phone's copy.
 */
export const mobileCloudCart =
  dataSource === 'http'
    ? connectCloudCart({
        cart: mobileCartStore,
        session: mobileSessionStore,
        repository: mobileProductCommerce,
        uuid: safeUuid,
      })
    : undefined;

export { mobileCartStore };
