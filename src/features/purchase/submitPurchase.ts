import type { ProductDetail } from '@/core/contracts/catalog';
import type { Language } from '@/core/rules/texts';
import { failureText } from '@/ui/failureText';

export type PurchaseConflictCode = 'sku_changed' | 'price_changed' | 'stock_changed';

type PurchaseOutcome =
  | { added: true }
  | {
      added: false;
      message: string;
      /** The product on the screen is out of date. */
      stale: boolean;
      /** The options have changed, so the customer must choose again. */
      chooseAgain: boolean;
      /** What has changed. The screen already shows the new product. */
      conflict?: PurchaseConflictCode;
    };

type Submission = {
  /** Loads the product again, and shows it. */
  refresh(): Promise<ProductDetail>;
  /** Adds the chosen option to the cart, or throws if something has changed. */
  addToCart(fresh: ProductDetail): Promise<unknown>;
  texts: { notRefreshed: string; optionsChanged: string; notAdded: string };
  language: Language;
};

/** Buys only what the customer saw. If something has changed, it shows the change, and the customer decides again. */
export async function submitPurchase({ refresh, addToCart, texts, language }: Submission): Promise<PurchaseOutcome> {
  let stale = false;

  async function attempt() {
    const fresh = await refresh().catch(() => {
      stale = true;
      throw new Error(texts.notRefreshed);
    });
    stale = false;
    await addToCart(fresh);
  }

  try {
    // the option's id may have changed in between: the second attempt finds the option again
    await attempt().catch((failure) => (codeOf(failure) === 'sku_changed' ? attempt() : Promise.reject(failure)));
    return { added: true };
  } catch (failure) {
    const code = codeOf(failure);
    const chooseAgain = code === 'sku_changed';
    const refused = {
      added: false,
      chooseAgain,
      message: chooseAgain ? texts.optionsChanged : failureText(failure, texts.notAdded, language),
    } as const;
    if (!isConflict(code) && code !== 'cart_changed') return { ...refused, stale };
    const isFresh = await refresh().then(
      () => true,
      () => false,
    );
    if (!isFresh) return { ...refused, message: texts.notRefreshed, stale: chooseAgain };
    return { ...refused, stale: false, conflict: isConflict(code) ? code : undefined };
  }
}

const isConflict = (code: unknown): code is PurchaseConflictCode =>
  code === 'sku_changed' || code === 'price_changed' || code === 'stock_changed';

const codeOf = (failure: unknown): unknown => Object(failure).code;
