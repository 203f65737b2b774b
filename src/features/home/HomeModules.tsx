/*
 * Stacks the home page's sections from hero to spotlight and lets the lower ones appear as `stage`
 * rises. Layout events supply the heights of the upper block and of the spotlight, and both feed
 * the check of whether the spotlight lies inside the list's window. Most taps leave through the
 * caller's callbacks, but pages and story links are opened from here, and a link that fails comes
 * back as a notice.
 */
import { useState } from 'react';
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
import { openPage, type Path } from '@/ui/navigation/openPage';

/**
 * `stage` counts from 0: at 0 just the hero and the quick actions are drawn, at 2 the highlights
 * and search trends have joined them, and from 4 on the spotlight too.
 */
export type HomeModulesProps = {
  card: CardActions;
  /** How many of the sections below the first ones are drawn. */
  stage: number;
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

/** The sections above the tabs when no marketplace is chosen. */
export function HomeModules({ card, stage, window, content, catalog, sources, width, ...props }: HomeModulesProps) {
  const { highlight, onHighlight, onSearch, onNotice } = props;
  const heroSeen = useInWindow(window, { y: 0, height: HERO_HEIGHT });
  // A browser reports a new height, but not a new position, so the spotlight's position comes from the height above it.
  const [above, setAbove] = useState(0);
  // Stays 0 until the spotlight is drawn and laid out.
  const [spotlightHeight, setSpotlightHeight] = useState(0);
  // With an upper block 900 high and a spotlight 300 high, this tests the range from 900 to 1200.
  const spotlightSeen = useInWindow(window, { y: above, height: spotlightHeight });

  // A link that can't be opened doesn't reject this promise, because the `catch` turns it into a
  // notice. That lets `onOpen` drop the promise with `void`.
  const openStory = async (story: StorefrontRecommendation) => {
    const target = homeContentTarget(story);
    // True both for a story without a target and for one inside the app. The first does nothing,
    // the second opens a page; past this block `target` is set and external.
    if (!target?.external) {
      if (target) openPage(target.href as Path);
      return;
    }
    await openLink(target.href).catch(() => onNotice('Couldn’t open this story. Please try again.'));
  };

  return (
    <View style={styles.modules}>
      <View onLayout={({ nativeEvent }) => setAbove(nativeEvent.layout.height)} style={styles.modules}>
        <HomeHero visible={heroSeen} />
        <HomeQuickActions
          onNavigate={openPage}
          onUnavailable={(label) => onNotice(`${label} isn’t available yet. Please check back later.`)}
        />
        {stage > 0 && <HomeHighlights card={card} catalog={catalog} sources={sources} tab={highlight} onTab={onHighlight} />}
        {stage > 1 && <HomeSearchTrends {...card} catalog={catalog} content={content} onSearch={onSearch} />}
        {stage > 2 && <HomeStories content={content} onOpen={(story) => void openStory(story)} width={width} />}
      </View>
      {stage > 3 && (
        <HomeSpotlight
          products={sources.relevance.firstPage}
          onOpen={card.onOpen}
          visible={spotlightSeen}
          onLayout={({ nativeEvent }) => setSpotlightHeight(nativeEvent.layout.height)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ modules: { gap: 8 } });
