/*
 * Loads the member's views and joins each one to its product. The views have to come first, since
 * their product ids drive the catalog request, and the result keeps their order. A rejected
 * `listViews` rejects the whole load.
 */
import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';
import type { MemberActivityRepository, ProductView } from '@/core/contracts/memberActivity';
import { loadSavedProducts } from '@/features/catalog/wishlist/savedProducts';
import { inLanguage } from '@/features/products/productTitle';

export type ViewedProduct = ProductView & { product: ProductDetail };

/** `missing` counts the products that could not be loaded. They may no longer be for sale. */
export type History = { viewed: ViewedProduct[]; missing: number };

export async function loadHistory(
  activity: Pick<MemberActivityRepository, 'listViews'>,
  catalog: Pick<CatalogRepository, 'getBySlug'>,
): Promise<History> {
  const views = await activity.listViews();
  const { products } = await loadSavedProducts(
    catalog,
    views.map(({ productId }) => productId),
  );
  const byId = new Map(products.map((product) => [product.id, inLanguage(product, 'en')]));
  // Returning an empty array drops a view whose product wasn't found, and leaves `product`
  // non-optional in the result. With 5 views and 4 matches, `viewed` has 4 entries and `missing`
  // is 1.
  const viewed = views.flatMap((view) => {
    const product = byId.get(view.productId);
    return product ? [{ ...view, product }] : [];
  });
  return { viewed, missing: views.length - viewed.length };
}
