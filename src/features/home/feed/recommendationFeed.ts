import { useStore } from 'zustand';
import type { Product } from '@/core/contracts/catalog';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import type { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { collectionProducts, type useHomeDiscovery } from '@/features/home/useHomeDiscovery';

export type HomeSources = {
  relevance: ReturnType<typeof useHomeCatalog>;
  bestSellers: ReturnType<typeof useHomeCatalog>;
  discovery: ReturnType<typeof useHomeDiscovery>;
  /** If set, only products of this marketplace are shown. */
  platform?: string;
};

export type RecommendationFeed = {
  products: Product[];
  status: 'loading' | 'ready' | 'end' | 'error';
  emptyText: string;
  retry(): void;
  loadMore?(): void;
};

/** The products of a tab: an endless list, or a complete collection. */
export function useRecommendationFeed(tab: RecommendationTab, sources: HomeSources): RecommendationFeed {
  const list = tab === 'Best Seller' ? sources.bestSellers : sources.relevance;
  const { items, status } = useStore(list.store);
  if (tab === 'Selection') return collection(selectionProducts(sources), sources);
  if (tab === 'Feature') return collection(collectionProducts(sources.discovery.discovery, 'Feature', sources.platform), sources);
  return {
    products: items,
    status,
    emptyText: tab === 'Best Seller' ? 'No purchases on Velmora yet.' : NO_PRODUCTS,
    retry: () => void (items.length > 0 ? list.loadMore() : list.loadInitial()),
    loadMore: () => void list.loadMore(),
  };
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
