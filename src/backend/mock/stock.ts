import type { MockDatabase } from '@/backend/mock/database';

type Line = { productId: string; sku: string; quantity: number };

/** What an order line names. */
export function requireVariant(database: MockDatabase, { productId, sku }: Pick<Line, 'productId' | 'sku'>) {
  const product = database.products.find(({ id }) => id === productId);
  if (!product) throw new Error('PRODUCT_NOT_FOUND');
  const variant = product.variants.find((known) => known.sku === sku);
  if (!variant) throw new Error('INVALID_SKU');
  return { product, variant };
}

/** Stock is tested and never reduced. Lines of one product share its stock. */
export function requireStock(database: MockDatabase, lines: Pick<Line, 'productId' | 'quantity'>[]): void {
  const wanted = new Map<string, number>();
  for (const { productId, quantity } of lines) wanted.set(productId, (wanted.get(productId) ?? 0) + quantity);
  if (database.products.some(({ id, stockQuantity }) => (wanted.get(id) ?? 0) > stockQuantity)) {
    throw new Error('INSUFFICIENT_STOCK');
  }
}
