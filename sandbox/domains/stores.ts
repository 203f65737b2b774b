// The shops on the marketplaces, which customers follow. The app knows a shop by any of its products.
import { goods } from '../goods';
import { routes, type SandboxRequest } from '../router';
import { requireCustomer } from '../rules';
import { keepForEach } from '../state';
import { page, refuseInWords } from '../wire';

/** By the name of the shop, the product through which it was followed. */
const followedBy = keepForEach(() => ({ shops: new Map<string, string>() }));

export const storeRoutes = routes({
  'GET /client/commerce/stores/:id/follow': (request) => {
    const { shops, name } = open(request);
    return { following: shops.has(name) };
  },
  'PUT /client/commerce/stores/:id/follow': (request) => {
    const { shops, name } = open(request);
    const following = request.body.following === true;
    if (following) shops.set(name, request.params.id);
    else shops.delete(name);
    return { following };
  },

  'GET /client/commerce/account/stores': (request) => {
    const { shops } = followedBy(requireCustomer(request).id);
    const rows = [...shops].map(([name, productId]) => ({ productId, name, platform: shop(productId).sourcePlatform }));
    return page(rows.reverse(), request.query);
  },
});

const open = (request: SandboxRequest<'/:id'>) => ({
  shops: followedBy(requireCustomer(request).id).shops,
  name: shop(request.params.id).shopName,
});

const shop = (productId: string) =>
  goods().find(({ id }) => id === productId) ?? refuseInWords('store_missing', 'This store is closed.', 404);
