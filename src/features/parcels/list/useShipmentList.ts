import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { createShipmentDetails, routeNames } from '@/features/parcels/list/shipmentDetails';
import { inOrder, matchesStatus, searchShipments, type ShipmentTab } from '@/features/parcels/list/shipmentsList';
import { selectedQuote } from '@/features/parcels/parcelFacts';
import { useFiltered } from '@/ui/hooks/useFiltered';
import { useLoad } from '@/ui/hooks/useLoad';
import { usePagedList } from '@/ui/hooks/usePagedList';

type Repository = Pick<ShippingRepository, 'listConsolidations' | 'listAwaitingPayment' | 'listUnbooked' | 'withDetails'>;
type Search = { tab: ShipmentTab; typed: string; countryOf(shipment: Consolidation): string };

/** The shipments of a tab that match a search. Those to pay and the exceptions are asked for, because they can be old. */
export function useShipmentList(repository: Repository, { tab, typed, countryOf }: Search) {
  const all = usePagedList(['shipments'], (page) => repository.listConsolidations(page), { keyOf });
  const loadExceptions = (page: number) => repository.listConsolidations(page, 'exception');
  const exceptions = usePagedList(['shipments', 'exception'], loadExceptions, { keyOf, enabled: tab === 'exception' });
  const owed = useLoad(['shipments to pay'], () => repository.listAwaitingPayment());
  const unbooked = useLoad(['unbooked shipments'], async () => (await repository.listUnbooked?.()) ?? []);
  const [details] = useState(() => createShipmentDetails(repository));

  const isSearching = typed.trim() !== '';
  const pages = tab === 'exception' ? exceptions : all;
  const { data: loaded } = pages;
  useEffect(() => {
    if (isSearching && loaded) details.readRoutes(loaded);
  }, [isSearching, loaded, details]);
  const detailed = useStore(details.store, (known) => (isSearching ? known : undefined));
  const routes = detailed && routeNames(detailed);
  const route = (shipment: Consolidation) => selectedQuote(shipment)?.routeName ?? routes?.get(shipment.selectedRouteId);

  // after an error, don't show an old list: its statuses could be wrong
  const hasFailed = !!pages.error && !pages.moreFailed;
  const known = hasFailed ? undefined : loaded && inOrder(loaded, pages.isComplete);
  const inTab = (tab === 'toPay' ? owed.data : known)?.filter((shipment) => matchesStatus(shipment, tab));
  const matching = inTab && searchShipments(inTab, typed, { country: countryOf, route });
  // an empty tab says whether the customer has other shipments
  const isUnclear = matching?.length === 0 && !all.data && !all.error;
  const found = isUnclear ? undefined : matching;
  const inPages = useFiltered(pages, found, tab !== 'toPay');
  return {
    list: tab === 'toPay' ? { ...owed, data: found, failed: !!owed.error } : inPages,
    hasAny: all.data?.length !== 0,
    details,
    /** Paid shipments whose items can also be in an older one that nobody has paid for. */
    unbooked: unbooked.data,
    reload: () => Promise.all([pages.reload(), owed.reload()]),
  };
}

const keyOf = ({ id }: Consolidation) => id;
