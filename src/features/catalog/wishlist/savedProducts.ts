import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';

/** How many products are loaded at the same time. With too many, other requests would have to wait. */
const BATCH = 6;

type SavedProducts = {
  products: ProductDetail[];
  /** The ids of products that could not be loaded. They stay saved. */
  unavailable: string[];
};

/** Loads products in the order of their ids. If one can't be loaded, the others are returned without it. */
export async function loadSavedProducts(
  catalog: Pick<CatalogRepository, 'getBySlug'>,
  ids: readonly string[],
): Promise<SavedProducts> {
  const saved: SavedProducts = { products: [], unavailable: [] };
  const asked = [...new Set(ids)];
  for (let start = 0; start < asked.length; start += BATCH) {
    const batch = asked.slice(start, start + BATCH);
    const answers = await Promise.allSettled(batch.map((id) => catalog.getBySlug(id)));
    for (const [index, id] of batch.entries()) {
      const answer = answers[index];
      if (answer?.status === 'fulfilled') saved.products.push(answer.value);
      else saved.unavailable.push(id);
    }
  }
  return saved;
}
