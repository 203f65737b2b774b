/*
 * Turns the typed calculator fields into a request, asks the repository for routes and keeps the
 * outcome as a single state for the screen. Fields that give no request end in 'invalid' without a
 * call, and a rejected call ends in 'failed' with no routes.
 */
import { useState } from 'react';
import type { FreightCountry, ShipmentRoute, ShippingRepository } from '@/core/contracts/shipping';
import { type EstimateInput, estimateRequest } from '@/features/parcels/estimate/estimateInput';

type Comparison = { state: 'comparing' | 'failed' | 'invalid' | 'done'; routes: ShipmentRoute[] };

/** Prices the routes for a parcel. After `clear()`, an answer that is still on its way is ignored. */
export function useRouteComparison(repository: Pick<ShippingRepository, 'estimate'>) {
  const [comparison, setComparison] = useState<Comparison>();

  async function compare(input: EstimateInput, countries: readonly FreightCountry[]) {
    const request = estimateRequest(input, countries);
    const attempt: Comparison = { state: request ? 'comparing' : 'invalid', routes: [] };
    setComparison(attempt);
    if (!request) return;
    const answer = await repository.estimate(request).then(
      (routes): Comparison => ({ state: 'done', routes }),
      (): Comparison => ({ state: 'failed', routes: [] }),
    );
    // Identity marks the attempt: a later compare or clear puts something else in the state, so
    // latest !== attempt and the late answer is dropped.
    setComparison((latest) => (latest === attempt ? answer : latest));
  }

  return {
    compare: (...of: Parameters<typeof compare>) => void compare(...of),
    clear: () => setComparison(undefined),
    state: comparison?.state,
    routes: comparison?.routes ?? [],
  };
}
