import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import {
  includedServiceSelections,
  type RetailServiceRules,
  retailServiceRules,
  serviceQuantityLimit,
} from '@/core/rules/retailServices';
import { INSTRUCTIONS_MAX_LENGTH } from '@/core/state/checkoutEdits';

type Services = readonly RetailServiceDefinition[];

export const findService = (services: Services, serviceId: string): RetailServiceDefinition | undefined =>
  services.find(({ id }) => id === serviceId);

/** The choices to start with: the included services, then the chosen ones within the current limits. */
export function startingChoices(
  services: Services,
  chosen: readonly ServiceSelection[],
  productQuantity: number,
): ServiceSelection[] {
  const included = includedServiceSelections(services);
  const others = chosen.filter(({ serviceId }) => !included.some((service) => service.serviceId === serviceId));
  return [
    ...included,
    ...others.map((selection) => {
      const service = findService(services, selection.serviceId);
      const limit = service ? serviceQuantityLimit(service, productQuantity) : selection.quantity;
      return { ...selection, quantity: Math.min(selection.quantity, limit) };
    }),
  ];
}

/** Moves the changed service to the end. A quantity of 0 removes it. */
export function withChoice(choices: readonly ServiceSelection[], changed: ServiceSelection): ServiceSelection[] {
  const others = choices.filter(({ serviceId }) => serviceId !== changed.serviceId);
  return changed.quantity > 0 ? [...others, changed] : others;
}

/** Chosen services that were removed from the catalogue, or that need a quote now. */
export const unavailableChoices = (services: Services, choices: readonly ServiceSelection[]): ServiceSelection[] =>
  choices.filter(({ serviceId }) => findService(services, serviceId)?.requiresQuote !== false);

export const hasPaidServices = (services: Services): boolean =>
  services.some((service) => !service.requiresQuote && !retailServiceRules(service).included);

/** The first chosen service without its required instructions. */
export const findWithoutInstructions = (
  services: Services,
  choices: readonly ServiceSelection[],
): RetailServiceDefinition | undefined =>
  choices
    .filter(({ instructions = '' }) => !instructions.trim())
    .map(({ serviceId }) => findService(services, serviceId))
    .find((service) => service && retailServiceRules(service).instructionsRequired);

/** An order accepts at most 150 characters, even if the service allows more. */
export const instructionsLimit = ({ instructionsMaxLength }: RetailServiceRules): number =>
  Math.min(instructionsMaxLength, INSTRUCTIONS_MAX_LENGTH);

/** The service can only be bought once, so it has a checkbox and no stepper. */
export const isOnce = (service: RetailServiceDefinition, limit: number): boolean =>
  retailServiceRules(service).quantityMode === 'line' || limit === 1;

/** The input of the detail sheet. */
export type ServiceDraft = { quantity: number; ticked: boolean; instructions: string };

/** `isTicked`: the customer opened the sheet with the checkbox. */
export function draftOf(
  service: RetailServiceDefinition,
  chosen: ServiceSelection | undefined,
  productQuantity: number,
  isTicked: boolean,
): ServiceDraft {
  const { quantityMode, defaultQuantity, included } = retailServiceRules(service);
  const proposed =
    quantityMode === 'line' || isTicked ? 1 : Math.min(defaultQuantity, serviceQuantityLimit(service, productQuantity));
  return {
    quantity: chosen?.quantity ?? proposed,
    ticked: included || isTicked || chosen !== undefined || defaultQuantity > 0,
    instructions: chosen?.instructions ?? '',
  };
}

/** The choice that "Confirm" makes, or undefined when required instructions are missing. */
export function confirmedDraft(
  service: RetailServiceDefinition,
  draft: ServiceDraft,
  limit: number,
): ServiceSelection | undefined {
  const { instructionsEnabled, instructionsRequired } = retailServiceRules(service);
  const quantity = isOnce(service, limit) ? Number(draft.ticked) : draft.quantity;
  const instructions = draft.instructions.trim();
  if (quantity > 0 && instructionsRequired && !instructions) return undefined;
  return { serviceId: service.id, quantity, ...(instructions && instructionsEnabled && { instructions }) };
}
