import type { CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { isEmailAddress } from '@/core/rules/email';
import type { CheckoutStartOptions } from '@/core/state/checkoutQuote';
import type { CheckoutService } from '@/core/state/checkoutService';
import { type AddressWriter, asStored, persistCheckoutAddress } from '@/features/addresses/checkoutAddress';
import { addressCountryCode } from '@/features/addresses/countries';
import { isPossibleRegion } from '@/features/addresses/provinces';

export type Form = {
  isAccepted: boolean;
  /** Some services can't be ordered as they were chosen. */
  needsReview: boolean;
  /** Everything that the order needs has been loaded. */
  isComplete: boolean;
  address: CheckoutAddress;
};

/** Why the order is not sent. "unready" needs no message, because the button is disabled then. */
export type Objection = 'unaccepted' | 'unready' | 'email' | 'region';

export function objectionTo({ isAccepted, needsReview, isComplete, address }: Form): Objection | undefined {
  if (!isAccepted || needsReview) return 'unaccepted';
  if (!isComplete) return 'unready';
  if (!hasEmail(address)) return 'email';
  return hasPossibleRegion(address) ? undefined : 'region';
}

/** The fields that must be corrected before the order can be sent. */
export function faultyFields(address: CheckoutAddress): (keyof CheckoutAddress)[] {
  const isFaulty = {
    recipient: false,
    line1: false,
    city: false,
    region: !hasPossibleRegion(address),
    postalCode: false,
    country: !addressCountryCode(address.country),
    phone: false,
    email: !hasEmail(address),
  };
  const names = Object.keys(isFaulty) as (keyof typeof isFaulty)[];
  return names.filter((name) => isFaulty[name] || !address[name]?.trim());
}

const hasEmail = ({ email = '' }: CheckoutAddress) => isEmailAddress(email);

/** An empty region is valid here. `start` refuses it, like any other empty field. */
const hasPossibleRegion = ({ region, country }: CheckoutAddress) => isPossibleRegion(addressCountryCode(country), region);

export type OrderRequest = CheckoutStartOptions & { expectedPayableMinor: number };

type Tools = {
  service: Pick<CheckoutService, 'start' | 'confirm'>;
  /** Without it, the address of the order is not saved. */
  addressBook?: AddressWriter;
  /** The saved address that the form was filled from. */
  selected?: CustomerAddress;
  onAddressSaved(address: CustomerAddress): void;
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
  | { kind: 'failed' };

/**
 * Places the order. The customer pays on the order's page. The address is saved first, and when that fails, no order is
 * placed. Returns undefined when `isCurrent` is false at the end.
 */
export async function preparePayment(request: OrderRequest, tools: Tools): Promise<Outcome | undefined> {
  const { service, addressBook, selected, onAddressSaved, isCurrent } = tools;
  const address = asStored(request.address, selected);
  const order = { ...request, address };
  let step: 'pricing' | 'saving' | 'placing' = 'pricing';
  const outcome = await run().catch(explain);
  return isCurrent() ? outcome : undefined;

  async function run(): Promise<Outcome> {
    await service.start(order);
    if (addressBook) {
      step = 'saving';
      onAddressSaved(await persistCheckoutAddress(addressBook, address, selected, requireCurrent));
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
    return { kind: message === 'INVALID_ADDRESS' ? 'invalid-address' : 'failed' };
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
