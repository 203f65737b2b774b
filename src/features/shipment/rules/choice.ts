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
  /** A decimal text in the quote's currency, or empty. */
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

/** Another price needs another decision about the insurance. */
export const withoutInsurance = (choice: ShipmentChoice): ShipmentChoice => ({
  ...choice,
  insuranceCode: null,
  insuranceTypes: undefined,
  insuredValue: '',
});
