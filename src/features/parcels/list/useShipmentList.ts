import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { createShipmentDetails, routeNames } from '@/features/parcels/list/shipmentDetails';
import { inOrder, matchesStatus, searchShipments, type ShipmentTab } from '@/features/parcels/list/shipmentsList';
import { selectedQuote } from '@/features/parcels/parcelFacts';
import { useFiltered } from '@/ui/hooks/useFiltered';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePagedList } from '@/ui/hooks/usePagedList';

type Repository = Pick<ShippingRepository, 'listConsolidations' | 'listAwaitingPayment' | 'withDetails'>;
type Search = { tab: ShipmentTab; typed: string; countryOf(shipment: Consolidation): string };

/** The shipments of a tab that match a search. Those to pay have their own request, because they can be old. */
export function useShipmentList(repository: Repository, { tab, typed, countryOf }: Search) {
  // the backend finds the few exceptions of many years at once
  const status = tab === 'exception' ? tab : undefined;
  const load = (page: number) => repository.listConsolidations(page, status);
  const all = usePagedList(['shipments', status], load, { keyOf: ({ id }) => id });
  const owed = useLoad(['shipments to pay'], () => repository.listAwaitingPayment());
  const [details] = useState(() => createShipmentDetails(repository));

  const isSearching = typed.trim() !== '';
  const { data: loaded } = all;
  useEffect(() => {
    if (isSearching && loaded) details.readRoutes(loaded);
  }, [isSearching, loaded, details]);
  const detailed = useStore(details.store, (known) => (isSearching ? known : undefined));
  const routes = detailed && routeNames([...detailed.values()]);
  const route = (shipment: Consolidation) => selectedQuote(shipment)?.routeName ?? routes?.get(shipment.selectedRouteId);

  // after an error, don't show an old list: its statuses could be wrong
  const hasFailed = !!all.error && !all.moreFailed;
  const known = hasFailed ? undefined : loaded && inOrder(loaded, all.isComplete);
  const inTab = (tab === 'toPay' ? owed.data : known)?.filter((shipment) => matchesStatus(shipment, tab));
  const found = inTab && searchShipments(inTab, typed, { country: countryOf, route });
  const inPages = useFiltered(all, found, tab !== 'toPay');
  return {
    list: tab === 'toPay' ? { ...owed, data: found, failed: !!owed.error } : inPages,
    hasAny: !!loaded?.length || status !== undefined,
    details,
    reload: () => Promise.all([all.reload(), owed.reload()]),
  };
}
