import type { ContentRepository, StorefrontRecommendation } from '@/core/contracts/content';
import { homeContentTarget } from '@/features/home/editorial/contentTarget';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';

export const homeContentSlots = { trends: 'HOME_SEARCH_TRENDS', stories: 'HOME_STORIES' } as const;

const NONE: StorefrontRecommendation[] = [];

/** The editorial items for one section of the shop. */
export function useHomeEditorial(content: Pick<ContentRepository, 'getRecommendations'>, slot: string) {
  const locale = useLanguage();
  const load = async () => displayableItems(await content.getRecommendations({ locale, slot }), slot);
  const { data, error, retry } = useLoad(['editorial', slot, locale], load, { clearOnReload: true, isPublic: true });
  const status: 'loading' | 'ready' | 'error' = error ? 'error' : data ? 'ready' : 'loading';
  return { items: data ?? NONE, status, retry };
}

/** Leaves out search terms without a text, and pictures that don't come over https. */
const displayableItems = (items: StorefrontRecommendation[], slot: string): StorefrontRecommendation[] =>
  items
    .filter((item) => {
      const target = homeContentTarget(item);
      const isUseful = slot === homeContentSlots.trends ? target?.keyword : target;
      return item.slot === slot && item.imageUrl.startsWith('https://') && isUseful;
    })
    .sort((a, b) => a.sortIndex - b.sortIndex);
