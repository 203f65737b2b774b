import type { ProductReviewPage } from '@/core/contracts/productCommerce';

export type Star = 'full' | 'half' | 'empty';

export const STARS = [1, 2, 3, 4, 5];

/**
 * How each star is drawn. Small stars are rounded up, stars next
 * to a heading can be half, and stars to choose from are whole.
 */
export function starStates(rating: number, size: number): Star[] {
  const last = size === 24 ? Math.floor(rating) : Math.ceil(rating);
  const lastLit = size === 16 && last > rating ? 'half' : 'full';
  return STARS.map((star) => (star > last ? 'empty' : star === last ? lastLit : 'full'));
}

export const averageText = (average?: number | null): string => average?.toFixed(1) ?? '—';

/** The percentage of reviews with five stars, with four, and so on. Each one is rounded separately. */
export const ratingShares = ({ total, distribution }: ProductReviewPage['summary']) =>
  [5, 4, 3, 2, 1].map((stars) => ({
    stars,
    percent: total > 0 ? Math.round(((distribution[stars] ?? 0) / total) * 100) : 0,
  }));
