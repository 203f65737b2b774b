/**
 * Records which products a customer viewed; repeated views can raise `viewCount`, and `recordView`
 * needs an idempotency key.
 */
export type ProductView = { id: string; productId: string; viewedAt: string; viewCount: number };

export type MemberActivityRepository = {
  listViews(): Promise<ProductView[]>;
  recordView(request: { productId: string; idempotencyKey: string }): Promise<ProductView>;
  removeView(id: string): Promise<void>;
  clearViews(): Promise<void>;
};
