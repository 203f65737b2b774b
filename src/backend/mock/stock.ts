import type { MockDatabase } from '@/backend/mock/database';

type Line = { productId: string; sku: string; quantity: number };

export function requireVariant(database: MockDatabase, { productId, sku }: Pick<Line, 'productId' | 'sku'>) {
  const product = database.products.find(({ id }) => id === productId);
  if (!product) throw new Error('PRODUCT_NOT_FOUND');
  const variant = product.variants.find((known) => known.sku === sku);
  if (!variant) throw new Error('INVALID_SKU');
  return { product, variant };
}

/** Throws when there is not enough stock. Lines with the same product share its stock. Orders don't reduce it. */
export function requireStock(database: MockDatabase, lines: Pick<Line, 'productId' | 'quantity'>[]): void {
  const wanted = new Map<string, number>();
  for (const { productId, quantity } of lines) wanted.set(productId, (wanted.get(productId) ?? 0) + quantity);
  if (database.products.some(({ id, stockQuantity }) => (wanted.get(id) ?? 0) > stockQuantity)) {
    throw new Error('INSUFFICIENT_STOCK');
  }
}
