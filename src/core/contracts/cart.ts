/** A line that can be bought. Product and sku together identify it. */
export type CartLine = {
  productId: string;
  catalogSkuId?: string;
  sku: string;
  title: string;
  imageUrl: string;
  imageKey: string;
  variantName: string;
  variantValue: string;
  unitPriceMinor: number;
  referencePriceCnyMinor?: number;
  currency?: string;
  quantity: number;
  available: number;
  stockKnown?: boolean;
  unavailable?: boolean;
  shopName?: string;
  sourcePlatform?: string;
  note?: string;
  mediaIds?: string[];
  selected: boolean;
};

/** An entry of the older cart, which stored products without their options. */
export type LegacyCartItem = { productId: string; quantity: number; selected: boolean };

export type CartEntry = CartLine | LegacyCartItem;

/**
 * A line to add. If the cart has this line already, it keeps its
 * selection; a new line is selected unless this says otherwise.
 */
export type NewCartLine = Omit<CartLine, 'selected'> & { selected?: boolean };

export type CartSnapshot = { version: 2; cart: CartEntry[]; couponCode: string | null };

export type CartPriceUpdate = {
  productId: string;
  sku: string;
  currency: string;
  unitPriceMinor: number;
  referencePriceCnyMinor?: number;
  /** The update is refused when the line has another price or currency by now: a newer price must not be overwritten. */
  expectedCurrency: string;
  expectedUnitPriceMinor: number;
};

export type PurchasedLine = { productId: string; sku: string; quantity: number };

/** The cart as the backend stores it. It keeps sold-out lines, with an available quantity of 0. */
export type ServerCart = { version: number; lines: ServerCartLine[] };

export type ServerCartLine = Omit<CartLine, 'referencePriceCnyMinor'> & { referencePriceCnyMinor?: number | null };

export type CartUpsert = {
  productId: string;
  catalogSkuId: string;
  quantity: number;
  selected: boolean;
  note: string;
  mediaIds: string[];
  expectedPriceMinor: number;
};

export type CartChangeFields =
  | ({ action: 'upsert' } & CartUpsert)
  | ({ action: 'replace'; previousSkuId: string } & CartUpsert)
  | { action: 'remove'; productId: string; catalogSkuId: string }
  | { action: 'select'; productId: string; catalogSkuId: string; selected: boolean }
  | { action: 'selectAll'; selected: boolean }
  | { action: 'consume'; productId: string; catalogSkuId: string; quantity: number }
  | { action: 'consumeOrder'; checkoutOrderId: string };

/** A repeated request keeps its mutation id, so that the backend applies the change once. */
export type CartChange = CartChangeFields & { expectedVersion: number; mutationId: string };
