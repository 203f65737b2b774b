import type { MockDatabase } from '@/backend/mock/database';

/** Stock is tested and never reduced. Lines of one product share its stock. */
export function requireStock(database: MockDatabase, lines: { productId: string; quantity: number }[]): void {
  const wanted = new Map<string, number>();
  for (const { productId, quantity } of lines) wanted.set(productId, (wanted.get(productId) ?? 0) + quantity);
  if (database.products.some(({ id, stockQuantity }) => (wanted.get(id) ?? 0) > stockQuantity)) {
    throw new Error('INSUFFICIENT_STOCK');
  }
}
