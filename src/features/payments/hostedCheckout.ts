import { MOBILE_BACKEND_BASE_URL, PAYMENT_CHECKOUT_HOSTS } from '@/backend/app/settings';
import type { PaymentNextAction } from '@/core/contracts/payments';
import { hostedCheckoutUrl } from '@/core/rules/checkoutLinks';
import { secureUrl } from '@/core/rules/secureUrl';
import { MOBILE_APP_SCHEME, MOBILE_PAYMENT_REDIRECT } from '@/core/state/appLinks';
import { awaitingLink } from '@/core/state/awaitedLink';
import { openAuthSession, openWebPage } from '@/platform/browser';

export type PaymentReturnContext = { orderId: string; paymentId: string };

/**
 * Opens the provider's page, if there is one, and ends when the customer returns. It doesn't know whether they have
 * paid. Read the payment from the backend afterwards.
 */
export async function openMobilePayment(nextAction?: PaymentNextAction, context?: PaymentReturnContext): Promise<void> {
  const checkout = hostedCheckoutUrl(nextAction);
  if (!checkout) return;
  const returning = context && returnPage(checkout, context);
  await awaitingLink(MOBILE_PAYMENT_REDIRECT, () =>
    returning ? openAuthSession(returning, MOBILE_PAYMENT_REDIRECT) : openWebPage(checkout),
  );
}

type Settings = { hosts?: string[]; backend?: string };

/** A page of our backend that opens the checkout and leads back into the app. Undefined if we don't know the provider. */
export function returnPage(
  checkout: string,
  { orderId, paymentId }: PaymentReturnContext,
  { hosts, backend = MOBILE_BACKEND_BASE_URL }: Settings = {},
): string | undefined {
  const url = secureUrl(checkout);
  const isKnown = url && !url.port && isAllowedReturnCheckoutHost(url.hostname, hosts);
  if (!isKnown || !isNumericId(orderId) || !isNumericId(paymentId)) return undefined;
  const page = secureUrl(`${backend.replace(/\/$/, '')}/public/payments/mobile-return`);
  if (!page) throw new Error('PAYMENT_RETURN_UNAVAILABLE');
  page.hash = new URLSearchParams({ checkout, orderId, paymentId, scheme: MOBILE_APP_SCHEME }).toString();
  return page.href;
}

export const isAllowedReturnCheckoutHost = (host: string, hosts = PAYMENT_CHECKOUT_HOSTS): boolean =>
  hosts.includes(host.trim().toLowerCase());

const isNumericId = (id: string) => /^[1-9][0-9]{0,19}$/.test(id);
