/*
 * Connects a simulated customer to the backend through the app's own HTTP client and repositories,
 * and puts goods into their cart. connectShop ties the repositories to one day's session and to
 * the fetch it is given, shelf turns sandbox goods into cart lines, and fillCart sends such lines
 * through the commerce repository. No state is kept here, so fillCart asks for the cart's version
 * again before each line.
 */
import assert from 'node:assert/strict';

import { createHttpClient, TENANT } from '@/backend/client/http';
import { createAccountRepository } from '@/backend/repositories/account';
import { createProductCommerceRepository } from '@/backend/repositories/productCommerce';
import { createRetailOrderRepository } from '@/backend/repositories/retail';
import type { CartUpsert } from '@/core/contracts/cart';
import { quoteIn, retailPrice } from '@/core/rules/retailPricing';

import { goods, pricing } from '../../sandbox/goods';
import type { Day } from './day';

/** The app's own repositories, with the simulated bad connection or with a good one. */
export function connectShop({ url, session }: Day, fetchImpl: typeof fetch, currency = 'USD') {
  // The token is read from the session whenever the client asks for it, so a session whose token
  // changes needs no new client.
  const client = createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken });
  const options = { baseUrl: url, ...TENANT, isSignedIn: () => true, currency: () => currency };
  return {
    commerce: createProductCommerceRepository(client, options),
    retail: createRetailOrderRepository(client, url),
    account: createAccountRepository(client),
  };
}

/** Some cart lines, as the product pages would create them. */
export const shelf = () =>
  goods()
    .slice(0, 4)
    .map(({ id, title, variants: [option] }) => {
      assert(option);
      // retailPrice is given a hundredth of the sandbox price, so 1250 goes in as 12.5. Its result
      // becomes the unit price, which fillCart later sends as the expected price.
      const { priceMinor } = retailPrice(option.priceMinor / 100, 'USD', quoteIn('USD', pricing()));
      return {
        productId: id,
        catalogSkuId: option.catalogSkuId,
        sku: option.sku,
        title,
        imageUrl: '',
        imageKey: '',
        variantName: option.name,
        variantValue: option.value,
        unitPriceMinor: priceMinor,
        quantity: 1,
        available: option.stockQuantity,
      };
    });

type Shop = Pick<ReturnType<typeof connectShop>, 'commerce'>;

/** Call this before the connection gets bad. */
export async function fillCart({ commerce }: Shop, goods: ReturnType<typeof shelf>, note = '') {
  for (const { productId, catalogSkuId, unitPriceMinor: expectedPriceMinor, quantity } of goods) {
    const { version } = await commerce.cart();
    const line: CartUpsert = { productId, catalogSkuId, expectedPriceMinor, quantity, selected: true, note, mediaIds: [] };
    // The version just read goes back as the expected one, so lines are sent one after another,
    // not in parallel. It also names the mutation: version 3 gives fill3, which stays unique while
    // each line changes the version.
    await commerce.changeCart({ action: 'upsert', ...line, expectedVersion: version, mutationId: `fill${version}` });
  }
}
