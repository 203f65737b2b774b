// Warehouse services that customers pay for.
import { checkoutServicesIn } from '@/backend/mock/retailCheckout';
import { MOCK_INSPECTION_SERVICES } from '@/backend/mock/seeds/retailServices';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { includedServiceSelections, retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';

import { records, refuseOrder } from './retail';
import { requireWhole } from './rules';
import { nextId } from './state';
import { decimal } from './wire';

type Body = Record<string, unknown>;

/**
 * The price in minor units is taken out, so only its decimal form goes to the app.
 */
export const serviceToWire = ({ unitPriceMinor, ...service }: RetailServiceDefinition) => ({
  ...service,
  type: service.type.toUpperCase(),
  pricingMode: service.pricingMode.toUpperCase(),
  unitPrice: decimal(unitPriceMinor),
});

/** The chosen services of an order line, followed by those that are included. */
export function lineServices(line: Body, orderItemId: string, productQuantity: number, currency: string) {
  const offered = checkoutServicesIn(currency);
  // The inspection has its own field in the line. As one more selection with quantity 1, it takes
  // the same path as the others.
  const inspection = line.inspectionServiceId ? [{ serviceId: line.inspectionServiceId, quantity: 1 }] : [];
  const chosen = [...records(line.services), ...inspection];
  const isChosen = (serviceId: string) => chosen.some((selection) => selection.serviceId === serviceId);
  // An included service that the customer has chosen too would otherwise be bought twice for this
  // line.
  const included = includedServiceSelections(offered).filter(({ serviceId }) => !isChosen(serviceId));
  return [...chosen, ...included].map((selection) => {
    // The offered services depend on the currency, so an id that is offered only in another one is
    // refused, unless it is an inspection.
    const known = [...offered, ...MOCK_INSPECTION_SERVICES].find(({ id }) => id === selection.serviceId);
    return buyService(known ?? refuseOrder('SERVICE_UNAVAILABLE'), selection, orderItemId, productQuantity);
  });
}

export type BoughtService = ReturnType<typeof buyService>['wire'];

/**
 * Checks one selection and fixes its price. A unit price of 250 and a quantity of 3 give a
 * totalMinor of 750. The name, code and price are copied from the definition, so the bought
 * service stands on its own.
 */
export function buyService(service: RetailServiceDefinition, selection: Body, orderItemId: string, productQuantity: number) {
  const quantity = requireWhole(selection, 'quantity');
  const instructions = String(selection.instructions ?? '');
  if (quantity < 1 || quantity > serviceQuantityLimit(service, productQuantity)) refuseOrder('INVALID_SERVICE_QUANTITY');
  // Spaces alone don't count as instructions.
  const isSilent = retailServiceRules(service).instructionsRequired && !instructions.trim();
  if (isSilent) refuseOrder('INVALID_SERVICE_INSTRUCTIONS');
  const totalMinor = service.unitPriceMinor * quantity;
  const wire = {
    id: nextId(),
    orderItemId,
    serviceDefinitionId: service.id,
    serviceCode: service.code,
    serviceType: service.type.toUpperCase(),
    serviceName: service.name,
    pricingMode: service.pricingMode.toUpperCase(),
    unitPrice: decimal(service.unitPriceMinor),
    chargedQuantity: quantity,
    totalPrice: decimal(totalMinor),
    currency: service.currency,
    refundable: service.refundable,
    metadataJson: JSON.stringify({ ...JSON.parse(service.metadataJson ?? '{}'), instructions }),
  };
  // The total is returned in minor units too, so that a caller can add up totals without parsing
  // decimals.
  return { wire, totalMinor };
}
