import type {
  CustomFeeRule,
  PublishedNumber,
  ShipmentCustomFee,
  ShipmentInsuranceOffer,
  ShipmentQuote,
  ShipmentTaxTerms,
} from '@/core/contracts/shipping';
import { decimalFromInput } from '@/core/rules/amountInput';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';

/** In hundredths of the quote's currency. */
export type ShipmentFees = {
  freight: number;
  services: number;
  /** Only a quote that the backend has stored knows it. */
  storage?: number;
  insurance: number;
  tax: number;
  total: number;
};

/** What the route itself costs: without discount, packaging, services, storage, insurance and taxes. */
export const shipmentFreightMinor = (quote: ShipmentQuote): number =>
  freightOf(quote) - quote.packagingMinor + quote.discountMinor;

/** The price with what the customer chose. The totals in the quote are for the choices that the backend has stored. */
export function shipmentFees(quote: ShipmentQuote, choice: ShipmentChoice): ShipmentFees {
  const round = roundingOf(quote);
  const freight = freightOf(quote);
  const services = (quote.services ?? [])
    .filter(({ required, code }) => required || choice.serviceCodes.includes(code))
    .reduce((total, { priceMinor }) => total + priceMinor, 0);
  const offer = chosenOffer(quote, choice);
  const premium = offer && shipmentInsuredValue(quote, choice, offer) * 100 * numberOf(offer.rate);
  const insurance = premium === undefined ? 0 : round(Math.max(premium, offer?.minPremiumMinor ?? 0));
  const tax = taxOf(quote, choice, round);
  const storage = quote.storageTotalMinor;
  const total = round(freight + services + insurance + tax + (storage ?? 0));
  return { freight, services, ...(storage !== undefined && { storage }), insurance, tax, total };
}

export const chosenOffer = ({ insurance = [] }: ShipmentQuote, { insuranceCode }: ShipmentChoice) =>
  insurance.find(({ code }) => code === insuranceCode);

/** In major units of the quote's currency. 0 if the customer hasn't entered a usable value. */
export function shipmentInsuredValue(quote: ShipmentQuote, choice: ShipmentChoice, offer: ShipmentInsuranceOffer): number {
  const value = offer.declarationBased ? declaredInQuoteCurrency(quote, choice) : numberOf(decimalFromInput(choice.insuredValue));
  return Number.isFinite(value) && value > 0 ? value : 0;
}

function declaredInQuoteCurrency({ currency, tax = NO_TAX }: ShipmentQuote, { declaredValue }: ShipmentChoice): number {
  const declared = numberOf(declaredValue);
  const from = tax.declarationCurrency ?? currency;
  if (tax.settlementRate === undefined) return from === currency ? declared : declared * numberOf(tax.fxRate);
  const yuan = declared * yuanRate(tax, from);
  return Math.round(yuan * numberOf(tax.settlementRate) * 100) / 100;
}

export function shipmentCustomFees(quote: ShipmentQuote, choice: ShipmentChoice): ShipmentCustomFee[] {
  const { tax = NO_TAX } = quote;
  const settlement = numberOf(tax.settlementRate, 1);
  const bases = new Map([
    ['DECLARED_VALUE', numberOf(choice.declaredValue) * yuanRate(tax)],
    ['PUBLISHED_FREIGHT', (quote.settlementFreightMinor ?? shipmentFreightMinor(quote)) / 100 / settlement],
  ]);
  const feeOf = ({ code, name, basis, value, currency, fxRate }: CustomFeeRule) => {
    const rate = currency === 'CNY' ? 1 : numberOf(fxRate);
    const amount = (bases.get(basis) ?? 1) * numberOf(value) * rate * settlement;
    return {
      code,
      name,
      currency: tax.settlementCurrency ?? 'CNY',
      amountMinor: Math.round((amount + Number.EPSILON) * 100),
    };
  };
  return (tax.customFees ?? []).map(feeOf);
}

/** Duty, VAT and fees at customs. The fees are due even where the goods are exempt. */
function taxOf(quote: ShipmentQuote, choice: ShipmentChoice, round: (minor: number) => number): number {
  const { tax = NO_TAX } = quote;
  const settlement = numberOf(tax.settlementRate, 1);
  const rate = tax.settlementRate === undefined ? 1 : yuanRate(tax);
  const base = numberOf(choice.declaredValue) * rate * settlement;
  const share = (part?: PublishedNumber) => (tax.mode === 'EXEMPT' ? 0 : round(base * 100 * numberOf(part)));
  const clearance = Math.round(numberOf(tax.clearanceFeeMinor) * settlement);
  const custom = shipmentCustomFees(quote, choice).reduce((total, { amountMinor }) => total + amountMinor, 0);
  return share(tax.dutyRate) + share(tax.vatRate) + clearance + custom;
}

/** How many yuan one unit of the declaration's currency is worth. 0 if the backend gave no rate. */
function yuanRate({ declarationCurrency, fxRate, settlementRate }: ShipmentTaxTerms, currency = declarationCurrency): number {
  if (currency === 'CNY') return 1;
  if (fxRate !== undefined) return numberOf(fxRate);
  return settlementRate === undefined ? 0 : 1 / numberOf(settlementRate);
}

const freightOf = (quote: ShipmentQuote) =>
  quote.payableMinor -
  (quote.serviceTotalMinor ?? 0) -
  (quote.storageTotalMinor ?? 0) -
  (quote.insuranceTotalMinor ?? 0) -
  (quote.taxTotalMinor ?? 0);

/** Some carriers calculate with parts of a cent. */
function roundingOf({ channelDetails }: ShipmentQuote) {
  const steps = 10 ** ((channelDetails?.moneyScale ?? 2) - 2);
  return (minor: number) => Math.round((minor + Number.EPSILON) * steps) / steps;
}

/** An empty text is 0. */
const numberOf = (value: PublishedNumber | null | undefined, missing = 0) => (value == null ? missing : Number(value));

const NO_TAX: ShipmentTaxTerms = { requireTaxNo: false };
