import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileStorage } from '@/core/state/privacy';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { createShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { useLanguage } from '@/ui/hooks/useTexts';
import { goBack, leaveTo, openPage } from '@/ui/navigation/openPage';

export type CheckoutProps = Partial<Omit<CheckoutSources, 'openPayment' | 'leaveForShipment' | 'leave'>>;

/** The checkout of the current screen, with its state. */
export function useShipmentCheckout(props: CheckoutProps) {
  const language = useLanguage();
  const [page] = useState(() =>
    createShipmentCheckout({
      customerId: mobileSessionStore.getState().customerId ?? '',
      source: 'parcel',
      initialSelectedIds: [],
      ...mobileRepositories,
      draftStorage: mobileStorage,
      nowIso: new Date().toISOString(),
      ...props,
      openPayment: (id) => openPage({ pathname: '/payments/transport', params: { id } }),
      leaveForShipment: (id) => leaveTo({ pathname: '/parcels/[id]', params: { id } }),
      leave: goBack,
    }),
  );
  useEffect(() => {
    page.open();
    return page.close;
  }, [page]);
  // the backend sends the names of the goods in one language only
  useEffect(() => void page.load(), [page, language]);
  return { page, state: useStore(page.store) };
}
