/** A line for sale, named by its product and sku together. */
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

/** An older cart knew products only, not their options. */
export type LegacyCartItem = { productId: string; quantity: number; selected: boolean };

export type CartEntry = CartLine | LegacyCartItem;

/** A line that is being added: an existing line's selection wins, and a new line starts selected. */
export type NewCartLine = Omit<CartLine, 'selected'> & { selected?: boolean };

export type CartSnapshot = { version: 2; cart: CartEntry[]; couponCode: string | null };

export type CartPriceUpdate = {
  productId: string;
  sku: string;
  currency: string;
  unitPriceMinor: number;
  referencePriceCnyMinor?: number;
  /** What the line must still cost, so that a price is never laid over a newer one. */
  expectedCurrency: string;
  expectedUnitPriceMinor: number;
};

export type PurchasedLine = { productId: string; sku: string; quantity: number };

/** The cart as the backend keeps it; a sold-out line stays in it with nothing available. */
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

/** A change sent again keeps its mutation id, so that the backend applies it once. */
export type CartChange = CartChangeFields & { expectedVersion: number; mutationId: string };
