import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { ContentRepository, StorefrontRecommendation } from '@/core/contracts/content';
import { homeContentTarget } from '@/features/home/editorial/contentTarget';
import { HomeQuickActions } from '@/features/home/editorial/HomeQuickActions';
import { HomeSearchTrends } from '@/features/home/editorial/HomeSearchTrends';
import { HomeSpotlight } from '@/features/home/editorial/HomeSpotlight';
import { HomeStories } from '@/features/home/editorial/HomeStories';
import { type ListWindow, useInWindow } from '@/features/home/feed/listWindow';
import type { CardActions } from '@/features/home/feed/ProductRow';
import type { HomeSources } from '@/features/home/feed/recommendationFeed';
import { HomeHero } from '@/features/home/hero/HomeHero';
import { HERO_HEIGHT } from '@/features/home/hero/HomeHeroSlide';
import { HomeHighlights, type HighlightTab } from '@/features/home/HomeHighlights';
import { openLink } from '@/platform/browser';

export type HomeModulesProps = {
  card: CardActions;
  isWhole: boolean;
  catalog: Pick<CatalogRepository, 'list'>;
  content: Pick<ContentRepository, 'getRecommendations'>;
  sources: HomeSources;
  highlight: HighlightTab;
  onHighlight(tab: HighlightTab): void;
  width: number;
  window: ListWindow;
  onSearch(keyword: string): void;
  onNotice(message: string): void;
};

/** What Home begins with outside a marketplace: the shop window, from the hero to the spotlight. */
export function HomeModules({ card, isWhole, window, content, catalog, sources, width, ...props }: HomeModulesProps) {
  const { highlight, onHighlight, onSearch, onNotice } = props;
  const hero = useInWindow(window, { y: 0, height: HERO_HEIGHT });
  const spotlight = useInWindow(window, { y: 0, height: 0 });

  const openStory = async (story: StorefrontRecommendation) => {
    const target = homeContentTarget(story);
    if (!target?.external) {
      if (target) router.navigate(target.href);
      return;
    }
    await openLink(target.href).catch(() => onNotice('Couldn’t open this story. Please try again.'));
  };

  return (
    <View style={styles.modules}>
      <HomeHero visible={hero.visible} onLayout={hero.onLayout} />
      <HomeQuickActions
        onNavigate={(href) => router.navigate(href)}
        onUnavailable={(label) => onNotice(`${label} isn’t available yet. Please check back later.`)}
      />
      {isWhole && (
        <>
          <HomeHighlights card={card} catalog={catalog} sources={sources} tab={highlight} onTab={onHighlight} />
          <HomeSearchTrends {...card} catalog={catalog} content={content} onSearch={onSearch} />
          <HomeStories content={content} onOpen={(story) => void openStory(story)} width={width} />
          <HomeSpotlight
            products={sources.relevance.firstPage}
            onOpen={card.onOpen}
            visible={spotlight.visible}
            onLayout={spotlight.onLayout}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ modules: { gap: 8 } });
