// Parcels that are shipped together in one box.
import { allRates, takes } from './freight';
import { attributesOf } from './freightAttributes';
import { FREIGHT_ROUTES } from './freightRoutes';
import { findParcel, type Parcel } from './parcels';
import { now } from './calendar';

type Body = Record<string, unknown>;

/** The weight and size of stacked parcels. `box` is what their boxes add, or take away if it is negative. */
export function packed(parcels: Parcel[], box = { grams: 0, cm: 0 }) {
  const measures = parcels.map(({ measurement }) => measurement);
  const sides = (side: 'lengthCm' | 'widthCm' | 'heightCm') => measures.map((measurement) => Number(measurement[side]));
  const grams = measures.reduce((sum, { weightKg }) => sum + Math.round(Number(weightKg) * 1000), box.grams);
  return {
    attributeCodes: [...new Set(parcels.flatMap(attributesIn))],
    actualWeightKg: (grams / 1000).toFixed(3),
    lengthCm: Math.max(...sides('lengthCm')) + box.cm,
    widthCm: Math.max(...sides('widthCm')) + box.cm,
    heightCm: sides('heightCm').reduce((sum, height) => sum + height, box.cm),
  };
}

export const attributesIn = ({ contents }: Parcel) => attributesOf(contents.map(({ title }) => title));

/** Explains why a route can't carry these parcels, and names the parcels that are the reason. */
export function diagnose(customerId: string, { routeCode, parcels: ids, address, category }: Body) {
  const parcels = Array.isArray(ids) ? ids.map((id) => findParcel(customerId, id)) : [];
  const { country: destinationCountry, postalCode } = Object(address) as Body;
  const rate = allRates({ ...packed(parcels), category, destinationCountry, postalCode }).find(
    (found) => found.routeCode === routeCode,
  );
  const unknown = parcels.filter(({ attributeCodesResolved }) => !attributeCodesResolved);
  const refusal = rate?.eligible ? null : (rate?.reason ?? 'ROUTE_NOT_EFFECTIVE');
  const reason = unknown.length > 0 ? 'ATTRIBUTES_UNAVAILABLE' : refusal;
  const route = FREIGHT_ROUTES.find(({ id }) => id === routeCode);
  const sensitive = parcels.filter((parcel) => reason === 'ATTRIBUTE_RESTRICTED' && route && !takes(route, attributesIn(parcel)));
  return {
    routeCode,
    eligible: reason === null,
    reason,
    parcelFactsVerified: unknown.length === 0,
    parcelIssues: [...unknown, ...sensitive].map(({ id }) => ({ parcelId: id, reason })),
    checkedAt: now(),
  };
}
