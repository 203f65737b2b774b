/*
 * Assembles the repositories and stores that the shop screens need, with everything held in
 * closures of one call. The scenario first shapes the product, and the catalogue, session currency
 * and cart lines are derived from it. When a cart change fails with news, the cart calls back and
 * the current product is replaced, so the next lookup by slug shows the new price or stock.
 * Nothing is written to storage, so each fixture starts afresh.
 */
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { Agreement, ConsentRecord, ContentRepository } from '@/core/contracts/content';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { createSessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { createWishlistStore } from '@/core/state/wishlist';
import { demoCart } from '@/features/previews/commerceCart';
import { demoCatalogue, demoLines, demoProduct, withNews } from '@/features/previews/commerceGoods';
import { productPictures, sneakerPictures } from '@/features/previews/commercePictures';
import { demoReviews, never } from '@/features/previews/commerceReviews';
import type { Picture } from '@/ui/assets/picture';

/**
 * Demo data for the screens of product, store, reviews and cart, in memory. The words of the scenario decide its state:
 * in "cart-partial-low-stock", one line of the cart is selected and the stock is low. `uriOf` returns the address of a
 * picture in the app.
 */
export function createCommerceFixture(scenario: string, uriOf: (picture: Picture) => string = String) {
  const pictures = productPictures.map(uriOf);
  const product = demoProduct(scenario, pictures);
  const goods = demoCatalogue(scenario, product, pictures, sneakerPictures.map(uriOf));
  // The product as the server knows it now. `product` and `goods` keep the values from the start,
  // and only `getBySlug` reads this one.
  let current = product;

  const session = createSessionStore(NO_STORAGE);
  session.setState({
    hasHydrated: true,
    customerId: 'visual-fixture',
    sessionId: 'visual-fixture',
    locale: 'en-US',
    currency: product.currency,
    currencyPreferenceSet: true,
  });

  let lookups = 0;
  const catalog: CatalogRepository = {
    getAvailablePlatforms: async () => ['TAOBAO', 'POIZON'],
    getCategories: async () => [],
    async getBySlug(slug) {
      // Counted so that "pdp-error" fails on the first lookup only and a retry finds the product.
      lookups += 1;
      if (scenario === 'pdp-loading') return never();
      if (scenario === 'pdp-error' && lookups === 1) throw new Error('Could not load product');
      const found = goods.find(({ id }) => id === slug);
      // Store scenarios sell sneakers, so they must answer from `goods`; `current` is always the
      // headphones.
      if (scenario.includes('store-')) return found ?? goods[0]!;
      // The first entry of `goods` has the same id as the product but a shorter title and the old
      // price, so the id is compared before `found` is used. An unknown slug also gets the current
      // product.
      return slug === product.id ? current : (found ?? current);
    },
    discover: async () => ({
      collections: [{ id: 'new', code: 'New Arrivals', title: 'New Arrivals', sortOrder: 0, products: goods }],
      featured: goods,
    }),
    async list({ search = '', sort, page = 1, size = goods.length }) {
      // The filter makes a new array, which the sorts below may reorder without touching `goods`.
      // An empty search matches every title.
      const found = goods.filter(({ title }) => title.toLowerCase().includes(search.toLowerCase()));
      if (sort === 'price_asc') found.sort((a, b) => a.priceMinor - b.priceMinor);
      if (sort === 'price_desc') found.sort((a, b) => b.priceMinor - a.priceMinor);
      // Pages count from 1: page 2 with size 3 takes positions 3 to 5. The total counts the
      // matches before the cut.
      return { items: found.slice((page - 1) * size, page * size), total: found.length, page, size };
    },
  };

  let following = false;
  const commerce: ProductCommerceRepository = {
    ...demoReviews(scenario, pictures[0]!),
    // The demo cart lives in the store returned below, so the repository's own cart stays empty.
    cart: async () => ({ version: 0, lines: [] }),
    changeCart: async () => ({ version: 0, lines: [] }),
    storeFollow: async () => ({ following }),
    followStore: async (_storeId, wanted) => ({ following: (following = wanted) }),
  };

  const consents: ConsentRecord[] = [];
  // `satisfies` checks these methods against the contract but keeps the narrow type, so callers
  // see just the methods that exist here.
  const content = {
    getRecommendations: async () => [],
    getConsents: async () => [...consents],
    getAgreement: async () => TERMS,
    async recordConsent() {
      // Consenting again adds no second record and returns the same one.
      if (consents.length === 0) consents.push(CONSENT);
      return CONSENT;
    },
  } satisfies Partial<ContentRepository>;

  return {
    catalog,
    commerce,
    content,
    session,
    wishlist: createWishlistStore(NO_STORAGE),
    product,
    pictures,
    ...demoCart(scenario, NO_STORAGE, demoLines(scenario, product, pictures), (news) => {
      // Builds on the current product and not on the first one, so earlier news is kept.
      current = withNews(current, news);
    }),
  };
}

/**
 * Reads find nothing and writes are dropped, so no state passes from one fixture to the next.
 */
const NO_STORAGE: KeyValueStorage = {
  getItem: async () => null,
  setItem: async () => {},
  removeItem: async () => {},
};

const TERMS: Agreement = {
  id: 'terms-fixture',
  code: 'VLM-FST-007',
  language: 'en-US',
  versionNo: 1,
  title: 'Velmora Procurement Service Terms',
  body: [
    '# Purchases on Your Behalf',
    'Velmora buys the goods that you choose from the seller, in your name and for you.',
    '# Domestic and international delivery',
    'Goods travel to our warehouse first, and to you once you have chosen a route.',
    '# Product inspection',
    'Our staff compare what arrives with what you ordered, and show you what differs.',
    '# Returns and refunds',
    'Whether a seller takes goods back depends on the seller, and ends with the return period.',
  ].join('\n'),
  contentHash: 'fixture-content-hash',
  requiresReacceptance: false,
  publishedAt: '2026-01-01T00:00:00Z',
};

/**
 * Refers to the terms by their own id, code and version, so the two agree when the terms are
 * edited. It reads `TERMS` while the module loads and must stay below it.
 */
const CONSENT: ConsentRecord = {
  id: 'consent-fixture',
  agreementId: TERMS.id,
  agreementCode: TERMS.code,
  agreementVersion: TERMS.versionNo,
  consentedAt: '2026-10-03T12:00:00Z',
};
