import type { ForwardingCategory } from '@/core/contracts/forwarding';
import type { FreightQuote, RouteUnavailableReason, TransitDays } from '@/core/contracts/shipping';

/** The limits and prices of one carrier route. */
export type FreightRoute = {
  id: string;
  name: string;
  currency: string;
  originWarehouse: string;
  countries: string[];
  /** Applies to the chargeable weight. */
  maximumWeightGrams: number;
  maximumDimensionsCm: { length: number; width: number; height: number };
  allowedCategories: ForwardingCategory[];
  /** How many cubic centimetres count as one kilogram. */
  divisor: number;
  firstWeightGrams: number;
  firstPriceMinor: number;
  additionalWeightGrams: number;
  additionalPriceMinor: number;
  etaDays: TransitDays;
  /** Hundredths of a percent of the base freight. */
  fuelSurchargeBps: number;
  remoteFeeMinor: number;
};

type Measures = { actualWeightGrams: number; lengthCm?: number; widthCm?: number; heightCm?: number };

export type FreightParcel = Measures & {
  destinationCountry: string;
  category: string;
  remoteArea: boolean;
  packagingMinor: number;
  discountMinor?: number;
};

type FreightRouteResult = { eligible: false; reason: RouteUnavailableReason } | { eligible: true; quote: FreightQuote };

export function quoteFreightRoute(route: FreightRoute, parcel: FreightParcel): FreightRouteResult {
  const refuse = (reason: RouteUnavailableReason): FreightRouteResult => ({ eligible: false, reason });
  if (!route.countries.includes(parcel.destinationCountry)) return refuse('DESTINATION_UNAVAILABLE');
  if (!route.allowedCategories.some((allowed) => allowed === parcel.category)) return refuse('ROUTE_UNAVAILABLE');
  if (isOversize(route, parcel)) return refuse('PARCEL_OVERSIZE');
  const chargeableWeightGrams = calculateChargeableWeightGrams({ ...parcel, divisor: route.divisor });
  if (chargeableWeightGrams > route.maximumWeightGrams) return refuse('PARCEL_OVERWEIGHT');

  const { packagingMinor, discountMinor = 0 } = parcel;
  const baseFreightMinor = quoteRoute({ ...route, chargeableWeightGrams });
  const fuelSurchargeMinor = Math.ceil((baseFreightMinor * route.fuelSurchargeBps) / 10000);
  const remoteFeeMinor = parcel.remoteArea ? route.remoteFeeMinor : 0;
  const sumMinor = baseFreightMinor + fuelSurchargeMinor + remoteFeeMinor + packagingMinor;
  return {
    eligible: true,
    quote: {
      routeId: route.id,
      routeName: route.name,
      chargeableWeightGrams,
      baseFreightMinor,
      fuelSurchargeMinor,
      remoteFeeMinor,
      packagingMinor,
      discountMinor,
      payableMinor: Math.max(0, sumMinor - discountMinor),
      etaDays: { ...route.etaDays },
      estimated: true,
    },
  };
}

/** Compares length with length, and so on: the parcel can't be turned. */
const isOversize = ({ maximumDimensionsCm }: FreightRoute, { lengthCm = 0, widthCm = 0, heightCm = 0 }: Measures) =>
  lengthCm > maximumDimensionsCm.length || widthCm > maximumDimensionsCm.width || heightCm > maximumDimensionsCm.height;

/** The actual weight or the weight calculated from the size, whichever is larger. */
export function calculateChargeableWeightGrams(parcel: Measures & { divisor: number }): number {
  const sides = [parcel.lengthCm, parcel.widthCm, parcel.heightCm];
  if (sides.every((side) => side === undefined)) return parcel.actualWeightGrams;
  if (!sides.every(isPositive)) throw new Error('All dimensions must be absent or positive');
  // keep floating point and this order: exact arithmetic would give a gram less in some cases
  const volumetricGrams = Math.ceil((sides.reduce((volume, side) => volume * side) / parcel.divisor) * 1000);
  return Math.max(parcel.actualWeightGrams, volumetricGrams);
}

const isPositive = (side: number | undefined): side is number => Number.isFinite(side) && Number(side) > 0;

type Tariff = Pick<FreightRoute, 'firstWeightGrams' | 'firstPriceMinor' | 'additionalWeightGrams' | 'additionalPriceMinor'>;

/** The base freight. A partly used weight step costs as much as a full one. */
export function quoteRoute(weight: Tariff & { chargeableWeightGrams: number }): number {
  const extraGrams = Math.max(0, weight.chargeableWeightGrams - weight.firstWeightGrams);
  return weight.firstPriceMinor + Math.ceil(extraGrams / weight.additionalWeightGrams) * weight.additionalPriceMinor;
}
