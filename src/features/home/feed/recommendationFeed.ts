import type { Product } from '@/core/contracts/catalog';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import type { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { collectionProducts, type useHomeDiscovery } from '@/features/home/useHomeDiscovery';

export type HomeSources = {
  relevance: ReturnType<typeof useHomeCatalog>;
  bestSellers: ReturnType<typeof useHomeCatalog>;
  discovery: ReturnType<typeof useHomeDiscovery>;
  /** Only what this marketplace sells. */
  platform?: string;
};

export type RecommendationFeed = {
  products: Product[];
  status: 'loading' | 'ready' | 'end' | 'error';
  emptyText: string;
  retry(): void;
  loadMore?(): void;
};

/** What stands under a tab: one of the lists that go on, or one collection as a whole. */
export function recommendationFeed(tab: RecommendationTab, sources: HomeSources): RecommendationFeed {
  switch (tab) {
    case 'New Arrivals':
      return endless(sources.relevance, NO_PRODUCTS);
    case 'Best Seller':
      return endless(sources.bestSellers, 'No purchases on Velmora yet.');
    case 'Selection':
      return collection(selectionProducts(sources), sources);
    case 'Feature':
      return collection(collectionProducts(sources.discovery.discovery, 'Feature', sources.platform), sources);
  }
}

/** Editors who made no selection have at least their picks. An empty selection stays empty. */
export const selectionProducts = ({ discovery: { discovery }, platform }: HomeSources): Product[] =>
  collectionProducts(discovery, 'Selection', platform) ?? collectionProducts(discovery, 'Editor Picks', platform) ?? [];

const NO_PRODUCTS = 'No products in this collection yet.';

const endless = (list: HomeSources['relevance'], emptyText: string): RecommendationFeed => ({
  products: list.items,
  status: list.status,
  emptyText,
  retry: () => void (list.items.length > 0 ? list.loadMore() : list.loadInitial()),
  loadMore: () => void list.loadMore(),
});

const collection = (products: Product[] = [], { discovery }: HomeSources): RecommendationFeed => ({
  products,
  status: discovery.status,
  emptyText: NO_PRODUCTS,
  retry: discovery.retry,
});
