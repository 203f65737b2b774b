import type { AfterSaleReason, AfterSaleRepository, AfterSaleRequest } from '@/core/contracts/afterSale';
import type { RetailFulfillmentDetail, RetailItemReturn, RetailOrder, RetailOrderRepository } from '@/core/contracts/retail';
import { newestFirst } from '@/core/rules/newestFirst';
import { isNotFound, isRefused } from '@/core/rules/failure';

const RETAIL_ID = 'retail-return:';
const PAGE_SIZE = 100;

type Retail = Pick<
  RetailOrderRepository,
  'get' | 'listOrders' | 'orderPage' | 'listFulfillmentItems' | 'getFulfillmentItem' | 'requestItemReturn'
>;

/** Combines the after-sales requests of two services in one list, including returns of purchased items. */
export function createCustomerAfterSaleRepository(afterSale: AfterSaleRepository, retail: Retail): AfterSaleRepository {
  const orderNos = new Map<string, string>();
  const remember = (orders: RetailOrder[]) => {
    for (const { id, orderNo } of orders) orderNos.set(id, orderNo);
  };

  /** The numbers of the orders below the newest hundred. They never change, so they are read only once. */
  async function readOlderNos(total: number): Promise<void> {
    const older = Array.from({ length: Math.ceil(total / PAGE_SIZE) - 1 }, (_, index) => retail.orderPage(index + 2));
    for (const page of await Promise.all(older)) remember(page.items);
  }

  const countOrders = async () => (await retail.orderPage(1)).total;

  async function listReturns(): Promise<AfterSaleRequest[]> {
    const [items, newest, total] = await Promise.all([
      retail.listFulfillmentItems(),
      retail.listOrders({ page: 1, size: PAGE_SIZE }),
      // in the same answer as the orders
      countOrders().catch(() => 0),
    ]);
    remember(newest);
    const isUnnamed = items.some(({ itemReturn, fulfillment }) => itemReturn && !orderNos.has(fulfillment.orderId));
    // without their numbers, the returns are still shown
    if (isUnnamed && total > PAGE_SIZE) await readOlderNos(total).catch(() => {});
    return items.flatMap((item) => {
      const { orderId } = item.fulfillment;
      return item.itemReturn ? [asRequest(item, item.itemReturn, orderNos.get(orderId) ?? orderId)] : [];
    });
  }

  /** Returns nothing only when the retail service doesn't know the order. After any other failure, nobody knows whose it is. */
  async function findOrder(orderId: string): Promise<RetailOrder | undefined> {
    try {
      return (await retail.get(orderId)).order;
    } catch (error) {
      // an order from a link belongs to another service
      if (isNotFound(error)) return undefined;
      throw error;
    }
  }

  /** The last item of each visit whose return was requested without success. The request can still arrive. */
  const unclear = new Map<string, string>();

  /** When the customer now chooses another item, they must know first whether the earlier one goes back as well. */
  async function returnItem(orderItemId: string, reason: string, visit: string): Promise<RetailFulfillmentDetail> {
    const first = unclear.get(visit);
    if (first && first !== orderItemId && (await retail.getFulfillmentItem(first)).itemReturn) {
      unclear.delete(visit);
      throw new Error('RETAIL_OTHER_RETURN_EXISTS');
    }
    const { fulfillment } = await retail.getFulfillmentItem(orderItemId);
    unclear.delete(visit);
    try {
      return await retail.requestItemReturn({ orderItemId, expectedVersion: fulfillment.version, reason });
    } catch (error) {
      const now = await retail.getFulfillmentItem(orderItemId).catch(() => undefined);
      // the answer was lost, or this is another attempt after that
      if (now?.itemReturn?.reason === reason) return now;
      if (now?.itemReturn) throw new Error('RETAIL_RETURN_EXISTS');
      unclear.set(visit, orderItemId);
      const isClosed = isRefused(error) && now && !now.allowedActions.includes('request_return');
      throw isClosed ? new Error('RETAIL_RETURN_NOT_ALLOWED') : error;
    }
  }

  return {
    /** If one service fails, the requests of the other are still shown. Without any, nobody knows whether there are none. */
    async list() {
      const answers = await Promise.allSettled([afterSale.list(), listReturns()]);
      const found = answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []));
      const failed = answers.find((answer) => answer.status === 'rejected');
      if (failed && found.length === 0) throw failed.reason;
      return newestFirst(found);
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

      const { items: [asked, ...others] = [], reason, lineTitle, idempotencyKey } = request;
      // a return contains one item, and the others must not appear as returned
      if (others.length > 0) throw new Error('RETAIL_RETURN_SINGLE_ITEM');
      const item = order.items.find(({ id }) => id === asked?.orderItemId);
      if (!item) throw new Error('RETAIL_ORDER_ITEM_NOT_FOUND');

      const returned = await returnItem(item.id, `${reason}: ${request.description.trim() || lineTitle}`, idempotencyKey);
      if (!returned.itemReturn) throw new Error('RETAIL_RETURN_NOT_CREATED');
      return asRequest(returned, returned.itemReturn, order.orderNo);
    },

    async transition(transition) {
      if (transition.id.startsWith(RETAIL_ID)) throw new Error('RETAIL_RETURN_OPERATOR_MANAGED');
      return afterSale.transition(transition);
    },
  };
}

const asRequest = (
  { item, fulfillment }: RetailFulfillmentDetail,
  itemReturn: RetailItemReturn,
  orderNo: string,
): AfterSaleRequest => ({
  id: RETAIL_ID + itemReturn.id,
  requestNo: itemReturn.returnNo,
  orderNo,
  lineTitle: item.title,
  reason: reasonIn(itemReturn.reason.toLowerCase()),
  description: itemReturn.reason.replace(/^(quality|damaged|wrong_item|missing_item|other):\s*/i, ''),
  refundMinor: itemReturn.goodsRefundAmountMinor,
  currency: itemReturn.currency,
  unitPriceMinor: item.unitPriceMinor,
  imageUrl: item.imageUrl,
  status: STATUSES[itemReturn.status],
  ...(fulfillment.status === 'returning' && { isReturning: true }),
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
