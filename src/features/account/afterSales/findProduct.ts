import type { CatalogRepository, Product } from '@/core/contracts/catalog';

/** Most requests have no picture, so this finds the product with its title. The catalogue can have the title in two languages. */
export async function findProduct(catalog: Pick<CatalogRepository, 'list'>, title: string): Promise<Product | undefined> {
  const wanted = plain(title);
  const { items } = await catalog.list({ page: 1, size: 100, sort: 'relevance' });
  return items.find((product) => [product.title, product.titleEn ?? ''].some((known) => plain(known) === wanted));
}

const plain = (title: string) => title.trim().toLowerCase();
