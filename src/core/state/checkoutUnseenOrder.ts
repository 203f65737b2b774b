import type { CheckoutSnapshot } from '@/core/contracts/checkout';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { hasEnded, orderRequest, type ReadyDraft } from '@/core/rules/checkoutOrder';
import { isRefused } from '@/core/rules/failure';

type Tools = {
  retail: Pick<RetailOrderRepository, 'createOrder' | 'get' | 'cancel'>;
  currency: string;
  whileCurrent<T>(answer: Promise<T>): Promise<T>;
  change(changes: Partial<CheckoutSnapshot>): Promise<void>;
};

/**
 * The answer to the last order was lost, and now the customer orders something else. Without this, they would have both
 * orders. The same request with the same key tells whether the old order exists, and then it is cancelled. Returns false
 * if that is impossible, because it was paid on another phone.
 */
export async function withdrawUnseenOrder(
  draft: ReadyDraft,
  { retail, currency, whileCurrent, change }: Tools,
): Promise<boolean> {
  const orderId = draft.repositoryOrderId ?? (await whileCurrent(findOrder()));
  if (!orderId) return true;
  // store it first, in case the app ends or the answer to the next request is lost
  await whileCurrent(change({ repositoryOrderId: orderId, isUnconfirmed: undefined }));
  const { order, allowedActions } = await whileCurrent(retail.get(orderId));
  if (hasEnded(order)) return true;
  if (!allowedActions.includes('cancel')) return false;
  await whileCurrent(retail.cancel({ orderId, expectedVersion: order.version }));
  return true;

  async function findOrder(): Promise<string | undefined> {
    try {
      return (await retail.createOrder(orderRequest(draft, currency))).id;
    } catch (error) {
      if (isRefused(error)) return undefined;
      throw error;
    }
  }
}
