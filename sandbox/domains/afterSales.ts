// Refunds for products that were bought from a link.
import { moneyText } from '@/core/rules/moneyText';

import { minor } from '../freight';
import { startLifeCycle, moveOn } from '../lifeCycle';
import { tell } from '../news';
import { now } from '../calendar';
import { updateRecord } from '../retail';
import { routes } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { book } from '../wallet';
import { page, refuse } from '../wire';
import { findPurchase } from './purchasing';

/**
 * Takes refund requests for purchases, and for shipments through openRequest, and pays granted
 * ones into the wallet. askRefund checks the order, then openRequest stores the request and starts
 * its life cycle. Each new status arrives in enterStatus, which books the money and tells the
 * customer once the status is COMPLETED. The refund-status scenario sets an amount and moves the
 * request on along the same path.
 */
const refundsOf = keepForEach(() => ({ refunds: [] as ReturnType<typeof newRefund>[] }));

export const afterSaleRoutes = routes({
  'GET /client/purchase-after-sales': (request) => page(refundsOf(requireCustomer(request).id).refunds, request.query),

  'GET /client/purchase-after-sales/:id': (request) =>
    refundsOf(requireCustomer(request).id).refunds.find(({ id }) => id === request.params.id) ??
    refuse(404, 404, 'No such request'),

  'POST /client/purchase-after-sales': (request) => {
    const { id } = requireCustomer(request);
    return idempotent(request, () => askRefund(id, request.body));
  },
});

export function askRefund(customerId: string, body: Record<string, unknown>): Refund {
  const { refunds } = refundsOf(customerId);
  const { order, payment } = findPurchase(customerId, body.orderId) ?? refuse(404, 404, 'No such order');
  // Compares text, so it relies on paidTotal having two decimals.
  if (order.paidTotal === '0.00') refuse(409, 409, 'Nothing was paid for this order');
  if (payment?.status === 'REFUNDED') refuse(409, 409, 'This order was refunded already');
  // Only a request under review blocks another one here; after a rejection the customer can ask
  // again.
  const isOpen = refunds.some(({ orderId, status }) => orderId === order.id && status === 'PENDING_REVIEW');
  if (isOpen) refuse(409, 409, 'A refund was asked for already');
  return openRequest(customerId, { orderId: order.id, currency: order.currency }, body);
}

/** The request that the staff still work on, or have granted. */
export const requestFor = (customerId: string, wanted: string) =>
  refundsOf(customerId).refunds.find(({ orderId, status }) => orderId === wanted && status !== 'REJECTED');

/** `orderId` can also be the number of a shipment. */
export function openRequest(
  customerId: string,
  { orderId, currency }: { orderId: string; currency: string },
  body: object,
): Refund {
  // Throws if a required text is absent, before the list or the life cycle knows of the request.
  const refund = newRefund(orderId, currency, { ...body });
  // Newest first, so requestFor finds the latest request that was not rejected.
  refundsOf(customerId).refunds.unshift(refund);
  const enter = (status: string) => enterStatus(customerId, refund, status);
  // The status is read through a function, because it changes after this call.
  startLifeCycle({ kind: 'refund', id: refund.id, customerId, state: () => refund.status, enter });
  return refund;
}

function newRefund(orderId: string, currency: string, body: Record<string, unknown>) {
  const id = nextId();
  return {
    id,
    afterSaleNo: `AS${id}`,
    orderId,
    reasonCode: requireText(body, 'reasonCode'),
    resolutionType: requireText(body, 'resolutionType'),
    requestedAmount: requireText(body, 'requestedAmount'),
    approvedAmount: null as string | null,
    currency,
    evidenceJson: body.evidenceJson,
    resolutionReason: '',
    status: 'PENDING_REVIEW',
    createdAt: now(),
    updatedAt: now(),
    version: 1,
  };
}

type Refund = ReturnType<typeof newRefund>;

/** Refunds the requested amount to the wallet, unless a scenario sets another one. */
function enterStatus(customerId: string, refund: Refund, status: string): void {
  // A rejection clears the amount. Otherwise an amount that was set earlier wins over the
  // requested one: 12.50 approved for 20.00 requested stays 12.50.
  const approvedAmount = status === 'REJECTED' ? null : (refund.approvedAmount ?? refund.requestedAmount);
  // Comes before the early return, so that statuses that move no money are recorded as well.
  updateRecord(refund, { status, approvedAmount });
  if (status !== 'COMPLETED' || !approvedAmount) return;
  const what = { businessType: 'PURCHASE_REFUND', businessReference: refund.afterSaleNo, currency: refund.currency };
  // The amounts are compared in minor units, since as text "9.00" would sort after "12.50".
  const [amountMinor, askedMinor] = [minor(approvedAmount), minor(refund.requestedAmount)];
  book(customerId, { ...what, amountMinor });
  const [amount, asked] = [moneyText(amountMinor, refund.currency), moneyText(askedMinor, refund.currency)];
  // With 12.50 granted of 20.00 the customer reads that the refund was reduced; an equal amount
  // counts as granted.
  tell(customerId, amountMinor < askedMinor ? 'refund reduced' : 'refund granted', { name: refund.afterSaleNo, amount, asked });
}

/** The decision of the staff: `{"customerId": "1", "id": "1001", "status": "COMPLETED", "approvedAmount": "12.50"}` */
scenario('refund-status', ({ customerId, id, status, approvedAmount = null }) => {
  const refund = refundsOf(String(customerId)).refunds.find((known) => known.id === id) ?? refuse(404, 404, 'No such request');
  // Must be set before moveOn, because enterStatus reads it. Without an amount it becomes null,
  // and the requested one is paid.
  refund.approvedAmount = approvedAmount as string | null;
  return moveOn(String(customerId), refund.id, String(status));
});
