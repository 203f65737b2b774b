import { isAppError, isRefused } from '@/backend/client/errors';
import type { AfterSaleReason, AfterSaleRepository, AfterSaleRequest } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailItemReturn, RetailOrder, RetailOrderRepository } from '@/core/contracts/retail';
import { newestFirst } from '@/core/rules/newestFirst';

const RETAIL_ID = 'retail-return:';

type Retail = Pick<
  RetailOrderRepository,
  'get' | 'listOrders' | 'listFulfillmentItems' | 'getFulfillmentItem' | 'requestItemReturn'
>;

/** Combines the after-sales requests of two services in one list, including returns of purchased items. */
export function createCustomerAfterSaleRepository(afterSale: AfterSaleRepository, retail: Retail): AfterSaleRepository {
  async function listReturns(): Promise<AfterSaleRequest[]> {
    const [items, orders] = await Promise.all([retail.listFulfillmentItems(), retail.listOrders({ page: 1, size: 100 })]);
    const orderNos = new Map(orders.map(({ id, orderNo }) => [id, orderNo]));
    return items.flatMap((item) => {
      const { orderId } = item.fulfillment;
      return item.itemReturn ? [asRequest(item, item.itemReturn, orderNos.get(orderId) ?? orderId)] : [];
    });
  }

  /** Returns nothing only when the backend clearly says that the order belongs to another service, not after a time-out. */
  async function findOrder(orderId: string): Promise<RetailOrder | undefined> {
    try {
      return (await retail.get(orderId)).order;
    } catch (error) {
      if (isOtherOrder(error)) return undefined;
      throw error;
    }
  }

  return {
    /** If one service fails, the requests of the other are still shown. */
    async list() {
      const [purchases, returns] = await Promise.allSettled([afterSale.list(), listReturns()]);
      if (purchases.status === 'rejected' && returns.status === 'rejected') throw purchases.reason;
      return newestFirst([returns, purchases].flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : [])));
    },

    async get(id) {
      if (!id.startsWith(RETAIL_ID)) return afterSale.get(id);
      const found = (await listReturns()).find((request) => request.id === id);
      if (!found) throw new Error('AFTER_SALE_NOT_FOUND');
      return found;
    },

    async create(request) {
      const order = request.orderId ? await findOrder(request.orderId) : undefined;
      if (!order) return afterSale.create(request);

      const { items: [asked, ...others] = [], reason, lineTitle } = request;
      // a return contains one item, and the others must not appear as returned
      if (others.length > 0) throw new Error('RETAIL_RETURN_SINGLE_ITEM');
      const item = order.items.find(({ id }) => id === asked?.orderItemId);
      if (!item) throw new Error('RETAIL_ORDER_ITEM_NOT_FOUND');

      const { fulfillment } = await retail.getFulfillmentItem(item.id);
      const returned = await retail.requestItemReturn({
        orderItemId: item.id,
        expectedVersion: fulfillment.version,
        reason: `${reason}: ${request.description.trim() || lineTitle}`,
      });
      if (!returned.itemReturn) throw new Error('RETAIL_RETURN_NOT_CREATED');
      return asRequest(returned, returned.itemReturn, order.orderNo);
    },

    async transition(transition) {
      if (transition.id.startsWith(RETAIL_ID)) throw new Error('RETAIL_RETURN_OPERATOR_MANAGED');
      return afterSale.transition(transition);
    },
  };
}

/** An order from a link belongs to another service. */
function isOtherOrder(error: unknown): boolean {
  if (!isAppError(error)) return error instanceof Error && error.message === 'RETAIL_ORDER_NOT_FOUND';
  return isRefused(error) && error.messageKey !== 'errors.http.unauthorized' && error.details.businessCode !== 401;
}

const asRequest = ({ item }: RetailFulfillmentDetail, itemReturn: RetailItemReturn, orderNo: string): AfterSaleRequest => ({
  id: RETAIL_ID + itemReturn.id,
  requestNo: itemReturn.returnNo,
  orderNo,
  lineTitle: item.title,
  reason: reasonIn(itemReturn.reason.toLowerCase()),
  description: itemReturn.reason.replace(/^(quality|damaged|wrong_item|missing_item|other):\s*/i, ''),
  refundMinor: itemReturn.goodsRefundAmountMinor,
  status: STATUSES[itemReturn.status],
  createdAt: itemReturn.createdAt,
  updatedAt: itemReturn.updatedAt,
  version: itemReturn.version,
});

const STATUSES = { requested: 'requested', returned: 'approved', wallet_refunded: 'refunded' } as const;

/** Staff write the reason as free text, so this searches for known words. */
const reasonIn = (words: string): AfterSaleReason => REASONS.find(([word]) => words.includes(word))?.[1] ?? 'other';

const REASONS: [string, AfterSaleReason][] = [
  ['damage', 'damaged'],
  ['quality', 'quality'],
  ['wrong', 'wrong_item'],
  ['missing', 'missing_item'],
];
