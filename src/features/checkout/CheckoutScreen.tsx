/*
 * Connects the checkout to its stores and repositories and puts it behind the account gate. Each
 * source can be passed as a prop and otherwise falls back to the app's own one. The customer id is
 * read from the session store, and the gate is told to wait for the cart and the checkout.
 */
import { mobileCartStore } from '@/backend/app/cart';
import { mobileCheckoutStore } from '@/backend/app/checkout';
import { mobileCheckoutService } from '@/backend/app/checkoutService';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileStorage } from '@/core/state/privacy';
import { customerOfPage } from '@/core/state/session';
import { useAccountStore } from '@/core/state/useStore';
import { GatedPage } from '@/features/auth/AccountGate';
import { CheckoutContent } from '@/features/checkout/CheckoutContent';
import type { CheckoutSources } from '@/features/checkout/useCheckoutPage';

/** Creates an order from the selected cart lines. The key resets the page for another customer. */
export function CheckoutScreen({
  cartStore = mobileCartStore,
  checkoutStore = mobileCheckoutStore,
  checkoutService = mobileCheckoutService,
  retailRepository = mobileRepositories.retail,
  accountRepository = mobileRepositories.account,
  contentRepository = mobileRepositories.content,
  sessionStore = mobileSessionStore,
  editsStorage = mobileStorage,
}: Partial<CheckoutSources>) {
  const customerId = useAccountStore(sessionStore, customerOfPage);
  // Collected after the defaults are filled in, so the content gets a complete set although every
  // prop is optional.
  const sources = {
    cartStore,
    checkoutStore,
    checkoutService,
    retailRepository,
    accountRepository,
    contentRepository,
    sessionStore,
    editsStorage,
  };
  // The gate and the content must get the same stores; otherwise the gate would wait for data that
  // the content doesn't read. Without a customer id no content is mounted.
  return (
    <GatedPage nextPath="/checkout" waitForCart waitForCheckout {...{ cartStore, checkoutStore, sessionStore }}>
      {customerId !== null && <CheckoutContent key={customerId} customerId={customerId} {...sources} />}
    </GatedPage>
  );
}
