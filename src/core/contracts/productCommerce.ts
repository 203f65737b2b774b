import type { CartChange, ServerCart } from './cart';

export type ReviewVote = 1 | -1 | 0;

export type ReviewFollowup = { id: string; createdAt: string; content: string; imageUrls: string[] };

export type ProductReview = {
  id: string;
  productId: string;
  author: string;
  avatarUrl: string;
  country: string;
  createdAt: string;
  rating: number;
  variant: string;
  /** The translation if there is one. `originalContent` is the text as the customer wrote it. */
  content: string;
  originalContent?: string;
  imageUrls: string[];
  verifiedPurchase: boolean;
  mine: boolean;
  myVote: ReviewVote;
  likes: number;
  dislikes: number;
  followups: ReviewFollowup[];
};

export type ProductReviewPage = {
  summary: {
    /** Missing when there are no ratings. */
    average?: number | null;
    total: number;
    /** The number of reviews for each number of stars. */
    distribution: Record<string, number>;
    photos?: number;
    purchased?: number;
  };
  items: ProductReview[];
  /** As in `PageResult`. */
  leftOut?: number;
  total: number;
  page: number;
  size?: number;
};

/** Every attempt to send one review has the same mutation id. */
export type ReviewAddition = { content: string; mediaIds: string[]; mutationId: string };

export type CommerceMedia = { mime: string; base64: string };

export type ProductCommerceRepository = {
  storeFollow(storeId: string): Promise<{ following: boolean }>;
  followStore(storeId: string, following: boolean): Promise<{ following: boolean }>;
  cart(): Promise<ServerCart>;
  changeCart(change: CartChange): Promise<ServerCart>;
  reviews(productId: string, filter?: string, page?: number): Promise<ProductReviewPage>;
  review(id: string): Promise<ProductReview>;
  publish(productId: string, review: ReviewAddition & { rating: number }): Promise<ProductReview>;
  followup(reviewId: string, addition: ReviewAddition): Promise<ProductReview>;
  vote(reviewId: string, value: ReviewVote): Promise<ProductReview>;
  upload(media: CommerceMedia): Promise<{ id: string }>;
  attachment(mediaId: string): Promise<CommerceMedia>;
};
