/*
 * Turns the backend's catalogue data into the app's categories and products, and converts prices
 * on the way. `productDetail` starts from the same `product` that lists use, then adds options,
 * stock, pictures and attributes. Most gaps in the data get a default or stay `undefined`, but a
 * product whose title isn't text throws. The functions keep no state: the quote comes in from the
 * caller, so products read with the same one have comparable prices.
 */
import { parseJsonBody } from '@/backend/client/json';
import {
  flag,
  id,
  idText,
  knownWord,
  list,
  optionalFlag,
  optionalText,
  readNumber,
  record,
  text,
  textOrNull,
  texts,
  toNumber,
  trimmedText,
  type Wire,
} from '@/backend/client/wire';
import type {
  CatalogCategory,
  Product,
  ProductCategory,
  ProductDelivery,
  ProductDetail,
  ProductVariant,
} from '@/core/contracts/catalog';
import { type CatalogQuote, retailPrice } from '@/core/rules/retailPricing';

export const category = (value: unknown): CatalogCategory => {
  const r = record(value);
  return {
    id: id(r.id, 'category.id'),
    // a top category has null, 0, "0" or an empty text
    parentId: r.parentId && r.parentId !== '0' ? id(r.parentId, 'category.parentId') : null,
    code: text(r.code),
    slug: text(r.slug),
    nameZh: text(r.nameZh),
    nameEn: text(r.nameEn),
    description: text(r.description),
    iconRef: textOrNull(r.iconRef),
    sortOrder: toNumber(r.sortOrder),
    status: text(r.status),
    navigationVisible: flag(r.navigationVisible),
    path: list(r.path, text),
    version: toNumber(r.version),
  };
};

/** A product for lists, from the data that the shop stored about it. */
export function product(value: unknown, quote: CatalogQuote): Product {
  const r = record(value);
  // There is no sensible default for a missing title, so the caller has to deal with the
  // unreadable product.
  if (typeof r.title !== 'string') throw new Error('INVALID_CATALOG_SNAPSHOT');
  const productId = id(r.id, 'product.id');
  const price = retailPrice(toNumber(r.minPrice), r.currency, quote);
  const primaryCategory = productCategory(r.primaryCategory);
  // Blank codes are dropped, and if none remain the field is `undefined`, not an empty list.
  const channels = texts(r.channelCodes).filter((code) => code.trim());
  // The slug ends with the id so that `parseSnapshotId` can find it again: "Blue Cup, 300 ml" with
  // id 42 becomes "blue-cup-300-ml-42". A reference price of zero is left out, because it would
  // look like a real price.
  return {
    id: productId,
    slug: `${deriveSlug(r.title)}-${productId}`,
    title: r.title,
    titleEn: trimmedText(r.titleEn),
    imageUrl: trimmedText(r.primaryImageUrl) ?? '/images/products/generic.svg',
    imageKey: 'generic',
    shopName: trimmedText(r.shopName),
    sourcePlatform: trimmedText(r.sourcePlatform),
    sourceChannels: channels.length > 0 ? channels : undefined,
    fetchedAt: trimmedText(r.fetchedAt),
    catalogStatus: optionalText(r.status),
    priceMinor: price.priceMinor,
    referencePriceCnyMinor: price.referenceCnyMinor || undefined,
    currency: quote.currency,
    primaryCategory,
    category: primaryCategory?.code ?? null,
    tags: [],
    variants: [],
  };
}

export function productDetail(value: unknown, quote: CatalogQuote): ProductDetail {
  const r = record(value);
  const snapshot = record(r.snapshot);
  const content = record(r.content);
  // What counts is whether the outer field exists, not its value. An outer `null` thus removes the
  // snapshot's category, while a missing field leaves it in place.
  const base = product('primaryCategory' in r ? { ...snapshot, primaryCategory: r.primaryCategory } : snapshot, quote);
  const skus = list(r.skus, record);
  // The options are priced in the currency of the snapshot. Their position matters too, because it
  // becomes the code of an option that has none.
  const variants = skus.map((sku, index) => variant(sku, index, snapshot.currency, quote));
  const stocks = variants.map(({ stockQuantity }) => stockQuantity);
  // The order decides what is shown first: the main picture, then the gallery, then the options.
  // Removing duplicates keeps the first occurrence.
  const pictures = [base.imageUrl, ...texts(content.galleryImageUrls), ...variants.map(({ imageUrl }) => imageUrl)];
  const channels = texts(r.channelCodes);
  // Fields after the spread replace those from the list version. The total stock is known only if
  // that of every option is: 2 and 3 give 5, but 2 and unknown give `undefined`. Attribute names
  // are compared without spaces, underscores, hyphens and capitals, so "tb_category_id" matches
  // "tbcategoryid"; new hidden keys must be written in that short form.
  return {
    ...base,
    variants,
    stockQuantity: stocks.length > 0 && stocks.every(isNumber) ? stocks.reduce((sum, stock) => sum + stock, 0) : undefined,
    imageUrls: [...new Set(pictures.filter((url): url is string => Boolean(url)))],
    detailImageUrls: texts(content.detailImageUrls),
    attributes: Object.entries(record(content.attributes))
      .filter(([name]) => !HIDDEN_ATTRIBUTE_KEYS.has(name.replace(/[\s_-]/g, '').toLowerCase()))
      .flatMap(([name, shown]) => (isShown(shown) ? [{ name, value: String(shown) }] : [])),
    description: descriptionText(content.descriptionText),
    enrichmentStatus: text(content.status) || 'PENDING',
    sourceChannels: channels.length > 0 ? channels : base.sourceChannels,
    resolvedSourceChannel: optionalText(r.resolvedChannelCode),
    catalogDataOrigin: optionalText(r.dataOrigin),
    catalogFreshness: optionalText(r.freshness),
    catalogRefreshScheduled: optionalFlag(r.refreshScheduled),
    catalogStale: optionalFlag(r.stale),
    delivery: r.delivery == null ? undefined : delivery(r.delivery),
  };
}

/** How the goods reach the warehouse. For a missing or unknown field, the page says that it is being checked. */
const delivery = (value: unknown): ProductDelivery => {
  const r = record(value);
  // For the days, `??` keeps a real 0 apart from a missing number, which becomes `null`.
  return {
    domesticShippingCharge: optionalText(r.domesticShippingCharge),
    separatelyCharged: optionalFlag(r.separatelyCharged),
    sellerShipping: knownWord(r.sellerShipping, ['COVERED', 'NOT_COVERED', 'PENDING']),
    arrivalStatus: knownWord(r.arrivalStatus, ['ESTIMATED', 'PENDING']),
    minDays: readNumber(r.minDays) ?? null,
    maxDays: readNumber(r.maxDays) ?? null,
    estimatedFrom: textOrNull(r.estimatedFrom),
    estimatedTo: textOrNull(r.estimatedTo),
    estimateBasis: optionalText(r.estimateBasis),
    timeZone: optionalText(r.timeZone),
    freshness: knownWord(r.freshness, ['FRESH', 'STALE']),
    reason: optionalText(r.reason),
    checkedAt: optionalText(r.checkedAt),
    validUntil: optionalText(r.validUntil),
  };
};

/** An option without a code from its shop is identified by its position in the list. */
export const skuCode = ({ externalSkuId }: Wire, index: number): string => text(externalSkuId) || `SKU-${index + 1}`;

function variant(sku: Wire, index: number, currency: unknown, quote: CatalogQuote): ProductVariant {
  const code = skuCode(sku, index);
  const price = retailPrice(toNumber(sku.price), currency, quote);
  // The defaults apply when the specification has no readable entries. An option with the code "X"
  // is then shown as "Option" with the value "X".
  const { name = 'Option', value = code, attributes } = parseSpecification(sku.specificationJson);
  // Zero stock means that the option can't be bought, while `undefined` means that its stock isn't
  // known. The latter also makes the product's total unknown.
  return {
    catalogSkuId: id(sku.id, 'sku.id'),
    sku: code,
    name,
    value,
    attributes,
    priceMinor: price.priceMinor,
    referencePriceCnyMinor: price.referenceCnyMinor || undefined,
    // without a price, it can't be sold
    stockQuantity: price.priceMinor === 0 ? 0 : isNumber(sku.stockQuantity) ? sku.stockQuantity : undefined,
    imageUrl: optionalText(sku.imageUrl),
  };
}

/**
 * `name` and `value` are either both set or both missing.
 */
type Specification = { name?: string; value?: string; attributes: Record<string, string> };

export function parseSpecification(json: unknown): Specification {
  const r = record(parseJsonBody(text(json)));
  // This form names the attribute in its data: `{"name":"Colour","value":"Red"}` becomes the
  // attribute "Colour". If either field isn't text, both are treated as ordinary entries below.
  if (typeof r.name === 'string' && typeof r.value === 'string') {
    return { name: r.name, value: r.value, attributes: { [r.name]: r.value } };
  }
  // Nested objects, lists and `null` are left out, since they have no readable text.
  const entries = Object.entries(r).flatMap(([key, shown]) => (isShown(shown) ? [[key, String(shown)] as const] : []));
  const attributes = Object.fromEntries(entries);
  // The second entry shows whether there are several. `{"size":42}` is named "size", while
  // `{"colour":"red","size":42}` is named "Option" with the value "colour: red · size: 42".
  const [only, another] = entries;
  if (!only) return { attributes };
  return {
    name: another ? 'Option' : only[0],
    value: entries.map(([key, shown]) => `${key}: ${shown}`).join(' · '),
    attributes,
  };
}

/** Finds the product id, which is the number at the end of a slug. Plain ids and the ids of cart lines work too. */
export function parseSnapshotId(slugOrId: string): string | undefined {
  // The digits stay text, so long ids aren't rounded and leading zeros survive.
  const digits = /\d+$/.exec(slugOrId)?.[0];
  // An id of zeros alone is refused: "cup-000" gives `undefined`, but "cup-0042" gives "0042".
  return digits && /[1-9]/.test(digits) ? digits : undefined;
}

/**
 * A run of other characters becomes a single hyphen, so removing one at each end is enough. A
 * title with no Latin letters or digits leaves nothing, and "item" takes its place.
 */
const deriveSlug = (title: string) =>
  title
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 120) || 'item';

/** Some shops send raw data in place of a description. That is not shown. */
function descriptionText(value: unknown): string | undefined {
  const description = trimmedText(value);
  // The `s` flag lets the dot match line breaks, as raw data may span several lines. Brackets
  // alone don't hide a text; it must also parse as an object or a list.
  const looksRaw = description && /^(\{.*\}|\[.*\])$/s.test(description);
  return looksRaw && typeof parseJsonBody(description) === 'object' ? undefined : description;
}

function productCategory(value: unknown): ProductCategory | null {
  // No category stays `null`, so that `product` can tell it from a category with empty fields.
  if (value == null) return null;
  const r = record(value);
  return {
    id: idText(r.id),
    code: text(r.code),
    slug: text(r.slug),
    name: text(r.name),
    path: texts(r.path),
  };
}

/**
 * Numbers sent as text don't pass, so a stock of "3" counts as unknown.
 */
const isNumber = (value: unknown): value is number => typeof value === 'number';
/**
 * The test is on the type, so `0` and `false` are shown as well.
 */
const isShown = (value: unknown) => ['string', 'number', 'boolean'].includes(typeof value);

/** Internal data of the shop. Customers don't see it. */
const HIDDEN_ATTRIBUTE_KEYS = new Set([
  'tbcategoryid',
  'tbcategorypath',
  'categoryid',
  'categorypath',
  'platformcategoryid',
  'shopcategoryid',
  'shopid',
  'categoryname',
  'categorynamespace',
  'namespace',
  'datascope',
  'sandbox',
  'providercode',
  'mappingrevision',
  'ruleversion',
  'matchedrules',
  'reviewstatus',
  'salescheckedat',
  'salesperiod',
  'salesprovider',
  'salessyncstatus',
]);
