import type { CustomerAddress } from '@/core/contracts/account';
import { isRefused, isUnreachable } from '@/core/rules/failure';
import type { CheckoutStartOptions } from '@/core/state/checkoutQuote';
import type { CheckoutService } from '@/core/state/checkoutService';
import { type AddressWriter, orderAddress, persistCheckoutAddress } from '@/features/addresses/checkoutAddress';

export type OrderRequest = CheckoutStartOptions & { expectedPayableMinor: number };

type Tools = {
  service: Pick<CheckoutService, 'start' | 'confirm'>;
  /** Without it, the address of the order is not saved. */
  addressBook?: AddressWriter;
  /** The saved address that the form was filled from. */
  selected?: CustomerAddress;
  onAddressSaved(address: CustomerAddress): void;
  /** Reads the cart again, which tells whether an item has sold out. */
  refreshCart(): Promise<unknown>;
  /** False after the screen was closed or another customer signed in. */
  isCurrent(): boolean;
};

export type Outcome =
  | { kind: 'placed'; orderId: string; priceChanged: boolean }
  /** The draft contains the new amounts. */
  | { kind: 'amount-changed' }
  | { kind: 'amount-unknown' }
  | { kind: 'address-unsaved' }
  | { kind: 'invalid-address' }
  /** The phone has no space. Nothing was sent, because after a lost answer the order could be placed twice. */
  | { kind: 'not-stored' }
  /** No answer came. What the page shows is still right, so the customer can try again at once. */
  | { kind: 'unanswered' }
  | { kind: 'failed' };

/**
 * Places the order. The customer pays on the order's page. The address is saved first, and when that fails, no order is
 * placed. Returns undefined when `isCurrent` is false at the end.
 */
export async function preparePayment(request: OrderRequest, tools: Tools): Promise<Outcome | undefined> {
  const { service, addressBook, selected, onAddressSaved, refreshCart, isCurrent } = tools;
  const order = { ...request, address: orderAddress(request.address, selected) };
  let step: 'pricing' | 'saving' | 'placing' = 'pricing';
  const outcome = await run().catch(explain);
  return isCurrent() ? outcome : undefined;

  async function run(): Promise<Outcome> {
    // another phone may have ordered the same cart
    await refreshCart();
    const wasSent = await service.start(order);
    // its address was saved then, and a failure would say that no order was submitted
    if (addressBook && !wasSent) {
      step = 'saving';
      onAddressSaved(await persistCheckoutAddress(addressBook, request.address, selected, requireCurrent));
    }
    step = 'placing';
    return { kind: 'placed', ...(await service.confirm()) };
  }

  function requireCurrent() {
    if (!isCurrent()) throw new Error('CHECKOUT_OWNER_CHANGED');
  }

  async function explain(error: unknown): Promise<Outcome> {
    const message = error instanceof Error ? error.message : '';
    if (step === 'saving') return { kind: 'address-unsaved' };
    if (message.includes('CHECKOUT_AMOUNT_CHANGED')) return step === 'placing' ? priceAgain() : { kind: 'amount-changed' };
    if (message === 'NOT_STORED') return { kind: 'not-stored' };
    if (message === 'INVALID_ADDRESS') return { kind: 'invalid-address' };
    const refreshed = refreshCart().catch(() => {});
    // after a refusal, the page must know the reason before it suggests another attempt
    if (isRefused(error)) await refreshed;
    return { kind: isUnreachable(error) ? 'unanswered' : 'failed' };
  }

  /** The backend refused the expected amount. This updates the draft to the current amounts. */
  async function priceAgain(): Promise<Outcome> {
    if (!isCurrent()) return { kind: 'failed' };
    const { expectedPayableMinor: _, ...anyAmount } = order;
    return service.start(anyAmount).then(
      () => ({ kind: 'amount-changed' }),
      () => ({ kind: 'amount-unknown' }),
    );
  }
}
