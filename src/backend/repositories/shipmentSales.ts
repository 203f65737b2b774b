import type {
  InsuranceRisk,
  ShipmentInsuranceOffer,
  ShipmentQuote,
  ShipmentService,
  ShipmentTaxTerms,
} from '@/core/contracts/shipping';
import { flag, list, optionalText, pick, record, text, type Wire } from '@/backend/client/wire';
import { optionalMinor, toMinor } from '@/backend/repositories/shipmentMoney';

const RISKS = ['loss', 'damage', 'customs'];
const INSURANCE_TYPES = ['LOSS', 'DAMAGE', 'CUSTOMS', 'COMBINED'];

/** What a route sells beside its freight. A field that its source lacks stays undefined. */
export function salesAmounts(r: Wire) {
  const passed = r as Pick<ShipmentQuote, 'channelDetails' | 'packagingTypes' | 'warnings'>;
  return {
    channelDetails: passed.channelDetails || undefined,
    services: r.services == null ? undefined : list(r.services, service),
    insurance: r.insurance == null ? undefined : list(r.insurance, insuranceOffer).flat(),
    tax: r.tax == null ? undefined : taxTerms(r.tax),
    tag: optionalText(r.tag),
    description: optionalText(r.description),
    packagingTypes: passed.packagingTypes || undefined,
    operationFeeMinor: optionalMinor(r.operationFee),
    estimateTotalMinor: optionalMinor(r.estimateTotal),
    settlementFreightMinor: optionalMinor(r.settlementFreight),
    fees:
      r.fees == null
        ? undefined
        : list(r.fees, record).map(({ code, amount }) => ({ code: text(code), amountMinor: toMinor(amount) })),
    channelManaged: 'channelManaged' in r ? flag(r.channelManaged) : undefined,
    quoteVersion: typeof r.quoteVersion === 'string' ? r.quoteVersion : undefined,
    warnings: passed.warnings ?? undefined,
  };
}

function service(value: unknown): ShipmentService {
  const r = record(value);
  return {
    code: text(r.code),
    name: text(r.name),
    description: optionalText(r.description),
    imageUrl: prose(r.imageUrl),
    introduction: prose(r.introduction),
    videoUrl: prose(r.videoUrl),
    videoPosterUrl: prose(r.videoPosterUrl),
    pricingDescription: prose(r.pricingDescription),
    unitLabel: prose(r.unitLabel),
    startingPriceMinor: optionalMinor(r.startingPrice),
    priceMinor: toMinor(r.price),
    required: flag(r.required),
  };
}

/** One offer, or none: an insurance that the app can't explain is not sold. */
function insuranceOffer(value: unknown): ShipmentInsuranceOffer[] {
  const r = record(value);
  const types = Array.isArray(r.types) ? (r.types.filter((type) => RISKS.includes(type)) as InsuranceRisk[]) : undefined;
  const isUnclear = Array.isArray(r.types) && new Set(types).size !== r.types.length;
  const isHalf = r.type === 'COMBINED' && (types?.length ?? 0) < 2;
  if (!INSURANCE_TYPES.includes(text(r.type)) || isUnclear || isHalf) return [];
  const passed = r as Pick<ShipmentInsuranceOffer, 'type' | 'rate' | 'maxCoverage'>;
  return [
    {
      code: text(r.code),
      name: text(r.name),
      type: passed.type,
      rate: passed.rate,
      defaultSelected: flag(r.defaultSelected),
      types,
      declarationBased: r.declarationBased ? true : undefined,
      minPremiumMinor: optionalMinor(r.minPremium),
      maxCoverage: passed.maxCoverage ?? undefined,
      providerKind: pick(r.providerKind, { platform: 'platform', 'third-party': 'third-party' } as const, undefined),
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
  const passed = r as Partial<ShipmentTaxTerms>;
  return {
    requireTaxNo: flag(r.requireTaxNo),
    mode: optionalText(r.mode),
    dutyRate: passed.dutyRate ?? undefined,
    vatRate: passed.vatRate ?? undefined,
    clearanceFeeMinor: optionalMinor(r.clearanceFee),
    declarationCurrency: optionalText(r.declarationCurrency),
    declarationMin: passed.declarationMin ?? undefined,
    declarationLimit: passed.declarationLimit ?? undefined,
    fxRate: passed.fxRate ?? undefined,
    settlementRate: passed.settlementRate ?? undefined,
    settlementCurrency: optionalText(r.settlementCurrency),
    customFees: passed.customFees,
  };
}

const prose = (value: unknown) => (text(value).length <= 10_000 ? text(value).trim() || undefined : undefined);
