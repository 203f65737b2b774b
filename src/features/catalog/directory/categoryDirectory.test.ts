/*
 * Checks the category directory end to end on small catalogues written as text. Each catalogue
 * string becomes a category record, buildCategoryDirectory turns the records into a tree, and the
 * tree is then searched, reduced to the popular selection or laid out as rows. The expected trees
 * and row positions are written as short strings, so a failing case can be read directly.
 */
import type { CatalogCategory } from '@/core/contracts/catalog';
import { buildCategoryDirectory, type CategoryDirectoryNode, directoryRoot, popularSelection } from './categoryDirectory';
import { categoryRows, groupAt } from './categoryRows';
import { popularTagCodes } from './popularCodes';

/** "A > B" makes B a subcategory of A. "[H]" is hidden, and "X!" is inactive. */
const catalog = (...ways: string[]): CatalogCategory[] =>
  ways.map((way, sortOrder) => {
    // Reversing puts the category itself first: "A > B" gives name "B" and parent "A", while "A"
    // alone leaves parent undefined, which is stored as null.
    const [name = '', parent] = way.split(' > ').reverse();
    // The marks are not part of the id, so a later way names a hidden parent plainly: "A > [H]" is
    // followed by "H > X".
    const id = name.replace(/[[\]!]/g, '');
    return {
      id,
      parentId: parent ?? null,
      code: id,
      sortOrder,
      status: name.endsWith('!') ? 'INACTIVE' : 'ACTIVE',
      navigationVisible: !name.startsWith('['),
    } as CatalogCategory;
  });

/**
 * Children stand in brackets after their parent, so A with the leaves B and C is drawn as "A(B
 * C)".
 */
const drawn = (nodes: CategoryDirectoryNode[]): string =>
  nodes.map(({ id, children }) => (children.length ? `${id}(${drawn(children)})` : id)).join(' ');

// A hidden category's children take its place among its siblings, but an inactive one takes
// everything below it away. The sixth level, F, is expected to be missing, and two categories that
// are each other's parent give no root at all.
test.each([
  [['A', 'A > B', 'A > C'], 'A(B C)'],
  [['A', 'A > B', 'A > [H]', 'H > X', 'H > Y', 'A > C'], 'A(B X Y C)'],
  [['A', '[H]', 'H > X', 'B'], 'A X B'],
  [['A', 'A > B!', 'B > X'], 'A'],
  [['A', 'A > B', 'B > C', 'C > D', 'D > E', 'E > F'], 'A(B(C(D(E))))'],
  [['X > Y', 'Y > X'], ''],
])('%j becomes the tree "%s"', (ways, tree) => {
  expect(drawn(buildCategoryDirectory(catalog(...ways)).roots)).toBe(tree);
});

test('a category is found below its top category', () => {
  const { roots } = buildCategoryDirectory(catalog('A', 'B', 'B > C', 'C > D'));
  expect(directoryRoot(roots, 'D')?.id).toBe('B');
  expect(directoryRoot(roots, 'X')).toBeUndefined();
});

test('popular groups keep their order; without popular categories the first ones are shown', () => {
  // The tag codes come from the real list, so the test holds when that list is edited, as long as
  // none of the codes used here is a popular category.
  const [first = '', second = ''] = popularTagCodes;
  const { tags, cards, isPopular } = popularSelection(buildCategoryDirectory(catalog('A', second, first, `${first} > C`)));
  expect(tags.map(({ id }) => id)).toEqual([first, second]);
  expect([cards.map(({ id }) => id), isPopular]).toEqual([['A', second, 'C'], false]);
});

test('the rows of a group end with a wider gap, and the next group begins below them', () => {
  const { roots } = buildCategoryDirectory(catalog('A', 'A > G', 'G > 1', 'G > 2', 'G > 3', 'G > 4', 'A > H'));
  // With three columns the four cards of G need two rows: 116 + 8 = 124 high, then 116 + 16 = 132
  // because it is the last. H therefore starts at 22 + 124 + 132 = 278.
  const layout = categoryRows(roots[0]!, 3, 116, 22);
  expect(layout.rows.map(({ key, offset, height }) => `${key} ${offset} ${height}`)).toEqual([
    'heading-G 0 22',
    'G-0 22 124',
    'G-3 146 132',
    'heading-H 278 22',
    'H-0 300 132',
  ]);
  expect([layout.height, layout.offsets.get('H')]).toEqual([432, 278]);
  // One pixel of tolerance makes H current at 277 already, as 277 + 1 reaches its offset 278. A
  // list pulled above its start (-5) matches no heading and falls back to the first group.
  expect([-5, 276, 277, 9000].map((scrolled) => groupAt(layout, scrolled)?.id)).toEqual(['G', 'G', 'H', 'H']);
});

test('a top category without any below it is its own group and card', () => {
  const { roots } = buildCategoryDirectory(catalog('A'));
  expect(categoryRows(roots[0]!, 2, 116, 22).rows.map(({ key }) => key)).toEqual(['heading-A', 'A-0']);
});
