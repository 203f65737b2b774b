// The customer's view of the wallet. ../wallet has the balances.
import { couponsEnd, couponsFor, spentCoupons } from '../coupons';
import { startLifeCycle } from '../lifeCycle';
import { routes } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { SHIPPING_COUPONS } from '../shippingCoupons';
import { keepForEach, nextId } from '../state';
import { balanceOf, book, entriesOf, exactBalance } from '../wallet';
import { decimal, page, refuse, withBadRecord } from '../wire';
import { openPayment } from './payments';

/**
 * `withdraw` puts new entries at the front, so the list is already newest first when it is paged.
 */
const ordersOf = keepForEach(() => ({ withdrawals: [] as ReturnType<typeof newWithdrawal>[] }));

/**
 * A state missing here is shown as ISSUED.
 */
const COUPON_STATUSES = new Map([
  ['USED', 'REDEEMED'],
  ['EXPIRED', 'EXPIRED'],
]);

/** To compare coupons, a percentage is calculated for an order of this size. */
const LARGE_ORDER_MINOR = 50_000;

/**
 * Amounts arrive as decimal texts, are booked and added up in minor units, and leave as texts
 * again. A recharge adds money only when its payment calls back, while a withdrawal takes it off
 * right away.
 */
export const walletRoutes = routes({
  'GET /client/wallet/summary': (request) => {
    const { id } = requireCustomer(request);
    const currency = request.query.get('currency') ?? 'USD';
    // The held money was already booked out by `withdraw`, so it isn't subtracted from the
    // available balance again. Open withdrawals of 12.50 and 7.25 add up as 1250 + 725 = 1975
    // minor units.
    const held = ordersOf(id).withdrawals.filter((one) => one.currency === currency && isOpen(one));
    return {
      availableAccountId: `${id}-${currency}`,
      currency,
      availableBalance: exactBalance(balanceOf(id, currency)),
      heldBalance: decimal(held.reduce((sum, { amount }) => sum + toMinor(amount), 0)),
    };
  },

  'GET /client/wallet/transactions': (request) =>
    page(withBadRecord(entriesOf(requireCustomer(request).id), { transactionId: 'bad', amount: null }), request.query),

  'GET /client/coupons': (request) => {
    const wanted = request.query.get('status');
    const { id: customerId } = requireCustomer(request);
    const forProducts = couponsFor(customerId, 'USD', LARGE_ORDER_MINOR).map((coupon) => ({
      id: coupon.id,
      couponCode: coupon.code,
      currency: coupon.currency,
      discountType: coupon.discountType,
      discountValue: coupon.discountValue,
      maxDiscountAmount: coupon.discount,
      minSpend: coupon.minSpend,
      status: COUPON_STATUSES.get(coupon.state) ?? 'ISSUED',
      expiresAt: coupon.expiresAt,
    }));
    // These coupons know only two statuses: REDEEMED once this customer has spent the code,
    // otherwise ISSUED.
    const forShipments = SHIPPING_COUPONS.map(({ id, code, valueMinor }) => ({
      id,
      couponCode: code,
      currency: 'USD',
      discountType: 'FIXED',
      discountValue: decimal(valueMinor),
      maxDiscountAmount: decimal(valueMinor),
      minSpend: '0.00',
      status: spentCoupons(customerId).codes.has(code) ? 'REDEEMED' : 'ISSUED',
      expiresAt: couponsEnd(),
    }));
    const coupons = [...forProducts, ...forShipments];
    // The filter sees the translated statuses, so a client has to ask for REDEEMED and not for
    // USED.
    return page(
      coupons.filter(({ status }) => !wanted || status === wanted),
      request.query,
    );
  },

  'POST /client/wallet/online-recharges': (request) => {
    const { id: customerId } = requireCustomer(request);
    // The amount and the currency are checked outside `idempotent`, so a bad request is refused
    // before an id is taken or a payment opened.
    const amountMinor = toMinor(request.body.amount);
    const currency = requireText(request.body, 'currency');
    return idempotent(request, () => {
      const id = nextId();
      const what = { amountMinor, currency, businessType: 'WALLET_RECHARGE', businessReference: `WR${id}` };
      // Nothing is booked until `onPaid` runs, which is why the answer says PENDING. Id 57 gives
      // WR57, both as the number of the payment and as the reference of the booking, so the two
      // can be matched.
      const payment = openPayment({ customerId, ...what, number: what.businessReference, onPaid: () => book(customerId, what) });
      return { recharge: { id, status: 'PENDING' }, financePaymentId: payment.id, paymentCollected: false };
    });
  },

  'GET /client/wallet/withdrawals': (request) => page(ordersOf(requireCustomer(request).id).withdrawals, request.query),

  'POST /client/wallet/withdrawals': (request) => {
    const { id } = requireCustomer(request);
    const { amount, currency = 'USD', businessReference } = request.body;
    requireText(request.body, 'destination');
    // `toMinor` refuses a bad amount before any money moves. The destination is required above but
    // isn't kept with the withdrawal.
    const asked = { businessReference: String(businessReference), amount: decimal(toMinor(amount)), currency: String(currency) };
    return idempotent(request, () => withdraw(id, asked), businessReference);
  },
});

type Withdrawal = ReturnType<typeof newWithdrawal>;

const newWithdrawal = (asked: { businessReference: string; amount: string; currency: string }) => ({
  id: nextId(),
  ...asked,
  status: 'REQUESTED',
  payoutReference: null as string | null,
  version: 0,
});

/**
 * PAID and REJECTED are final for the held balance: the money has either arrived or been booked
 * back.
 */
const isOpen = ({ status }: Withdrawal) => status === 'REQUESTED' || status === 'PROCESSING';

/** The money leaves the wallet at once, and reaches the bank later. If the bank refuses it, it comes back. */
export function withdraw(customerId: string, asked: Parameters<typeof newWithdrawal>[0]): Withdrawal {
  const withdrawal = newWithdrawal(asked);
  const { id, amount, currency } = withdrawal;
  const move = (businessType: string, amountMinor: number) =>
    book(customerId, { businessType, businessReference: `WD${id}`, amountMinor, currency });
  // The booking comes first and can fail. A refused withdrawal is therefore never listed and
  // starts no life cycle.
  if (!move('WITHDRAWAL', -toMinor(amount))) refuse(409, 409, 'The wallet holds too little');
  ordersOf(customerId).withdrawals.unshift(withdrawal);
  // Changes the listed object itself, so the customer's list shows each step. Every step raises
  // the version by one, and only PAID has a payout reference. The refund has the same WD reference
  // as the withdrawal but its own business type, which tells the two bookings apart.
  const enter = (status: string) => {
    const payoutReference = status === 'PAID' ? `BANK${id}` : null;
    Object.assign(withdrawal, { status, payoutReference, version: withdrawal.version + 1 });
    if (status === 'REJECTED') move('WITHDRAWAL_REFUND', toMinor(amount));
  };
  startLifeCycle({ kind: 'withdrawal', id, customerId, state: () => withdrawal.status, enter });
  return withdrawal;
}

function toMinor(amount: unknown): number {
  // Exactly two decimals are required: "12.50" passes, while "12.5", "0.00" and the number 12.5
  // are refused. A minus sign doesn't match either, so nobody can withdraw a negative amount.
  const isAmount = typeof amount === 'string' && /^\d+\.\d{2}$/.test(amount) && Number(amount) > 0;
  // Rounding is needed because 19.99 * 100 gives 1998.9999999999998, which has to become 1999.
  return isAmount ? Math.round(Number(amount) * 100) : refuse(400, 400, 'amount must be a decimal text above zero');
}
