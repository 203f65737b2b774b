/*
 * Shows a store's products as rows or as cards in two columns, with views for loading, failure and
 * an empty result. Loading and searching happen in the results object passed in, and query is used
 * only for the line above the list. Presses on a product go up through onOpen and onAdd, and the
 * empty view offers onReset.
 */
import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { inLanguage } from '@/features/products/productTitle';
import { MerchantProduct } from '@/features/reviews/MerchantProducts';
import { SearchProductListItem } from '@/features/search/SearchProductListItem';
import type { SearchResults } from '@/features/search/useSearchResults';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/**
 * results and query have to belong together, because the heading names query without checking what
 * was loaded.
 */
type Props = {
  results: SearchResults;
  query: string;
  /** Shows rows instead of cards. */
  isList: boolean;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
  /** Removes the search text and all filters. */
  onReset(): void;
};

/** The products of a store, or the results of a search in it. */
export function StoreProducts({ results, query, isList, onOpen, onAdd, onReset }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Read through the hook, so cards get the new width when the device is turned or the window is
  // resized.
  const { width } = useWindowDimensions();
  // Switching the layout mounts a new list, which starts at the top again. The results live
  // outside it and are kept. An empty query gives no header at all.
  return (
    <VelmoraList
      // a list can't change its number of columns, so each layout has its own list
      key={isList ? 'rows' : 'cards'}
      of={results}
      keyOf={keyOf}
      columns={isList ? 1 : 2}
      look={{ background: commerceColors.surface, padding: 8, gap: 8 }}
      header={query === '' ? undefined : <Text style={[ui.body, styles.query]}>{text.resultsFor(query)}</Text>}
      renderItem={(found) => {
        // The translated product is also the one passed to onOpen and onAdd, so the caller
        // receives the title the customer saw.
        const product = inLanguage(found, language);
        // The row's callbacks take no product, so it is bound here. The card gets the handlers as
        // they are.
        return isList ? (
          <SearchProductListItem
            product={product}
            title={product.title}
            onOpen={() => onOpen(product)}
            onAdd={() => onAdd(product)}
          />
        ) : (
          <MerchantProduct product={product} rowWidth={width} onOpen={onOpen} onAdd={onAdd} />
        );
      }}
      loading={
        <ActivityIndicator accessibilityLabel="Loading store products" color={commerceColors.ink} style={styles.spinner} />
      }
      sentence={text.failed}
      failure={<Notice message={text.failed} onRetry={results.retry} />}
      empty={
        <View style={styles.nothing}>
          <Text role="heading" style={ui.heading}>
            {text.nothing}
          </Text>
          <Text style={ui.muted}>{text.hint}</Text>
          <Action label={text.reset} onPress={onReset} />
        </View>
      }
    />
  );
}

/**
 * Ids identify the items, so they must be unique within the results. Titles would not do, as they
 * change with the language.
 */
const keyOf = ({ id }: Product) => id;

/**
 * English first, Chinese second. failed is used for both the list's sentence and the notice with
 * the retry button.
 */
const TEXTS = texts({
  failed: ['Could not load store products.', '无法加载商品。'],
  resultsFor: [(query: string) => `Results for “${query}”`, (query) => `“${query}” 的搜索结果`],
  nothing: ['No products found', '没有符合条件的商品'],
  hint: ['Try another keyword or reset the filters.', '试试其他关键词或重置筛选。'],
  reset: ['Reset', '重置'],
});

const styles = StyleSheet.create({
  query: { padding: 8 },
  spinner: { margin: 24 },
  nothing: { padding: 32, gap: 16, alignItems: 'center' },
});
