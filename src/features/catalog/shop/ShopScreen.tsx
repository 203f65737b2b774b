/*
 * Puts the shop page together: a top bar, a product list in two columns with a header that scrolls
 * along, and the filter sheet. useShop owns the search text, filters, categories and products,
 * while this screen keeps only whether the sheet is open. The mode picks the header and card
 * components, and the data flow is the same for all of them. A choice in the header or the sheet
 * goes to the shop object, whose new query then feeds the list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { Product } from '@/core/contracts/catalog';
import { CatalogFeedback } from '@/features/catalog/shop/CatalogFeedback';
import { CategoryHeader } from '@/features/catalog/shop/CategoryHeader';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import { FilterSheet } from '@/features/catalog/shop/FilterSheet';
import { CategoryProductCard, CommerceProductCard } from '@/features/catalog/shop/ProductCards';
import { SearchHeader } from '@/features/catalog/shop/SearchHeader';
import { ShopHeader } from '@/features/catalog/shop/ShopHeader';
import { type CatalogFilters, type ShopCatalog, useShop } from '@/features/catalog/shop/useShop';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  /** Which header and product cards the page has. */
  mode?: keyof typeof MODES;
  /**
   * Tests pass their own catalog here; otherwise the app's repository is used.
   */
  catalog?: ShopCatalog;
  /** Replaces the heading "Shop". */
  title?: string;
};

/**
 * Its keys are also the allowed values of the mode prop, so a new entry here is a new mode. The
 * headers have to accept the same four props.
 */
const MODES = {
  shop: { Header: ShopHeader, Card: CommerceProductCard },
  category: { Header: CategoryHeader, Card: CategoryProductCard },
  search: { Header: SearchHeader, Card: CommerceProductCard },
};

export const CategoryRoute = () => <ShopScreen mode="category" />;

export function ShopScreen({ mode = 'shop', catalog = mobileRepositories.catalog, title }: Props) {
  const text = useTexts(SHOP_COPY);
  // Header and Card come from a constant table, so their identity is stable between renders.
  // Components created in here would lose their state each time.
  const { Header, Card } = MODES[mode];
  const { top } = useSafeAreaInsets();
  const [isFiltering, setFiltering] = useState(false);
  const shop = useShop(catalog);
  const { products, filters, categories, category } = shop;

  const open = ({ slug }: Product) => openPage({ pathname: '/products/[slug]', params: { slug } });
  // Setting the filters and closing the sheet belong together. Reset uses this too, with only an
  // order, which drops category and channel but keeps the search text.
  const apply = (chosen: CatalogFilters) => {
    shop.setFilters(chosen);
    setFiltering(false);
  };
  // The sheet gets the id of the found category in place of the slug or code from a link, because
  // its entries are told apart by id. Without a match the filters go in unchanged.
  return (
    <View style={styles.page}>
      <View style={[styles.bar, { paddingTop: top }]}>
        <VelmoraHeader />
      </View>
      <VelmoraList
        of={products}
        keyOf={keyOf}
        columns={2}
        loadsAtEnd
        refreshes={false}
        renderItem={(product) => <Card product={product} onOpen={open} />}
        header={<Header title={title ?? text.title} shop={shop} onFilter={() => setFiltering(true)} onNavigate={openPage} />}
        loading={text.loading}
        sentence={text.loadError}
        failure={<CatalogFeedback title={text.loadError} action={text.retry} onPress={products.retry} />}
        retryLabel={text.retry}
        empty={
          <CatalogFeedback
            title={text.emptyTitle}
            description={text.emptyHint}
            action={text.browseAll}
            onPress={shop.browseAll}
          />
        }
      />
      <FilterSheet
        visible={isFiltering}
        filters={category ? { ...filters, category: category.id } : filters}
        navigation={categories.navigation}
        onApply={apply}
        onReset={() => apply({ sort: 'relevance' })}
        onClose={() => setFiltering(false)}
      />
    </View>
  );
}

const keyOf = ({ id }: Product) => id;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.canvas },
  bar: { paddingHorizontal: velmoraSpacing[4], backgroundColor: velmoraColors.surface },
});
