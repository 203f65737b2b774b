/*
 * Turns the current search into a list of products, as rows or as two columns of cards. The
 * submitted text and the filters go to `useSearchResults`, unless a filter depends on discovery
 * data that isn't known yet. Then the request is held back, and an error in discovery is passed on
 * as a failed search. The list gets the result along with its spinner, failure, empty and end
 * views, and taps on a product go back to the caller.
 */
import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { mobileRepositories } from '@/backend/app/repositories';
import type { Product } from '@/core/contracts/catalog';
import type { useHomeDiscovery } from '@/features/home/useHomeDiscovery';
import { BuyForMeLink } from '@/features/procurement/BuyForMeLink';
import { sharedProduct } from '@/features/procurement/request/purchaseForm';
import { HomeProductCard } from '@/features/products/ProductCard';
import { displayProductTitle } from '@/features/products/productTitle';
import { SEARCH_COPY } from '@/features/search/copy';
import { activeFilterCount, emptySearchFilters } from '@/features/search/searchFilters';
import { SearchProductListItem } from '@/features/search/SearchProductListItem';
import { searchColors } from '@/features/search/tokens';
import type { useSearch } from '@/features/search/useSearch';
import { useSearchResults } from '@/features/search/useSearchResults';
import { searchProductAssets } from '@/ui/assets/search';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = {
  search: ReturnType<typeof useSearch>;
  discovery: ReturnType<typeof useHomeDiscovery>;
  /**
   * The import above is for the type alone, so the caller decides which catalog is searched.
   */
  catalog: typeof mobileRepositories.catalog;
  /** Rows instead of cards. */
  isList: boolean;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
};

/**
 * Padding, gap and card width all build on this and have to agree. Two cards share the window less
 * three gaps, at both edges and in the middle: a width of 375 gives (375 - 24) / 2 = 175.5.
 */
const GAP = 8;

export function SearchResultList({ search, discovery, catalog, isList, onOpen, onAdd }: Props) {
  const text = useTexts(SEARCH_COPY);
  const language = useLanguage();
  const { width } = useWindowDimensions();
  const { submitted, filters } = search;

  // the operator chooses the highlighted products, so without them there is nothing to compare the results with
  const needsDiscovery = filters.highlights.some((highlight) => highlight !== 'sale');
  // With no highlight but `sale` the search runs at once. Another highlight waits until discovery
  // is known, and once it is, a later discovery error doesn't hold the search back.
  const isWaiting = needsDiscovery && !discovery.isKnown;
  // A hook can't be called conditionally, so waiting is expressed through `enabled`.
  const found = useSearchResults({
    catalog,
    text: submitted,
    filters,
    discovery: discovery.discovery,
    enabled: !isWaiting,
    locale: language,
  });
  const isStuck = isWaiting && discovery.status === 'error';
  // While waiting, the hook's own outcome is covered up: there is no data to show, and retry loads
  // discovery again, since that is what the search lacks. `failed` follows the discovery error, so
  // the customer gets a notice and not an endless spinner.
  const results = isWaiting ? { ...found, data: undefined, failed: isStuck, retry: discovery.retry } : found;
  // Chooses the way out of an empty result: with filters on, the button applies empty ones,
  // otherwise it calls `startAgain`.
  const isFiltered = activeFilterCount(filters) > 0;

  // The key is built from values, so a new filter object with equal content doesn't start the list
  // anew. The end line needs at least one product, so it can't appear together with the empty
  // view.
  return (
    <VelmoraList
      // another search or layout begins at the top
      key={JSON.stringify([isList, submitted, filters])}
      testID="search-results"
      of={results}
      keyOf={keyOf}
      columns={isList ? 1 : 2}
      look={{ background: searchColors.surface, padding: GAP, gap: isList ? 2 * GAP : GAP }}
      loadsAtEnd
      renderItem={(product) =>
        isList ? (
          <SearchProductListItem product={product} onOpen={() => onOpen(product)} onAdd={() => onAdd(product)} />
        ) : (
          <HomeProductCard
            product={{ ...product, title: displayProductTitle(product, language) }}
            width={(width - 3 * GAP) / 2}
            currencyFirst
            icons={searchProductAssets}
            onOpen={onOpen}
            onAdd={onAdd}
          />
        )
      }
      loading={<ActivityIndicator accessibilityLabel={text.loading} color={searchColors.ink} style={styles.spinner} />}
      sentence={text.failed}
      failure={
        <>
          <Notice message={text.failed} onRetry={results.retry} />
          {/* perhaps the shop doesn't know this product, and we can buy it all the same */}
          {sharedProduct(submitted ?? '') && (
            <View style={styles.other}>
              <BuyForMeLink wanted={submitted ?? ''} />
            </View>
          )}
        </>
      }
      empty={
        <View aria-live="polite" style={styles.nothing}>
          <Text style={[ui.body, styles.nothingText]}>{text.empty}</Text>
          {isFiltered ? (
            <Action label={text.reset} onPress={() => search.filter(emptySearchFilters())} />
          ) : (
            <Action label={text.search} onPress={search.startAgain} />
          )}
          <View style={styles.other}>
            <BuyForMeLink wanted={submitted ?? ''} />
          </View>
        </View>
      }
      footer={
        results.data && results.data.length > 0 && results.isComplete ? (
          <Text style={[ui.muted, styles.end]}>{text.end}</Text>
        ) : undefined
      }
    />
  );
}

/**
 * Stands outside the component, so the list gets the same function at each render.
 */
const keyOf = ({ id }: Product) => id;

const styles = StyleSheet.create({
  spinner: { margin: 48 },
  nothing: { padding: 32, gap: 16 },
  nothingText: { textAlign: 'center' },
  other: { alignItems: 'center' },
  end: { padding: 16, textAlign: 'center' },
});
