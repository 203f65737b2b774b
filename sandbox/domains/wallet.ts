// The customer's view of the wallet. ../wallet has the balances.
import { couponsFor } from '../coupons';
import { routes } from '../router';
import { idempotent, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId } from '../state';
import { balanceOf, book, entriesOf } from '../wallet';
import { decimal, page, refuse } from '../wire';
import { openPayment } from './payments';

const ordersOf = keepForEach(() => ({ withdrawals: [] as ReturnType<typeof newWithdrawal>[] }));

const COUPON_STATUSES = new Map([
  ['USED', 'REDEEMED'],
  ['EXPIRED', 'EXPIRED'],
]);

/** To compare coupons, a percentage is calculated for an order of this size. */
const LARGE_ORDER_MINOR = 50_000;

export const walletRoutes = routes({
  'GET /client/wallet/summary': (request) => {
    const { id } = requireCustomer(request);
    const currency = request.query.get('currency') ?? 'USD';
    const held = ordersOf(id).withdrawals.filter((withdrawal) => withdrawal.currency === currency);
    return {
      availableAccountId: `${id}-${currency}`,
      currency,
      availableBalance: decimal(balanceOf(id, currency)),
      heldBalance: decimal(held.reduce((sum, { amount }) => sum + toMinor(amount), 0)),
    };
  },

  'GET /client/wallet/transactions': (request) => page(entriesOf(requireCustomer(request).id), request.query),

  'GET /client/coupons': (request) => {
    const wanted = request.query.get('status');
    const coupons = couponsFor(requireCustomer(request).id, 'USD', LARGE_ORDER_MINOR).map((coupon) => ({
      id: coupon.id,
      couponCode: coupon.code,
      discountType: coupon.discountType,
      discountValue: coupon.discountValue,
      maxDiscountAmount: coupon.discount,
      minSpend: coupon.minSpend,
      status: COUPON_STATUSES.get(coupon.state) ?? 'ISSUED',
      expiresAt: coupon.expiresAt,
    }));
    return page(
      coupons.filter(({ status }) => !wanted || status === wanted),
      request.query,
    );
  },

  'POST /client/wallet/online-recharges': (request) => {
    const { id: customerId } = requireCustomer(request);
    const amountMinor = toMinor(request.body.amount);
    const currency = requireText(request.body, 'currency');
    return idempotent(request, () => {
      const id = nextId();
      const what = { amountMinor, currency, businessType: 'WALLET_RECHARGE', businessReference: `WR${id}` };
      const payment = openPayment({ customerId, ...what, number: what.businessReference, onPaid: () => book(customerId, what) });
      return { recharge: { id, status: 'PENDING' }, financePaymentId: payment.id, paymentCollected: false };
    });
  },

  'GET /client/wallet/withdrawals': (request) => page(ordersOf(requireCustomer(request).id).withdrawals, request.query),

  'POST /client/wallet/withdrawals': (request) => {
    const { id } = requireCustomer(request);
    const { amount, currency = 'USD', businessReference } = request.body;
    requireText(request.body, 'destination');
    const withdraw = () => {
      const withdrawal = newWithdrawal(String(businessReference), decimal(toMinor(amount)), String(currency));
      const what = { businessType: 'WITHDRAWAL', businessReference: withdrawal.businessReference };
      const isHeld = book(id, { ...what, amountMinor: -toMinor(amount), currency: withdrawal.currency });
      if (!isHeld) refuse(409, 409, 'The wallet holds too little');
      ordersOf(id).withdrawals.unshift(withdrawal);
      return withdrawal;
    };
    return idempotent(request, withdraw, businessReference);
  },
});

const newWithdrawal = (businessReference: string, amount: string, currency: string) => ({
  id: nextId(),
  businessReference,
  amount,
  currency,
  status: 'REQUESTED',
  payoutReference: null,
  version: 0,
});

function toMinor(amount: unknown): number {
  const isAmount = typeof amount === 'string' && /^\d+\.\d{2}$/.test(amount) && Number(amount) > 0;
  return isAmount ? Math.round(Number(amount) * 100) : refuse(400, 400, 'amount must be a decimal text above zero');
}
