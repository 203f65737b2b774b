/*
 * Draws a shop's page: a search row, the shop's name with a follow button, and its products. The
 * shop is loaded first, and the product search waits for it. Submitted text and applied filters go
 * into one search hook, whose results feed the list. Adding a product from the list goes through
 * the purchase hook to the sheet at the end of the tree. Failures of the shop load, the follow
 * button and the option choice share one notice with a single retry.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { useAccountStore } from '@/core/state/useStore';
import { FollowButton } from '@/features/catalog/store/FollowButton';
import { storeCatalog } from '@/features/catalog/store/storeCatalog';
import { StoreProducts } from '@/features/catalog/store/StoreProducts';
import { StoreSearch } from '@/features/catalog/store/StoreSearch';
import { PurchaseSheetLoader } from '@/features/purchase/PurchaseSheetLoader';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { marketplaceMark } from '@/features/reviews/MerchantModule';
import { SearchFilterPanel } from '@/features/search/SearchFilterPanel';
import { activeFilterCount, emptySearchFilters } from '@/features/search/searchFilters';
import { useSearchResults } from '@/features/search/useSearchResults';
import { Image } from '@/platform/image';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/**
 * Callers may leave out every prop. The defaults are the app's own repositories and stores, and a
 * caller can pass others instead.
 */
type Props = {
  catalog?: typeof mobileRepositories.catalog;
  commerce?: typeof mobileProductCommerce;
  sessionStore?: typeof mobileSessionStore;
  cartStore?: typeof mobileCartStore;
  contentRepository?: typeof mobileRepositories.content;
};

/** A shop on one of the marketplaces. It has no id. Any of its products identifies it. */
export function StoreScreen({
  catalog = mobileRepositories.catalog,
  commerce = mobileProductCommerce,
  sessionStore = mobileSessionStore,
  cartStore = mobileCartStore,
  contentRepository = mobileRepositories.content,
}: Props) {
  const { productId = '' } = useParams('productId');
  const text = useTexts(TEXTS);
  const { top } = useSafeAreaInsets();
  // Null means a guest, for whom the follow state is not loaded. The id is also part of the follow
  // button's key, so signing in or out mounts a fresh button without the former customer's state.
  const customer = useAccountStore(sessionStore, (state) => state.customerId);

  // The route's product id is passed where a slug is asked for. The answer is a product, and its
  // `shopName` and `sourcePlatform` describe the shop.
  const shop = useLoad(['store', productId], () => catalog.getBySlug(productId), { isPublic: true, clearOnReload: true });
  // Not tied to the shop, so the key holds no product id. A failure here is not shown in the
  // notice, because `found` falls back to empty lists.
  const discovery = useLoad(['store highlights'], () => catalog.discover(), { isPublic: true });
  const loadFollow = () => commerce.storeFollow(productId);
  const follow = useLoad(['store follow', productId], loadFollow, { enabled: customer !== null, clearOnReload: true });

  // Changes with each keystroke, while `query` changes only on submit or reset, so typing alone
  // starts no new search. On submit, " mug " becomes "mug".
  const [typed, setTyped] = useState('');
  const [query, setQuery] = useState('');
  const [filters, setFilters] = useState(emptySearchFilters);
  const [isFiltering, setFiltering] = useState(false);
  const [isList, setList] = useState(false);
  const platform = shop.data?.sourcePlatform;
  const mark = shop.data && marketplaceMark(shop.data);
  // Spreading undefined adds nothing, so before the answer this is two empty lists. Once loaded,
  // the fields of the answer replace them.
  const found = { collections: [], featured: [], ...discovery.data };
  // Shared by the result list and the filter panel, so that both search within the same shop.
  const search = { catalog: storeCatalog(catalog, productId, platform), within: productId, discovery: found };
  // Must wait for the shop, because `storeCatalog` needs its platform. Without one, a filter for
  // another platform would not give an empty page but be sent on to the catalogue.
  const results = useSearchResults({ ...search, text: query, filters, enabled: shop.data !== undefined });
  const reset = () => {
    setTyped('');
    setQuery('');
    setFilters(emptySearchFilters());
  };

  const [failedAction, setFailedAction] = useState<'notFollowed' | 'noOptions'>();
  // A failed shop load comes first, then a failed action, then an unknown follow state. If the
  // follow state failed to load and an option choice then fails too, the notice shows 'noOptions'.
  const problem = shop.failed ? 'notLoaded' : (failedAction ?? (follow.failed ? 'followUnknown' : undefined));
  // Clears the failed action but does not repeat it; only the loads run again. A guest's follow
  // load is skipped, as it is not enabled.
  const retry = () => {
    setFailedAction(undefined);
    shop.retry();
    discovery.retry();
    if (customer) follow.retry();
  };

  const purchase = useProductPurchase(catalog);
  // Hands `giveUp` to the purchase hook as the way to report failure: it closes the purchase and
  // puts 'noOptions' in the notice.
  const add = (product: Product) => {
    const giveUp = () => {
      purchase.close();
      setFailedAction('noOptions');
    };
    void purchase.choose(product, giveUp);
  };
  const open = ({ slug }: Product) => openPage({ pathname: '/product/[slug]', params: { slug } });

  return (
    <View style={ui.page}>
      <View style={{ paddingTop: top }}>
        <StoreSearch
          shopName={shop.data?.shopName}
          typed={typed}
          onType={setTyped}
          onSubmit={() => setQuery(typed.trim())}
          filterCount={activeFilterCount(filters)}
          onFilter={() => setFiltering(!isFiltering)}
          isList={isList}
          onLayout={setList}
        />
        {shop.data && (
          <View style={styles.shop}>
            {mark && <Image source={mark} contentFit="contain" style={styles.mark} />}
            <Text numberOfLines={1} style={[ui.heading, styles.name]}>
              {shop.data.shopName}
            </Text>
            <FollowButton
              key={`${productId} ${customer}`}
              storeId={productId}
              following={follow.data?.following ?? false}
              repository={commerce}
              onSignIn={customer ? undefined : () => openPage({ pathname: '/login', params: { next: `/store/${productId}` } })}
              onStart={() => setFailedAction(undefined)}
              onChange={follow.replace}
              onFailure={() => setFailedAction('notFollowed')}
            />
          </View>
        )}
      </View>
      {problem && <Notice message={text[problem]} onRetry={retry} />}
      {!shop.data && !shop.failed && (
        <ActivityIndicator accessibilityLabel="Loading store" color={commerceColors.ink} style={styles.spinner} />
      )}
      {shop.data && <StoreProducts results={results} query={query} isList={isList} onOpen={open} onAdd={add} onReset={reset} />}
      {isFiltering && (
        <SearchFilterPanel
          {...search}
          filters={filters}
          query={query}
          discoveryReady={!discovery.loading || discovery.data !== undefined}
          platforms={{ codes: platform ? [platform] : [], status: 'ready', retry: () => {} }}
          onClose={() => setFiltering(false)}
          onApply={(chosen) => {
            // The panel's choice takes effect only here. Closing the panel through `onClose`
            // leaves the former filters in place.
            setFilters(chosen);
            setFiltering(false);
          }}
        />
      )}
      <PurchaseSheetLoader
        cartStore={cartStore}
        sessionStore={sessionStore}
        repository={commerce}
        contentRepository={contentRepository}
        purchase={purchase}
        onAdded={() => {}}
      />
    </View>
  );
}

/**
 * The keys are the possible values of `problem`, which looks up its message here directly.
 */
const TEXTS = texts({
  notLoaded: ['Could not load this store.', '无法加载店铺。'],
  followUnknown: ['Could not load follow status. Try again.', '无法加载关注状态，请重试。'],
  notFollowed: ['Could not update your followed stores.', '关注失败，请重试。'],
  noOptions: ['Could not load product options.', '无法加载商品规格。'],
});

const styles = StyleSheet.create({
  shop: { minHeight: 54, paddingHorizontal: 16, gap: 16, flexDirection: 'row', alignItems: 'center' },
  mark: { width: 32, height: 32 },
  name: { flex: 1 },
  spinner: { margin: 48 },
});
