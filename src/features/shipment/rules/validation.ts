import type { CustomerAddress } from '@/core/contracts/account';
import type { ShipmentQuote } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { isFilled } from '@/core/rules/values';
import {
  type CustomsDeclaration,
  customsKey,
  isDeclarableValue,
  validCustoms,
} from '@/features/shipment/customs/customsDeclaration';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { shipmentEstimate, validAddress } from '@/features/shipment/rules/estimate';
import { chosenOffer, shipmentInsuredValue } from '@/features/shipment/rules/fees';

/** What is still missing or wrong. */
export type ShipmentFault =
  | 'items'
  | 'address'
  | 'inventory'
  | 'route'
  | 'packaging'
  | 'services'
  | 'taxNumber'
  | 'insurance'
  | 'coverage'
  | 'declaredValue'
  | 'customs';

/** Returns the first thing that keeps the shipment from being created, in the order of the steps. */
export function shipmentValidation(
  items: readonly WarehouseItem[],
  address: CustomerAddress | undefined,
  quote: ShipmentQuote | undefined,
  choice: ShipmentChoice,
  customs: CustomsDeclaration,
): ShipmentFault | undefined {
  if (items.length === 0) return 'items';
  if (!validAddress(address)) return 'address';
  if (!shipmentEstimate(items, address)) return 'inventory';
  if (!quote || !canBeChosen(quote)) return 'route';
  if (quote.packagingTypes?.length && !quote.packagingTypes.includes(choice.packagingType)) return 'packaging';
  if (!hasRightServices(quote, choice)) return 'services';
  if (quote.tax?.requireTaxNo && !isFilled(address.customsCode)) return 'taxNumber';
  if (choice.insuranceCode === null) return 'insurance';
  if (choice.insuranceCode !== '' && !isCovered(quote, choice)) return 'coverage';
  if (!hasRightDeclaredValue(quote, choice)) return 'declaredValue';
  if (!isDeclared(items, quote, customs)) return 'customs';
  return undefined;
}

/** A price can be accepted only if it says in which currency it is, and which version of it was shown. */
export const canBeChosen = ({ currency, channelManaged, quoteVersion }: ShipmentQuote): boolean =>
  Boolean(currency) && !(channelManaged && !quoteVersion);

/** The currency in which the goods are declared on this route. */
export const declarationCurrencyOf = ({ tax, currency = '' }: ShipmentQuote): string => tax?.declarationCurrency ?? currency;

function hasRightServices({ services = [] }: ShipmentQuote, { serviceCodes }: ShipmentChoice): boolean {
  const offered = services.map(({ code }) => code);
  return (
    serviceCodes.every((code) => offered.includes(code)) &&
    services.every(({ required, code }) => !required || serviceCodes.includes(code))
  );
}

function isCovered(quote: ShipmentQuote, choice: ShipmentChoice): boolean {
  const offer = chosenOffer(quote, choice);
  const value = offer ? shipmentInsuredValue(quote, choice, offer) : 0;
  if (!offer || value === 0) return false;
  const { insuranceTypes: chosen } = choice;
  return (
    (offer.currency === undefined || offer.currency === quote.currency) &&
    (offer.maxCoverage === undefined || value <= Number(offer.maxCoverage)) &&
    (chosen ?? []).every((type) => offer.types?.includes(type)) &&
    !(offer.types && chosen?.length === 0)
  );
}

/** The route needs the value of the goods, and the warehouse doesn't know it in this currency: only the customer can declare it. */
export const mustDeclareValue = (quote: ShipmentQuote, choice: ShipmentChoice): boolean =>
  choice.declaredValue === '' && !hasRightDeclaredValue(quote, choice);

function hasRightDeclaredValue({ tax }: ShipmentQuote, { declaredValue }: ShipmentChoice): boolean {
  const least = Number(tax?.declarationMin ?? 0);
  const isTaxed = tax !== undefined && tax.mode !== 'EXEMPT' && (Number(tax.dutyRate ?? 0) > 0 || Number(tax.vatRate ?? 0) > 0);
  if (declaredValue === '' && !(least > 0) && !isTaxed) return true;
  const most = Number(tax?.declarationLimit ?? Infinity);
  return isDeclarableValue(declaredValue) && Number(declaredValue) >= least && Number(declaredValue) <= most;
}

/** Whether the goods are declared completely and in the right currency, and the customer has confirmed exactly this. */
export function isDeclared(items: readonly WarehouseItem[], quote: ShipmentQuote, customs: CustomsDeclaration): boolean {
  if (!validCustoms(items, customs)) return false;
  if (customs.mode === 'SYSTEM') return true;
  return (
    customs.currency === declarationCurrencyOf(quote) &&
    customs.confirmedKey === customsKey(items, customs.currency, customs.items)
  );
}
