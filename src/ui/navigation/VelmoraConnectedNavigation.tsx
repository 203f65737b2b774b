import { type Href, router, usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { cartCount } from '@/core/state/cart';
import { useCommerceStore } from '@/core/state/commerceStores';
import { useAccountStore } from '@/core/state/useStore';
import { openPage } from '@/ui/navigation/openPage';
import { tabForPath } from '@/ui/navigation/paths';
import { VelmoraNavigationBar } from '@/ui/navigation/VelmoraNavigationBar';

/** The bottom bar with its data: the current tab, and the numbers for cart and warehouse. */
export function VelmoraConnectedNavigation({ warehouse = mobileRepositories.warehouse }) {
  const path = usePathname();
  const { bottom } = useSafeAreaInsets();
  return (
    <VelmoraNavigationBar
      active={tabForPath(path)}
      bottomInset={bottom}
      cartCount={useCommerceStore(mobileCartStore, cartCount)}
      warehouseCount={useWarehouseCount(path, warehouse)}
      onNavigate={openTab}
      onOpenAi={() => openPage({ pathname: '/ai', params: { entry: 'orb' } })}
    />
  );
}

/** Closes all pages above the first tabs. A product can have opened a second cart, for example. */
function openTab(href: Href) {
  if (router.canDismiss()) router.dismissAll();
  router.dismissTo(href);
}

/** Loaded again on every page. The number is shown only to the customer for whom it was loaded. */
function useWarehouseCount(path: string, { getReadyToPackCount }: Partial<WarehouseRepository>) {
  const customerId = useAccountStore(mobileSessionStore, (state) => state.customerId);
  const sessionId = useAccountStore(mobileSessionStore, (state) => state.sessionId);
  const [record, setRecord] = useState<{ sessionId: string; count: number }>();

  useEffect(() => {
    if (!customerId || !sessionId || !getReadyToPackCount) return undefined;
    let wanted = true;
    getReadyToPackCount().then(
      (count) => wanted && setRecord({ sessionId, count }),
      () => wanted && setRecord(undefined),
    );
    return () => {
      wanted = false;
    };
  }, [customerId, sessionId, path, getReadyToPackCount]);

  return customerId && record && record.sessionId === sessionId ? record.count : 0;
}
