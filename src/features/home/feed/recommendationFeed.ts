import type { Product } from '@/core/contracts/catalog';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import type { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { collectionProducts, type useHomeDiscovery } from '@/features/home/useHomeDiscovery';

type HomeCatalog = ReturnType<typeof useHomeCatalog>;

export type HomeSources = {
  relevance: HomeCatalog['start'];
  bestSellers: HomeCatalog['start'];
  discovery: ReturnType<typeof useHomeDiscovery>;
  /** If set, only products of this marketplace are shown. */
  platform?: string;
};

/** All loaded products of the two lists. */
export type HomeLists = Record<'relevance' | 'bestSellers', HomeCatalog['all']>;

export type RecommendationFeed = {
  products: Product[];
  status: 'loading' | 'ready' | 'end' | 'error';
  emptyText: string;
  retry(): void;
  loadMore?(): void;
};

/** The products of a tab: an endless list, or a complete collection. */
export function recommendationFeed(tab: RecommendationTab, sources: HomeSources, lists: HomeLists): RecommendationFeed {
  if (tab === 'Selection') return collection(selectionProducts(sources), sources);
  if (tab === 'Feature') return collection(collectionProducts(sources.discovery.discovery, 'Feature', sources.platform), sources);
  if (tab === 'Best Seller') return { ...lists.bestSellers, emptyText: 'No purchases on Velmora yet.' };
  return { ...lists.relevance, emptyText: NO_PRODUCTS };
}

/** Without the collection "Selection", this shows "Editor Picks". An empty "Selection" stays empty. */
export const selectionProducts = ({ discovery: { discovery }, platform }: HomeSources): Product[] =>
  collectionProducts(discovery, 'Selection', platform) ?? collectionProducts(discovery, 'Editor Picks', platform) ?? [];

const NO_PRODUCTS = 'No products in this collection yet.';

const collection = (products: Product[] = [], { discovery }: HomeSources): RecommendationFeed => ({
  products,
  status: discovery.status,
  emptyText: NO_PRODUCTS,
  retry: discovery.retry,
});
