import { StyleSheet, View } from 'react-native';
import { HomePlatformLanding } from '@/features/home/editorial/HomePlatformLanding';
import { selectionProducts } from '@/features/home/feed/recommendationFeed';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import { HomeModules, type HomeModulesProps } from '@/features/home/HomeModules';
import type { HomePlatform } from '@/features/products/marketplaces';
import { HomeSectionTitle } from '@/features/products/ProductCard';

type Props = HomeModulesProps & {
  platform: HomePlatform;
  /** Opens this tab and scrolls to it. */
  onBrowse(tab: RecommendationTab): void;
};

/** The content above the tabs: the general start page, or the page of one marketplace. */
export function HomeHeader({ platform, onBrowse, ...modules }: Props) {
  const { sources, card, stage } = modules;
  const { bestSellers } = sources;
  return (
    <View style={[styles.header, UNPAINTED_OUT_OF_SIGHT]}>
      {sources.platform ? (
        <HomePlatformLanding
          platform={platform}
          topPicks={selectionProducts(sources).slice(0, 2)}
          bestSellers={bestSellers.firstPage.slice(0, 2)}
          bestSellerStatus={bestSellers.status}
          onRetryBestSellers={() => void bestSellers.loadInitial()}
          onOpen={card.onOpen}
          onBrowse={onBrowse}
        />
      ) : (
        <HomeModules {...modules} />
      )}
      {stage > 3 && (
        <View style={styles.recommendation}>
          <HomeSectionTitle>Recommendation</HomeSectionTitle>
        </View>
      )}
    </View>
  );
}

/** Otherwise a browser prepares all of this for every frame, also while the customer scrolls through the products. */
const UNPAINTED_OUT_OF_SIGHT = { contentVisibility: 'auto', containIntrinsicSize: 'auto 1500px' } as object;

const styles = StyleSheet.create({
  header: { paddingHorizontal: 8 },
  recommendation: { paddingTop: 16, paddingBottom: 8 },
});
