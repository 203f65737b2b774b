import type { ProductReview, ReviewFollowup } from '@/core/contracts/productCommerce';
import { writeDate } from '@/core/rules/dates';

/** "Reviewed in US on Dec 21, 2024", without what is unknown or can't be read. */
export function reviewedLine({ country, createdAt }: Pick<ProductReview, 'country' | 'createdAt'>, zh: boolean): string {
  const [place, day] = zh ? [' ', ' '] : [' in ', ' on '];
  const date = writeDate(createdAt, 'Jul 6, 2026', zh ? 'zh' : 'en');
  return [zh ? '评价于' : 'Reviewed', country && place + country, date && day + date].join('');
}

/** "Follow-up · 12/21/2024" */
export function followupLine({ createdAt }: Pick<ReviewFollowup, 'createdAt'>, zh: boolean): string {
  const date = writeDate(createdAt, '7/6/2026', zh ? 'zh' : 'en');
  return [zh ? '追加评价' : 'Follow-up', date].filter(Boolean).join(' · ');
}
