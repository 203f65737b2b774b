/*
 * Shows a rail of products under a row of highlight tabs. "Top Rated" loads its own list from the
 * catalogue, while the other tabs take theirs from the sources the home page already loads,
 * through highlights. Both ways end in Shelf, which draws products if there are some and otherwise
 * the loading, failure or empty state. For "Top 100" the component also limits the wait for the
 * discovery data and then keeps the substitute products.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import { HomeFilters } from '@/features/home/editorial/HomeFilters';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import { LoadFailure } from '@/features/home/feed/FeedStatus';
import type { CardActions } from '@/features/home/feed/ProductRow';
import type { HomeSources } from '@/features/home/feed/recommendationFeed';
import { highlightTabs } from '@/features/home/homeTables';
import { collectionProducts } from '@/features/home/useHomeDiscovery';
import { HomeProductRail, HomeSectionTitle } from '@/features/products/ProductCard';
import { useTranslated } from '@/features/products/productTitle';
import { homeColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLongerThan } from '@/ui/hooks/useLongerThan';

export type HighlightTab = (typeof highlightTabs)[number];

type Catalog = Pick<CatalogRepository, 'list'>;
type Props = {
  card: CardActions;
  catalog: Catalog;
  sources: HomeSources;
  tab: HighlightTab;
  onTab(tab: HighlightTab): void;
};

export function HomeHighlights({ card, catalog, sources, tab, onTab }: Props) {
  const { relevance, discovery } = sources;
  const hasFirst = relevance.firstPage.length > 0;
  // The wait counts only while there are catalogue products to show instead; without them the
  // section goes on waiting for discovery.
  const isLate = useLongerThan(hasFirst && !discovery.isKnown, LONGEST_WAIT_MS);
  // then they stay, because products that change under the finger open another page than the customer wanted
  const [keepsFirst, setKeepsFirst] = useState(false);
  // If discovery answers after 1400 ms, isLate turned true at 1000 ms and is no longer needed:
  // keepsFirst holds the choice. It is released only when the first page becomes empty.
  const showsFirst = hasFirst && (keepsFirst || isLate);
  // Setting state while rendering makes React repeat at once, before children are drawn. The
  // comparison stops it after one repeat.
  if (showsFirst !== keepsFirst) setKeepsFirst(showsFirst);
  return (
    <View style={homeModuleStyles.section}>
      <HomeSectionTitle>Product Highlights</HomeSectionTitle>
      <HomeFilters labels={highlightTabs} selected={tab} onSelect={onTab} />
      {tab === 'Top Rated' ? (
        <TopRated card={card} catalog={catalog} />
      ) : (
        <Shelf card={card} {...highlights(tab, sources, showsFirst)} />
      )}
    </View>
  );
}

type Shown = { products: Product[]; status: 'loading' | 'ready' | 'end' | 'error'; retry(): void };

/** How long "Top 100" waits for its collection when it could show other products. */
const LONGEST_WAIT_MS = 1000;

/** "Top 100" is never empty: without a collection, or with `showsFirst`, it shows the first products of the catalogue. */
export function highlights(tab: HighlightTab, { relevance, discovery }: HomeSources, showsFirst = false): Shown {
  // May be undefined when there is no such collection, which the two returns below treat
  // differently.
  const products = collectionProducts(discovery.discovery, tab);
  const isAwaited = discovery.status === 'loading' && !discovery.isKnown && !showsFirst;
  // Other tabs have no substitute, so they report discovery's own status and retry, with an empty
  // list if the collection is missing.
  if (tab !== 'Top 100' || isAwaited) return { products: products ?? [], status: discovery.status, retry: discovery.retry };
  const { firstPage, status, loadInitial } = relevance;
  // The status and retry belong to the catalogue list here, so a retry reloads the products that
  // can fill the shelf. A first page of 20 products is cut to 8.
  return { products: (!showsFirst && products) || firstPage.slice(0, 8), status, retry: () => void loadInitial() };
}

function TopRated({ card, catalog }: Pick<Props, 'card' | 'catalog'>) {
  const load = () => catalog.list({ page: 1, size: 12, sort: 'rating_desc' });
  const { data, failed, retry } = useLoad(['top-rated'], load, { clearOnReload: true, isPublic: true });
  // Unrated products are dropped after loading, so the rail can be shorter than requested: 12
  // products with 3 unrated leave 9.
  const products = data?.items.filter(({ rating }) => rating !== undefined) ?? [];
  // Failure is tested before data, so an error is reported even when earlier data is present.
  return <Shelf card={card} products={products} status={failed ? 'error' : data ? 'ready' : 'loading'} retry={retry} />;
}

function Shelf({ products, status, retry, card }: Shown & { card: CardActions }) {
  const shown = useTranslated(products);
  // Products take precedence over the status, so a failed or running reload does not remove a rail
  // that still has some.
  if (shown.length > 0) return <HomeProductRail products={shown} {...card} />;
  return (
    <View style={styles.empty}>
      {status === 'loading' && <ActivityIndicator color={homeColors.ink} />}
      {status === 'error' && <LoadFailure label="Retry highlights" onRetry={retry} />}
      {(status === 'ready' || status === 'end') && (
        <Text style={homeModuleStyles.emptyText}>No products in this collection yet.</Text>
      )}
    </View>
  );
}

/**
 * The fixed height gives the spinner, the failure and the empty message the same space, so the
 * page below does not move when one replaces another.
 */
const styles = StyleSheet.create({ empty: { height: 280, alignItems: 'center', justifyContent: 'center' } });
