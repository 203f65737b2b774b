import type { FinancePayment, PaymentNextAction } from '@/core/contracts/payments';
import { secureUrl } from '@/core/rules/secureUrl';

/** The address where the customer pays. Nothing when the app only has to wait for the payment. */
export function hostedCheckoutUrl(nextAction: PaymentNextAction | undefined): string | undefined {
  if (nextAction?.kind !== 'redirect') return undefined;
  if (!nextAction.url) throw new Error('PAYMENT_CHECKOUT_UNAVAILABLE');
  const url = secureUrl(nextAction.url);
  if (!url) throw new Error('PAYMENT_CHECKOUT_UNSAFE_URL');
  return url.href;
}

/** The path of the page for what was paid. */
export function paymentBusinessPath(
  { businessType, businessReference }: Pick<FinancePayment, 'businessType' | 'businessReference'>,
  shortRoutes = false,
): string {
  if (businessType === 'WALLET_RECHARGE') return shortRoutes ? '/wallet/records' : '/member-center/wallet/record';
  if (businessType === 'PURCHASE_ORDER' && /^purchase:[^:]+:payment:\d+$/.test(businessReference)) {
    return shortRoutes ? '/purchase-orders' : '/buy-for-me/orders';
  }
  const parcel = businessType === 'SHIPPING_ORDER' && /^shipping:(\d+)(?::payment:\d+)?$/.exec(businessReference);
  if (parcel) return `/parcels/${parcel[1]}`;
  return businessType === 'RETAIL_ORDER' ? '/orders' : '/account';
}
