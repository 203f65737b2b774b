import type { PageResult } from './page';

/** `name` is null for a customer without a level. */
export type Membership = { name: string | null; points: number };

/** `currency` is null for a customer who is not an agent. */
export type AvailableCommission = { amountMinor: number; currency: string | null };

export type DomesticOrderCounts = { toPay: number; domestic: number; quality: number; returns: number };

export type InternationalOrderCounts = {
  warehouse: number;
  consolidation: number;
  transit: number;
  delivered: number;
};

/** `productId` is a product of this store. The path of the store page needs it. */
export type FollowedStoreRow = { productId: string; name: string; platform: string };

export type OwnReviewRow = { id: string; rating: number; content: string; createdAt: string };

export type AccountHomeRepository = {
  membership(): Promise<Membership>;
  affiliate(): Promise<AvailableCommission>;
  domestic(): Promise<DomesticOrderCounts>;
  international(): Promise<InternationalOrderCounts>;
  unread(): Promise<number>;
  activityCounts(): Promise<{ stores: number; reviews: number }>;
  stores(page?: number): Promise<PageResult<FollowedStoreRow>>;
  reviews(page?: number): Promise<PageResult<OwnReviewRow>>;
};
