import { recommendationTabs } from '@/features/home/homeTables';
import type { Pan } from '@/ui/hooks/usePan';

export type RecommendationTab = (typeof recommendationTabs)[number];

/** After a vertical movement, the finger scrolls and can't change tabs any more. */
export const isScroll = ({ dx, dy }: Pan) => Math.abs(dy) > 12 && Math.abs(dy) >= Math.abs(dx);

export const isSwipe = ({ dx, dy }: Pan) => Math.abs(dx) > 12 && Math.abs(dx) > 1.5 * Math.abs(dy);

/** The tab that a swipe opens. The swipe must be long enough, or fast. */
export function swipedTo(selected: RecommendationTab, { dx, dy, vx }: Pan): RecommendationTab | undefined {
  const distance = Math.abs(dx);
  const counts = distance >= 48 || (distance >= 24 && Math.abs(vx) >= 0.35);
  if (!counts || distance <= 1.5 * Math.abs(dy)) return undefined;
  return recommendationTabs[tabIndex(selected) - Math.sign(dx)];
}

/** The products' position during a drag. They follow the finger, but move only a little when there is no further tab. */
export function dragOffset(selected: RecommendationTab, from: number, dx: number, width: number): number {
  const isAtEdge = recommendationTabs[tabIndex(selected) - Math.sign(dx)] === undefined;
  const limit = width * (isAtEdge ? 0.12 : 0.85);
  return Math.max(-limit, Math.min(limit, from + dx * (isAtEdge ? 0.18 : 1)));
}

export const tabIndex = (tab: RecommendationTab) => recommendationTabs.indexOf(tab);
