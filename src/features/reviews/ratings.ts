import type { ProductReviewPage } from '@/core/contracts/productCommerce';

export type Star = 'full' | 'half' | 'empty';

export const STARS = [1, 2, 3, 4, 5];

/** Small rows round up. The one beside a page's heading shows a half; the one for choosing counts whole stars only. */
export function litStars(rating: number, size: number): Star[] {
  const last = size === 24 ? Math.floor(rating) : Math.ceil(rating);
  const lastLit = size === 16 && last > rating ? 'half' : 'full';
  return STARS.map((star) => (star > last ? 'empty' : star === last ? lastLit : 'full'));
}

export const averageText = (average?: number | null): string => average?.toFixed(1) ?? '—';

/** How many in a hundred gave five stars, four, and so on. Each is rounded on its own. */
export const ratingShares = ({ total, distribution }: ProductReviewPage['summary']) =>
  [5, 4, 3, 2, 1].map((stars) => ({
    stars,
    percent: total > 0 ? Math.round(((distribution[stars] ?? 0) / total) * 100) : 0,
  }));
