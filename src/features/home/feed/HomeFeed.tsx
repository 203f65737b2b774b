import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { HomeFilters } from '@/features/home/editorial/HomeFilters';
import { CHROME_HEIGHT, homeChromeRange, type HomeFeedRow, homeFeedRows } from '@/features/home/feed/feedRows';
import { FeedStatus, statusPlace } from '@/features/home/feed/FeedStatus';
import type { ListWindow } from '@/features/home/feed/listWindow';
import { OutgoingProducts } from '@/features/home/feed/OutgoingProducts';
import { type CardActions, FeedRow, ROW_GAP } from '@/features/home/feed/ProductRow';
import { type HomeLists, type HomeSources, recommendationFeed } from '@/features/home/feed/recommendationFeed';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import { useRecommendationMotion } from '@/features/home/feed/useRecommendationMotion';
import { useRecommendationSwipe } from '@/features/home/feed/useRecommendationSwipe';
import { useHomeMotion } from '@/features/home/hero/useHomeMotion';
import { recommendationTabs } from '@/features/home/homeTables';
import { homeColors } from '@/ui/commerce/tokens';
import { panStyle } from '@/ui/hooks/usePan';
import { useRestoredScroll } from '@/ui/hooks/useRestoredScroll';
import { ListCell } from '@/ui/ListCell';

type Props = {
  card: CardActions;
  /** False while only the first part of the page is drawn. */
  isComplete: boolean;
  sources: HomeSources;
  lists: HomeLists;
  tab: RecommendationTab;
  onTab(tab: RecommendationTab): void;
  width: number;
  /** Something covers the page. */
  covered: boolean;
  /** Fixed at the top until the tabs reach it. */
  chrome: ReactNode;
  header: ReactNode;
  window: ListWindow;
  ref?: Ref<{ showTabs(): void }>;
};

/** The scrolling Home page: the header, the tabs, and an endless list of products. */
export function HomeFeed({ card, isComplete, sources, lists, tab, onTab, width, covered, chrome, header, window, ref }: Props) {
  const list = useRef<FlashListRef<HomeFeedRow>>(null);
  useRestoredScroll(list, () => window.getState().offset);
  const feed = recommendationFeed(tab, sources, lists);
  const [scroll] = useState(() => new Animated.Value(0));
  const [headerHeight, setHeaderHeight] = useState(1);
  const tabsOffset = CHROME_HEIGHT + headerHeight;
  const tabsStick = useStore(window, ({ offset }) => offset >= tabsOffset);
  const windowHeight = useStore(window, ({ height }) => height);
  const cardWidth = (width - 16 - ROW_GAP) / 2;

  const scrollToTabs = (animated: boolean) => list.current?.scrollToOffset({ offset: tabsOffset, animated });
  useImperativeHandle(ref, () => ({ showTabs: () => scrollToTabs(true) }));
  const select = (next: RecommendationTab) => {
    onTab(next);
    if (window.getState().offset >= tabsOffset) scrollToTabs(false);
  };
  const { playing } = useHomeMotion(!covered);
  const motion = useRecommendationMotion({
    selected: tab,
    width,
    enabled: playing,
    onSelect: select,
    snapshot: () => {
      const { offset } = window.getState();
      const top = Math.max(0, tabsOffset - offset) + TABS_HEIGHT;
      const firstRow = tabsOffset + TABS_HEIGHT - offset - top;
      return { top, content: <OutgoingProducts {...card} {...{ feed, cardWidth, firstRow, windowHeight }} /> };
    },
  });
  const { transition, incomingX } = motion;
  const sliding = transition !== undefined;
  const swipe = useRecommendationSwipe(tab, motion, !covered && !sliding);
  const moving = [{ transform: [{ translateX: incomingX }] }, sliding && styles.untouchable];

  const tabs = <HomeFilters labels={recommendationTabs} selected={tab} onSelect={motion.select} underline />;

  return (
    <View onLayout={({ nativeEvent }) => window.setState({ height: nativeEvent.layout.height })} style={styles.viewport}>
      {/* Before the list, so that keyboards and screen readers reach the search first. */}
      <Animated.View
        testID="home-sticky-chrome"
        aria-hidden={tabsStick}
        style={[
          styles.chrome,
          tabsStick && styles.untouchable,
          { transform: [{ translateY: scroll.interpolate({ ...homeChromeRange(headerHeight), extrapolate: 'clamp' }) }] },
        ]}
      >
        {chrome}
      </Animated.View>
      {isComplete && (
        <View {...swipe} aria-hidden={!tabsStick} style={[styles.tabs, styles.stuckTabs, panStyle, !tabsStick && styles.away]}>
          {tabs}
        </View>
      )}
      <FlashList
        CellRendererComponent={ListCell}
        ref={list}
        testID="home-product-feed"
        data={isComplete ? homeFeedRows(feed.products) : NO_ROWS}
        keyExtractor={({ id }) => id}
        // on a slow phone, the list asks for rows that don't exist yet, which crashed the app
        getItemType={(row) => row?.kind}
        renderItem={({ item }) =>
          item.kind === 'filters' ? (
            <View {...swipe} testID="home-recommendation-filters" aria-hidden={tabsStick} style={[styles.tabs, panStyle]}>
              {tabs}
            </View>
          ) : (
            <FeedRow
              {...card}
              first={item.products[0]}
              second={item.products[1]}
              cardWidth={cardWidth}
              swipe={swipe}
              x={incomingX}
              sliding={sliding}
            />
          )
        }
        ListHeaderComponent={<View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>{header}</View>}
        ListFooterComponent={
          isComplete ? (
            <View {...swipe} testID="home-recommendation-status" aria-live="polite" style={panStyle}>
              <Animated.View style={[moving, statusPlace(feed, windowHeight)]}>
                <FeedStatus {...feed} />
              </Animated.View>
            </View>
          ) : null
        }
        maintainVisibleContentPosition={NO_SCROLL_CORRECTION}
        onEndReached={feed.loadMore}
        onEndReachedThreshold={0.6}
        onScroll={({ nativeEvent }) => {
          const offset = nativeEvent.contentOffset.y;
          // Below the tabs nothing uses this value, and each change draws the top bar again.
          if (Math.min(window.getState().offset, offset) <= tabsOffset) scroll.setValue(offset);
          window.setState({ offset });
        }}
        scrollEventThrottle={16}
        scrollEnabled={!sliding}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      />
      {transition && (
        <View testID="home-recommendation-outgoing" aria-hidden style={[styles.outgoing, { top: transition.top }]}>
          <Animated.View style={[styles.leaving, { transform: [{ translateX: motion.outgoingX }] }]}>
            {transition.content}
          </Animated.View>
        </View>
      )}
    </View>
  );
}

const TABS_HEIGHT = 56;

const NO_ROWS: HomeFeedRow[] = [];
const NO_SCROLL_CORRECTION = { disabled: true };

const styles = StyleSheet.create({
  viewport: { flex: 1, overflow: 'hidden' },
  content: { paddingTop: CHROME_HEIGHT, paddingBottom: 38 },
  tabs: { height: TABS_HEIGHT, paddingHorizontal: 8, justifyContent: 'center', backgroundColor: homeColors.surface },
  stuckTabs: { position: 'absolute', top: 0, right: 0, left: 0, zIndex: 1 },
  away: { opacity: 0, pointerEvents: 'none' },
  untouchable: { pointerEvents: 'none' },
  outgoing: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  leaving: { flex: 1, backgroundColor: homeColors.surface },
  chrome: { position: 'absolute', top: 0, right: 0, left: 0, zIndex: 1, height: CHROME_HEIGHT },
});
