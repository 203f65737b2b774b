import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCartStore, mobileCloudCart } from '@/backend/app/cart';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { cloudCartStatus } from '@/core/state/cloudCart';
import { useAccountStore } from '@/core/state/useStore';
import type { CartLink } from '@/features/cart/cartChanges';
import { CartFooter } from '@/features/cart/CartFooter';
import { CartHeader } from '@/features/cart/CartHeader';
import { CartList } from '@/features/cart/CartList';
import { CartMessages } from '@/features/cart/CartMessages';
import { CartNotices } from '@/features/cart/CartNotices';
import { CartOverlays } from '@/features/cart/CartOverlays';
import { CartStatusPage, cartStatus } from '@/features/cart/CartStatusPage';
import { CartToast } from '@/features/cart/CartToast';
import { useCartPage } from '@/features/cart/useCartPage';
import type { PurchaseTools } from '@/features/purchase/PurchaseSheetLoader';
import { commerceColors } from '@/ui/commerce/tokens';
import { useFocused } from '@/ui/hooks/useFocused';

type Props = PurchaseTools & {
  catalog?: Pick<CatalogRepository, 'getBySlug' | 'list'>;
  /** The server's cart behind the store; null where the phone alone keeps it. */
  connection?: CartLink | null;
  statusStore?: typeof cloudCartStatus;
};

/** The cart by marketplace and shop, and everything that can be done with it before the checkout. */
export function CartContentsScreen({
  cartStore = mobileCartStore,
  connection = cartStore === mobileCartStore ? (mobileCloudCart ?? null) : null,
  statusStore = cloudCartStatus,
  catalog = mobileRepositories.catalog,
  ...tools
}: Props) {
  const lines = useAccountStore(cartStore, (cart) => cart.lines);
  const legacyItems = useAccountStore(cartStore, (cart) => cart.legacyItems);
  const { loading, error } = useStore(statusStore);
  const page = useCartPage({ cartStore, link: connection, catalog });
  const disabled = page.busy || loading;

  // what went wrong stands in the status
  const reload = () => void connection?.refresh().catch(() => {});
  const isInView = useFocused();
  useEffect(() => {
    if (isInView) void connection?.refresh().catch(() => {});
  }, [isInView, connection]);

  const status = cartStatus({ page, loading, error, isEmpty: lines.length === 0 });
  return (
    <View style={styles.page}>
      {/* Below a status the list stays where the customer left it. */}
      <View aria-hidden={status !== undefined} style={styles.page}>
        <CartHeader />
        <CartNotices legacyCount={legacyItems.length} failure={error || page.quantityNews ? undefined : page.failure} />
        <CartList
          lines={lines}
          disabled={disabled}
          loading={loading}
          refreshing={loading && !page.busy}
          onRefresh={connection ? reload : undefined}
          page={page}
        />
        <CartMessages page={page} isEmpty={lines.length === 0} />
        {lines.length > 0 && (
          <CartFooter lines={lines} disabled={disabled} onSelectAll={page.selectAll} onCheckout={page.checkout} />
        )}
        <CartToast page={page} loadFailed={connection !== null && error !== null} onReload={reload} />
      </View>
      {status ? (
        <View style={StyleSheet.absoluteFill}>
          <CartStatusPage status={status} error={error} onReload={reload} onReviewed={page.endReview} />
        </View>
      ) : (
        <CartOverlays page={page} isEmpty={lines.length === 0} tools={{ cartStore, ...tools }} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: commerceColors.divider },
});
