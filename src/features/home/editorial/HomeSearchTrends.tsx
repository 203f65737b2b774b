import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import type { ContentRepository, StorefrontRecommendation } from '@/core/contracts/content';
import { homeContentTarget } from '@/features/home/editorial/contentTarget';
import { EditorialImage, EditorialStatus } from '@/features/home/editorial/Editorial';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import { homeContentSlots, useHomeEditorial } from '@/features/home/editorial/useHomeEditorial';
import { HomeProductRail, HomeSectionTitle } from '@/features/products/ProductCard';
import { useTranslated } from '@/features/products/productTitle';
import { homeAssets } from '@/ui/assets/home';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = {
  catalog: Pick<CatalogRepository, 'list'>;
  content: Pick<ContentRepository, 'getRecommendations'>;
  platform?: string;
  onOpen(product: Product): void;
  onSearch(keyword: string): void;
  onAdd?(product: Product): void;
};

/** Search terms from the editors. Each one opens to show its products. */
export function HomeSearchTrends({ content, ...finds }: Props) {
  const { items, status, retry } = useHomeEditorial(content, homeContentSlots.trends);
  const [open, setOpen] = useState<string>();
  if (status === 'ready' && items.length === 0) return null;
  return (
    <View testID="home-search-trends" style={homeModuleStyles.section}>
      <View>
        <HomeSectionTitle>What People Are Searching</HomeSectionTitle>
        <Text style={styles.caption}>Selected by Velmora</Text>
      </View>
      <EditorialStatus status={status} retry={retry} />
      <View>
        {items.map((trend, index) => (
          <View key={trend.id}>
            <TrendRow
              trend={trend}
              rank={index + 1}
              open={trend.id === open}
              onPress={() => setOpen(trend.id === open ? undefined : trend.id)}
            />
            {trend.id === open && <TrendFinds trend={trend} {...finds} />}
          </View>
        ))}
      </View>
    </View>
  );
}

type RowProps = { trend: StorefrontRecommendation; rank: number; open: boolean; onPress(): void };

function TrendRow({ trend, rank, open, onPress }: RowProps) {
  return (
    <Pressable
      role="button"
      aria-label={`Search trend: ${trend.title}`}
      aria-expanded={open}
      onPress={onPress}
      style={styles.row}
    >
      <Text style={styles.rank}>{rank}</Text>
      <EditorialImage uri={trend.imageUrl} title={trend.title} style={styles.thumbnail} />
      <Text numberOfLines={1} style={styles.title}>
        {trend.title}
      </Text>
      <RecoverableAssetImage source={homeAssets.chevron} style={[styles.chevron, open && styles.turned]} />
    </Pressable>
  );
}

type FindsProps = Omit<Props, 'content'> & { trend: StorefrontRecommendation };

function TrendFinds({ trend, catalog, platform, onOpen, onSearch, onAdd }: FindsProps) {
  const keyword = homeContentTarget(trend)?.keyword ?? '';
  const query = { page: 1, size: 6, search: keyword, sort: 'relevance', ...(platform && { platforms: [platform] }) };
  const finds = useLoad(['trend', query], () => catalog.list(query), { clearOnReload: true, isPublic: true });
  const products = useTranslated(finds.data?.items ?? []);
  return (
    <View style={styles.finds}>
      {finds.loading && !finds.data && <ActivityIndicator color={homeColors.ink} style={styles.spinner} />}
      {finds.failed && (
        <Pressable role="button" onPress={finds.retry} style={styles.link}>
          <Text style={homeModuleStyles.emptyText}>Couldn’t load products. Tap to retry.</Text>
        </Pressable>
      )}
      {products.length > 0 && <HomeProductRail products={products} onOpen={onOpen} onAdd={onAdd} />}
      {finds.data && products.length === 0 && <Text style={homeModuleStyles.emptyText}>No matching products right now.</Text>}
      <Pressable
        role="button"
        aria-label={`View all results for ${trend.title}`}
        onPress={() => onSearch(keyword)}
        style={styles.link}
      >
        <Text style={styles.viewAll}>View all results</Text>
      </Pressable>
    </View>
  );
}

const { ink, muted, placeholder } = homeColors;
const { regular, medium } = homeFonts;

const styles = StyleSheet.create({
  caption: { ...regular, fontSize: 11, lineHeight: 16, color: muted },
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 1,
    borderBottomColor: placeholder,
  },
  rank: { width: 16, ...medium, fontSize: 14, lineHeight: 22, color: ink, textAlign: 'center' },
  thumbnail: { width: 40, height: 40, borderRadius: 4 },
  title: { flex: 1, ...regular, fontSize: 16, lineHeight: 22, color: ink },
  chevron: { width: 12, height: 12 },
  turned: { transform: [{ rotate: '90deg' }] },
  finds: { paddingVertical: 12, gap: 12 },
  spinner: { height: 120 },
  link: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  viewAll: { ...medium, fontSize: 14, lineHeight: 20, color: ink, textDecorationLine: 'underline' },
});
