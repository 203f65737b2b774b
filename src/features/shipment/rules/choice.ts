import type { InsuranceRisk, ShipmentPackaging, ShipmentQuote } from '@/core/contracts/shipping';

/** What the customer chose for one route. */
export type ShipmentChoice = {
  /** Empty for the route's standard packing. */
  packagingType: string;
  /** Includes the services that the route requires. */
  serviceCodes: string[];
  /** null: not decided yet. Empty: no insurance. Otherwise the code of an offer of the quote. */
  insuranceCode: string | null;
  insuranceTypes?: InsuranceRisk[];
  /** In the quote's currency, as the customer typed it. */
  insuredValue: string;
  /** A decimal text in the currency of the declaration, or empty. */
  declaredValue: string;
};

export const EMPTY_CHOICE: ShipmentChoice = {
  packagingType: '',
  serviceCodes: [],
  insuranceCode: null,
  insuredValue: '',
  declaredValue: '',
};

/** Sent with every new shipment. The packaging that the customer chose is part of the destination instead. */
export const NO_PACKAGING: ShipmentPackaging = {
  removeOuterPackaging: false,
  waterproofBag: false,
  cornerProtection: false,
  reinforcedBox: false,
};

/** The choices that a route leaves no alternative to. */
export const initialShipmentChoice = ({ packagingTypes = [], services = [] }: ShipmentQuote): ShipmentChoice => ({
  ...EMPTY_CHOICE,
  packagingType: packagingTypes.length === 1 ? packagingTypes[0]! : '',
  serviceCodes: services.filter(({ required }) => required).map(({ code }) => code),
});

/** What the customer chose and typed, also when the current route doesn't offer it. */
export type ShipmentWishes = Pick<ShipmentChoice, 'packagingType' | 'serviceCodes'> & {
  insured?: { value: string; currency?: string };
};

export const NO_WISHES: ShipmentWishes = { packagingType: '', serviceCodes: [] };

/** The wishes after the customer has changed their choice. What only the route requires doesn't become a wish. */
export function changedWishes(
  wishes: ShipmentWishes,
  before: ShipmentChoice,
  { packagingType, serviceCodes, insuredValue }: ShipmentChoice,
  currency: string | undefined,
): ShipmentWishes {
  const removed = before.serviceCodes.filter((code) => !serviceCodes.includes(code));
  const added = serviceCodes.filter((code) => !before.serviceCodes.includes(code));
  return {
    packagingType: packagingType === before.packagingType ? wishes.packagingType : packagingType,
    serviceCodes: [...wishes.serviceCodes.filter((code) => !removed.includes(code)), ...added],
    insured: insuredValue === before.insuredValue ? wishes.insured : { value: insuredValue, currency },
  };
}

/**
 * The choice on a route: what it requires, and those wishes that it offers. Without a route, all wishes count. Another
 * price needs another decision about the insurance.
 */
export function choiceOn(quote: ShipmentQuote | undefined, wishes: ShipmentWishes): ShipmentChoice {
  const { packagingType, serviceCodes, insured } = wishes;
  if (!quote) return { ...EMPTY_CHOICE, packagingType, serviceCodes };
  const base = initialShipmentChoice(quote);
  const offered = serviceCodes.filter((code) => quote.services?.some((service) => service.code === code));
  return {
    ...base,
    packagingType: quote.packagingTypes?.includes(packagingType) ? packagingType : base.packagingType,
    serviceCodes: [...new Set([...base.serviceCodes, ...offered])],
    insuredValue: insured && insured.currency === quote.currency ? insured.value : '',
  };
}
