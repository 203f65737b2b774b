import { segment } from '@/backend/client/durableId';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { shownPage } from '@/backend/client/pages';
import { listOrNone, readable, record, requiredList, text } from '@/backend/client/wire';
import { startFinancePayment } from '@/backend/repositories/paymentStart';
import {
  checkoutContext,
  itemExecution,
  itemNote,
  serviceDelivery,
  servicePurchaseOptions,
} from '@/backend/repositories/retailOrderExtras';
import { mapOrderDetail, mapOrder } from '@/backend/repositories/retailWire';
import type { RetailOrderRepository } from '@/core/contracts/retail';

/** Reads, pays and cancels orders. */
export function createRetailOrders(client: HttpClient) {
  const orderPath = (orderId: string, label = 'retail.orderId') => `/client/retail-orders/${segment(orderId, label)}`;
  const purchasePath = (orderId: string, itemId: string) =>
    `${orderPath(orderId, 'orderId')}/items/${segment(itemId, 'itemId')}/service-purchases`;

  const command =
    (name: string, usualReason: string): RetailOrderRepository['cancel'] =>
    async ({ orderId, expectedVersion, reason = usualReason }) => {
      const body = { expectedVersion, reason };
      return mapOrder(await client.requestDetail(`${orderPath(orderId)}/${name}`, { method: 'POST', body }));
    };

  return {
    async listOrders({ page = 1, size = 100, status } = {}) {
      const query = { page, size, status: status?.toUpperCase() };
      const { items } = await client.requestPage('/client/retail-orders', { query, page, size });
      return readable(items, mapOrder);
    },

    orderPage: (page) => shownPage(client, '/client/retail-orders', mapOrder, page),

    get: async (orderId) => mapOrderDetail(await client.requestDetail(orderPath(orderId))),

    async listItemExecutions(orderId) {
      const path = `/client/purchase-orders/${segment(orderId, 'retail.orderId')}/item-executions`;
      return requiredList(await client.requestDetail(path), itemExecution, 'INVALID_ITEM_EXECUTION_RESPONSE');
    },

    async listServiceDeliveries(orderId) {
      const answer = await client.requestDetail(`${orderPath(orderId, 'orderId')}/service-deliveries`);
      return requiredList(answer, serviceDelivery, 'INVALID_SERVICE_DELIVERY_RESPONSE');
    },

    listInstructions: async (orderId) =>
      listOrNone(await client.requestDetail(`${orderPath(orderId, 'orderId')}/instructions`), itemNote),

    getCheckoutContext: async (orderId) =>
      checkoutContext(await client.requestDetail(`${orderPath(orderId, 'orderId')}/checkout-context`)),

    getServicePurchaseOptions: async (orderId, itemId) =>
      servicePurchaseOptions(await client.requestDetail(purchasePath(orderId, itemId))),

    purchaseService: async (orderId, itemId, body) =>
      client.requestDetail(purchasePath(orderId, itemId), { method: 'POST', body }),

    async pay({ orderId, idempotencyKey, paymentMethod, confirmedQuote, onPayment }) {
      const step = guarded(client);
      const answer = await step(client.requestDetail(`${orderPath(orderId)}/pay`, { method: 'POST', idempotencyKey }));
      const { financePaymentId, paymentReference } = record(record(answer).payment);
      const options = {
        idempotencyKey: `retail:${text(paymentReference) || idempotencyKey}`,
        paymentMethod,
        confirmedQuote,
        onPayment,
      };
      return step(startFinancePayment(client, financePaymentId, options, step));
    },

    cancel: command('cancel', 'Cancelled by customer'),
    refund: command('refund', 'Refund requested by customer'),
  } satisfies Partial<RetailOrderRepository>;
}
