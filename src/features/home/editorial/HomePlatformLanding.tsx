import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { Product } from '@/core/contracts/catalog';
import { moneyText, priceText } from '@/core/rules/moneyText';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import type { recommendationTabs } from '@/features/home/homeTables';
import type { HomePlatform } from '@/features/products/marketplaces';
import { useTranslated } from '@/features/products/productTitle';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { homeAssets } from '@/ui/assets/home';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Tab = (typeof recommendationTabs)[number];

type Props = {
  platform: HomePlatform;
  topPicks: Product[];
  bestSellers: Product[];
  bestSellerStatus: 'loading' | 'ready' | 'end' | 'error';
  onRetryBestSellers(): void;
  onOpen(product: Product): void;
  onBrowse(tab: Tab): void;
};

/** The sections above the tabs for one marketplace. */
export function HomePlatformLanding({ platform, topPicks, bestSellers, onOpen, onBrowse, ...best }: Props) {
  const column = { onOpen, onBrowse };
  const { maxHeight } = usePictureLimit();
  return (
    <View style={styles.landing}>
      {platform.banner && (
        <RecoverableAssetImage
          testID="home-platform-banner"
          source={platform.banner}
          contentFit="cover"
          accessibilityLabel={`${platform.label} banner`}
          style={[styles.banner, { maxHeight }]}
        />
      )}
      <View style={styles.columns}>
        <Curation
          {...column}
          title="Top Picks"
          tab="Selection"
          caption="Curated marketplace picks"
          products={topPicks}
          empty={<Text style={homeModuleStyles.emptyText}>No products yet.</Text>}
        />
        <Curation
          {...column}
          title="Best Sellers"
          tab="Best Seller"
          caption="Ranked by purchases on Velmora"
          products={bestSellers}
          empty={<NoBestSellers status={best.bestSellerStatus} onRetry={best.onRetryBestSellers} />}
        />
      </View>
    </View>
  );
}

type CurationProps = Pick<Props, 'onOpen' | 'onBrowse'> & {
  title: string;
  tab: Tab;
  caption: string;
  products: Product[];
  empty: React.ReactNode;
};

function Curation({ title, tab, caption, empty, onOpen, onBrowse, ...props }: CurationProps) {
  const products = useTranslated(props.products);
  return (
    <View style={styles.column}>
      <Pressable role="button" aria-label={`Browse ${title}`} onPress={() => onBrowse(tab)} style={styles.heading}>
        <Text style={styles.title}>{title}</Text>
        <RecoverableAssetImage source={homeAssets.curationChevron} style={styles.chevron} />
      </Pressable>
      <Text numberOfLines={2} style={styles.caption}>
        {caption}
      </Text>
      {products.length === 0 ? (
        <View style={styles.empty}>{empty}</View>
      ) : (
        <View style={styles.products}>
          {products.map((product) => (
            <Pick key={product.id} product={product} column={title} onPress={() => onOpen(product)} />
          ))}
        </View>
      )}
    </View>
  );
}

function Pick({ product, column, onPress }: { product: Product; column: string; onPress(): void }) {
  const { title, imageUrl, imageKey, priceMinor, referencePriceCnyMinor, currency } = product;
  const price = referencePriceCnyMinor === undefined ? priceText(priceMinor, currency) : moneyText(referencePriceCnyMinor, 'CNY');
  return (
    <Pressable role="button" aria-label={`${column}: ${title}`} aria-valuetext={price} onPress={onPress} style={styles.pick}>
      <Image source={resolveProductImageSource(imageUrl, imageKey)} contentFit="cover" style={styles.photo} />
      <Text numberOfLines={2} style={styles.name}>
        {title}
      </Text>
      <FittedText allowFontScaling={false} style={styles.price}>
        {price}
      </FittedText>
    </Pressable>
  );
}

function NoBestSellers({ status, onRetry }: { status: Props['bestSellerStatus']; onRetry(): void }) {
  if (status === 'loading') return <ActivityIndicator color={homeColors.ink} />;
  if (status !== 'error') return <Text style={homeModuleStyles.emptyText}>No purchases on Velmora yet.</Text>;
  return (
    <Pressable role="button" aria-label="Retry best sellers" onPress={onRetry} style={styles.retry}>
      <Text style={homeModuleStyles.emptyText}>Couldn’t load best sellers. Tap to retry.</Text>
    </Pressable>
  );
}

const { ink, muted, field, placeholder } = homeColors;
const { regular, semibold } = homeFonts;

const styles = StyleSheet.create({
  landing: { gap: 8 },
  banner: { width: '100%', aspectRatio: 193 / 126, borderRadius: 10 },
  columns: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, minHeight: 204, padding: 8, borderRadius: 10, backgroundColor: field },
  heading: { minHeight: 28, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...semibold, fontSize: 16, lineHeight: 22, color: ink },
  chevron: { width: 14, height: 14 },
  caption: { marginBottom: 8, ...regular, fontSize: 11, lineHeight: 16, color: muted },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  retry: { minHeight: 44, justifyContent: 'center' },
  products: { flexDirection: 'row', gap: 8 },
  pick: { flex: 1, minWidth: 0 },
  photo: { width: '100%', aspectRatio: 1, borderRadius: 4, backgroundColor: placeholder },
  name: { minHeight: 32, marginTop: 4, ...regular, fontSize: 11, lineHeight: 16, color: ink },
  price: { ...semibold, fontSize: 16, lineHeight: 20, color: homeColors.price },
});
