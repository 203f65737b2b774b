import type { Selection } from '@/features/purchase/options';

type Choices = { selection: Selection; quantity: number; note: string };

let kept: (Choices & { productId: string; customer?: string }) | undefined;

/** What a guest chose before signing in. It belongs to the customer who then signs in, until the product is in the cart. */
export const guestChoices = {
  keep(productId: string, choices: Choices): void {
    kept = { ...choices, productId };
  },

  find(productId: string, customer: string | null | undefined): Choices | undefined {
    if (kept?.productId !== productId || (kept.customer && kept.customer !== customer)) return undefined;
    if (customer) kept.customer = customer;
    return kept;
  },

  forget(productId: string): void {
    if (kept?.productId === productId) kept = undefined;
  },
};
