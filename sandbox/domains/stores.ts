// The shops that customers can follow. The app identifies a shop by any of its products.
import { goods } from '../goods';
import { both } from '../languages';
import { routes, type SandboxRequest } from '../router';
import { requireCustomer } from '../rules';
import { keepForEach } from '../state';
import { page, refuseInWords } from '../wire';

/** The followed shops by name, each with the product that the customer was looking at. */
const followedBy = keepForEach(() => ({ shops: new Map<string, string>() }));

/**
 * The shop is looked up first, so an unknown product is refused before anything is stored.
 * Following a shop again through another product keeps one entry and only replaces the product.
 */
export function follow(customerId: string, productId: string): void {
  followedBy(customerId).shops.set(shop(productId).shopName, productId);
}

export const storeRoutes = routes({
  'GET /client/commerce/stores/:id/follow': (request) => {
    const { shops, name } = open(request);
    return { following: shops.has(name) };
  },
  'PUT /client/commerce/stores/:id/follow': (request) => {
    const { shops, name } = open(request);
    // Only the boolean true follows. A missing value or the text "true" unfollows.
    const following = request.body.following === true;
    if (following) shops.set(name, request.params.id);
    else shops.delete(name);
    return { following };
  },

  'GET /client/commerce/account/stores': (request) => {
    const { shops } = followedBy(requireCustomer(request).id);
    const rows = [...shops].map(([name, productId]) => ({ productId, name, platform: shop(productId).sourcePlatform }));
    // A map keeps the order in which keys were first added, so the reversed list starts with the
    // latest shop. Following a shop again doesn't move it up; unfollowing it in between does.
    return page(rows.reverse(), request.query);
  },
});

/**
 * The customer is checked before the product is looked up. `shops` is the stored map itself, so
 * changes to it last.
 */
const open = (request: SandboxRequest<'/:id'>) => ({
  shops: followedBy(requireCustomer(request).id).shops,
  name: shop(request.params.id).shopName,
});

const shop = (productId: string) =>
  goods().find(({ id }) => id === productId) ??
  refuseInWords('store_missing', both('This store is closed.', '该店铺已关闭。'), 404);
