import { router } from 'expo-router';
import { useDeferredValue, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CatalogRepository, Product } from '@/core/contracts/catalog';
import type { ContentRepository } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';
import { HomeBrandRow } from '@/features/home/chrome/HomeBrandRow';
import { HomeNotice } from '@/features/home/chrome/HomeNotice';
import { HomePlatformMenu } from '@/features/home/chrome/HomePlatformMenu';
import { HomeSearchDock } from '@/features/home/chrome/HomeSearchDock';
import { HomePlatformLanding } from '@/features/home/editorial/HomePlatformLanding';
import { HomeFeed } from '@/features/home/feed/HomeFeed';
import { createListWindow } from '@/features/home/feed/listWindow';
import { type HomeSources, recommendationFeed, selectionProducts } from '@/features/home/feed/recommendationFeed';
import type { RecommendationTab } from '@/features/home/feed/recommendationSwipe';
import type { HighlightTab } from '@/features/home/HomeHighlights';
import { HomeModules } from '@/features/home/HomeModules';
import { useHomeCatalog } from '@/features/home/useHomeCatalog';
import { useHomeDiscovery } from '@/features/home/useHomeDiscovery';
import { useHomePlatforms } from '@/features/home/useHomePlatforms';
import { HomeSectionTitle } from '@/features/products/ProductCard';
import { inLanguage } from '@/features/products/productTitle';
import { PurchaseSheetLoader, type PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { type HomePlatform, homePlatforms } from '@/ui/commerce/homeTables';
import { homeColors } from '@/ui/commerce/tokens';
import { useScreenshotShare } from '@/ui/screenshotShare';

export type HomeProps = PurchaseTools & { catalog: CatalogRepository; content: ContentRepository };

const OWN_PICKS = homePlatforms[0]!;

export function HomeContent({ catalog, content, locale, ...tools }: HomeProps & { locale: Language }) {
  const insets = useSafeAreaInsets();
  const width = useWindowDimensions().width - insets.left - insets.right;
  const share = useScreenshotShare();
  // Every choice of a marketplace begins a visit: new arrivals, seen from the top.
  const [{ visit, chosen, window }, setVisit] = useState(() => ({
    visit: 0,
    chosen: OWN_PICKS.id,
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
  const platform = platforms.items.find(({ id }) => id === chosen) ?? OWN_PICKS;
  const choose = ({ id }: HomePlatform) => {
    setVisit({ visit: visit + 1, chosen: id, window: createListWindow() });
    setTab('New Arrivals');
    setMenuOpen(false);
  };
  // The marketplace that the customer was in has closed.
  if (platform.id !== chosen) choose(platform);

  const filter = platform === OWN_PICKS ? undefined : platform.id;
  const sources: HomeSources = {
    relevance: useHomeCatalog(catalog, filter),
    bestSellers: useHomeCatalog(catalog, filter, 'sales_desc', tab === 'Best Seller' || filter !== undefined),
    discovery: useHomeDiscovery(catalog),
    platform: filter,
  };
  const selectTab = (next: RecommendationTab) => {
    setTab(next);
    if (next === 'Selection' || next === 'Feature') sources.discovery.retry();
  };

  const search = (query: { q?: string; mode?: string }) =>
    router.navigate({ pathname: '/search', params: { ...query, ...(filter && { platform: filter }) } });
  const searchFor = (text: string) => search(text ? { q: text } : {});
  const card = {
    locale,
    onOpen: ({ slug }: Product) => router.navigate({ pathname: '/product/[slug]', params: { slug } }),
    onAdd: (product: Product) => void buy(product),
  };
  // What the screen shows first is drawn first; the rest of the page follows at once.
  const isWhole = useDeferredValue(true, false);
  const covered = menuOpen || purchase.item !== null;

  return (
    <View style={[styles.page, { paddingLeft: insets.left, paddingRight: insets.right }]}>
      <View testID="velmora-top-chrome" style={[styles.statusBar, { height: insets.top }]} />
      <HomeFeed
        card={card}
        key={visit}
        ref={feed}
        window={window}
        isWhole={isWhole}
        feed={recommendationFeed(tab, sources)}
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
          <View style={styles.header}>
            {filter ? (
              <HomePlatformLanding
                platform={platform}
                topPicks={selectionProducts(sources).slice(0, 2).map((product) => inLanguage(product, locale))}
                bestSellers={sources.bestSellers.firstPage.slice(0, 2).map((product) => inLanguage(product, locale))}
                bestSellerStatus={sources.bestSellers.status}
                onRetryBestSellers={() => void sources.bestSellers.loadInitial()}
                onOpen={card.onOpen}
                onBrowse={(next) => {
                  setTab(next);
                  feed.current?.showTabs();
                }}
              />
            ) : (
              <HomeModules
                card={card}
                isWhole={isWhole}
                catalog={catalog}
                content={content}
                sources={sources}
                highlight={highlight}
                onHighlight={setHighlight}
                width={width - 16}
                window={window}
                covered={covered}
                onSearch={searchFor}
                onNotice={setNotice}
              />
            )}
            {isWhole && (
              <View style={styles.recommendation}>
                <HomeSectionTitle>Recommendation</HomeSectionTitle>
              </View>
            )}
          </View>
        }
      />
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
          // the menu would be in the picture
          setTimeout(share, MENU_CLOSING_MS);
        }}
      />
      <HomeNotice message={notice} onClose={() => setNotice(undefined)} />
      <PurchaseSheetLoader
        {...tools}
        contentRepository={content}
        purchase={purchase}
        onAdded={() => setNotice(locale === 'zh' ? '已加入购物车' : 'Added to cart')}
      />
    </View>
  );
}

const MENU_CLOSING_MS = 250;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: homeColors.surface },
  statusBar: { backgroundColor: homeColors.surface },
  header: { paddingHorizontal: 8 },
  recommendation: { paddingTop: 16, paddingBottom: 8 },
});
