/*
 * Looks up the way to the product's category in the loaded categories and renders it as a wrapping
 * row of links. Each link opens its category's page by slug. Until a way is found, the category
 * that came with the product stands in as the single link.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository, ProductCategory } from '@/core/contracts/catalog';
import { categoryAncestors, categoryLabel } from '@/core/rules/categoryTree';
import { useCategories } from '@/features/catalog/useCategories';
import { ui } from '@/ui/commerce/styles';
import { useLanguage } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = { category: ProductCategory; catalog?: Pick<CatalogRepository, 'getCategories'> };

/** The product's category and its parents as links. Shows only the category itself until all categories are loaded. */
export function ProductCategoryBreadcrumb({ category, catalog }: Props) {
  const language = useLanguage();
  const { categories } = useCategories(catalog, { onlyOnce: true });
  const way = categoryAncestors(categories, category.id);
  // The fallback crumb shows `name` as it was delivered, while crumbs from the loaded categories
  // are labelled for the current language.
  const crumbs = way.length
    ? way.map((one) => ({ id: one.id, slug: one.slug, label: categoryLabel(one, language) }))
    : [{ id: category.id, slug: category.slug, label: category.name }];
  return (
    <View style={styles.row}>
      {crumbs.map(({ id, slug, label }, level) => (
        <Pressable
          key={id}
          role="link"
          hitSlop={CRUMB_REACH}
          onPress={() => openPage({ pathname: '/category/[category]', params: { category: slug } })}
        >
          <Text style={ui.muted}>{level > 0 ? ` / ${label}` : label}</Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Extends the touch area of the low text line by 12 above and below. It isn't extended sideways,
 * where the next crumb is only 6 away.
 */
const CRUMB_REACH = { top: 12, bottom: 12 };

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
