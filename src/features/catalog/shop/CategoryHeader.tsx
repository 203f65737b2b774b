/*
 * Builds what stands above the products of a category: search, title, the path of parent
 * categories, subcategories, toolbar and a notice about buying. All parts work on the same `shop`
 * object. A press on a parent or a subcategory passes its id to `choose`, and the header shows
 * whatever category `shop` then holds, so it keeps no selection of its own.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { categoryAncestors, categoryLabel } from '@/core/rules/categoryTree';
import { CategoryLoadState } from '@/features/catalog/CategoryLoadState';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import { Chip, Heading, NoticeLink, ShopSearch, Toolbar } from '@/features/catalog/shop/headerParts';
import type { HeaderProps } from '@/features/catalog/shop/ShopHeader';
import type { Shop } from '@/features/catalog/shop/useShop';
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

export function CategoryHeader({ shop, onFilter, onNavigate }: HeaderProps) {
  const text = useTexts(SHOP_COPY);
  const language = useLanguage();
  // `choose` takes only what should change: the toolbar passes just a sort order, the links and
  // chips below just a category.
  const { category, categories, choose, products } = shop;
  // While the categories are loading, a missing category is not yet an error, so the heading stays
  // empty. In any other status it is called unavailable.
  const unnamed = categories.status === 'loading' ? '' : text.unavailable;
  return (
    <>
      <ShopSearch shop={shop} />
      <CategoryLoadState state={categories} />
      <View style={styles.title}>
        <Pressable
          role="button"
          aria-label={text.backToCategories}
          hitSlop={4}
          // returns to the directory if it is open below this page, with its scroll position
          onPress={() => openPage('/categories')}
          style={styles.back}
        >
          <MaterialIcon name="arrow-back" size={22} color={velmoraColors.ink} />
        </Pressable>
        <Heading>{category ? categoryLabel(category, language) : unnamed}</Heading>
      </View>
      <ParentLinks shop={shop} />
      <Subcategories shop={shop} />
      <Toolbar
        products={products}
        onFilter={onFilter}
        sortLabel={text.sortRelevance}
        onSort={() => choose({ sort: 'relevance' })}
      />
      <NoticeLink
        icon="warning-amber"
        label={text.buyingNoticeTitle}
        title={text.buyingNoticeTitle}
        onPress={() => onNavigate('/terms/prohibited')}
      >
        {text.buyingNoticeBody}
      </NoticeLink>
    </>
  );
}

/** The category and its parents as links. */
function ParentLinks({ shop: { category, categories, choose } }: { shop: Shop }) {
  const language = useLanguage();
  if (!category) return null;
  // The slash belongs to the text of the link after it, so the first link has none: level 0 gives
  // "A" and level 1 gives " / B".
  return (
    <View style={styles.parents}>
      {categoryAncestors(categories.categories, category.id).map((parent, level) => (
        <Pressable key={parent.id} role="button" hitSlop={TOUCH_AREA} onPress={() => choose({ category: parent.id })}>
          <Text style={styles.parent}>{`${level > 0 ? ' / ' : ''}${categoryLabel(parent, language)}`}</Text>
        </Pressable>
      ))}
    </View>
  );
}

function Subcategories({ shop: { category, categories, choose } }: { shop: Shop }) {
  const language = useLanguage();
  // Only direct children are taken, not deeper levels. A category without children, or one that is
  // not known, gives an empty list, and the whole row is left out.
  const children = category ? categories.navigation.filter(({ parentId }) => parentId === category.id) : [];
  if (children.length === 0) return null;
  // With "handled", a chip reacts to the first tap even while the keyboard is open; otherwise that
  // tap would only close the keyboard.
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {children.map((child) => (
        <Chip key={child.id} label={categoryLabel(child, language)} onPress={() => choose({ category: child.id })} />
      ))}
    </ScrollView>
  );
}

/**
 * A line of the path is only 18 high; 12 more above and below make it 42 for the finger. The sides
 * are not extended, because the next link begins right there.
 */
const TOUCH_AREA = { top: 12, bottom: 12 };

/**
 * The back button is wider than its icon (36 to 22), which leaves 7 on each side. The negative
 * margin of 8 moves the icon back to about the left edge of the other content.
 */
const styles = StyleSheet.create({
  title: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  back: { width: 36, height: 36, marginLeft: -8, alignItems: 'center', justifyContent: 'center' },
  parents: { flexDirection: 'row', flexWrap: 'wrap' },
  parent: { ...velmoraFonts.regular, fontSize: 12, lineHeight: 18, color: velmoraColors.secondary },
  chips: { gap: 8 },
});
