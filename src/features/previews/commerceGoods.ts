/*
 * Makes the goods of the demo shop and derives their state from words in the scenario.
 * `demoProduct` comes first, because the catalogue copies its fields and the cart lines pick from
 * its variants. Ids tie the three together: product, catalogue entry and cart line count up from
 * 700, and the same number means the same colour in a catalogue of headphones and in a cart with
 * colour options. Pictures are chosen by position, so the order of the picture lists matters.
 */
import type { CartLine } from '@/core/contracts/cart';
import type { ProductDelivery, ProductDetail, ProductVariant } from '@/core/contracts/catalog';

const MODEL = 'Halden Aria 6';
const TITLE = `${MODEL} Wireless Noise-Canceling Over-Ear Headphones Adaptive Sound, Hi-Res Audio, Multipoint Bluetooth, 12 Microphones, Foldable Design and 30-Hour Battery`;
const OFFICIAL_STORE = 'Halden Official Store';
const AUDIO_STORE = 'Northgate Audio';

/**
 * Amounts are in minor units. Cart scenarios replace the price with dollars but keep the reference
 * price in yuan.
 */
const WON = { priceMinor: 20_725_000, referencePriceCnyMinor: 100_000 };
/** The price after an increase of 10 %. */
const RAISED = { priceMinor: 22_797_500, referencePriceCnyMinor: 110_000 };
const DOLLARS_MINOR = 12_999;

/** Each colour with the number of its picture. */
const COLOURS = [
  ['Black', 0],
  ['Platinum Silver', 5],
  ['Midnight Blue', 4],
  ['Smoky Pink', 6],
] as const;
const TWO_COLOURS = [
  ['Black', 0],
  ['Silver', 5],
] as const;
/**
 * The first entry is the one that cart lines use, and the only option of a product without SKUs.
 */
const PACKAGES = ['Standard package', 'Travel package'];

/**
 * Paired by index with the sneaker pictures, so both lists must keep the same order.
 */
const SNEAKERS = ['Stride Court Low', 'Stride Court Low Night', 'Stride Canvas Sand', 'Stride Canvas Red'];

/**
 * The order counts: short specification lists take facts from the top, so "specs-3" shows brand,
 * model and product type.
 */
const FACTS = Object.entries({
  Brand: 'Halden',
  Model: 'Aria 6',
  'Product Type': 'Over-ear headphones',
  Connectivity: 'Bluetooth 5.3',
  'Audio Codecs': 'SBC, AAC, LDAC',
  'Noise Control': 'Adaptive',
  'Driver Unit': '30 mm',
  'Frequency Response': '4 Hz – 40 kHz',
  'Battery Life': '30 hours',
  'Quick Charge': '3 min for 3 hours',
  'Charging Port': 'USB-C',
  Multipoint: 'Two devices',
  Microphones: '12',
  'Call Processing': 'Wind reduction',
  Weight: '254 g',
  Foldable: 'Yes',
  Cable: '1.2 m, 3.5 mm',
  App: 'Android and iOS',
  Warranty: '12 months',
  Package: 'Case and two cables',
}).map(([name, value]) => ({ name, value }));

const DESCRIPTION =
  'Hear what matters, and nothing else: twelve microphones follow your surroundings and keep them out.\n' +
  'The band folds flat into its case, and three minutes at a socket play for three hours.';

/** The headphones in the state that the scenario describes. */
export function demoProduct(scenario: string, pictures: string[]): ProductDetail {
  const has = (word: string) => scenario.includes(word);
  const inDollars = scenario.startsWith('cart');
  // Spreading `false` adds nothing, so outside the cart the price in won stays.
  const price = { ...WON, ...(inDollars && { priceMinor: DOLLARS_MINOR }) };
  // Sold out wins when a scenario names both states, so "out-stock-low-stock" gives 0 and not 2.
  const stock = has('out-stock') ? 0 : has('low-stock') ? 2 : 99;
  // The `.invalid` domain is reserved and never resolves, so this picture is sure to fail. The
  // list must not be empty, because its first entry becomes the main picture.
  const shown = has('image-failed')
    ? ['https://pictures.invalid/lost.jpg']
    : pictures.slice(0, has('one-image') ? 1 : has('three-image') ? 3 : 8);
  // The scenario with three pictures also leaves out all specifications.
  const facts = has('three-image') ? 0 : has('specs-3') ? 3 : has('specs-7') ? 7 : FACTS.length;
  return {
    ...price,
    ...(!inDollars && !has('regular') && { originalPriceMinor: price.priceMinor * 1.25 }),
    ...(has('delivery') && { delivery: deliveryFacts(has) }),
    id: '700',
    slug: '700',
    title: TITLE,
    imageKey: 'electronics',
    imageUrl: shown[0]!,
    imageUrls: shown,
    detailImageUrls: pictures.slice(0, 3),
    shopName: OFFICIAL_STORE,
    sourcePlatform: 'TAOBAO',
    currency: inDollars ? 'USD' : 'KRW',
    tags: [],
    rating: 4.7,
    stockQuantity: has('out-stock') ? 0 : 99,
    primaryCategory: null,
    category: null,
    catalogStatus: has('unavailable') ? 'REMOVED' : 'ACTIVE',
    attributes: FACTS.slice(0, facts),
    description: DESCRIPTION,
    variants: variants(has, pictures).map((variant) => ({ ...variant, ...price, stockQuantity: stock })),
  };
}

/**
 * Lists the options before price and stock, which `demoProduct` adds to each one. The word test is
 * passed in, so both read the same scenario.
 */
function variants(has: (word: string) => boolean, pictures: string[]): ProductVariant[] {
  if (has('no-sku')) return [{ sku: 'sku-default', catalogSkuId: '800', name: 'Option', value: PACKAGES[0]! }];
  // Numbers the options without gaps: colour 1 with package 1 gets 800 + 2 + 1 = 803. The factor 2
  // is the number of packages; with a third package, ids of neighbouring colours would collide.
  // `demoLines` takes the value apart at " | ", so the separator must stay the same in both
  // places.
  return (has('compact') ? TWO_COLOURS : COLOURS).flatMap(([colour, picture], c) =>
    PACKAGES.map((kit, p) => ({
      sku: `sku-${c}-${p}`,
      catalogSkuId: String(800 + 2 * c + p),
      name: 'Color',
      value: `${colour} | ${kit}`,
      attributes: { Color: colour, Package: kit },
      imageUrl: pictures[picture]!,
    })),
  );
}

const DAY_MS = 86_400_000;
/**
 * Eight hours, the offset of China from UTC, which has no summer time.
 */
const CHINA_MS = 28_800_000;

function deliveryFacts(has: (word: string) => boolean): ProductDelivery {
  const isRefused = has('not-covered');
  // "not-covered" also contains "covered", so the refusal has to be ruled out here.
  const isCovered = has('covered') && !isRefused;
  const isExpired = has('expired');
  const now = Date.now();
  // Moves the clock ahead by eight hours and reads the UTC date, which is then the calendar date
  // in Shanghai. At 20:00 UTC on the 1st it is already the 2nd there, so two days ahead is the
  // 4th.
  const dayIn = (days: number) => new Date(now + CHINA_MS + days * DAY_MS).toISOString().slice(0, 10);
  // Only a covered delivery has day counts and dates; otherwise they are null. Expiry changes the
  // freshness and takes precedence in the reason, but leaves a covered estimate in place.
  return {
    domesticShippingCharge: 'INCLUDED_IN_SERVICE_FEE',
    separatelyCharged: false,
    sellerShipping: isRefused ? 'NOT_COVERED' : isCovered ? 'COVERED' : 'PENDING',
    arrivalStatus: isCovered ? 'ESTIMATED' : 'PENDING',
    minDays: isCovered ? 2 : null,
    maxDays: isCovered ? 5 : null,
    estimatedFrom: isCovered ? dayIn(2) : null,
    estimatedTo: isCovered ? dayIn(5) : null,
    estimateBasis: 'SELLER_PAYMENT_TODAY',
    timeZone: 'Asia/Shanghai',
    freshness: isExpired ? 'STALE' : 'FRESH',
    reason: isExpired ? 'EXPIRED' : isCovered ? 'VERIFIED_POLICY' : 'ARRIVAL_UNCONFIRMED',
    checkedAt: new Date(now).toISOString(),
    validUntil: new Date(now + DAY_MS).toISOString(),
  };
}

/** Other products of the shop: the same headphones in other colours, or the sneakers of a second shop. */
export function demoCatalogue(scenario: string, product: ProductDetail, pictures: string[], sneakers: string[]): ProductDetail[] {
  const colours = scenario.includes('compact') ? TWO_COLOURS : COLOURS;
  return Array.from({ length: 8 }, (_, index) => {
    // Colours repeat when they run out: with four, index 5 is Platinum Silver again; with two, it
    // is Silver.
    const [colour, picture] = colours[index % colours.length]!;
    const isSneaker = scenario.includes('store-');
    const id = String(700 + index);
    // The order of the spreads decides: the product gives price, stock and variants, the colour
    // overrides title and picture, and the sneaker fields override those in turn.
    return {
      ...product,
      id,
      slug: id,
      title: `${MODEL} — ${colour}`,
      imageUrl: pictures[picture]!,
      imageUrls: pictures,
      rating: 4.8,
      tags: ['new'],
      ...(isSneaker && {
        title: SNEAKERS[index % SNEAKERS.length]!,
        imageUrl: sneakers[index % sneakers.length]!,
        shopName: 'Stride Sports',
        sourcePlatform: 'POIZON',
      }),
    };
  });
}

/** A cart with headphones in several colours, from two shops. */
export function demoLines(scenario: string, product: ProductDetail, pictures: string[]): CartLine[] {
  const has = (word: string) => scenario.includes(word);
  if (!scenario.startsWith('cart') || has('empty')) return [];
  // "last-item" matches anywhere in the name, while five items need the exact name.
  const count = has('last-item') ? 1 : scenario === 'cart-five-items' ? 5 : 4;
  // Leaves one variant per colour, so neighbouring lines differ in colour and not in package.
  const standard = product.variants.filter(({ value }) => value.endsWith(PACKAGES[0]!));
  return Array.from({ length: count }, (_, index) => {
    // Lines start again at the first variant when there are more lines than colours. In a compact
    // cart the third line has sku-0-0 like the first, but product 702 instead of 700. The option
    // without SKUs has no picture and falls back to the first one.
    const { sku, catalogSkuId, name, value, imageUrl = pictures[0]! } = standard[index % standard.length]!;
    const isSoldOut = has('out-stock') && index === 0;
    return {
      productId: String(700 + index),
      catalogSkuId,
      sku,
      title: `${MODEL} — ${value.split(' | ')[0]}`,
      imageUrl,
      imageKey: 'electronics',
      variantName: name,
      variantValue: value,
      unitPriceMinor: DOLLARS_MINOR,
      referencePriceCnyMinor: WON.referencePriceCnyMinor,
      currency: 'USD',
      available: isSoldOut ? 0 : has('quantity-max') || has('low-stock') ? 2 : 99,
      quantity: has('quantity-max') || index === 1 ? 2 : 1,
      selected: !has('none') && !(has('partial') && index > 0),
      stockKnown: true,
      unavailable: isSoldOut,
      shopName: index < 3 ? OFFICIAL_STORE : AUDIO_STORE,
      sourcePlatform: 'TAOBAO',
      note: '',
      mediaIds: [],
    };
  });
}

/** The product after its price or stock has changed. */
export function withNews(product: ProductDetail, news: 'price_changed' | 'stock_changed'): ProductDetail {
  const isPrice = news === 'price_changed';
  // Each variant carries its own price and stock, so the news has to reach all of them. Stock news
  // leaves 1 piece of each.
  const variants = product.variants.map((variant) => ({ ...variant, ...(isPrice ? RAISED : { stockQuantity: 1 }) }));
  // Returns a copy, so the product passed in keeps its old values.
  return { ...product, ...(isPrice && RAISED), variants };
}
