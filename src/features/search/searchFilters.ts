import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import type { Language } from '@/core/rules/texts';
import { collectionProducts } from '@/features/home/useHomeDiscovery';
import { isOnSale } from '@/features/products/productLabels';

export type SearchHighlight = 'featured' | 'popular' | 'new' | 'sale';
export type SearchSort = 'relevance' | 'sales_desc' | 'newest' | 'rating_desc' | 'price_desc' | 'price_asc';

export type SearchFilters = {
  /** A product must match at least one of them. */
  highlights: SearchHighlight[];
  /** Marketplace codes in capitals. An empty list means all. */
  platforms: string[];
  /** The backend sorts. The phone keeps its order. */
  sort: SearchSort;
  /** The prices as typed, in the customer's currency. */
  min: string;
  max: string;
};

export const emptySearchFilters = (): SearchFilters => ({
  highlights: [],
  platforms: [],
  sort: 'relevance',
  min: '',
  max: '',
});

/** A typed price in minor units. Undefined for an empty field, NaN for an invalid text. */
export const priceMinor = (typed: string): number | undefined =>
  typed.trim() ? (minorFromInput(typed, MAY_BE_ZERO) ?? Number.NaN) : undefined;

const MAY_BE_ZERO = { mayBeZero: true };

/** What is wrong with the first invalid price. */
export const priceProblem = ({ min, max }: SearchFilters, language: Language): string | undefined =>
  [min, max].map((typed) => (typed.trim() ? amountProblem(typed, language, MAY_BE_ZERO) : undefined)).find(Boolean);

export const validPrices = ({ min, max }: SearchFilters): boolean => {
  const [from = 0, to = Infinity] = [priceMinor(min), priceMinor(max)];
  return from <= to;
};

const hasPrice = ({ min, max }: SearchFilters) => (min + max).trim() !== '';

/** The number on the filter button. A price range counts as one filter. */
export const activeFilterCount = (filters: SearchFilters): number =>
  filters.highlights.length + filters.platforms.length + (filters.sort === 'relevance' ? 0 : 1) + (hasPrice(filters) ? 1 : 0);

/** The backend filters by platform. Highlights and prices have to be filtered on the phone. */
export const needsLocalFilters = (filters: SearchFilters): boolean => filters.highlights.length > 0 || hasPrice(filters);

export function filterProducts(products: Product[], filters: SearchFilters, discovery: CatalogDiscovery): Product[] {
  const { platforms, highlights, min, max } = filters;
  const [from = 0, to = Infinity] = [priceMinor(min), priceMinor(max)];
  const picked = new Set(highlightedIds(highlights, discovery));
  const isHighlighted = (product: Product) => picked.has(product.id) || (highlights.includes('sale') && isOnSale(product));
  return products.filter(
    (product) =>
      (platforms.length === 0 || platforms.includes(product.sourcePlatform?.toUpperCase() ?? '')) &&
      product.priceMinor >= from &&
      product.priceMinor <= to &&
      (highlights.length === 0 || isHighlighted(product)),
  );
}

const COLLECTIONS: Record<SearchHighlight, string[]> = {
  featured: ['Feature'],
  popular: ['Trending', 'Best Seller'],
  new: ['New Arrivals'],
  sale: [],
};

/** The ids of the products in the collections for these highlights. "sale" has none, it depends on the prices. */
export function highlightedIds(highlights: SearchHighlight[], discovery: CatalogDiscovery): string[] {
  const collected = highlights.flatMap((highlight) =>
    COLLECTIONS[highlight].flatMap((name) => collectionProducts(discovery, name) ?? []),
  );
  const featured = highlights.includes('featured') ? discovery.featured : [];
  return [...collected, ...featured].map(({ id }) => id);
}
