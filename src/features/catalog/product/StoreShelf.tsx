/*
 * Loads the first page of products from the same merchant and hands them, without the open product
 * and in the customer's language, to the module that draws them, along with the loading and error
 * state.
 */
import type { CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';
import { useTranslated } from '@/features/products/productTitle';
import { MerchantModule } from '@/features/reviews/MerchantModule';
import { useLoad } from '@/ui/hooks/useLoad';

type Props = {
  product: ProductDetail;
  catalog: Pick<CatalogRepository, 'list'>;
  onEnter(): void;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
};

const SHOWN = 8;

/** More products of the same shop. */
export function StoreShelf({ product, catalog, ...actions }: Props) {
  const { id, shopName } = product;
  // Asks for 9 because the open product can be among them: once it is filtered out, 8 are left. If
  // it is not, `slice` drops the ninth.
  const load = () => catalog.list({ page: 1, size: SHOWN + 1, merchantProductId: id });
  const { data, ...store } = useLoad(['store products', id], load, { isPublic: true, enabled: Boolean(shopName) });
  const products = useTranslated((data?.items ?? []).filter((other) => other.id !== id).slice(0, SHOWN));
  return (
    <MerchantModule
      {...actions}
      product={product}
      products={products}
      loading={store.loading && !data}
      failed={store.failed}
      onRetry={store.retry}
    />
  );
}
