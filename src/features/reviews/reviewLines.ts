/*
 * Builds the short lines that say where and when a review or a follow-up was written, in Chinese
 * or otherwise in English.
 */
import type { ProductReview, ReviewFollowup } from '@/core/contracts/productCommerce';
import { writeDate } from '@/core/rules/dates';
import type { Language } from '@/core/rules/texts';

/** Writes "Reviewed in US on Dec 21, 2024". Leaves out a part that is unknown. */
export function reviewedLine({ country, createdAt }: Pick<ProductReview, 'country' | 'createdAt'>, language: Language): string {
  // The connecting words carry their own spaces, so the parts can be joined without a separator.
  const [reviewed, place, day] = language === 'zh' ? ['评价于', ' ', ' '] : ['Reviewed', ' in ', ' on '];
  // The second argument is a sample of the wanted format, not a real date. An unreadable createdAt
  // gives an empty text, which the next line skips.
  const date = writeDate(createdAt, 'Jul 6, 2026', language);
  return [reviewed, country && place + country, date && day + date].join('');
}

/** Writes "Follow-up · 12/21/2024". */
export function followupLine({ createdAt }: Pick<ReviewFollowup, 'createdAt'>, language: Language): string {
  const date = writeDate(createdAt, '7/6/2026', language);
  // Removing the empty date before joining keeps a dot from trailing behind the label.
  return [language === 'zh' ? '追加评价' : 'Follow-up', date].filter(Boolean).join(' · ');
}
