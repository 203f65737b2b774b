import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCartStore, mobileCloudCart } from '@/backend/app/cart';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { cloudCartStatus } from '@/core/state/cloudCart';
import { useAccountStore } from '@/core/state/useStore';
import type { CartConnection } from '@/features/cart/cartChanges';
import { CartFooter } from '@/features/cart/CartFooter';
import { CartHeader } from '@/features/cart/CartHeader';
import { CartList } from '@/features/cart/CartList';
import { CartMessageBar, UndoBar } from '@/features/cart/CartMessages';
import { CartNotices } from '@/features/cart/CartNotices';
import { CartOverlays } from '@/features/cart/CartOverlays';
import { CartStatusPage, cartStatus } from '@/features/cart/CartStatusPage';
import { CartToast } from '@/features/cart/CartToast';
import { createStableLines, withChoice } from '@/features/cart/cartRows';
import { useCartPage } from '@/features/cart/useCartPage';
import type { PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import { commerceColors } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useFocused } from '@/ui/hooks/useFocused';
import { useLongerThan } from '@/ui/hooks/useLongerThan';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { OpenedAt } from '@/ui/Pressable';

type Props = PurchaseTools & {
  catalog?: Pick<CatalogRepository, 'getBySlug' | 'list'>;
  /** The connection to the server's cart, or null if only the phone stores the cart. */
  connection?: CartConnection | null;
  statusStore?: typeof cloudCartStatus;
};

/** The cart, grouped by marketplace and shop. */
export function CartContentsScreen({
  cartStore = mobileCartStore,
  connection: given,
  statusStore = cloudCartStatus,
  catalog = mobileRepositories.catalog,
  ...tools
}: Props) {
  const serverCart = cartStore === mobileCartStore ? mobileCloudCart : undefined;
  const connection = given === undefined ? (serverCart ?? null) : given;
  const { page, state, purchase } = useCartPage({ cartStore, link: connection, catalog });
  const [keep] = useState(createStableLines);
  // a choice is already visible, so the page isn't drawn again for each of its lines that the server confirms
  const kept = useAccountStore(cartStore, (cart) => keep(cart.lines, state.choice !== undefined));
  const legacyItems = useAccountStore(cartStore, (cart) => cart.legacyItems);
  const { loading, error } = useStore(statusStore);
  const lines = withChoice(kept, state.choice);
  const isEmpty = lines.length === 0;
  // most actions take a moment only, and the page must not turn grey for them
  const disabled = useLongerThan(state.busy || loading, 300);

  // `status` shows the error
  const reload = () => void connection?.refresh().then(page.markLoaded, () => {});
  const isInView = useFocused();
  useEffect(() => {
    if (isInView) void connection?.refresh().then(page.markLoaded, () => {});
  }, [isInView, connection, page]);
  useOnReturn((to) => {
    if (to === 'app') reload();
  });

  const endReview = () => page.show({ needsReview: false });
  useBackLayers([{ open: state.needsReview, close: endReview }]);

  const status = cartStatus({ ...state, loading, error, isEmpty });
  // The "Back" of a status page is where "Checkout" was. So a tap that comes too soon after the change does nothing.
  const changedAt = useRef(-Infinity);
  useEffect(() => () => void (changedAt.current = performance.now()), [status]);
  return (
    <OpenedAt value={changedAt}>
      <View style={styles.page}>
        {/* The list stays mounted below the status page, so that it keeps its scroll position. */}
        <View aria-hidden={status !== undefined} style={styles.page}>
          <CartHeader />
          <CartNotices legacyCount={legacyItems.length} failure={error || state.quantityResult ? undefined : state.failure} />
          <View style={styles.page}>
            <CartList
              lines={lines}
              disabled={disabled}
              loading={loading && isEmpty}
              refreshing={loading && !state.busy}
              onRefresh={connection ? reload : undefined}
              page={page}
            />
            <CartToast {...state} page={page} loadFailed={connection !== null && error !== null} onReload={reload} />
          </View>
          {!isEmpty && <UndoBar {...state} onUndo={page.undo} />}
          <CartMessageBar message={state.message} page={page} />
          {!isEmpty && <CartFooter lines={lines} disabled={disabled} page={page} />}
        </View>
        {status ? (
          <View style={StyleSheet.absoluteFill}>
            <CartStatusPage status={status} error={error} onReload={reload} onReviewed={endReview} />
          </View>
        ) : (
          <CartOverlays page={page} state={state} purchase={purchase} isEmpty={isEmpty} tools={{ cartStore, ...tools }} />
        )}
      </View>
    </OpenedAt>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: commerceColors.divider },
});
