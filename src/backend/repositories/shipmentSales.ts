/*
 * Reads the optional sales data of a route record: channel, services, insurance, taxes and fees.
 * salesAmounts is the entry for estimates, previews and stored quotes, and hands nested records to
 * their own readers. A missing list stays undefined and isn't turned into an empty one, since a
 * stored quote is merged with its snapshot and only undefined lets the snapshot's value through.
 * Prices become minor units, whereas rates and limits stay in the form that sentNumber returns.
 */
import { isRecord } from '@/backend/client/json';
import {
  flag,
  knownWord,
  list,
  optionalText,
  pictureUrl,
  readNumber,
  record,
  sentNumber,
  text,
  texts,
  trimmedText,
  type Wire,
} from '@/backend/client/wire';
import { optionalMinor, toMinor } from '@/backend/repositories/shipmentMoney';
import type {
  CustomFeeRule,
  ShipmentChannel,
  ShipmentInsuranceOffer,
  ShipmentService,
  ShipmentTaxTerms,
} from '@/core/contracts/shipping';

/**
 * Matched by knownWord in insuranceOffer: an offer with a risk outside this list is left out as a
 * whole.
 */
const RISKS = ['loss', 'damage', 'customs'] as const;
const INSURANCE_TYPES = ['LOSS', 'DAMAGE', 'CUSTOMS', 'COMBINED'] as const;

/** The prices of a route's extra services. A missing field stays undefined. */
export function salesAmounts(r: Wire) {
  // insuranceOffer returns an array of one or none, and flat removes the empty ones. The 'in' test
  // keeps a missing channelManaged undefined. An amount in fees must be readable, or toMinor
  // throws and no route is returned.
  return {
    channelDetails: channel(r.channelDetails),
    services: r.services == null ? undefined : list(r.services, service),
    insurance: r.insurance == null ? undefined : list(r.insurance, insuranceOffer).flat(),
    tax: r.tax == null ? undefined : taxTerms(r.tax),
    tag: optionalText(r.tag),
    description: optionalText(r.description),
    packagingTypes: Array.isArray(r.packagingTypes) ? texts(r.packagingTypes) : undefined,
    operationFeeMinor: optionalMinor(r.operationFee),
    estimateTotalMinor: optionalMinor(r.estimateTotal),
    settlementFreightMinor: optionalMinor(r.settlementFreight),
    fees:
      r.fees == null
        ? undefined
        : list(r.fees, record).map(({ code, amount }) => ({ code: text(code), amountMinor: toMinor(amount) })),
    channelManaged: 'channelManaged' in r ? flag(r.channelManaged) : undefined,
    quoteVersion: typeof r.quoteVersion === 'string' ? r.quoteVersion : undefined,
    warnings: Array.isArray(r.warnings) ? texts(r.warnings) : undefined,
  };
}

/** The data that a carrier publishes about its channel. */
export function channel(value: unknown): ShipmentChannel | undefined {
  // Only a value that isn't a record gives undefined. Otherwise billing, customerDetails and
  // costPromise are present, even if the server sent none of them.
  if (!isRecord(value)) return undefined;
  const details = record(value.customerDetails);
  const promise = record(value.costPromise);
  return {
    carrierName: optionalText(value.carrierName),
    moneyScale: readNumber(value.moneyScale),
    billing: { weightMode: optionalText(record(value.billing).weightMode) },
    customerDetails: {
      title: optionalText(details.title),
      transitDescription: optionalText(details.transitDescription),
      information: optionalText(details.information),
      confirmationText: optionalText(details.confirmationText),
    },
    costPromise: {
      coverWeightOverage: flag(promise.coverWeightOverage),
      refundSavingsToBalance: flag(promise.refundSavingsToBalance),
    },
  };
}

/**
 * The starting price may be missing, but the price itself goes through toMinor, which expects
 * decimal text.
 */
function service(value: unknown): ShipmentService {
  const r = record(value);
  return {
    code: text(r.code),
    name: text(r.name),
    description: optionalText(r.description),
    imageUrl: pictureUrl(r.imageUrl),
    introduction: prose(r.introduction),
    videoUrl: pictureUrl(r.videoUrl),
    videoPosterUrl: pictureUrl(r.videoPosterUrl),
    pricingDescription: prose(r.pricingDescription),
    unitLabel: prose(r.unitLabel),
    startingPriceMinor: optionalMinor(r.startingPrice),
    priceMinor: toMinor(r.price),
    required: flag(r.required),
  };
}

/** Returns one offer, or none when the app doesn't know this kind of insurance. */
function insuranceOffer(value: unknown): ShipmentInsuranceOffer[] {
  const r = record(value);
  const type = knownWord(r.type, INSURANCE_TYPES);
  const rate = sentNumber(r.rate);
  // Unknown risks drop out and repeated ones merge, so a different length shows that something was
  // wrong: ['loss', 'loss'] leaves 1 of 2.
  const types = Array.isArray(r.types) ? [...new Set(r.types.flatMap((risk) => knownWord(risk, RISKS) ?? []))] : undefined;
  const isUnclear = Array.isArray(r.types) && types?.length !== r.types.length;
  // A combined offer without a list of risks is refused too, since 0 is less than 2.
  const isHalf = type === 'COMBINED' && (types?.length ?? 0) < 2;
  if (!type || rate === undefined || isUnclear || isHalf) return [];
  return [
    {
      code: text(r.code),
      name: text(r.name),
      type,
      rate,
      defaultSelected: flag(r.defaultSelected),
      types,
      declarationBased: r.declarationBased ? true : undefined,
      minPremiumMinor: optionalMinor(r.minPremium),
      maxCoverage: sentNumber(r.maxCoverage),
      providerKind: knownWord(r.providerKind, ['platform', 'third-party']),
      currency: prose(r.currency),
      providerName: prose(r.providerName),
      description: prose(r.description),
      basisLabel: prose(r.basisLabel),
      termsUrl: prose(r.termsUrl),
      coverage: prose(r.coverage),
      exclusions: prose(r.exclusions),
      claimInstructions: prose(r.claimInstructions),
    },
  ];
}

function taxTerms(value: unknown): ShipmentTaxTerms {
  const r = record(value);
  return {
    requireTaxNo: flag(r.requireTaxNo),
    mode: optionalText(r.mode),
    dutyRate: sentNumber(r.dutyRate),
    vatRate: sentNumber(r.vatRate),
    clearanceFeeMinor: optionalMinor(r.clearanceFee),
    declarationCurrency: optionalText(r.declarationCurrency),
    declarationMin: sentNumber(r.declarationMin),
    declarationLimit: sentNumber(r.declarationLimit),
    fxRate: sentNumber(r.fxRate),
    settlementRate: sentNumber(r.settlementRate),
    settlementCurrency: optionalText(r.settlementCurrency),
    customFees: r.customFees == null ? undefined : list(r.customFees, customFeeRule),
  };
}

/**
 * A missing value stays undefined here; for estimates it is priceable that refuses the route
 * because of it.
 */
function customFeeRule(entry: unknown): CustomFeeRule {
  const r = record(entry);
  return {
    code: text(r.code),
    name: text(r.name),
    basis: text(r.basis),
    value: sentNumber(r.value),
    currency: text(r.currency),
    fxRate: sentNumber(r.fxRate),
  };
}

const prose = (value: unknown) => trimmedText(value, 10_000);
