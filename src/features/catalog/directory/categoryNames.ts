/*
 * Supplies the wording of the category directory: the name shown for a category and the fixed
 * texts around it. Category names come from the catalogue, except where English has a shorter
 * display name.
 */
import type { CatalogCategory } from '@/core/contracts/catalog';
import { CATEGORY_DISPLAY_LABELS } from '@/core/rules/categoryLabels';
import { categoryLabel } from '@/core/rules/categoryTree';
import { type Language, texts } from '@/core/rules/texts';

type Named = Pick<CatalogCategory, 'nameEn' | 'nameZh'>;

/** The name for cards and tabs, in English often a short one. */
export function label(category: Named, language: Language): string {
  // The key is the exact English catalogue name, so a renamed category silently loses its short
  // name and shows the full one.
  const short = language === 'en' ? CATEGORY_DISPLAY_LABELS.get(category.nameEn) : undefined;
  return short ?? categoryLabel(category, language);
}

/**
 * Each entry holds English first, then Chinese. The entry "all" is a function in both languages
 * because the name's position differs.
 */
export const DIRECTORY_TEXTS = texts({
  title: ['Category', '分类'],
  search: ['Search products', '搜索商品'],
  popular: ['Popular Categories', '热门分类'],
  tags: ['Popular Tag', '热门标签'],
  subcategories: ['Popular Subcategory', '热门子分类'],
  browse: ['Browse Categories', '浏览分类'],
  expand: ['Show all subcategories', '展开全部子分类'],
  collapse: ['Collapse subcategories', '收起子分类'],
  dismiss: ['Close category menu', '关闭分类菜单'],
  all: [(name: string) => `All ${name}`, (name) => `全部${name}`],
});
