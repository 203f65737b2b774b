/*
 * Draws what stands above the product grid on the shop page: the category load state, heading,
 * search field, a rail of categories, a notice and the toolbar. It holds no state of its own.
 * Everything shown comes from the shop object of useShop, and a press goes back through choose,
 * onFilter or onNavigate. choose changes the filters, which gives this header new props and the
 * product list a new query.
 */
import { FlatList, StyleSheet, Text, View } from 'react-native';
import type { Href } from 'expo-router';
import { categoryLabel } from '@/core/rules/categoryTree';
import { CategoryLoadState } from '@/features/catalog/CategoryLoadState';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import { Heading, NoticeLink, ShopSearch, Toolbar } from '@/features/catalog/shop/headerParts';
import type { Shop } from '@/features/catalog/shop/useShop';
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

export type HeaderProps = { title: string; shop: Shop; onFilter(): void; onNavigate(path: Href): void };

export function ShopHeader({ title, shop, onFilter, onNavigate }: HeaderProps) {
  const text = useTexts(SHOP_COPY);
  const language = useLanguage();
  // category is the record found for the chosen filter. It is undefined without a filter and also
  // when none matches, and then the heading falls back to title.
  const { category, categories, choose, products } = shop;
  return (
    <>
      <CategoryLoadState state={categories} />
      <Heading>{category ? categoryLabel(category, language) : title}</Heading>
      <ShopSearch shop={shop} />
      <CategoryRail shop={shop} />
      <NoticeLink icon="info-outline" label={text.learnMore} onPress={() => onNavigate('/help-center')}>
        {text.notice}
      </NoticeLink>
      <Toolbar
        products={products}
        onFilter={onFilter}
        sortLabel={text.sortPopular}
        onSort={() => choose({ sort: 'rating_desc' })}
      />
    </>
  );
}

/** All categories of all levels. A FlatList, because there can be hundreds. */
function CategoryRail({ shop: { categories, category, filters, choose } }: { shop: Shop }) {
  const text = useTexts(SHOP_COPY);
  const language = useLanguage();
  // An id, a slug from a link, or undefined. Undefined equals the id of the "All" entry and
  // highlights it. A slug without a matching category highlights no entry, not even "All".
  const chosen = category?.id ?? filters.category;
  const entries = categories.navigation.map((entry) => ({ id: entry.id, label: categoryLabel(entry, language) }));
  // Pressing "All" calls choose with an undefined category, which removes that filter. extraData
  // is needed because data alone does not tell the list that the highlight has moved.
  return (
    <FlatList
      horizontal
      data={[{ id: undefined, label: text.allCategories }, ...entries]}
      keyExtractor={({ id }) => id ?? ''}
      extraData={chosen}
      initialNumToRender={7}
      windowSize={5}
      getItemLayout={(_, index) => ({ length: ENTRY_WIDTH, offset: ENTRY_WIDTH * index, index })}
      showsHorizontalScrollIndicator={false}
      renderItem={({ item: { id, label } }) => (
        <Pressable role="button" aria-label={label} onPress={() => choose({ category: id })} style={styles.entry}>
          <View style={[styles.disc, id === chosen && styles.chosenDisc]}>
            <MaterialIcon name="category" size={24} color={velmoraColors.ink} />
          </View>
          <Text numberOfLines={2} style={[styles.label, id === chosen && styles.chosenLabel]}>
            {label}
          </Text>
        </Pressable>
      )}
    />
  );
}

/**
 * getItemLayout relies on this exact width: entry 3 starts at 76 * 3 = 228. Spacing between
 * entries therefore has to stay inside the entry, as its padding does. A margin or separator would
 * make the offsets wrong.
 */
const ENTRY_WIDTH = 76;

/**
 * The label's minimum height of 28 is two lines of 14, so entries with one line are as tall as
 * those with two.
 */
const styles = StyleSheet.create({
  entry: { width: ENTRY_WIDTH, paddingHorizontal: 4, gap: 6, alignItems: 'center' },
  disc: {
    width: 54,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
    backgroundColor: velmoraColors.surfacePressed,
  },
  chosenDisc: { backgroundColor: velmoraColors.accent },
  label: {
    minHeight: 28,
    ...velmoraFonts.regular,
    fontSize: 11,
    lineHeight: 14,
    color: velmoraColors.ink,
    textAlign: 'center',
  },
  chosenLabel: { ...velmoraFonts.bold },
});
