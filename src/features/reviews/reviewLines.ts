import type { ProductReview, ReviewFollowup } from '@/core/contracts/productCommerce';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** "Reviewed in US on Dec 21, 2024", without what is unknown or can't be read. */
export function reviewedLine({ country, createdAt }: Pick<ProductReview, 'country' | 'createdAt'>, zh: boolean): string {
  const [place, day] = zh ? [' ', ' '] : [' in ', ' on '];
  const date = dateOf(createdAt, (year, month, date) =>
    zh ? `${year}年${month}月${date}日` : `${MONTHS[month - 1]} ${date}, ${year}`,
  );
  return [zh ? '评价于' : 'Reviewed', country && place + country, date && day + date].join('');
}

/** "Follow-up · 12/21/2024" */
export function followupLine({ createdAt }: Pick<ReviewFollowup, 'createdAt'>, zh: boolean): string {
  const date = dateOf(createdAt, (...parts) => (zh ? parts : [parts[1], parts[2], parts[0]]).join('/'));
  return [zh ? '追加评价' : 'Follow-up', date].filter(Boolean).join(' · ');
}

/** The day on the phone's own calendar. */
function dateOf(moment: string, write: (year: number, month: number, date: number) => string): string {
  const time = new Date(moment);
  return Number.isNaN(time.getTime()) ? '' : write(time.getFullYear(), time.getMonth() + 1, time.getDate());
}
