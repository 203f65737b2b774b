import { useId } from 'react';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogCategory, CatalogRepository } from '@/core/contracts/catalog';
import { type CategoryNavigationEntry, categoryNavigation } from '@/core/rules/categoryTree';
import { useLoad } from '@/ui/hooks/useLoad';

export type CategoriesState = {
  /** All categories, including those hidden from menus, because a link can lead to them. */
  categories: CatalogCategory[];
  /** The categories for menus, each followed by its subcategories. */
  navigation: CategoryNavigationEntry[];
  status: 'loading' | 'ready' | 'error';
  retry(): void;
};

const NONE: CatalogCategory[] = [];

/** What each catalogue answered last. There are hundreds of categories, and they rarely change. */
const latest = new WeakMap<object, CatalogCategory[]>();

/**
 * Loads the catalogue's categories. While they are loading again, the old
 * ones stay. `onlyOnce` takes those that another screen has loaded before.
 */
export function useCategories(
  catalog: Pick<CatalogRepository, 'getCategories'> = mobileRepositories.catalog,
  { onlyOnce = false } = {},
): CategoriesState {
  // a late answer for another screen must not hold up this one
  const screen = useId();
  const load = async () => {
    const categories = await catalog.getCategories();
    latest.set(catalog, categories);
    return categories;
  };
  const { data, failed, loading, retry } = useLoad(['categories', screen], load, {
    isPublic: true,
    initial: onlyOnce ? latest.get(catalog) : undefined,
  });
  const categories = data ?? NONE;
  const navigation = categoryNavigation(categories);
  return {
    categories,
    navigation,
    status: failed ? 'error' : loading && navigation.length === 0 ? 'loading' : 'ready',
    retry,
  };
}
