/*
 * Reads the seeded catalog through its repository and checks the rules that the app's lists and
 * pages rely on. Category checks combine the backend's tree with the app's own label and tree
 * rules, so a change on either side can break them. The other tests compare lists with sorted or
 * doubled copies, so they hold for other products too, except where an id or a count is named.
 */
import { createCatalogRepository } from '@/backend/repositories/catalog';
import type { CatalogQuery } from '@/core/contracts/catalog';
import { CATEGORY_DISPLAY_LABELS } from '@/core/rules/categoryLabels';
import { categoryAncestors, categoryNavigation, findCatalogCategory } from '@/core/rules/categoryTree';
import { buildProductVariantDimensions } from '@/core/rules/variants';
import { createBackend } from './support/backend';

const signIn = createBackend();
const REMOVED = '5025';

async function open() {
  const { client, url } = await signIn();
  return { url, catalog: createCatalogRepository(client, () => 'USD') };
}

test('has three levels of categories, and every short label and every address has its category', async () => {
  const { catalog } = await open();
  const categories = await catalog.getCategories();
  // Depth starts at 0, so 2 is the third level.
  const leaves = categoryNavigation(categories).filter(({ depth }) => depth === 2);
  expect(leaves.length).toBeGreaterThan(190);
  const names = new Set(leaves.map(({ nameEn }) => nameEn));
  // Comparing the list of missing names with an empty one makes a failure show which labels have
  // no category.
  expect([...CATEGORY_DISPLAY_LABELS.keys()].filter((name) => !names.has(name))).toEqual([]);
  // Compares the objects themselves: if two categories shared a slug, the lookup would return one
  // of them and the other would end up in this list.
  expect(categories.filter((category) => findCatalogCategory(categories, category.slug) !== category)).toEqual([]);
});

test('a search can be filtered by category, channel and marketplace, and sorted', async () => {
  const { catalog } = await open();
  const find = (query: CatalogQuery) => catalog.list({ page: 1, size: 100, ...query });
  const categories = await catalog.getCategories();
  const shoes = categories.find(({ slug }) => slug === 'shoes')!;

  const found = await find({ categoryId: shoes.id });
  // Index 1 is the second level of the path, which is where the shoes category sits. The products
  // hang further down, so the search without descendants finds none.
  const sections = found.items.map(({ primaryCategory }) => categoryAncestors(categories, primaryCategory!.id)[1]);
  expect(new Set(sections)).toEqual(new Set([shoes]));
  expect(await find({ categoryId: shoes.id, includeDescendants: false })).toMatchObject({ total: 0 });
  expect((await find({ categorySlug: 'shoes', search: 'canvas sneakers' })).items).toHaveLength(2);

  const [byChannel, byMarketplace] = [await find({ channels: ['weidian'] }), await find({ platforms: ['WEIDIAN'] })];
  // Two empty results would also be equal, so there has to be at least one product.
  expect(byChannel.total).toBeGreaterThan(0);
  expect(byChannel).toEqual(byMarketplace);

  const dates = (await find({ sort: 'newest' })).items.map(({ fetchedAt }) => fetchedAt!);
  // sort and reverse work in place. Without the copy, the list would be compared with itself.
  expect(dates).toEqual([...dates].sort().reverse());
  const prices = (await find({ sort: 'price_asc' })).items.map(({ priceMinor }) => priceMinor);
  // Numbers need the comparison function, since sort() alone compares them as text and puts 1000
  // before 200.
  expect(prices).toEqual([...prices].sort((a, b) => a - b));
});

test('a product has pictures, options with their own prices and stock, and delivery dates counted from today in China', async () => {
  const { catalog, url } = await open();
  // China is eight hours ahead of UTC all year. Shifting the time first makes the UTC date the
  // Chinese one: 17:00 UTC is already 01:00 on the next day there.
  const today = () => new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 10);
  const before = today();
  const { variants, imageUrls = [], detailImageUrls = [], delivery } = await catalog.getBySlug('5003');
  expect(buildProductVariantDimensions(variants)).toEqual([
    { name: 'Power', values: ['65W', '100W'] },
    { name: 'Color', values: ['As shown', 'Black', 'Sage'] },
  ]);
  expect(new Set(variants.map(({ priceMinor }) => priceMinor)).size).toBeGreaterThan(2);
  expect(new Set(variants.map(({ stockQuantity }) => stockQuantity)).size).toBeGreaterThan(2);

  // The gallery paths are relative and need the backend's address in front, while the detail
  // pictures are fetched as they are. The first gallery picture is left out.
  const pictures = [...imageUrls.slice(1).map((path) => url + path), ...detailImageUrls];
  const answers = await Promise.all(pictures.map((picture) => fetch(picture)));
  expect(answers.map(({ headers }) => headers.get('content-type'))).toEqual(
    pictures.map(() => expect.stringMatching(/^image\//)),
  );

  const { estimatedFrom, minDays } = delivery!;
  // Counts back from the earliest delivery to the day it was calculated from. With minDays at 5, a
  // delivery on the 20th belongs to a payment on the 15th.
  const paidOn = new Date(Date.parse(estimatedFrom!) - minDays! * 86_400_000);
  // at midnight, the day can change during the request
  expect([before, today()]).toContain(paidOn.toISOString().slice(0, 10));
});

test('a removed product can be opened, but isn’t in any list', async () => {
  const { catalog } = await open();
  expect(await catalog.getBySlug(REMOVED)).toMatchObject({ catalogStatus: 'REMOVED', stockQuantity: 0 });
  const listed = await catalog.list({ page: 1, size: 100 });
  expect(listed.items.map(({ id }) => id)).not.toContain(REMOVED);
});

test('every marketplace has two top picks', async () => {
  const { catalog } = await open();
  const { collections } = await catalog.discover();
  const picks = collections.find(({ code }) => code === 'SELECTION')!.products.map(({ sourcePlatform }) => sourcePlatform);
  const platforms = await catalog.getAvailablePlatforms();
  // Doubling the platforms and sorting both sides demands exactly two picks for each: for A and B,
  // the picks have to be A, A, B, B in any order.
  expect([...picks].sort()).toEqual([...platforms, ...platforms].sort());
});
