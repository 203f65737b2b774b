/*
 * Turns the server's untyped records into routes and quotes for the app. Estimates and live
 * estimates first pass priceable, then become either an available route or one with a reason for
 * its refusal; a preview is only an offer with prices of zero. A stored quote takes another path:
 * its breakdown is parsed from JSON text, and its fees are checked against the totals. Available
 * routes are put together by eligible. Order matters in the object literals, since later fields
 * replace those spread before them.
 */
import { isRecord } from '@/backend/client/json';
import {
  flag,
  list,
  optionalText,
  readNumber,
  record,
  records,
  sentNumber,
  text,
  toGrams,
  toNumber,
  type Wire,
} from '@/backend/client/wire';
import { optionalMinor, sumMinor, toMinor } from '@/backend/repositories/shipmentMoney';
import { channel, salesAmounts } from '@/backend/repositories/shipmentSales';
import type {
  EligibleRoute,
  RouteUnavailableReason,
  ShipmentCustomFee,
  ShipmentQuote,
  ShipmentRoute,
} from '@/core/contracts/shipping';
import { isCurrency } from '@/core/rules/values';

const transitDays = (r: Wire) => ({ minimum: toNumber(r.transitDaysMin), maximum: toNumber(r.transitDaysMax) });
const routeNameOf = (r: Wire) => text(r.routeName) || text(r.routeCode);

/** The fields that estimates and previews share. */
const commonTerms = (r: Wire) => ({
  routeName: routeNameOf(r),
  currency: optionalText(r.currency),
  providerCode: optionalText(r.providerCode),
  carrierCode: optionalText(r.carrierCode),
  serviceCode: optionalText(r.serviceCode),
  ...salesAmounts(r),
  chargeableWeightGrams: toGrams(r.chargeableWeight),
  etaDays: transitDays(r),
});

/** Without the value of a customs fee, the price would be too low. */
function priceable(value: unknown): Wire {
  const r = record(value);
  const isIncomplete = list(record(r.tax).customFees, record).some((fee) => sentNumber(fee.value) === undefined);
  // Changes a copy, so the caller's record keeps its own eligible flag. A route that was already
  // refused keeps its reason.
  return r.eligible === true && isIncomplete ? { ...r, eligible: false, reason: 'CONFIGURATION_INVALID' } : r;
}

/** One route of an estimate or a preview. */
export function routeFromEstimate(value: unknown): ShipmentRoute {
  const r = priceable(value);
  // Only the boolean true counts: with the text 'true' the route is refused.
  if (r.eligible !== true) return unavailableRoute(r);
  const surcharge = toMinor(r.surchargeTotal);
  // The settlement freight wins over the payable total: 30.00 against 35.00 gives 3000. The
  // fallback needs null or undefined; '0.00' is a price.
  return eligible(text(r.routeCode), {
    ...commonTerms(r),
    carrierName: optionalText(record(r.channelDetails).carrierName),
    baseFreightMinor: toMinor(r.baseFreight),
    surchargeTotalMinor: surcharge,
    fuelSurchargeMinor: surcharge,
    payableMinor: toMinor(r.settlementFreight ?? r.payableTotal),
  });
}

/** What a route offers before the destination and the price are known. */
export function offerFromPreview(value: unknown): ShipmentQuote | undefined {
  const r = record(value);
  const routeId = text(r.routeCode).trim();
  if (!routeId) return undefined;
  // Zero stands for a price that isn't known yet. The name is set again after the spread, because
  // commonTerms doesn't trim it.
  return eligible(routeId, {
    ...commonTerms(r),
    routeName: text(r.routeName).trim() || routeId,
    carrierName: optionalText(record(r.channelDetails).carrierName),
    baseFreightMinor: 0,
    fuelSurchargeMinor: 0,
    payableMinor: 0,
  }).quote;
}

/** One route with the carrier's current price. */
export function routeFromLiveEstimate(value: unknown): ShipmentRoute {
  const r = priceable(value);
  if (r.eligible !== true) return routeFromEstimate(r);
  // Fuel and other surcharges are separate here. A missing surcharge total stays undefined, while
  // a missing fuel or other surcharge counts as 0.
  return eligible(text(r.routeCode), {
    ...commonTerms(r),
    carrierName: optionalText(r.carrierName),
    baseFreightMinor: toMinor(r.baseFreight ?? r.payableTotal ?? '0'),
    surchargeTotalMinor: optionalMinor(r.surchargeTotal),
    fuelSurchargeMinor: toMinor(r.fuelSurcharge ?? '0'),
    otherSurchargeMinor: toMinor(r.otherSurcharge ?? '0'),
    payableMinor: toMinor(r.payableTotal ?? '0'),
    quoteSource: optionalText(r.quoteSource),
    live: flag(r.live),
    unitPriceMinor: optionalMinor(r.unitPrice),
    volumeDivisor: readNumber(r.volumeDivisor),
    pricingFormula: optionalText(r.pricingFormula),
    priority: readNumber(r.priority),
    recommendationScore: readNumber(r.recommendationScore),
    recommendationMode: optionalText(r.recommendationMode),
    recommendationReason: optionalText(r.recommendationReason),
    recommended: flag(r.recommended),
    lowestPrice: flag(r.lowestPrice),
    fastest: flag(r.fastest),
    queriedAt: optionalText(r.queriedAt),
  });
}

/** The quote of a shipment order. Its parts must add up. */
export function routeFromQuote(value: unknown, orderCurrency?: string): EligibleRoute {
  const r = record(value);
  // An empty breakdown reads as {}, but malformed JSON throws.
  const breakdown = record(JSON.parse(text(r.breakdown) || '{}'));
  // The first snapshot that is a record is used alone; the others aren't merged into it.
  const snapshot = [breakdown.pricingSnapshot, breakdown.routeSnapshot, breakdown.ruleSnapshot].find(isRecord) ?? {};
  // The order's currency goes before the quote's own, and the customs fees must match it.
  const currency = orderCurrency || text(r.currency);
  const operationFee = optionalMinor(breakdown.operationFee);
  const serviceTotal = toMinor(r.serviceTotal);
  const storageTotal = isRecord(breakdown.storageCharge) ? toMinor(breakdown.storageCharge.amount) : undefined;
  // The stored service total includes the operation and storage fees. They are taken out, because
  // the quote lists them separately: 10.00 - 5.00 - 3.00 leaves 200 minor units.
  const services = sumMinor([serviceTotal, -(operationFee ?? 0), -(storageTotal ?? 0)]);
  if (services < 0) throw new RangeError('Operation and storage fees exceed the stored service total');

  const tax = toMinor(r.dutyTotal);
  const surcharge = toMinor(r.surchargeTotal);
  // The quote's own values win over the snapshot. salesAmounts returns its missing fields as
  // undefined, so both sides pass through defined first.
  const sales = { ...defined(salesAmounts(snapshot)), ...defined(salesAmounts(r)) };
  const routeId = text(r.routeCode);
  // The fields after the sales spread replace it, even with undefined, as the currency does when
  // isCurrency refuses it. The transit days come from the snapshot, not from the quote.
  return eligible(routeId, {
    routeName: text(snapshot.name).trim() || routeId,
    ...sales,
    currency: isCurrency(currency) ? currency : undefined,
    chargeableWeightGrams: toGrams(r.chargeableWeight),
    baseFreightMinor: toMinor(r.baseFreight),
    surchargeTotalMinor: surcharge,
    fuelSurchargeMinor: surcharge,
    serviceTotalMinor: services,
    storageTotalMinor: storageTotal,
    operationFeeMinor: operationFee ?? sales.operationFeeMinor,
    fees: extraFees(breakdown.items) ?? sales.fees,
    insuranceTotalMinor: toMinor(r.insuranceTotal),
    taxTotalMinor: tax,
    customFees: customFees(record(breakdown.taxSettlement).customFees, currency, tax),
    discountMinor: toMinor(r.discountTotal),
    payableMinor: toMinor(r.payableTotal),
    etaDays: transitDays(snapshot),
  });
}

type Terms = Omit<ShipmentQuote, 'routeId' | 'remoteFeeMinor' | 'packagingMinor' | 'discountMinor' | 'estimated'>;

/**
 * The discount stands before the terms, so a stored quote can replace the 0. The fields after the
 * terms can't be replaced.
 */
const eligible = (routeId: string, terms: Terms & { discountMinor?: number }): EligibleRoute => ({
  routeId,
  eligible: true,
  quote: { discountMinor: 0, ...terms, routeId, remoteFeeMinor: 0, packagingMinor: 0, estimated: true },
});

const STANDARD_FEES = new Set([
  'BASE_FREIGHT',
  'OPERATION_FEE',
  'SERVICE_FEE',
  'STORAGE_FEE',
  'INSURANCE',
  'DUTY',
  'CLEARANCE_FEE',
  'DISCOUNT',
]);

/**
 * Undefined means there is no item list, and routeFromQuote then takes the fees from the sales
 * data. An empty array is an answer and hides them. Items starting with CUSTOM_FEE: are left out,
 * as customFees reads such fees from the tax settlement.
 */
function extraFees(items: unknown) {
  if (!Array.isArray(items)) return undefined;
  return records(items)
    .filter(({ code }) => typeof code === 'string' && !code.startsWith('CUSTOM_FEE:') && !STANDARD_FEES.has(code))
    .map(({ code, amount }) => ({ code: text(code), amountMinor: toMinor(amount) }));
}

function customFees(value: unknown, currency: string, taxTotal: number): ShipmentCustomFee[] {
  const fees = list(value, (entry) => {
    const r = record(entry);
    if (typeof r.code !== 'string' || typeof r.name !== 'string' || r.currency !== currency) {
      throw new TypeError('Invalid custom fee snapshot');
    }
    const amountMinor = toMinor(r.amount);
    // Without this check a negative fee could hide an excess: -5.00 and 12.00 would pass a total
    // of 10.00.
    if (amountMinor < 0) throw new RangeError('Negative custom fee');
    return { code: r.code, name: r.name, currency, amountMinor };
  });
  if (sumMinor(fees.map(({ amountMinor }) => amountMinor)) > taxTotal)
    throw new RangeError('Custom fees exceed the tax and fee total');
  return fees;
}

/**
 * Reads no amounts, so a refused route may lack its prices. A weight of 0 isn't shown, because
 * toGrams also gives 0 for one it can't use.
 */
function unavailableRoute(r: Wire): ShipmentRoute {
  const reasonDetail = text(r.reason) || 'ROUTE_UNAVAILABLE';
  const channelDetails = channel(r.channelDetails);
  const weight = toGrams(r.chargeableWeight);
  const routeName = routeNameOf(r);
  return {
    routeId: text(r.routeCode),
    eligible: false,
    routeName,
    details: {
      routeName,
      description: optionalText(r.description),
      chargeableWeightGrams: weight > 0 ? weight : undefined,
      tag: optionalText(r.tag),
      carrierName: optionalText(r.carrierName) ?? channelDetails?.carrierName,
      channelDetails,
      tax: isRecord(r.tax) ? { requireTaxNo: flag(r.tax.requireTaxNo), mode: optionalText(r.tax.mode) } : undefined,
      etaDays: transitDays(r),
    },
    reason: coarseReason(reasonDetail),
    reasonDetail,
  };
}

/**
 * A code that fits no group becomes ROUTE_UNAVAILABLE. The caller keeps the full code in
 * reasonDetail.
 */
function coarseReason(reason: string): RouteUnavailableReason {
  if (reason.startsWith('DESTINATION') || reason.startsWith('POSTAL')) return 'DESTINATION_UNAVAILABLE';
  if (reason === 'WEIGHT_OUT_OF_RANGE') return 'PARCEL_OVERWEIGHT';
  return reason === 'DIMENSIONS_OUT_OF_RANGE' ? 'PARCEL_OVERSIZE' : 'ROUTE_UNAVAILABLE';
}

/** Removes undefined fields: when two records are merged, a missing field must not overwrite a value. */
const defined = <T extends object>(fields: T): Partial<T> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Partial<T>;
