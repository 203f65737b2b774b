/*
 * Checks labels, lookup, ancestors and navigation on small hand-made category lists. Many cases
 * use broken data, such as missing parents or two categories that are each other's parent, because
 * the functions must still end and return something usable.
 */
import type { CatalogCategory } from '@/core/contracts/catalog';
import { categoryAncestors, categoryLabel, categoryNavigation, findCatalogCategory } from '@/core/rules/categoryTree';

const category = (id: string, parentId: string | null = null, more: Partial<CatalogCategory> = {}): CatalogCategory => ({
  id,
  parentId,
  code: `CODE_${id}`,
  slug: `slug-${id}`,
  nameZh: '',
  nameEn: '',
  description: '',
  iconRef: null,
  sortOrder: 0,
  status: 'ACTIVE',
  navigationVisible: true,
  path: [],
  version: 1,
  ...more,
});
/**
 * Six categories, each the parent of the next: one level more than the functions follow.
 */
const chain = ['1', '2', '3', '4', '5', '6'].map((id, index, ids) => category(id, ids[index - 1] ?? null));

test.each([
  [{ nameZh: ' 衣服 ', nameEn: 'Apparel' }, 'Apparel', '衣服'],
  [{ nameZh: '衣服', nameEn: '  ' }, '衣服', '衣服'],
  [{ nameEn: 'Apparel' }, 'Apparel', 'Apparel'],
  [{}, '', ''],
])('%j is called %j, in Chinese %j', (names, english, chinese) =>
  expect([categoryLabel(names, 'en-US'), categoryLabel(names, 'zh-CN')]).toEqual([english, chinese]),
);

// "Pet-Supplies" is an old slug that leads to the code PET. "travel-accessories" is one too, but
// no category here has its code. Only lowercase "all" is reserved, so "ALL" still finds the slug
// "all". "constructor" must not hit an inherited object property.
test.each([
  ['7', '7'],
  ['SLUG-7', '7'],
  ['code_7', '7'],
  ['Pet-Supplies', '8'],
  ['travel-accessories', undefined],
  ['ALL', '9'],
  ['all', undefined],
  ['', undefined],
  [undefined, undefined],
  ['constructor', undefined],
])('the key %j finds %s', (key, id) => {
  const categories = [category('7'), category('8', null, { code: 'PET' }), category('9', null, { slug: 'all' })];
  expect(findCatalogCategory(categories, key)?.id).toBe(id);
});

// For "6" the top category "1" is dropped, since the walk starts at the bottom and stops after
// five. "a" and "b" are each other's parent, so the walk ends when "a" would come again.
test.each([
  ['1', ['1']],
  ['6', ['2', '3', '4', '5', '6']],
  ['orphan', ['orphan']],
  ['a', ['b', 'a']],
  ['gone', []],
])('the way to %s is %j', (id, way) => {
  const categories = [...chain, category('orphan', 'nowhere'), category('a', 'b'), category('b', 'a')];
  expect(categoryAncestors(categories, id).map((entry) => entry.id)).toEqual(way);
});

// Ids compare as text, so "10" comes before "9". The child of a hidden parent keeps depth 1, and a
// status of lowercase "active" doesn't count as live.
test.each<[string, CatalogCategory[], string]>([
  ['ends at the fifth level', chain, '0:1 1:2 2:3 3:4 4:5'],
  [
    'goes by sort order, then by id as text',
    [category('9', null, { sortOrder: 2 }), category('10', null, { sortOrder: 2 }), category('11', null, { sortOrder: 1 })],
    '0:11 0:10 0:9',
  ],
  [
    'keeps the children of a hidden parent',
    [category('child', 'hidden'), category('hidden', null, { navigationVisible: false })],
    '1:child',
  ],
  [
    'loses everything below a category that is not live',
    [category('old', null, { status: 'active' }), category('child', 'old'), category('orphan', 'nowhere')],
    '',
  ],
])('the navigation %s', (_, categories, shown) =>
  expect(
    categoryNavigation(categories)
      .map(({ id, depth }) => `${depth}:${id}`)
      .join(' '),
  ).toBe(shown),
);
