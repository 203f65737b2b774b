/*
 * Turns the flat list of categories, linked by parentId, into labels, lookups, ancestor paths and
 * a navigation list. Ancestors are found by walking up from one category, the navigation by
 * walking down from those without a parent. Both stop after the same number of levels and never
 * enter a category twice on one path, so circular parents can't loop forever. Nothing here changes
 * the list it is given.
 */
import type { CatalogCategory } from '@/core/contracts/catalog';

export type CategoryNavigationEntry = CatalogCategory & { depth: number };

const LEVELS = 5;

/** The category slugs of an earlier catalogue. Old links still contain them. */
export const LEGACY_CATEGORY_ALIASES: ReadonlyMap<string, string> = new Map([
  ['clothing-accessories', 'APPAREL'],
  ['bags-footwear', 'BAGS_FOOTWEAR'],
  ['home-storage-decor', 'HOME_STORAGE'],
  ['home-textiles', 'HOME_TEXTILES'],
  ['stationery-office', 'STATIONERY'],
  ['kitchenware', 'KITCHENWARE'],
  ['personal-care-accessories', 'PERSONAL_CARE'],
  ['party-festive', 'PARTY'],
  ['jewelry-accessories', 'JEWELRY'],
  ['sports-accessories', 'SPORTS'],
  ['pet-supplies', 'PET'],
  ['pet-accessories', 'PET'],
  ['travel-accessories', 'TRAVEL'],
  ['hand-tools-hardware', 'TOOLS'],
]);

/**
 * Blank names count as missing, so the other language fills in. The result is empty only when both
 * are blank.
 */
export function categoryLabel(names: Partial<Pick<CatalogCategory, 'nameZh' | 'nameEn'>>, locale: string): string {
  const chinese = names.nameZh?.trim() ?? '';
  const english = names.nameEn?.trim() ?? '';
  return locale.startsWith('zh') ? chinese || english : english || chinese;
}

/** Finds a category by id, slug or code. "all" means no category. */
export function findCatalogCategory(
  categories: readonly CatalogCategory[],
  key: string | undefined,
): CatalogCategory | undefined {
  // Compared before lowercasing, so only the exact key "all" is reserved.
  if (!key || key === 'all') return undefined;
  const name = key.toLowerCase();
  // A present id, slug or code wins over an old alias. Ids must match exactly, while slugs and
  // codes ignore case. Without an alias the second search compares with undefined and finds
  // nothing.
  return (
    categories.find(({ id, slug, code }) => id === key || slug.toLowerCase() === name || code.toLowerCase() === name) ??
    categories.find(({ code }) => code === LEGACY_CATEGORY_ALIASES.get(name))
  );
}

/** The categories from the top level down to this one. */
export function categoryAncestors(categories: readonly CatalogCategory[], id: string): CatalogCategory[] {
  const byId = new Map(categories.map((category) => [category.id, category]));
  const way: CatalogCategory[] = [];
  let next = byId.get(id);
  // With more than five levels, the topmost ones are missing from the result, not the category
  // asked for. A parent that isn't in the list ends the walk too.
  while (next && way.length < LEVELS && !way.includes(next)) {
    way.unshift(next);
    next = next.parentId ? byId.get(next.parentId) : undefined;
  }
  return way;
}

/** The active categories in display order, each parent before its children. */
export function categoryNavigation(categories: readonly CatalogCategory[]): CategoryNavigationEntry[] {
  const children = new Map<string | null, CatalogCategory[]>();
  // A child of a category left out here is never reached, because the walk below starts at null
  // and only goes through listed parents.
  for (const category of categories.filter(({ status }) => status === 'ACTIVE' || status === 'PUBLISHED')) {
    const siblings = children.get(category.parentId);
    if (siblings) siblings.push(category);
    else children.set(category.parentId, [category]);
  }
  // Sorts in place, which is fine because these arrays were built above.
  for (const siblings of children.values()) siblings.sort(inOrder);

  const visit = (parentId: string | null, way: readonly string[]): CategoryNavigationEntry[] =>
    way.length === LEVELS
      ? []
      : (children.get(parentId) ?? [])
          .filter(({ id }) => !way.includes(id))
          .flatMap((category) => {
            const below = visit(category.id, [...way, category.id]);
            // A hidden category is left out, but its children stay and keep their depth: below a
            // hidden top category they start at 1, not 0.
            return category.navigationVisible ? [{ ...category, depth: way.length }, ...below] : below;
          });
  return visit(null, []);
}

/**
 * Equal sort orders fall back to the id, which keeps the order independent of the input.
 */
const inOrder = (a: CatalogCategory, b: CatalogCategory) => a.sortOrder - b.sortOrder || a.id.localeCompare(b.id);
