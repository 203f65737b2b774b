/*
 * Ties one checkout to the life of a screen and returns it with its current state. The effects run
 * in the order written: `open` first, so that the following `load` may change the state. The draft
 * is also fetched by itself, and newer versions are handed back to the checkout.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { backendNow } from '@/core/state/backendTime';
import { mobileStorage } from '@/core/state/privacy';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { createShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { useLoad } from '@/ui/hooks/useLoad';
import { useOnReturn } from '@/ui/hooks/useOnFocus';
import { useLanguage } from '@/ui/hooks/useTexts';
import { goBack, openPage } from '@/ui/navigation/openPage';
import { useLeave } from '@/ui/navigation/useLeave';

export type CheckoutProps = Partial<Omit<CheckoutSources, 'openPayment' | 'leaveForShipment' | 'leave'>>;

/** The checkout of the current screen, with its state. */
export function useShipmentCheckout(props: CheckoutProps) {
  const language = useLanguage();
  const leave = useLeave();
  // The initializer runs on the first render only, so later changes of the props don't reach the
  // checkout.
  const [page] = useState(() =>
    createShipmentCheckout({
      customerId: mobileSessionStore.getState().customerId ?? '',
      source: 'parcel',
      initialSelectedIds: [],
      ...mobileRepositories,
      draftStorage: mobileStorage,
      nowIso: new Date(backendNow()).toISOString(),
      ...props,
      // The navigation comes after the props and can't be replaced by them, unlike the sources
      // above.
      openPayment: (id) => openPage({ pathname: '/payments/transport', params: { id } }),
      leaveForShipment: (id) => leave({ pathname: '/parcels/[id]', params: { id } }),
      leave: goBack,
    }),
  );
  useEffect(() => {
    page.open();
    return page.close;
  }, [page]);
  // the backend sends the names of the goods in one language only
  useEffect(() => void page.load(), [page, language]);
  useOnReturn(page.loadMissing);
  const state = useStore(page.store);

  // the parcel's page and the payment show the same shipment, and the checkout stays open below them
  const { draft } = state;
  // Empty until there is a draft, and until then `enabled` keeps the request from being sent.
  const id = draft?.id ?? '';
  const { data: newest } = useLoad(['shipment', id], () => page.sources.shipping.getConsolidation(id), {
    initial: draft,
    enabled: draft !== undefined,
  });
  useEffect(() => {
    if (newest) page.takeDraft(newest);
  }, [page, newest]);
  return { page, state };
}
