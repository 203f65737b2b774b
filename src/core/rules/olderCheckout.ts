import type { CheckoutSnapshot, SentCheckout } from '@/core/contracts/checkout';
import { fieldsOf } from '@/core/rules/values';

type OlderDraft = Omit<CheckoutSnapshot, 'sent'> & { isUnconfirmed?: true; sentAt?: string; unsettled?: OlderDraft[] };

/**
 * Older versions of the app had no list of sent orders: the draft was also the last one, and had the earlier ones in
 * `unsettled`. Returns a newer draft as it is. Delete this file when nobody has such a version any more.
 */
export function withSentOrders(stored: unknown): unknown {
  const { isSent, sent } = fieldsOf(stored);
  if (isSent || sent) return stored;
  const { unsettled = [], ...draft } = stored as OlderDraft;
  const orders = [draft, ...unsettled].flatMap(sentOrder).reverse();
  return { ...draft, isSent: draft.isUnconfirmed, sent: orders };
}

function sentOrder(draft: OlderDraft): SentCheckout[] {
  const { idempotencyKey: key, repositoryOrderId, cartConsumedOrderId, isUnconfirmed, sentAt } = draft;
  const isPlaced = draft.step !== 'paying' && repositoryOrderId !== cartConsumedOrderId;
  const orderId = (isPlaced && repositoryOrderId) || undefined;
  return key && (isUnconfirmed || orderId) ? [{ key, request: { ...draft, isSent: true }, sentAt, orderId }] : [];
}
