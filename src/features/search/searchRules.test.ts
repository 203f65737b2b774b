/*
 * Tests the rules of search that need no screen or network: cleaning the text, keeping the
 * history, reading typed prices, and counting and applying filters. Most cases are tables of input
 * and expected result. The filter cases share three products and one discovery object, set up so
 * that each product is found in a different way.
 */
import type { CatalogDiscovery, Product } from '@/core/contracts/catalog';
import {
  activeFilterCount,
  emptySearchFilters,
  filterProducts,
  needsLocalFilters,
  priceMinor,
  type SearchFilters,
  validPrices,
} from './searchFilters';
import { parseHistory, updateHistory } from './searchHistory';
import { isLinkSearch, normalizeSearch } from './searchText';

const filters = (chosen: Partial<SearchFilters>) => ({ ...emptySearchFilters(), ...chosen });

test('a search text has no extra spaces, and is not cut within an emoji', () => {
  expect(normalizeSearch(' \u3000tea\t\n cup\u00a0')).toBe('tea cup');
  // The emoji takes two UTF-16 units, so the cut at 2048 splits it. The leftover half is removed
  // too, which leaves 2047.
  const long = normalizeSearch(`${'x'.repeat(2047)}🍵`);
  expect(long).toHaveLength(2047);
  expect(() => encodeURIComponent(long)).not.toThrow();
  expect(isLinkSearch('HTTPS://shop.example/1')).toBe(true);
  expect(isLinkSearch('see https://shop.example/1')).toBe(false);
});

test('the history keeps the newest twelve, once each, and no links', () => {
  const twelve = Array.from({ length: 12 }, (_, index) => `search ${index}`);
  // The repeated search takes the new spelling and moves to the front, so the list stays at
  // twelve. A new search pushes out "search 11" instead.
  expect(updateHistory(twelve, ' SEARCH  5 ')).toEqual(['SEARCH 5', ...twelve.filter((entry) => entry !== 'search 5')]);
  expect(updateHistory(twelve, 'cup')).toEqual(['cup', ...twelve.slice(0, 11)]);
  expect(updateHistory(twelve, 'https://shop.example')).toEqual(twelve);
});

// Entries are added from the last to the first, so of "Cup" and "cup" the earlier one wins. Values
// that aren't a JSON list give an empty history.
test.each([
  [undefined, []],
  ['no JSON', []],
  ['{"0":"cup"}', []],
  ['["Cup", 7, "cup", "https://shop.example", "tea  pot"]', ['Cup', 'tea pot']],
])('the stored history %j becomes %j', (stored, history) => {
  expect(parseHistory(stored)).toEqual(history);
});

// Undefined means no limit and NaN means invalid. `toBe` treats NaN as equal to itself, so both
// can be told apart here.
test.each([
  ['  ', undefined],
  ['12.', 1200],
  ['0', 0],
  ['0,5', 50],
  ['1,000', NaN],
  ['-1', NaN],
])('the price %j is %p', (text, minor) => {
  expect(priceMinor(text)).toBe(minor);
});

// An empty minimum counts as 0 and an empty maximum as Infinity. An invalid price is NaN, which
// fails every comparison.
test.each([
  ['', '', true],
  ['5', '5', true],
  ['5', '4.99', false],
  ['x', '', false],
  ['', '1,000', false],
])('prices from %j to %j are valid: %s', (min, max, valid) => {
  expect(validPrices(filters({ min, max }))).toBe(valid);
});

test('the filter button counts a price range once', () => {
  const many = filters({ highlights: ['new', 'sale'], platforms: ['JD'], sort: 'price_asc', min: '1', max: '2' });
  // 2 highlights + 1 platform + 1 sort order + 1 price range = 5.
  expect(activeFilterCount(many)).toBe(5);
  expect(needsLocalFilters(many)).toBe(true);
  expect(needsLocalFilters(filters({ platforms: ['JD'], sort: 'price_asc', max: ' ' }))).toBe(false);
});

/**
 * The platform is in small letters to check that "JD" still matches.
 */
const cup = { id: 'cup', priceMinor: 500, originalPriceMinor: 900, sourcePlatform: 'jd' } as Product;
const hat = { id: 'hat', priceMinor: 2000, sourcePlatform: 'TAOBAO' } as Product;
/**
 * Without a platform, it drops out as soon as a platform is chosen.
 */
const bag = { id: 'bag', priceMinor: 4000 } as Product;
const discovery: CatalogDiscovery = {
  collections: [{ id: '1', code: 'NEW_ARRIVALS', title: '', sortOrder: 1, products: [hat] }],
  featured: [bag],
};

// Highlights widen the choice, while prices and platforms narrow it: "new" and "sale" match the
// hat and the cup, but a range from 500 to 500 leaves only the cup.
test.each<[Partial<SearchFilters>, Product[]]>([
  [{}, [cup, hat, bag]],
  [{ platforms: ['JD', 'TAOBAO'] }, [cup, hat]],
  [{ highlights: ['featured', 'sale'] }, [cup, bag]],
  [{ highlights: ['new'] }, [hat]],
  [{ highlights: ['popular'] }, []],
  [{ highlights: ['new', 'sale'], min: '5', max: '5.00' }, [cup]],
  [{ max: 'x' }, []],
])('the filters %j show the right products', (chosen, left) => {
  expect(filterProducts([cup, hat, bag], filters(chosen), discovery)).toEqual(left);
});
