/*
 * Draws the bar above the search results, with back, query, filter, layout and cart. It keeps no
 * state of its own: query and filters come from `search`, the cart count from the cart store, and
 * the rest from the caller. Taps go to the caller's callbacks or to `search.edit`, except that the
 * cart button opens its page directly.
 */
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { mobileCartStore } from '@/backend/app/cart';
import { cartCount } from '@/core/state/cart';
import { useCommerceStore } from '@/core/state/commerceStores';
import { SEARCH_COPY } from '@/features/search/copy';
import { activeFilterCount } from '@/features/search/searchFilters';
import { SearchIconButton } from '@/features/search/SearchIconButton';
import { searchColors, searchFonts } from '@/features/search/tokens';
import type { useSearch } from '@/features/search/useSearch';
import { searchAssets } from '@/ui/assets/search';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  search: ReturnType<typeof useSearch>;
  isFiltering: boolean;
  onFilter(): void;
  /** The results are rows instead of cards. */
  isList: boolean;
  /**
   * Gets the layout to change to, so with rows on screen it is called with false.
   */
  onLayout(isList: boolean): void;
  onBack(): void;
};

export function SearchResultsHeader({ search, isFiltering, onFilter, isList, onLayout, onBack }: Props) {
  const text = useTexts(SEARCH_COPY);
  const inCart = useCommerceStore(mobileCartStore, cartCount);
  // `||` also replaces an empty text, so the query field isn't left blank.
  const submitted = search.submitted || text.search;
  // Closes the keyboard first, so that it doesn't share the screen with the panel.
  const filter = () => {
    Keyboard.dismiss();
    onFilter();
  };
  // The layout button shows what a tap leads to: the grid icon and label appear while the results
  // are rows.
  return (
    <View testID="search-header" style={styles.header}>
      <SearchIconButton icon={searchAssets.resultBack} label={text.back} onPress={onBack} />
      <Pressable role="button" aria-label={`${text.input}: ${submitted}`} onPress={search.edit} style={styles.query}>
        <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.queryText}>
          {submitted}
        </Text>
      </Pressable>
      <SearchIconButton
        icon={searchAssets.filter}
        label={text.filter}
        selected={isFiltering}
        badge={activeFilterCount(search.filters)}
        onPress={filter}
      />
      <SearchIconButton
        icon={isList ? searchAssets.grid : searchAssets.list}
        label={isList ? text.grid : text.list}
        onPress={() => onLayout(!isList)}
      />
      <SearchIconButton icon={searchAssets.cart} label={text.cart} badge={inCart} onPress={() => openPage('/cart')} />
    </View>
  );
}

/**
 * `query` has a fixed height, so its text may grow by 1.3 at most: a line of 26 still fits into
 * 40.
 */
const styles = StyleSheet.create({
  // the filter panel begins right below it
  header: { height: 54, paddingHorizontal: 4, flexDirection: 'row', alignItems: 'center' },
  query: {
    flex: 1,
    height: 40,
    marginRight: 4,
    paddingHorizontal: 12,
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: searchColors.field,
  },
  queryText: { ...searchFonts.regular, fontSize: 14, lineHeight: 20, color: searchColors.ink },
});
