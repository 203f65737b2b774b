import type { PageResult } from './page';

export type CatalogCategory = {
  id: string;
  parentId: string | null;
  code: string;
  slug: string;
  nameZh: string;
  nameEn: string;
  description: string;
  iconRef: string | null;
  sortOrder: number;
  status: string;
  navigationVisible: boolean;
  path: string[];
  version: number;
};

/** The category in a product's record, with one display name. */
export type ProductCategory = { id: string; code: string; slug: string; name: string; path: string[] };

export type ProductVariant = {
  catalogSkuId?: string;
  sku: string;
  name: string;
  value: string;
  attributes?: Record<string, string>;
  priceMinor?: number;
  referencePriceCnyMinor?: number;
  stockQuantity?: number;
  imageUrl?: string;
};

export type Product = {
  id: string;
  slug: string;
  title: string;
  titleEn?: string;
  imageUrl: string;
  imageKey: string;
  shopName?: string;
  sourcePlatform?: string;
  sourceChannels?: string[];
  fetchedAt?: string;
  /** "REMOVED" when it is no longer for sale. */
  catalogStatus?: string;
  priceMinor: number;
  originalPriceMinor?: number;
  referencePriceCnyMinor?: number;
  currency: string;
  rating?: number;
  /** Missing when the stock of any variant is unknown. */
  stockQuantity?: number;
  primaryCategory: ProductCategory | null;
  /** The code of the primary category. */
  category: string | null;
  tags: string[];
  /** Empty in lists. Only the product's own record has them. */
  variants: ProductVariant[];
};

export type ProductDetail = Product & {
  imageUrls?: string[];
  detailImageUrls?: string[];
  attributes?: { name: string; value: string }[];
  description?: string;
  enrichmentStatus?: string;
  resolvedSourceChannel?: string;
  catalogDataOrigin?: string;
  catalogFreshness?: string;
  catalogRefreshScheduled?: boolean;
  catalogStale?: boolean;
  /** Only for a product that was found by its link. */
  sourceFetchStatus?: string;
  delivery?: ProductDelivery;
};

/** As the backend sends it: every field can be missing, and none is valid after `validUntil`. */
export type ProductDelivery = Partial<{
  domesticShippingCharge: string;
  separatelyCharged: boolean;
  sellerShipping: 'COVERED' | 'NOT_COVERED' | 'PENDING';
  arrivalStatus: 'ESTIMATED' | 'PENDING';
  minDays: number | null;
  maxDays: number | null;
  estimatedFrom: string | null;
  estimatedTo: string | null;
  estimateBasis: string;
  timeZone: string;
  freshness: 'FRESH' | 'STALE';
  reason: string;
  checkedAt: string;
  validUntil: string;
}>;

type CatalogCollection = { id: string; code: string; title: string; sortOrder: number; products: Product[] };

export type CatalogDiscovery = { collections: CatalogCollection[]; featured: Product[] };

export type CatalogQuery = {
  search?: string;
  source?: string;
  channels?: string[];
  platforms?: string[];
  categoryId?: string;
  categorySlug?: string;
  category?: string;
  includeDescendants?: boolean;
  sort?: string;
  page?: number;
  size?: number;
  /** Lists the products of the shop that sells this product. */
  merchantProductId?: string;
  /** With an English locale, a product without a translated title shows an English one. */
  locale?: string;
};

export type CatalogRepository = {
  getCategories(): Promise<CatalogCategory[]>;
  getAvailablePlatforms(): Promise<string[]>;
  list(query: CatalogQuery): Promise<PageResult<Product>>;
  discover(): Promise<CatalogDiscovery>;
  getBySlug(slugOrId: string): Promise<ProductDetail>;
  searchLink?(url: string, channel?: string): Promise<ProductDetail>;
  /** `list` does this too, when its locale is English. It can take long, so `onTitles` gets those that are there already. */
  addEnglishTitles?(products: Product[], onTitles?: (titlesById: ReadonlyMap<string, string>) => void): Promise<Product[]>;
  /** For when the backend refuses a price that was calculated with the stored exchange rates. */
  forgetRates?(): Promise<void>;
};
