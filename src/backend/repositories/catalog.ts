/*
 * Reads the public catalogue over HTTP and returns products with prices in the customer's
 * currency. Where prices are needed, the data and the current quote are requested side by side,
 * and a reader then gets both, so all products of one answer share one quote. Lists in English
 * take a further step, which fetches missing titles in batches. The exchange rates are the state
 * behind these methods; `createPricing` holds them, and `forgetRates` is passed on to the caller.
 */
import { segment } from '@/backend/client/durableId';
import { isAppError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import { type HttpClient, TENANT } from '@/backend/client/http';
import { readablePage } from '@/backend/client/pages';
import {
  idText,
  list,
  optionalFlag,
  optionalText,
  readable,
  readNumber,
  record,
  text,
  texts,
  toNumber,
} from '@/backend/client/wire';
import { category, parseSnapshotId, product, productDetail } from '@/backend/repositories/catalogWire';
import { createPricing } from '@/backend/repositories/pricing';
import type { CatalogDiscovery, CatalogQuery, CatalogRepository, Product, ProductDetail } from '@/core/contracts/catalog';
import type { CatalogQuote } from '@/core/rules/retailPricing';

/**
 * Thirteen untitled products, for example, take two requests, one with twelve ids and one with a
 * single id.
 */
const TITLE_BATCH = 12;

/** The public catalogue, with prices in the customer's currency. */
export function createCatalogRepository(client: HttpClient, getCurrency: () => string | Promise<string>): CatalogRepository {
  // Created once per repository, so that its methods share the same rates.
  const { currentQuote, forgetRates } = createPricing(client, getCurrency);

  /** Requests the data and the exchange rates at the same time. */
  async function priced<T>(answer: Promise<unknown>, read: (value: unknown, quote: CatalogQuote) => T): Promise<T> {
    // If either request fails, the whole call fails: a product isn't returned without its price.
    const [value, quote] = await Promise.all([answer, currentQuote()]);
    return read(value, quote);
  }

  const get = (path: string) => client.requestDetail(path, { auth: false, query: TENANT });

  return {
    getCategories: async () => readable(await get('/public/catalog/categories'), category),

    getAvailablePlatforms: async () => texts(await get('/public/catalog/platforms')),

    async list(query) {
      // With a merchant's product id, the list comes from that product's merchant; the other
      // filters are sent in both cases.
      const path = query.merchantProductId
        ? `/public/catalog/items/${segment(query.merchantProductId, 'product.id')}/merchant`
        : '/public/catalog/search';
      const { page, size } = query;
      const asked = client.requestPage(path, { auth: false, query: listQuery(query), page, size });
      const [result, quote] = await Promise.all([asked, currentQuote()]);
      const shown = readablePage(result, (row) => product(row, quote));
      // For English, the list waits for the titles. For other languages no title request is made
      // here.
      return isEnglish(query.locale) ? { ...shown, items: await addEnglishTitles(client, shown.items) } : shown;
    },

    addEnglishTitles: (products, onTitles) => addEnglishTitles(client, products, onTitles),

    discover: () => priced(get('/public/catalog/discover'), discovery),

    async getBySlug(slugOrId) {
      const snapshotId = parseSnapshotId(slugOrId);
      // A slug without a usable number ends here, before any request.
      if (!snapshotId) throw notFound();
      // `asNotFound` is attached to the product's request alone. Around `priced`, it would also
      // turn a refused request for the rates into a missing product.
      return priced(get(`/public/catalog/items/${snapshotId}`).catch(asNotFound), (value, quote) => {
        // A successful answer can still be empty, and that counts as not found as well.
        if (record(value).snapshot == null) throw notFound();
        return productDetail(value, quote);
      });
    },

    searchLink: (url, channel) =>
      priced(
        client.requestDetail('/public/catalog/link-search', {
          method: 'POST',
          auth: false,
          query: TENANT,
          body: { url, channel },
          timeoutMs: 30_000,
        }),
        linkedProduct,
      ),

    forgetRates,
  };
}

function listQuery(query: CatalogQuery) {
  // These defaults replace `undefined` only, so an explicit `false` for `includeDescendants` is
  // kept. Below, a category's id takes precedence and its slug is then left out; channels A and B
  // become "A,B".
  const { categoryId, includeDescendants = true, sort = 'relevance', source, page, size } = query;
  return {
    ...TENANT,
    keyword: query.search ?? '',
    source,
    channels: query.channels?.join(','),
    platforms: query.platforms?.join(','),
    categoryId,
    categorySlug: categoryId ? undefined : (query.categorySlug ?? query.category),
    includeDescendants,
    sort,
    page,
    size,
  };
}

/**
 * Covers "en" as well as "en-US" in any case; a missing locale isn't English.
 */
const isEnglish = (locale = '') => locale.toLowerCase().startsWith('en');

/** English titles are optional: after a failed request, the remaining products get none. */
async function addEnglishTitles(
  client: HttpClient,
  products: Product[],
  onTitles?: (titlesById: ReadonlyMap<string, string>) => void,
): Promise<Product[]> {
  // `step` is awaited both before a request and around it. Whatever it throws ends the loop just
  // as a failed request does.
  const step = guarded(client);
  const untitled = products.filter(({ titleEn }) => !titleEn);
  const added = new Map<string, string>();
  try {
    for (let start = 0; start < untitled.length; start += TITLE_BATCH) {
      const snapshotIds = untitled.slice(start, start + TITLE_BATCH).map(({ id }) => id);
      await step(undefined);
      const asked = client.requestDetail('/client/catalog/english-titles', { method: 'POST', body: { snapshotIds } });
      const titles = record(await step(asked));
      for (const id of snapshotIds) {
        // A title that still contains Chinese characters is no translation and is skipped, so the
        // product can be asked about again in a later call.
        const title = text(titles[id]).trim();
        if (title && !/[\u3400-\u9FFF]/.test(title)) added.set(id, title);
      }
      // The callback gets the same growing map after each batch, with all titles so far and not
      // just the new ones. It runs inside the `try`, so an exception from it also stops the
      // remaining batches.
      onTitles?.(added);
    }
  } catch {
    // keep the titles that have arrived
  }
  // Products with a new title are copied, so the caller's objects stay unchanged. The order is
  // kept.
  return products.map((item) => (added.has(item.id) ? { ...item, titleEn: added.get(item.id) } : item));
}

function discovery(value: unknown, quote: CatalogQuote): CatalogDiscovery {
  const r = record(value);
  const sent = list(r.collections, record);
  // `readable` would refuse a collection whose only product can't be read, so it gets all products at once
  const rows = [r.featured, ...sent.map(({ items }) => items)].flatMap((items) => list(items, record));
  // The key is the row object itself, not the product's id. The lookup below therefore needs
  // `record` to return the same object for the same item each time.
  const known = new Map(readable(rows, (row) => [row, product(row, quote)] as const));
  // A product that couldn't be read becomes an empty array, which `flat` removes without
  // disturbing the order of the others.
  const products = (items: unknown) => list(items, (item) => known.get(record(item)) ?? []).flat();
  // Entries without a `collection` are dropped. One whose products are all unreadable stays, with
  // an empty list.
  const collections = sent
    .filter(({ collection }) => collection != null)
    .map(({ collection, items }) => {
      const { id, code, title, sortOrder } = record(collection);
      return { id: idText(id), code: text(code), title: text(title), sortOrder: toNumber(sortOrder), products: products(items) };
    });
  // Smaller numbers come first, and equal ones keep the order of the answer.
  collections.sort((a, b) => a.sortOrder - b.sortOrder);
  return { collections, featured: products(r.featured) };
}

function linkedProduct(value: unknown, quote: CatalogQuote): ProductDetail {
  const r = record(value);
  const found = productDetail(r.product, quote);
  // Without a resolved channel, the fields of `found` stay as they are. With one, it joins the
  // channels without repetition: A and B plus B remain A and B.
  const channel = optionalText(r.resolvedChannelCode);
  return {
    ...found,
    catalogDataOrigin: optionalText(r.dataOrigin),
    catalogStale: optionalFlag(r.stale),
    sourceFetchStatus: optionalText(r.fetchStatus),
    sourcePlatform: optionalText(r.sourcePlatform) ?? found.sourcePlatform,
    ...(channel && {
      resolvedSourceChannel: channel,
      sourceChannels: [...new Set([...(found.sourceChannels ?? []), channel])],
    }),
  };
}

const notFound = () => new Error('PRODUCT_NOT_FOUND');

/** Only a clear answer from the backend means that the product doesn't exist. A lost connection doesn't. */
function asNotFound(error: unknown): never {
  // An error that doesn't come from the client has neither code, so it is passed on unchanged.
  const { status, businessCode } = isAppError(error) ? error.details : {};
  // Either code is enough, so a refusal inside a successful HTTP answer counts too. A missing code
  // becomes 0, which isn't in the list.
  const isRefusal = [status, businessCode].some((code) => [400, 401, 403, 404].includes(readNumber(code) ?? 0));
  throw isRefusal ? notFound() : error;
}
