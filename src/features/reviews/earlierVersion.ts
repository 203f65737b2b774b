import type { ProductReview } from '@/core/contracts/productCommerce';

export type SentReview = { content: string; mediaIds: string[]; rating?: number };

/**
 * After a lost answer, the customer may change the text and send it again. All attempts have the same id, so the backend
 * then answers with the first version if it had received it. This finds out whether it did.
 */
export function isEarlierVersion(answer: ProductReview, earlier: readonly SentReview[], sent: SentReview): boolean {
  const versions = sent.rating === undefined ? answer.followups : [answer];
  const has = ({ content, mediaIds, rating }: SentReview) =>
    versions.some(
      (shown) =>
        (shown.content === content || ('originalContent' in shown && shown.originalContent === content)) &&
        shown.imageUrls.length === mediaIds.length &&
        (!('rating' in shown) || shown.rating === rating),
    );
  return !has(sent) && earlier.some(has);
}
