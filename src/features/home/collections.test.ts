/*
 * Checks how the home page finds a named collection and what it shows when there is none. Plain
 * objects serve as the loaded data and the functions are called directly, without drawing
 * anything. Much depends on the difference between a collection that is missing, one that is empty
 * and one that isn't known yet.
 */
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import { type HomeSources, selectionProducts } from '@/features/home/feed/recommendationFeed';
import { highlights } from '@/features/home/HomeHighlights';
import { collectionProducts } from '@/features/home/useHomeDiscovery';

const product = (id: string, sourcePlatform?: string) => ({ id, sourcePlatform }) as Product;

const discovery = (...collections: [code: string, title: string, products: Product[]][]): CatalogDiscovery => ({
  collections: collections.map(([code, title, products], id) => ({ id: String(id), code, title, sortOrder: id, products })),
  featured: [],
});

/**
 * `jd` in lower case must match a filter of `JD`, and `bag` has no platform, so no marketplace
 * filter may return it.
 */
const cup = product('cup', 'jd');
const hat = product('hat', 'TAOBAO');
const bag = product('bag');

// A label can match by code or by title, and case and punctuation don't count, so `Top 100!` is
// found. `constructor` is a name that plain objects inherit, and it must not be taken for a known
// label.
test.each([
  ['Top 100', 'TOP_100', '', true],
  ['Top 100', '', 'Top 100!', true],
  ['Top 100', 'TOP_SELLERS', 'Top Sellers', false],
  ['Editor Picks', 'curated', '', true],
  ['Gifts', 'x', 'gifts', true],
  ['constructor', 'x', 'y', false],
])('%s is the collection "%s" / "%s": %s', (label, code, title, isFound) => {
  expect(collectionProducts(discovery([code, title, [cup]]), label)).toEqual(isFound ? [cup] : undefined);
});

test('in a marketplace, a collection without its products is empty, not missing', () => {
  const all = discovery(['selection', '', [cup, hat, bag]]);
  expect(collectionProducts(all, 'Selection', 'JD')).toEqual([cup]);
  expect(collectionProducts(all, 'Selection', 'POIZON')).toEqual([]);
  expect(collectionProducts(all, 'Feature', 'JD')).toBeUndefined();
});

/**
 * With `isKnown` false the collections count as still loading, while both product lists are ready.
 */
const sources = (found: CatalogDiscovery, platform?: string, isKnown = true): HomeSources => {
  const shown = [cup, hat, bag];
  const list = { firstPage: shown, status: 'ready' as const, loadInitial: jest.fn() };
  const status = isKnown ? 'ready' : 'loading';
  return { relevance: list, bestSellers: list, discovery: { discovery: found, status, retry: jest.fn(), isKnown }, platform };
};

// In the last case the editors' `hat` is from TAOBAO and would fit, yet it isn't used: a selection
// exists, even if the filter leaves nothing of it.
test('uses "Editor Picks" if there is no selection, but not if it is empty', () => {
  const picks: [string, string, Product[]] = ['editors', '', [hat]];
  const selection = (found: CatalogDiscovery, platform?: string) => selectionProducts(sources(found, platform));
  expect(selection(discovery(picks))).toEqual([hat]);
  expect(selection(discovery(picks, ['selection', '', []]))).toEqual([]);
  expect(selection(discovery(picks, ['selection', '', [cup]]), 'TAOBAO')).toEqual([]);
});

// `Trending` has no such fallback and stays empty.
test('shows the catalogue’s first products only when it is known that "Top 100" is missing', () => {
  expect(highlights('Top 100', sources(discovery(), undefined, false))).toMatchObject({ products: [], status: 'loading' });
  expect(highlights('Top 100', sources(discovery())).products).toEqual([cup, hat, bag]);
  expect(highlights('Top 100', sources(discovery(['top', '', [hat]]))).products).toEqual([hat]);
  expect(highlights('Trending', sources(discovery())).products).toEqual([]);
});
