/*
 * Answers the app's questions about the public catalogue: lists, collections, single products and
 * a search by link. Lists start from shelf(), are narrowed and sorted by search() or picks(), and
 * get the form the app receives in shown(). A single product is found by requireGood() and
 * described by detail(), which builds on the same snapshot as the lists. The scenarios only set
 * how often the shelf is repeated, which reaches everything that reads from it. The request's
 * headers decide the language of names and descriptions.
 */
import type { CatalogCategory } from '@/core/contracts/catalog';

import { CATEGORIES, isWithin } from '../categories';
import { deliveryFacts } from '../delivery';
import { type Good, goods, isForSale, pricing } from '../goods';
import { draw, viewOf } from '../drawings';
import { PHOTOGRAPHED } from '../photographed';
import { readsChinese } from '../languages';
import { inChinese } from '../options';
import { routes, type SandboxRequest } from '../router';
import { channelsOf, MARKETPLACES } from '../shopfronts';
import { keep, scenario } from '../state';
import { page, refuse, withBadRecord } from '../wire';

/** How often the products are repeated, to get a long list for scrolling. */
const catalog = keep(() => ({ repeats: 1 }));

scenario('empty-catalog', () => {
  // Empties the shelf, and with it the lists and the categories. A product can still be opened by
  // its id, because requireGood() also looks through goods().
  catalog.repeats = 0;
});

scenario('large-catalog', () => {
  // The first round keeps the ids, and the later ones put the round and a zero in front: 5001
  // returns as 105001, 205001 and 305001, with titles ending in 2, 3 and 4.
  catalog.repeats = 4;
});

export const catalogRoutes = routes({
  'GET /public/catalog/categories': () => (catalog.repeats > 0 ? withBadRecord(CATEGORIES.map(withoutParent), { id: null }) : []),
  'GET /public/catalog/platforms': () => MARKETPLACES,
  'GET /public/retail-pricing': () => ({ ...pricing(), unitsPerEur: Object.fromEntries(pricing().unitsPerEur) }),
  'GET /public/catalog/pictures/:file': async ({ params }) => (await draw(params.file)) ?? refuse(404, 404, 'No such picture'),
  'GET /public/catalog/search': (request) => page(shown(search(shelf(), request.query), request), request.query),
  'GET /public/catalog/items/:id/merchant': (request) => {
    const { params, query } = request;
    const { shopName } = requireGood(params.id);
    // The shop is recognised by its name. The product asked about is in the list too if it is for
    // sale, and if it isn't, it still leads to its shop.
    const ofShop = shelf().filter((good) => good.shopName === shopName);
    return page(shown(search(ofShop, query), request), query);
  },
  'GET /public/catalog/items/:id': (request) => detail(requireGood(request.params.id), request),
  'GET /public/catalog/discover': (request) => ({
    collections: COLLECTIONS.map(([code, title, order], index) => ({
      collection: { id: index + 1, code, title, sortOrder: index + 1 },
      items: shown(picks(order, code === 'TOP_100' ? shelf().slice(0, PHOTOGRAPHS.length) : shelf()), request),
    })),
    featured: shown(shelf().slice(0, 6), request),
  }),
  'POST /public/catalog/link-search': (request) => linked(request),
  'POST /client/catalog/english-titles': ({ body }) => {
    // Anything but a list counts as empty. Ids that aren't on the shelf are missing from the
    // answer instead of causing a refusal.
    const ids = Array.isArray(body.snapshotIds) ? body.snapshotIds : [];
    return Object.fromEntries(
      shelf()
        .filter(({ id }) => ids.includes(id))
        .map(({ id, title }) => [id, title]),
    );
  },
});

/** The products for sale. In the large catalogue they are repeated with other ids. */
const shelf = (): Good[] =>
  Array.from({ length: catalog.repeats }, (_, round) =>
    goods()
      .filter(isForSale)
      .map((good, index) => (catalog.repeats > 1 ? repeated(good, round, index) : good)),
  ).flat();

/**
 * Besides giving repeated products their pictures, its length limits how many products from the
 * front of the shelf "Top 100" can choose from.
 */
const PHOTOGRAPHS = [...PHOTOGRAPHED.keys()];

/** Each has a photograph with its own address, as in a real shop. A browser needs much longer for our drawn pictures. */
const repeated = (good: Good, round: number, index: number): Good => ({
  ...good,
  imageUrl: `/public/storefront/pictures/${PHOTOGRAPHS[index % PHOTOGRAPHS.length]}.jpg?of=${round}${good.id}`,
  ...(round > 0 && { id: `${round}0${good.id}`, title: `${good.title} ${round + 1}` }),
});

/**
 * goods() has the products that are no longer for sale, which an old link may still open, and
 * shelf() adds the repeated ones. Since goods() comes first, an id from the first round finds the
 * original and not its copy.
 */
const requireGood = (id: string): Good =>
  [...goods(), ...shelf()].find((good) => good.id === id) ?? refuse(404, 404, 'No such product');

/**
 * As for sort(): a negative result puts a before b.
 */
type Order = (a: Good, b: Good) => number;

/**
 * Compares the dates as text, so listedAt must be written in a way that sorts by time, with the
 * year first.
 */
const newest: Order = (a, b) => b.listedAt.localeCompare(a.listedAt);
const bestRated: Order = (a, b) => b.rating - a.rating;
/**
 * Goes by the stock, largest first. No number of sales is involved.
 */
const bestSold: Order = (a, b) => b.stockQuantity - a.stockQuantity;
const dearest: Order = (a, b) => b.priceMinor - a.priceMinor;

/**
 * The sort names that a search accepts. Ascending price is dearest with its two products swapped.
 */
const ORDERS = new Map<string, Order>([
  ['newest', newest],
  ['price_asc', (a, b) => dearest(b, a)],
  ['price_desc', dearest],
  ['sales_desc', bestSold],
  ['rating_desc', bestRated],
]);

/** "Top 100" has products with reviews, the others have all. */
const COLLECTIONS: [code: string, title: string, order: Order][] = [
  ['TOP_100', 'Top 100', (a, b) => b.rating * b.stockQuantity - a.rating * a.stockQuantity],
  ['TRENDING', 'Trending', (a, b) => a.title.localeCompare(b.title)],
  ['TOP_RATED', 'Top Rated', bestRated],
  ['MOST_WISHLISTED', 'Most Wishlisted', bestSold],
  ['EDITOR_PICKS', 'Editor Picks', (a, b) => b.title.localeCompare(a.title)],
  ['NEW_ARRIVALS', 'New Arrivals', newest],
  ['SELECTION', 'Selection', dearest],
  ['FEATURE', 'Feature', (a, b) => a.titleZh.localeCompare(b.titleZh)],
];

/** The best two of each marketplace. */
const picks = (order: Order, products: Good[]) =>
  MARKETPLACES.flatMap((name) =>
    products
      .filter(({ sourcePlatform }) => sourcePlatform === name)
      .sort(order)
      .slice(0, 2),
  ).sort(order);

/**
 * A product must meet each condition that the query contains, and a missing parameter sets no
 * limit.
 */
function search(list: Good[], query: URLSearchParams): Good[] {
  // split() leaves empty pieces for an empty or padded keyword, and filter(Boolean) removes them.
  // " Red  shoes" becomes "red" and "shoes", which must both be found, in whatever order.
  const words = (query.get('keyword') ?? '').toLowerCase().split(/\s+/).filter(Boolean);
  // If VELMORA is among the platforms, products of every marketplace pass this condition.
  const platforms = query.get('platforms')?.split(',');
  const channels = query.get('channels')?.split(',');
  const [categoryId, categorySlug] = [query.get('categoryId'), query.get('categorySlug')];
  const wanted = CATEGORIES.find(({ id, slug }) => id === categoryId || slug === categorySlug);
  // Kept apart from wanted, so that an unknown category finds nothing. Going by wanted alone, it
  // would look like no category at all and find everything.
  const asksCategory = categoryId !== null || categorySlug !== null;
  // Subcategories count unless the parameter is exactly "false". Then the product must be in the
  // wanted category itself.
  const isIn = ({ category }: Good) =>
    wanted !== undefined && (query.get('includeDescendants') === 'false' ? category === wanted : isWithin(category, wanted));
  const found = list.filter((good) => {
    return (
      words.every((word) => good.words.includes(word)) &&
      (!platforms || platforms.includes(good.sourcePlatform) || platforms.includes('VELMORA')) &&
      (!channels || channelsOf(good.sourcePlatform).some((channel) => channels.includes(channel))) &&
      (!asksCategory || isIn(good))
    );
  });
  // sort() changes the array in place, which is fine for the new one that filter() made. Without a
  // known sort, each comparison gives 0, and the order of the shelf stays.
  return found.sort(ORDERS.get(query.get('sort') ?? '') ?? (() => 0));
}

const shown = (found: Good[], request: SandboxRequest) => withBadRecord(found.map(snapshotFor(request)), { title: null });

/** The backend has several ways to say that a category has no parent. */
const withoutParent = (category: CatalogCategory, index: number) => ({
  ...category,
  parentId: category.parentId ?? [null, '', 0][index % 3],
});

/**
 * Takes the request first and returns a function for map(). The language only affects the name of
 * the category, as both titles are sent. titleEn is null if there is no separate English title.
 * The price is that of the cheapest variant: 1250 and 990 give "9.90".
 */
const snapshotFor = (request: Pick<SandboxRequest, 'headers'>) => (good: Good) => {
  const { id, code, slug, nameEn, nameZh, path } = good.category;
  const name = readsChinese(request) ? nameZh : nameEn;
  return {
    id: good.id,
    title: good.titleZh,
    titleEn: good.title === good.titleZh ? null : good.title,
    primaryImageUrl: good.imageUrl,
    shopName: good.shopName,
    sourcePlatform: good.sourcePlatform,
    channelCodes: channelsOf(good.sourcePlatform),
    minPrice: isForSale(good) ? sourcePrice(Math.min(...good.variants.map(({ priceMinor }) => priceMinor))) : null,
    currency: 'USD',
    status: good.status,
    fetchedAt: good.listedAt,
    primaryCategory: { id, code, slug, name, path },
  };
};

/**
 * Describes one product in full. say() chooses between two given texts by the language of the
 * request, while word() looks up the Chinese for the name or value of an option.
 */
function detail(good: Good, request: Pick<SandboxRequest, 'headers'>) {
  const snapshot = snapshotFor(request)(good);
  const isChinese = readsChinese(request);
  const say = (english: string, chinese: string) => (isChinese ? chinese : english);
  const word = (option: string) => say(option, inChinese(option));
  // Collects the different values of each kind of option: the variants S/Red and M/Red give "S, M"
  // for the size and "Red" for the color. The kinds are read from the first variant, so the others
  // need the same ones. A product without variants has no such rows.
  const kinds = Object.keys(good.variants[0]?.attributes ?? {}).map((name) => {
    const values = new Set(good.variants.map(({ attributes }) => word(attributes[name] ?? '')));
    return [word(name), [...values].join(say(', ', '、'))];
  });
  return {
    snapshot,
    primaryCategory: snapshot.primaryCategory,
    skus: good.variants.map((variant) => ({
      id: variant.catalogSkuId,
      externalSkuId: variant.sku,
      price: isForSale(good) ? sourcePrice(variant.priceMinor) : null,
      stockQuantity: variant.stockQuantity,
      specificationJson: variant.specificationJson,
      imageUrl: variant.imageUrl,
    })),
    content: {
      status: 'READY',
      galleryImageUrls: (['near', 'edge'] as const).map((view) => viewOf(good.subject, view)),
      // the app uses these addresses unchanged, so they need the host
      detailImageUrls: (['wide', 'near', 'front'] as const).map(
        (view) => `http://${request.headers.host}${viewOf(good.subject, view)}`,
      ),
      attributes: {
        [say('Origin', '产地')]: say('Zhejiang, China', '中国浙江'),
        ...Object.fromEntries(kinds),
        [say('Category', '类别')]: say(good.category.nameEn, good.category.nameZh),
        [say('Condition', '成色')]: say('New', '全新'),
        [say('Item number', '货号')]: `VM-${good.id}`,
        ...(good.tags.length > 0 && { [say('Tags', '标签')]: say(good.tags.join(', '), good.category.nameZh) }),
      },
      descriptionText: say(
        `${good.title}.\n\nWe inspect it and take photos in our warehouse before we ship it. Colors may look different on your screen. Sizes can differ by up to 2 cm.`,
        `${good.titleZh}。\n\n发货前，我们会在仓库质检并拍照。屏幕颜色可能略有差异，尺寸误差在 2 厘米以内。`,
      ),
    },
    channelCodes: channelsOf(good.sourcePlatform),
    resolvedChannelCode: channelsOf(good.sourcePlatform)[0] ?? null,
    dataOrigin: 'CACHE',
    freshness: 'FRESH',
    refreshScheduled: false,
    stale: false,
    delivery: deliveryFacts(good.id),
  };
}

/**
 * Finds a product for a link from another shop without opening the link. The same kind of detail
 * is returned as on the product page, wrapped in facts about the search.
 */
function linked(request: SandboxRequest) {
  const { url, channel } = request.body;
  // Takes the digits after "id=" or "offer/", whichever comes first in the link. String() turns a
  // missing link into text that doesn't match, so it is refused like any link without a number.
  const number = /(?:id=|offer\/)(\d+)/.exec(String(url))?.[1] ?? refuse(200, 404, 'No product at this link');
  // The remainder selects one of the first 24 products, so on an unchanged shelf the same link
  // leads to the same product: 5001 % 24 is 9, the tenth one. An empty shelf has nothing there and
  // leads to the refusal.
  const good = shelf()[Number(number) % 24] ?? refuse(200, 404, 'No product at this link');
  // The channel is returned as the request named it. The product inside carries the first channel
  // of its own marketplace, so the two can differ.
  return { product: detail(good, request), dataOrigin: 'LIVE', stale: false, fetchStatus: 'READY', resolvedChannelCode: channel };
}

/**
 * Turns cents into text with two decimals: 1250 becomes "12.50" and 900 becomes "9.00".
 */
const sourcePrice = (minor: number) => (minor / 100).toFixed(2);
