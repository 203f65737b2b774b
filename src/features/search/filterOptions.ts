/*
 * Lists the choices for highlights, order and marketplace, each as an id or code with the label to
 * show. The ids are typed by the search filters, so an unknown one doesn't compile.
 */
import type { Language } from '@/core/rules/texts';
import type { SearchHighlight, SearchSort } from '@/features/search/searchFilters';

/**
 * Without `unavailable`, an option can be chosen.
 */
type Option<Id> = { id: Id; label: Record<Language, string>; unavailable?: boolean };

/**
 * The type doesn't demand completeness: a new highlight without an entry here still compiles.
 */
export const SEARCH_HIGHLIGHT_OPTIONS: Option<SearchHighlight>[] = [
  { id: 'featured', label: { en: 'Featured', zh: '精选' } },
  { id: 'popular', label: { en: 'Popular', zh: '热门' } },
  { id: 'new', label: { en: 'New Arrivals', zh: '新品' } },
  { id: 'sale', label: { en: 'On Sale', zh: '促销' } },
];

/** The catalogue can't sort by date or rating yet, so these two options are disabled. */
export const SEARCH_ORDER_OPTIONS: Option<SearchSort>[] = [
  { id: 'relevance', label: { en: 'Default', zh: '默认' } },
  { id: 'sales_desc', label: { en: 'Best Selling', zh: '销量优先' } },
  { id: 'newest', label: { en: 'Newest', zh: '最新' }, unavailable: true },
  { id: 'rating_desc', label: { en: 'Top Rated', zh: '评分优先' }, unavailable: true },
  { id: 'price_desc', label: { en: 'Price: High to Low', zh: '价格从高到低' } },
  { id: 'price_asc', label: { en: 'Price: Low to High', zh: '价格从低到高' } },
];

/**
 * Codes must be in capitals, because `filterProducts` compares them with the product's platform in
 * capitals.
 */
export const SEARCH_PLATFORM_OPTIONS = [
  { code: 'TAOBAO', label: 'Taobao' },
  { code: '1688', label: '1688.com' },
  { code: 'WEIDIAN', label: 'Weidian' },
  { code: 'GOOFISH', label: 'Goofish' },
  { code: 'JD', label: 'JD.com' },
  { code: 'VIPSHOP', label: 'Vipshop' },
  { code: 'POIZON', label: 'POIZON' },
];
