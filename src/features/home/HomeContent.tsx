/*
 * Assembles the home page and owns the state its parts share: the chosen marketplace, the tab, the
 * highlight, the open menu and the notice. The marketplace becomes a filter for two catalogue
 * lists, which together with the discovery data form the sources read by both the header and the
 * feed. Choosing another marketplace replaces the feed through its key. Parts appear in stages,
 * and the menu, the notice and the purchase sheet are mounted only at the last one.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import type { ContentRepository } from '@/core/contracts/content';
import { texts } from '@/core/rules/texts';
import { HomeBrandRow } from '@/features/home/chrome/HomeBrandRow';
import { HomeNotice } from '@/features/home/chrome/HomeNotice';
import { HomePlatformMenu } from '@/features/home/chrome/HomePlatformMenu';
import { HomeSearchDock } from '@/features/home/chrome/HomeSearchDock';
import { HomeFeed } from '@/features/home/feed/HomeFeed';
import { createListWindow } from '@/features/home/feed/listWindow';
import type { HomeSources } from '@/features/home/feed/recommendationFeed';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import { HomeHeader } from '@/features/home/HomeHeader';
import type { HighlightTab } from '@/features/home/HomeHighlights';
import { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { useHomeDiscovery } from '@/features/home/useHomeDiscovery';
import { useHomePlatforms } from '@/features/home/useHomePlatforms';
import { useStages } from '@/features/home/useStages';
import { type HomePlatform, homePlatforms } from '@/features/products/marketplaces';
import { PurchaseSheetLoader, type PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { homeColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { useScreenshotShare } from '@/ui/screenshotShare';

/**
 * Everything besides the two repositories is handed on to PurchaseSheetLoader. It is spread after
 * loginReturnTo, so a value given there would win, but before contentRepository and purchase,
 * which it cannot replace.
 */
export type HomeProps = PurchaseTools & { catalog: CatalogRepository; content: ContentRepository };

const TEXTS = texts({ added: ['Added to cart', '已加入购物车'] });

/**
 * HomeHeader shows its "Recommendation" title only above stage 3, so this must not drop below 4.
 */
const LAST_STAGE = 5;
/**
 * Stands for the page without a marketplace filter, and is the fallback when the chosen id is not
 * in the list.
 */
const OWN_CATALOGUE = homePlatforms[0]!;

export function HomeContent({ catalog, content, ...tools }: HomeProps) {
  const text = useTexts(TEXTS);
  const insets = useSafeAreaInsets();
  // The page is padded by the same side insets, so this is the width left for content. The header
  // gets 16 less for its own padding of 8 on both sides: a window 390 wide without insets gives it
  // 374.
  const width = useWindowDimensions().width - insets.left - insets.right;
  const share = useScreenshotShare();
  // Choosing a marketplace starts a new visit: the list starts at the top, with the tab "New Arrivals".
  const [{ visit, chosen, window }, setVisit] = useState(() => ({
    visit: 0,
    chosen: OWN_CATALOGUE.id,
    window: createListWindow(),
  }));
  const feed = useRef<{ showTabs(): void }>(null);
  const [tab, setTab] = useState<RecommendationTab>('New Arrivals');
  const [highlight, setHighlight] = useState<HighlightTab>('Top 100');
  const [menuOpen, setMenuOpen] = useState(false);
  const purchase = useProductPurchase(catalog);
  const { choose: buy } = purchase;
  const [notice, setNotice] = useState<string>();

  const platforms = useHomePlatforms(catalog, menuOpen);
  const platform = platforms.items.find(({ id }) => id === chosen) ?? OWN_CATALOGUE;
  // Raising visit changes the key of HomeFeed, so React mounts a new feed and drops the old scroll
  // position; the new list window keeps the old list's state out of it. This also runs during
  // rendering when the chosen id has vanished. That settles after one repeat, because the
  // fallback's id is then the chosen one and the comparison below no longer differs.
  const choose = ({ id }: HomePlatform) => {
    setVisit({ visit: visit + 1, chosen: id, window: createListWindow() });
    setTab('New Arrivals');
    setMenuOpen(false);
  };
  // The marketplace that the customer had chosen is no longer available.
  if (platform.id !== chosen) choose(platform);

  // Compares object identity, not ids. Undefined also makes HomeHeader draw the general start page
  // instead of a marketplace's landing page.
  const filter = platform === OWN_CATALOGUE ? undefined : platform.id;
  const relevance = useHomeCatalog(catalog, filter);
  // The last argument is also true with a marketplace, because its landing page shows two best
  // sellers whichever tab is selected.
  const bestSellers = useHomeCatalog(catalog, filter, 'sales_desc', tab === 'Best Seller' || filter !== undefined);
  const discovery = useHomeDiscovery(catalog);
  // Draws the visible part first, then the sections below it one by one. The products and what can cover the page come last.
  const stage = useStages(LAST_STAGE);
  const isComplete = stage === LAST_STAGE;
  // The header and the feed receive this same object, so the header's picks and the products below
  // come from the same loads.
  const sources: HomeSources = { relevance: relevance.start, bestSellers: bestSellers.start, discovery, platform: filter };
  const lists = { relevance: relevance.all, bestSellers: bestSellers.all };
  const selectTab = (next: RecommendationTab) => {
    setTab(next);
    if (next === 'Selection' || next === 'Feature') discovery.retry();
  };

  // An undefined filter spreads to nothing, so the platform parameter is then absent. With a
  // filter "x", searching for "bag" opens the search page with q "bag" and platform "x".
  const search = (query: { q?: string; mode?: string }) =>
    openPage({ pathname: '/search', params: { ...query, ...(filter && { platform: filter }) } });
  // Empty words leave out q altogether instead of sending an empty one.
  const searchFor = (words: string) => search(words ? { q: words } : {});
  const card = {
    onOpen: ({ slug }: Product) => openPage({ pathname: '/product/[slug]', params: { slug } }),
    onAdd: (product: Product) => void buy(product),
  };
  // A notice counts as covering for the feed further down, but not for the list window.
  const covered = menuOpen || purchase.item !== null;
  // Runs after rendering, so the window's state does not change while components are being drawn.
  // The window is a dependency because choose replaces it, and the new one has to be told as well.
  useEffect(() => window.setState({ covered }), [window, covered]);

  return (
    <View style={[styles.page, { paddingLeft: insets.left, paddingRight: insets.right }]}>
      <View testID="velmora-top-chrome" style={[styles.statusBar, { height: insets.top }]} />
      <HomeFeed
        card={card}
        key={visit}
        ref={feed}
        window={window}
        isComplete={isComplete}
        sources={sources}
        lists={lists}
        tab={tab}
        onTab={selectTab}
        width={width}
        covered={covered || notice !== undefined}
        chrome={
          <>
            <HomeBrandRow platform={platform} onMenu={() => setMenuOpen(true)} onShare={share} />
            <HomeSearchDock
              platform={platform}
              platforms={platforms.items}
              onSearch={searchFor}
              onPhotoSearch={() => search({ mode: 'photo' })}
            />
          </>
        }
        header={
          <HomeHeader
            platform={platform}
            card={card}
            stage={stage}
            catalog={catalog}
            content={content}
            sources={sources}
            highlight={highlight}
            onHighlight={setHighlight}
            width={width - 16}
            window={window}
            onSearch={searchFor}
            onNotice={setNotice}
            onBrowse={(next) => {
              // Selecting the tab alone would change products further down the page, so the feed
              // is also asked to bring the tabs into view. The optional call does nothing while no
              // feed is attached.
              setTab(next);
              feed.current?.showTabs();
            }}
          />
        }
      />
      {isComplete && (
        <>
          <HomePlatformMenu
            visible={menuOpen}
            platform={platform}
            platforms={platforms.items}
            status={platforms.status}
            onRetry={platforms.refresh}
            topInset={insets.top}
            onClose={() => setMenuOpen(false)}
            onSelect={choose}
            onShare={() => {
              setMenuOpen(false);
              // wait until the menu has closed, or it would be in the picture
              setTimeout(share, MENU_CLOSING_MS);
            }}
          />
          <HomeNotice message={notice} onClose={() => setNotice(undefined)} />
          <PurchaseSheetLoader
            loginReturnTo="/"
            {...tools}
            contentRepository={content}
            purchase={purchase}
            onAdded={() => setNotice(text.added)}
          />
        </>
      )}
    </View>
  );
}

/**
 * Counted from the press on share, not from the end of the closing. It can stand below the
 * component because it is read only on that press.
 */
const MENU_CLOSING_MS = 250;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: homeColors.surface },
  statusBar: { backgroundColor: homeColors.surface },
});
