import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogDiscovery, CatalogRepository, Product } from '@/core/contracts/catalog';
import { useAccountStore } from '@/core/state/useStore';
import { useLoad } from '@/ui/hooks/useLoad';

const NOTHING: CatalogDiscovery = { collections: [], featured: [] };

/** The operator's collections. After a failed reload, the old ones stay. */
export function useHomeDiscovery(catalog: Pick<CatalogRepository, 'discover'>) {
  const currency = useAccountStore(mobileSessionStore, (state) => state.currency);
  const load = () => catalog.discover();
  const { data = NOTHING, error, loading, retry } = useLoad(['discovery', currency], load, { isPublic: true });
  const status: 'loading' | 'error' | 'ready' = loading ? 'loading' : error ? 'error' : 'ready';
  return { discovery: data, status, retry, isKnown: data !== NOTHING };
}

/** Collections are recognised by code or title, and the operator can write these in several ways. */
const ALIASES = new Map([
  ['Top 100', ['top100', 'top']],
  ['Trending', ['trending', 'trend']],
  ['Top Rated', ['toprated', 'rating']],
  ['Most Wishlisted', ['mostwishlisted', 'wishlist']],
  ['Editor Picks', ['editorpicks', 'editorspicks', 'editors', 'curated']],
  ['New Arrivals', ['newarrivals', 'new']],
  ['Best Seller', ['bestseller', 'bestsellers']],
  ['Selection', ['selection', 'selected']],
  ['Feature', ['feature', 'featured']],
]);

/** The products of a tab's collection. Undefined if the collection doesn't exist, which is different from an empty one. */
export function collectionProducts({ collections }: CatalogDiscovery, label: string, platform?: string): Product[] | undefined {
  const aliases = ALIASES.get(label) ?? [plain(label)];
  const found = collections.find(({ code, title }) => aliases.includes(plain(code)) || aliases.includes(plain(title)));
  if (!platform) return found?.products;
  return found?.products.filter(({ sourcePlatform }) => sourcePlatform?.toUpperCase() === platform);
}

const plain = (text: string) => text.toLowerCase().replace(/[^a-z0-9]/g, '');
