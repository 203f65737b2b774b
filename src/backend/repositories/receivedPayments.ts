import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import type { FinancePayment, PaymentStart } from '@/core/contracts/payments';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import type { RetailOrder } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import { isToPay, isUnbooked } from '@/core/rules/orderPayments';
import type { ReceivedPayments } from '@/core/state/receivedPayments';

type Repositories = Pick<RepositorySet, 'payments' | 'retail' | 'shipping' | 'purchasing'>;

/**
 * The backend can book a payment some time after it was received. Read with these repositories, an order or a shipment is
 * paid from the first moment, so that no page offers to pay or to cancel it.
 */
export function withReceivedPayments<All extends Repositories>(all: All, received: ReceivedPayments): All {
  const { payments, retail, shipping, purchasing } = all;

  /** Freight is paid once. Additional freight can be due again. */
  function shipmentAsPaid(shipment: Consolidation): Consolidation {
    const { id, status, retailParcel } = shipment;
    const isPaid = status === 'awaiting_payment' && !retailParcel && received.has(`shipping:${id}`);
    return isPaid ? { ...shipment, status: 'packing', warehouseStage: 'PAID' } : shipment;
  }

  function purchaseAsPaid(order: PurchaseOrder): PurchaseOrder {
    const { id, status, paidTotalMinor } = order;
    const isPaid = status === 'awaiting_payment' && !paidTotalMinor && received.has(`purchase:${id}`);
    return isPaid ? { ...order, status: 'purchasing', allowedActions: [] } : order;
  }

  const orderAsPaid = (order: RetailOrder): RetailOrder => (isToPay(order) && received.has(nameOf(order)) ? paid(order) : order);

  async function noted<T extends FinancePayment>(answer: Promise<T>): Promise<T> {
    const payment = await answer;
    if (payment.status === 'SUCCEEDED') void received.note(paidWith(payment));
    return payment;
  }

  const noteStart = (name: string, start?: PaymentStart) => void (start?.status === 'succeeded' && received.note(name));

  /** Waits until the phone knows what was paid. */
  async function compared<T>(answer: Promise<T>): Promise<T> {
    const read = await answer;
    await received.restored();
    return read;
  }

  const getShipment: typeof shipping.getConsolidation = async (...asked) =>
    shipmentAsPaid(await compared(shipping.getConsolidation(...asked)));

  const getPurchase: typeof purchasing.get = async (id) => purchaseAsPaid(await compared(purchasing.get(id)));

  const getOrder: typeof retail.get = async (id) => {
    const detail = await compared(retail.get(id));
    const { order } = detail;
    if (!isToPay(order) || !isUnbooked(detail, (paymentId) => received.has(`payment:${paymentId}`))) return detail;
    // the lists don't have its payments
    void received.note(nameOf(order));
    return { ...detail, order: paid(order), allowedActions: [] };
  };

  /** The backend would also cancel what it hasn't booked yet. */
  async function cancelUnlessPaid<T>(name: string, isPaid: () => Promise<boolean>, cancel: () => Promise<T>): Promise<T> {
    await received.restored();
    if (received.hasAny(name) && (await isPaid())) throw new Error('ALREADY_PAID');
    return cancel();
  }

  return {
    ...all,
    payments: extended(payments, {
      get: (id) => noted(payments.get(id)),
      getByNumber: (number) => noted(payments.getByNumber(number)),
      ...(payments.getCheckout && { getCheckout: (id) => noted(payments.getCheckout!(id)) }),
    }),
    retail: extended(retail, {
      get: getOrder,
      orderPage: async (page) => inPage(await compared(retail.orderPage(page)), orderAsPaid),
      listOrders: async (query) => (await compared(retail.listOrders(query))).map(orderAsPaid),
      pay: async (request) => {
        const start = await retail.pay(request);
        noteStart(`payment:${start.paymentId}`, start);
        return start;
      },
      cancel: (command) =>
        cancelUnlessPaid(
          `order:${command.orderId}`,
          async () => (await getOrder(command.orderId)).order.status === 'paid',
          () => retail.cancel(command),
        ),
    }),
    shipping: extended(shipping, {
      getConsolidation: getShipment,
      listConsolidations: async (...asked) => inPage(await compared(shipping.listConsolidations(...asked)), shipmentAsPaid),
      listAwaitingPayment: async () => (await compared(shipping.listAwaitingPayment())).map(shipmentAsPaid),
      withDetails: async (shipment, onPrice) =>
        shipmentAsPaid(await shipping.withDetails(shipment, (priced) => onPrice?.(shipmentAsPaid(priced)))),
      async payFreight(id, ...asked) {
        const shipment = await shipping.payFreight(id, ...asked);
        noteStart(`shipping:${id}`, shipment.payment);
        return shipment;
      },
      ...(shipping.cancelUnpaid && {
        cancelUnpaid: (id, version) =>
          cancelUnlessPaid(
            `shipping:${id}`,
            async () => (await getShipment(id)).status === 'packing',
            () => shipping.cancelUnpaid!(id, version),
          ),
      }),
    }),
    purchasing: extended(purchasing, {
      get: getPurchase,
      list: async (page) => inPage(await compared(purchasing.list(page)), purchaseAsPaid),
      async applyAction(id, action, ...asked) {
        const apply = () => purchasing.applyAction(id, action, ...asked);
        if (action === 'cancel')
          return cancelUnlessPaid(`purchase:${id}`, async () => (await getPurchase(id)).status === 'purchasing', apply);
        const order = await apply();
        noteStart(`purchase:${id}`, order.payment);
        return purchaseAsPaid(order);
      },
    }),
  };
}

const paid = (order: RetailOrder): RetailOrder => ({ ...order, status: 'paid', isBeingBooked: true });

/** Another payment can become due for the same order. It then includes the earlier one. */
const nameOf = ({ id, paidTotalMinor }: RetailOrder) => `order:${id}:${paidTotalMinor}`;

/** "shipping:12" or "purchase:34". An order has a list of its payments. */
const paidWith = ({ id, businessType, businessReference }: FinancePayment): string =>
  businessType === 'RETAIL_ORDER' ? `payment:${id}` : businessReference.split(':', 2).join(':');

const inPage = <T, Page extends { items: T[] }>(page: Page, as: (item: T) => T): Page => ({ ...page, items: page.items.map(as) });

/** Repositories are loaded later, so their operations can't be copied. */
const extended = <Repository extends object>(repository: Repository, changes: Partial<Repository>): Repository =>
  Object.assign(Object.create(repository) as Repository, changes);
