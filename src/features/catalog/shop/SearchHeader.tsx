/*
 * Builds what stands above the search results: the search field, a heading, suggested searches and
 * the toolbar. A suggestion goes to `setSearch` of the shared `shop` object, and the heading and
 * the next suggestions follow from the search text found there.
 */
import { StyleSheet, Text, View } from 'react-native';
import { SHOP_COPY } from '@/features/catalog/shop/copy';
import { Chip, Heading, ShopSearch, Toolbar } from '@/features/catalog/shop/headerParts';
import type { HeaderProps } from '@/features/catalog/shop/ShopHeader';
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

export function SearchHeader({ title, shop, onFilter }: HeaderProps) {
  const text = useTexts(SHOP_COPY);
  const { search, setSearch, choose, products } = shop;
  // Without a search text, the heading is the title from the caller and no number of results is
  // shown.
  return (
    <>
      <ShopSearch shop={shop} />
      <Heading>{search ? text.resultsFor(products.total, search) : title}</Heading>
      <View style={styles.related}>
        <Text style={styles.label}>{text.related}</Text>
        <View style={styles.chips}>
          {relatedTo(search).map((other) => (
            <Chip key={other} label={other} onPress={() => setSearch(other)} />
          ))}
        </View>
      </View>
      <Toolbar
        products={products}
        onFilter={onFilter}
        sortLabel={`${text.sortBy} ${text.bestMatch}`}
        onSort={() => choose({ sort: 'relevance' })}
      />
    </>
  );
}

/**
 * Made from the text alone, without a request: "lamp" gives "lamp pro", "wireless lamp", "best
 * lamp" and "lamp deals". The texts must differ from each other, because they are also the keys of
 * the chips.
 */
const relatedTo = (search: string): string[] =>
  search
    ? [`${search} pro`, `wireless ${search}`, `best ${search}`, `${search} deals`]
    : ['popular products', 'best rated', 'new arrivals', 'top deals'];

const styles = StyleSheet.create({
  related: { gap: 8 },
  label: { ...velmoraFonts.semibold, fontSize: 13, lineHeight: 18, color: velmoraColors.ink },
  chips: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
});
