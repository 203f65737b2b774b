import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileSessionStore } from '@/backend/app/session';
import { dataSource } from '@/backend/app/settings';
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
        repository: mobileProductCommerce,
        uuid: safeUuid,
      })
    : undefined;

export { mobileCartStore };
