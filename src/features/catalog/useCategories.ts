import { useId } from 'react';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogCategory, CatalogRepository } from '@/core/contracts/catalog';
import { type CategoryNavigationEntry, categoryNavigation } from '@/core/rules/categoryTree';
import { useLoad } from '@/ui/hooks/useLoad';

export type CategoriesState = {
  /** All of them, also those that no menu shows: links may name one. */
  categories: CatalogCategory[];
  /** Those that menus show, each parent before its children. */
  navigation: CategoryNavigationEntry[];
  status: 'loading' | 'ready' | 'error';
  retry(): void;
};

const NONE: CatalogCategory[] = [];

/** The catalogue's categories, for one screen. While they load again, the last ones stay. */
export function useCategories(
  catalog: Pick<CatalogRepository, 'getCategories'> = mobileRepositories.catalog,
): CategoriesState {
  // each screen has its own load: a page opened on top would otherwise set the one below it back to "loading"
  const screen = useId();
  const { data = NONE, error, loading, retry } = useLoad(['categories', screen], () => catalog.getCategories(), {
    isPublic: true,
  });
  const categories = error ? NONE : data;
  return {
    categories,
    navigation: categoryNavigation(categories),
    status: loading ? 'loading' : error ? 'error' : 'ready',
    retry,
  };
}
