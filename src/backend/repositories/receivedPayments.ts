import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import { withTimeLimit } from '@/core/async/timeLimit';
import type { FinancePayment, PaymentStartOptions } from '@/core/contracts/payments';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import { isNotFound } from '@/core/rules/failure';
import { isToPay, isUnbooked } from '@/core/rules/orderPayments';
import type { ReceivedPayments } from '@/core/state/receivedPayments';

/**
 * How long a list waits for the finance service. The pages that pay or cancel ask again and wait longer, and when a late
 * answer says "received", the list is read again.
 */
const LIST_WAIT_MS = 2500;

type Repositories = Pick<RepositorySet, 'payments' | 'retail' | 'shipping' | 'purchasing'>;

/**
 * The backend can book a payment some time after it was received. Read with these repositories, an order or a shipment is
 * paid from the first moment, so that no page offers to pay or to cancel it.
 */
export function withReceivedPayments<All extends Repositories>(all: All, received: ReceivedPayments): All {
  const { payments, retail, shipping, purchasing } = all;

  async function noted<T extends FinancePayment>(answer: Promise<T>): Promise<T> {
    const payment = await answer;
    await received.note(payment.id, payment.status === 'SUCCEEDED' || payment.status === 'PARTIALLY_REFUNDED');
    return payment;
  }

  /** Asks the finance service, because a payment can be received after the customer has left, and can be refunded. */
  async function isPaid(name: string, mostMs?: number): Promise<boolean> {
    const paymentId = await received.paymentOf(name);
    if (!paymentId) return false;
    const answer = noted(payments.get(paymentId));
    // without an answer, the last one counts
    await (mostMs ? withTimeLimit(answer, mostMs) : answer).catch(() => {});
    return received.isReceived(paymentId);
  }

  /** Remembers the payment before any money moves, because the answer can be lost. */
  const remembering = <Options extends Partial<PaymentStartOptions>>(name: string, options?: Options) => ({
    ...options,
    onPayment: (paymentId: string) => received.begin(name, paymentId),
  });

  async function readShipment(shipment: Consolidation, mostMs?: number): Promise<Consolidation> {
    const { id, status, retailParcel, freightSettlement } = shipment;
    if (retailParcel) return shipment;
    if (status === 'awaiting_payment' && (await isPaid(`shipping:${id}`, mostMs))) {
      return { ...shipment, status: 'packing', warehouseStage: 'PAID', isShippedElsewhere: false };
    }
    if (freightSettlement?.status === 'SUPPLEMENT_REQUIRED' && (await isPaid(supplementOf(shipment), mostMs))) {
      return { ...shipment, freightSettlement: { ...freightSettlement, status: 'PAYMENT_PROCESSING' } };
    }
    return shipment;
  }

  /** Shipments that need not be asked for again. */
  const booked = new Set<string>();

  async function listUnbooked(): Promise<Consolidation[]> {
    const ids = (await received.newestBegun('shipping')).filter((id) => !booked.has(id));
    const answers = await Promise.allSettled(
      ids.map(async (id) =>
        listedShipment(await withTimeLimit(shipping.getConsolidation(id, { withContents: false }), LIST_WAIT_MS)),
      ),
    );
    return answers.flatMap((answer, index) => {
      if (answer.status === 'fulfilled' && answer.value.warehouseStage === 'PAID') return answer.value;
      // another customer of this phone has paid for a shipment that isn't found
      const isOver = answer.status === 'fulfilled' ? answer.value.status !== 'awaiting_payment' : isNotFound(answer.reason);
      if (isOver) booked.add(ids[index]!);
      return [];
    });
  }

  async function readPurchase(order: PurchaseOrder, mostMs?: number): Promise<PurchaseOrder> {
    const { id, status, paidTotalMinor } = order;
    const isReceived = status === 'awaiting_payment' && !paidTotalMinor && (await isPaid(`purchase:${id}`, mostMs));
    return isReceived ? { ...order, status: 'purchasing', isBeingBooked: true, allowedActions: [] } : order;
  }

  const listedOrder = async (order: RetailOrder): Promise<RetailOrder> =>
    isToPay(order) && (await isPaid(nameOf(order), LIST_WAIT_MS)) ? paid(order) : order;
  const listedShipment = (shipment: Consolidation) => readShipment(shipment, LIST_WAIT_MS);
  const listedPurchase = (order: PurchaseOrder) => readPurchase(order, LIST_WAIT_MS);

  async function getOrder(id: string): Promise<RetailOrderDetail> {
    const detail = await retail.get(id);
    const { order, payments: parts } = detail;
    if (!isToPay(order)) return detail;
    // the order can learn the result later
    const open = parts.filter(({ status }) => status === 'pending').map(({ financePaymentId }) => financePaymentId);
    const isOpenPaid = await Promise.all(open.map((paymentId) => isPaid(`payment:${paymentId}`)));
    if (!isUnbooked(detail, (paymentId) => isOpenPaid[open.indexOf(paymentId)] === true)) return detail;
    // the lists don't have its payments
    void received.begin(nameOf(order), parts.at(-1)!.financePaymentId);
    return { ...detail, order: paid(order), allowedActions: [] };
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
      orderPage: async (page) => inPage(await retail.orderPage(page), listedOrder),
      listOrders: async (query) => Promise.all((await retail.listOrders(query)).map(listedOrder)),
      pay: (request) => retail.pay({ ...request, onPayment: (paymentId) => received.begin(`payment:${paymentId}`, paymentId) }),
      async cancel(command) {
        const { order } = await getOrder(command.orderId);
        refuseIf(order.isBeingBooked);
        return retail.cancel(command);
      },
    }),
    shipping: extended(shipping, {
      getConsolidation: async (...asked) => readShipment(await shipping.getConsolidation(...asked)),
      listConsolidations: async (...asked) => inPage(await shipping.listConsolidations(...asked), listedShipment),
      listAwaitingPayment: async () => Promise.all((await shipping.listAwaitingPayment()).map(listedShipment)),
      listUnbooked,
      withDetails: async (shipment, onPrice) =>
        listedShipment(await shipping.withDetails(shipment, (priced) => void listedShipment(priced).then(onPrice))),
      payFreight: (id, version, options) => shipping.payFreight(id, version, remembering(`shipping:${id}`, options)),
      ...(shipping.paySupplement && {
        async paySupplement(id, version, options) {
          const shipment = await shipping.getConsolidation(id, { withContents: false });
          return shipping.paySupplement!(id, version, remembering(supplementOf(shipment), options));
        },
      }),
      ...(shipping.cancelUnpaid && {
        async cancelUnpaid(id, version) {
          refuseIf(await isPaid(`shipping:${id}`));
          return shipping.cancelUnpaid!(id, version);
        },
      }),
    }),
    purchasing: extended(purchasing, {
      get: async (id) => readPurchase(await purchasing.get(id)),
      list: async (page) => inPage(await purchasing.list(page), listedPurchase),
      async applyAction(id, action, version, options) {
        const name = `purchase:${id}`;
        if (action === 'cancel') refuseIf(await isPaid(name));
        return readPurchase(await purchasing.applyAction(id, action, version, remembering(name, options)));
      },
    }),
  };
}

const paid = (order: RetailOrder): RetailOrder => ({ ...order, status: 'paid', isBeingBooked: true });

/** The backend would also cancel what it hasn't booked yet. */
function refuseIf(isPaid = false): void {
  if (isPaid) throw new Error('ALREADY_PAID');
}

/** Another payment can become due for the same order. It then includes the earlier one. */
const nameOf = ({ id, paidTotalMinor }: RetailOrder) => `order:${id}:${paidTotalMinor}`;

/** Additional freight can become due again. Then more has been collected. */
const supplementOf = ({ id, freightSettlement }: Consolidation) => `supplement:${id}:${freightSettlement?.netCollected}`;

const inPage = async <T, Page extends { items: T[] }>(page: Page, read: (item: T) => Promise<T>): Promise<Page> => ({
  ...page,
  items: await Promise.all(page.items.map(read)),
});

/** Repositories are loaded later, so their operations can't be copied. */
const extended = <Repository extends object>(repository: Repository, changes: Partial<Repository>): Repository =>
  Object.assign(Object.create(repository) as Repository, changes);
