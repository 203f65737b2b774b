import { goods, pricing, type Good } from '../goods';
import { routes, type SandboxRequest } from '../router';
import { CHINESE_TITLES, MARKETPLACES, shopOf } from '../shopfronts';
import { keep, scenario } from '../state';
import { page, refuse } from '../wire';

const CATEGORIES = [
  ['2001', 'APPAREL', 'apparel', '服饰', 'Apparel', 'Fashion'],
  ['2002', 'BAGS_FOOTWEAR', 'bags-footwear', '鞋靴箱包', 'Bags & Footwear'],
  ['2003', 'HOME_STORAGE', 'home-storage', '家居收纳', 'Home & Storage', 'Home'],
  ['2004', 'KITCHENWARE', 'kitchenware', '厨房用品', 'Kitchenware'],
  ['2005', 'STATIONERY', 'stationery', '文具办公', 'Stationery & Office'],
  ['2006', 'JEWELRY', 'jewelry', '饰品配件', 'Jewelry & Accessories'],
  ['2007', 'OUTDOOR', 'outdoor', '户外运动', 'Outdoor', 'Outdoor'],
  ['2008', 'ELECTRONICS', 'electronics', '数码电器', 'Electronics', 'Electronics'],
] as const;

const catalog = keep(() => ({
  categories: CATEGORIES.map(([id, code, slug, nameZh, nameEn], sortOrder) => ({
    id,
    parentId: null,
    code,
    slug,
    nameZh,
    nameEn,
    description: '',
    iconRef: null,
    sortOrder,
    status: 'ACTIVE',
    navigationVisible: true,
    path: [nameEn],
    version: 1,
  })),
  /** How often the shelves repeat: a long list for scrolling. */
  repeats: 1,
}));

scenario('empty-catalog', () => {
  catalog.categories = [];
  catalog.repeats = 0;
});

scenario('large-catalog', () => {
  catalog.repeats = 84;
});

export const catalogRoutes = routes({
  'GET /public/catalog/categories': () => catalog.categories,
  'GET /public/catalog/platforms': () => MARKETPLACES,
  'GET /public/retail-pricing': () => ({ ...pricing, unitsPerEur: Object.fromEntries(pricing.unitsPerEur) }),
  'GET /public/catalog/search': ({ query }) => page(search(query).map(snapshot), query),
  'GET /public/catalog/items/:id/merchant': ({ params, query }) => {
    const { shopName } = shelf().find((good) => good.id === params.id) ?? refuse(404, 404, 'No such product');
    return page(shelf().filter((good) => good.shopName === shopName).map(snapshot), query);
  },
  'GET /public/catalog/items/:id': ({ params }) =>
    detail(shelf().find((good) => good.id === params.id) ?? refuse(404, 404, 'No such product')),
  'GET /public/catalog/discover': () => ({
    collections: COLLECTIONS.map(([code, title, order], index) => ({
      collection: { id: index + 1, code, title, sortOrder: index + 1 },
      items: shelf().slice(0, 24).sort(order).slice(0, 12).map(snapshot),
    })),
    featured: shelf().slice(0, 6).map(snapshot),
  }),
  'POST /public/catalog/link-search': ({ body }) => linked(body),
  'POST /client/catalog/english-titles': ({ body }) => {
    const ids = Array.isArray(body.snapshotIds) ? body.snapshotIds : [];
    return Object.fromEntries(shelf().filter(({ id }) => ids.includes(id)).map(({ id, title }) => [id, title]));
  },
});

type Listed = Good & ReturnType<typeof shopOf>;

/** The goods on sale; repeated ones have numbers of their own. */
const shelf = (): Listed[] =>
  Array.from({ length: catalog.repeats }, (_, round) =>
    goods().map((good, index) => ({
      ...good,
      id: round === 0 ? good.id : String(100_000 + round * 100 + index),
      title: round === 0 ? good.title : `${good.title} ${round + 1}`,
      ...shopOf(index + round),
    })),
  ).flat();

const COLLECTIONS: [string, string, (a: Listed, b: Listed) => number][] = [
  ['TOP_100', 'Top 100', (a, b) => b.rating * b.stockQuantity - a.rating * a.stockQuantity],
  ['TRENDING', 'Trending', (a, b) => a.title.localeCompare(b.title)],
  ['TOP_RATED', 'Top Rated', (a, b) => b.rating - a.rating],
  ['MOST_WISHLISTED', 'Most Wishlisted', (a, b) => b.stockQuantity - a.stockQuantity],
  ['EDITOR_PICKS', 'Editor Picks', (a, b) => b.title.localeCompare(a.title)],
  ['NEW_ARRIVALS', 'New Arrivals', (a, b) => Number(b.id) - Number(a.id)],
  ['SELECTION', 'Selection', (a, b) => b.priceMinor - a.priceMinor],
  ['FEATURE', 'Feature', (a, b) => a.priceMinor - b.priceMinor],
];

const ORDERS = new Map<string, (a: Listed, b: Listed) => number>([
  ['price_asc', (a, b) => a.priceMinor - b.priceMinor],
  ['price_desc', (a, b) => b.priceMinor - a.priceMinor],
  ['sales_desc', (a, b) => b.stockQuantity - a.stockQuantity],
  ['rating_desc', (a, b) => b.rating - a.rating],
]);

function search(query: URLSearchParams): Listed[] {
  const words = (query.get('keyword') ?? '').toLowerCase().split(/\s+/).filter(Boolean);
  const platforms = query.get('platforms')?.split(',');
  const category = categoryOf(({ id, slug }) => id === query.get('categoryId') || slug === query.get('categorySlug'));
  const asksCategory = query.has('categoryId') || query.has('categorySlug');
  const found = shelf().filter((good) => {
    const text = [good.title, CHINESE_TITLES.get(good.slug), ...good.tags].join(' ').toLowerCase();
    return (
      words.every((word) => text.includes(word)) &&
      (!platforms || platforms.includes(good.sourcePlatform ?? '') || platforms.includes('VELMORA')) &&
      (!asksCategory || primaryCategory(good)?.id === category?.id)
    );
  });
  return found.sort(ORDERS.get(query.get('sort') ?? '') ?? (() => 0));
}

const categoryOf = (test: (category: (typeof catalog.categories)[number]) => boolean) => catalog.categories.find(test);

function primaryCategory({ category }: Good) {
  const id = CATEGORIES.find((entry) => entry[5] === category)?.[0];
  const found = categoryOf((entry) => entry.id === id);
  return found ? { id: found.id, code: found.code, slug: found.slug, name: found.nameEn, path: found.path } : null;
}

function snapshot(good: Listed) {
  return {
    id: good.id,
    title: CHINESE_TITLES.get(good.slug) ?? good.title,
    titleEn: good.title,
    primaryImageUrl: good.imageUrl,
    shopName: good.shopName,
    sourcePlatform: good.sourcePlatform,
    channelCodes: [good.sourcePlatform],
    minPrice: sourcePrice(good.priceMinor),
    currency: 'USD',
    status: 'ACTIVE',
    fetchedAt: '2026-07-01T08:00:00Z',
    primaryCategory: primaryCategory(good),
  };
}

function detail(good: Listed) {
  return {
    snapshot: snapshot(good),
    primaryCategory: primaryCategory(good),
    skus: good.variants.map((variant) => ({
      id: variant.catalogSkuId,
      externalSkuId: variant.sku,
      price: sourcePrice(variant.priceMinor),
      stockQuantity: variant.stockQuantity,
      specificationJson: JSON.stringify({ name: variant.name, value: variant.value }),
      imageUrl: good.imageUrl,
    })),
    content: {
      status: 'READY',
      galleryImageUrls: [],
      detailImageUrls: [good.imageUrl],
      attributes: { Origin: 'Zhejiang, China', Tags: good.tags.join(', ') },
      descriptionText: `${good.title}. Checked and photographed in our warehouse before it travels to you.`,
    },
    channelCodes: [good.sourcePlatform],
    resolvedChannelCode: good.sourcePlatform,
    dataOrigin: 'CACHE',
    freshness: 'FRESH',
    refreshScheduled: false,
    stale: false,
    delivery: {
      domesticShippingCharge: '0.00',
      separatelyCharged: false,
      sellerShipping: 'COVERED',
      arrivalStatus: 'ESTIMATED',
      minDays: 3,
      maxDays: 6,
      freshness: 'FRESH',
    },
  };
}

function linked({ url, channel }: SandboxRequest['body']) {
  const number = /(?:id=|offer\/)(\d+)/.exec(String(url))?.[1] ?? refuse(200, 404, 'No product at this link');
  const good = shelf()[Number(number) % goods().length] ?? refuse(200, 404, 'No product at this link');
  return { product: detail(good), dataOrigin: 'LIVE', stale: false, fetchStatus: 'READY', resolvedChannelCode: channel };
}

const sourcePrice = (minor: number) => (minor / 100).toFixed(2);
