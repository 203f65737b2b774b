import type { CatalogRepository, ProductDetail } from '@/core/contracts/catalog';

/** How many products are asked for at a time: a long list must not crowd out everything else. */
const BATCH = 6;

export type SavedProducts = {
  products: ProductDetail[];
  /** Could not be read today. They stay saved. */
  unavailable: string[];
};

/** The products that a customer saved or looked at, in the order of their ids. One that can't be read spoils none of the others. */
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
