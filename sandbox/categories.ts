// The shop's categories, in three levels, as the backend sends them.
import { createHash } from 'node:crypto';

import type { CatalogCategory } from '@/core/contracts/catalog';

import { CATEGORY_TREE } from './categoryTree';
import { categoryIcon } from './drawings';

/**
 * Has to stand before `LEAVES`, which searches these records while the module loads.
 */
export const CATEGORIES = toRecords();

/** The categories without subcategories. */
export const LEAVES = CATEGORY_TREE.flatMap(([root, , , groups]) =>
  groups.flatMap(([, , leaves]) =>
    leaves.map(([nameEn, nameZh]) => {
      // The name alone is not enough, because a category higher up may have the same one. Only
      // leaves have a path of three names.
      const category = CATEGORIES.find((one) => one.nameEn === nameEn && one.path.length === 3)!;
      return { root, category, nameEn, nameZh };
    }),
  ),
);

/** The names of a category and of those above it, in both languages. */
export const namesOf = (category: CatalogCategory): string[] =>
  CATEGORIES.filter((other) => isWithin(category, other)).flatMap(({ nameEn, nameZh }) => [nameEn, nameZh]);

/** Whether the category is `ancestor` or somewhere below it. */
export const isWithin = (category: CatalogCategory, ancestor: CatalogCategory): boolean =>
  ancestor.path.every((name, level) => category.path[level] === name);

/**
 * Adds each parent before its children, because a child copies the parent's id and path.
 */
function toRecords(): CatalogCategory[] {
  const records: CatalogCategory[] = [];
  const add = (code: string, nameEn: string, nameZh: string, parent?: CatalogCategory) => {
    // A run of other characters becomes one hyphen: "Clothing & Shoes" gives "clothing-shoes".
    const slug = nameEn
      .toLowerCase()
      .replace(/[^a-z0-9]+/g, '-')
      .replace(/-$/, '');
    // Id and order come from the number of records so far: the first gets 2001 and 0. A category
    // inserted into the tree therefore shifts the ids of all that follow it.
    const record = {
      id: String(2001 + records.length),
      parentId: parent?.id ?? null,
      code,
      slug,
      nameZh,
      nameEn,
      description: '',
      iconRef: categoryIcon(slug),
      sortOrder: records.length,
      status: 'ACTIVE',
      navigationVisible: true,
      path: [...(parent?.path ?? []), nameEn],
      version: 1,
    };
    records.push(record);
    return record;
  };

  for (const [rootCode, rootEn, rootZh, groups] of CATEGORY_TREE) {
    const root = add(rootCode, rootEn, rootZh);
    // Codes given in the tree win. The default is computed only where one is missing.
    for (const [groupEn, groupZh, leaves, groupCode = newCode('VL2', groupEn)] of groups) {
      const group = add(groupCode, groupEn, groupZh, root);
      for (const [nameEn, nameZh, code = newCode('VL3', nameEn)] of leaves) add(code, nameEn, nameZh, group);
    }
  }
  return records;
}

/**
 * Depends only on level and name, so a code survives reordering but changes with the English name.
 * Equal names on one level get equal codes.
 */
function newCode(level: string, name: string): string {
  return `${level}-${createHash('sha1').update(name).digest('hex').slice(0, 10).toUpperCase()}`;
}
