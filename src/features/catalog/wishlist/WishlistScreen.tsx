/*
 * Shows the saved products as a list in two columns that can be searched and sorted. The wishlist
 * store holds only ids; the products are fetched into a separate store, made once for each mount
 * of the screen, which also records the failed ids. Ids, loaded products, search text and sort
 * order together give the visible ids, and each row then picks its own card. In the plain view,
 * rows load their own products, but a search or a price sort asks for all of them at once.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { whenRestored } from '@/core/state/useStore';
import { FailedCard, LoadingCard, ProductCard } from '@/features/catalog/wishlist/ProductCard';
import { createSavedProducts, type SavedProducts, useSavedProduct } from '@/features/catalog/wishlist/savedProducts';
import { visibleIds, WISHLIST_SORTS, type WishlistSort } from '@/features/catalog/wishlist/visibleProducts';
import { WishlistSearch } from '@/features/catalog/wishlist/WishlistSearch';
import { VelmoraError } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { useMessageBar } from '@/ui/commerce/useMessageBar';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Stores = { cartStore?: typeof mobileCartStore; wishlistStore?: typeof mobileWishlistStore };
/**
 * Only `getBySlug` is needed, so a test can pass an object with that one function.
 */
type Props = Stores & { catalog?: Pick<CatalogRepository, 'getBySlug'> };

/** The products that were saved on this phone, by any customer. Its own texts exist only in English. */
export function WishlistScreen({
  cartStore = mobileCartStore,
  wishlistStore = mobileWishlistStore,
  catalog = mobileRepositories.catalog,
}: Props) {
  const savedIds = useCommerceStore(wishlistStore, (state) => state.productIds);
  // Maps the end of the restore to true, so that `restored.data` can tell whether the saved ids
  // have been read yet. Before that, an empty list proves nothing.
  const restored = useLoad(['wishlist'], () => whenRestored(wishlistStore).then(() => true), { isPublic: true });
  const language = useLanguage();
  // The function form runs on the first render only. Calling `createSavedProducts` directly would
  // make a new store with each render and lose the products already fetched.
  const [saved] = useState(() => createSavedProducts(catalog, language));
  // Subscribes the whole screen to the fetched products and failures, since the list, the count
  // and the notice depend on both.
  const known = useStore(saved.store);
  const [typed, setTyped] = useState('');
  const [sort, setSort] = useState<WishlistSort>('recent');
  const { say, bar } = useMessageBar(4500);
  const below = useFixedFooterSpace();

  // the rows in sight load their own products
  const needsAll = typed.trim() !== '' || sort !== 'recent';
  // Text can't be matched nor prices compared for products that have not arrived, even those far
  // down the list. `savedIds` is a dependency so that an id saved meanwhile is asked for too.
  useEffect(() => {
    if (needsAll) saved.want(savedIds);
  }, [needsAll, saved, savedIds]);

  const visible = visibleIds(savedIds, known, typed, sort);
  // Looks at the saved ids, not the visible ones, so a failed product that the list leaves out
  // still brings up the notice.
  const isPartial = savedIds.some((id) => known.failed.has(id));
  // An id is pending until it is among the products or the failures. With ids 1, 2 and 3, where 1
  // has loaded and 2 has failed, 3 keeps this true.
  const isLoading = !restored.data || savedIds.some((id) => !known.products.has(id) && !known.failed.has(id));
  // Undefined means that there is no answer yet, while an empty array means that nothing is there.
  // If no loaded product matches the search but one is still pending, this stays undefined, so the
  // empty state doesn't flash up too early.
  const data = visible.length === 0 && isLoading ? undefined : visible;
  return (
    <>
      <VelmoraList
        isWholePage
        columns={2}
        refreshes={false}
        look={LOOK}
        of={{ ...restored, data }}
        keyOf={(id) => id}
        header={
          <View style={styles.header}>
            <VelmoraHeader />
            <WishlistSearch typed={typed} onType={setTyped} />
            <PageHead count={visible.length} sort={sort} onSort={setSort} />
            {isPartial && <VelmoraError description={PARTIAL} onRetry={saved.retry} />}
          </View>
        }
        renderItem={(id) => <Saved id={id} saved={saved} cartStore={cartStore} wishlistStore={wishlistStore} say={say} />}
        loading="Loading favorites…"
        empty={isPartial ? <></> : <Empty />}
        footer={visible.length > 0 ? <Disclaimer /> : undefined}
      />
      <View style={[styles.message, { bottom: below }]}>{bar}</View>
    </>
  );
}

type SavedProps = Stores & { id: string; saved: SavedProducts; say(message: string): void };

/**
 * Chooses the card for one id. `tools` holds the two stores and `say`, which go on to the product
 * card unchanged.
 */
function Saved({ id, saved, ...tools }: SavedProps) {
  const product = useSavedProduct(saved, id);
  const hasFailed = useStore(saved.store, ({ failed }) => failed.has(id));
  // Checked before the failure, so a product that is at hand is shown in any case.
  if (product) return <ProductCard {...tools} product={product} />;
  // This is the same `retry` as in the header's notice. It is not given this card's id.
  return hasFailed ? <FailedCard id={id} wishlistStore={tools.wishlistStore} onRetry={saved.retry} /> : <LoadingCard />;
}

const PARTIAL = 'Some saved products could not be loaded. Your saved items have been kept; try again.';

type PageHeadProps = { count: number; sort: WishlistSort; onSort(sort: WishlistSort): void };

function PageHead({ count, sort, onSort }: PageHeadProps) {
  // Steps through the sorts in a circle. In a list of three, index 2 gives (2 + 1) % 3 = 0, the
  // first again. The remainder stays within a list that isn't empty, which is why the `!` holds.
  const next = WISHLIST_SORTS[(WISHLIST_SORTS.indexOf(sort) + 1) % WISHLIST_SORTS.length]!;
  return (
    <View style={styles.head}>
      <View>
        <Text role="heading" style={styles.title}>
          Favorites
        </Text>
        <Text style={styles.count}>{`${count} ${count === 1 ? 'item' : 'items'}`}</Text>
      </View>
      <Pressable
        role="button"
        aria-label="Sort favorites"
        aria-valuetext={SORT_LABELS[sort]}
        hitSlop={6}
        onPress={() => onSort(next)}
        style={styles.sort}
      >
        <Text style={styles.sortText}>{`Sort: ${SORT_LABELS[sort]}`}</Text>
        <MaterialIcon name="keyboard-arrow-down" size={16} color={velmoraColors.ink} />
      </Pressable>
    </View>
  );
}

/**
 * The `Record` type makes the compiler ask for a label whenever a sort is added to `WishlistSort`.
 */
const SORT_LABELS: Record<WishlistSort, string> = {
  recent: 'Recently added',
  priceAsc: 'Price: low to high',
  priceDesc: 'Price: high to low',
};

/**
 * `GOLD` and the styles are declared further down. That works because this body runs at render
 * time, after the module has loaded.
 */
const Disclaimer = () => (
  <View style={styles.disclaimer}>
    <MaterialIcon name="verified-user" size={16} color={GOLD} />
    <Text style={styles.disclaimerText}>
      Prices and stock from source platforms are not guaranteed. We will recheck and confirm before you purchase.
    </Text>
    <MaterialIcon name="chevron-right" size={16} color={GOLD} />
  </View>
);

/**
 * The screen leaves this out when a saved product has failed to load, because the wishlist then
 * still holds that id.
 */
const Empty = () => (
  <View style={styles.empty}>
    <View style={styles.disc}>
      <MaterialIcon name="favorite-border" size={30} color={velmoraColors.accentPressed} />
    </View>
    <Text style={styles.emptyTitle}>Your wishlist is empty</Text>
    <Text style={styles.emptyText}>Tap the heart on any product to keep it here for later.</Text>
    <Pressable role="link" onPress={() => openPage('/shop')} style={styles.start}>
      <Text style={styles.startText}>Start shopping</Text>
    </Pressable>
  </View>
);

const GOLD = '#B8860B';
/**
 * Kept outside the component, so the list gets the same object on each render. The disclaimer's
 * side margin is half of this gap, 5, and follows it when it changes.
 */
const LOOK = { gap: 10 };
const { accent, accentSoft, border, borderStrong, ink, secondary, surface } = velmoraColors;

/**
 * `message` lies over the list, and `pointerEvents: 'none'` lets touches through to the cards
 * beneath it.
 */
const styles = StyleSheet.create({
  header: { gap: 16 },
  message: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  head: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 24, fontWeight: '900', color: ink },
  count: { fontSize: 11, color: secondary },
  sort: {
    minHeight: 36,
    paddingHorizontal: 10,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: surface,
  },
  sortText: { flexShrink: 1, fontSize: 10, fontWeight: '600', color: ink },
  disclaimer: {
    marginHorizontal: LOOK.gap / 2,
    padding: 10,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: accentSoft,
  },
  disclaimerText: { flex: 1, fontSize: 10, lineHeight: 14, color: ink },
  empty: {
    minHeight: 295,
    padding: 16,
    gap: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: velmoraRadius.card,
    backgroundColor: surface,
  },
  disc: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: accentSoft,
  },
  emptyTitle: { fontSize: 16, fontWeight: '900', color: ink },
  emptyText: { maxWidth: 270, fontSize: 12, lineHeight: 17, color: secondary, textAlign: 'center' },
  start: {
    minHeight: 42,
    paddingHorizontal: 20,
    justifyContent: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: accent,
  },
  startText: { fontSize: 14, fontWeight: '800', color: ink, textAlign: 'center' },
});
