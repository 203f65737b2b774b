/*
 * Loads the quotes for one parcel and settles which route counts, preferring the customer's wish.
 */
import { useState } from 'react';
import type { DestinedEstimateRequest, ShipmentRoute, ShippingRepository } from '@/core/contracts/shipping';
import { useLoad } from '@/ui/hooks/useLoad';

/** Prices the routes again whenever the parcel changes. Without a parcel there are none. */
export function useRoutes(shipping: Pick<ShippingRepository, 'estimate'>, request: DestinedEstimateRequest | undefined) {
  const [wanted, choose] = useState('');
  const pricing = useLoad(['parcel routes', request], () => shipping.estimate(request!), { enabled: request !== undefined });
  const routes: ShipmentRoute[] = request && !pricing.error ? (pricing.data ?? []) : [];
  const eligible = routes.filter((route) => route.eligible);
  // The wish is kept but checked against each new answer. If 'air' was wanted and is no longer
  // eligible, the first eligible route counts; with none, the id is ''.
  const chosen = eligible.find(({ routeId }) => routeId === wanted) ?? eligible[0];
  return { routes, routeId: chosen?.routeId ?? '', choose, compare: pricing.retry, failed: Boolean(pricing.error) };
}
