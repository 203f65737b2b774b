import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import {
  includedServiceSelections,
  type RetailServiceRules,
  retailServiceRules,
  serviceQuantityLimit,
} from '@/core/rules/retailServices';
import { INSTRUCTIONS_MAX_LENGTH } from '@/features/checkout/edits';

type Services = readonly RetailServiceDefinition[];

export const findService = (services: Services, serviceId: string): RetailServiceDefinition | undefined =>
  services.find(({ id }) => id === serviceId);

/** What a customer begins to edit: what is included, then what was chosen, within today's limits. */
export function startingChoices(services: Services, chosen: readonly ServiceSelection[], productQuantity: number): ServiceSelection[] {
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

/** What was changed last stands last; a quantity of 0 takes the service out. */
export function withChoice(choices: readonly ServiceSelection[], changed: ServiceSelection): ServiceSelection[] {
  const others = choices.filter(({ serviceId }) => serviceId !== changed.serviceId);
  return changed.quantity > 0 ? [...others, changed] : others;
}

/** Gone from the catalogue since it was chosen, or sold by quote only. */
export const unavailableChoices = (services: Services, choices: readonly ServiceSelection[]): ServiceSelection[] =>
  choices.filter(({ serviceId }) => findService(services, serviceId)?.requiresQuote !== false);

export const hasPaidServices = (services: Services): boolean =>
  services.some((service) => !service.requiresQuote && !retailServiceRules(service).included);

/** The chosen service that can't be done without the customer's word. */
export const findUntold = (services: Services, choices: readonly ServiceSelection[]): RetailServiceDefinition | undefined =>
  choices
    .filter(({ instructions = '' }) => !instructions.trim())
    .map(({ serviceId }) => findService(services, serviceId))
    .find((service) => service && retailServiceRules(service).instructionsRequired);

/** Orders carry no longer ones, whatever a service allows. */
export const instructionsLimit = ({ instructionsMaxLength }: RetailServiceRules): number =>
  Math.min(instructionsMaxLength, INSTRUCTIONS_MAX_LENGTH);

/** Once or not at all, rather than counted. */
export const isOnce = (service: RetailServiceDefinition, limit: number): boolean =>
  retailServiceRules(service).quantityMode === 'line' || limit === 1;

/** A service as its detail sheet holds it, before it is confirmed. */
export type ServiceDraft = { quantity: number; ticked: boolean; instructions: string };

/** `isTicked`: the customer has just ticked it in the list. */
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

/** What confirming the sheet makes of it; nothing while instructions are missing. */
export function confirmedDraft(service: RetailServiceDefinition, draft: ServiceDraft, limit: number): ServiceSelection | undefined {
  const { instructionsEnabled, instructionsRequired } = retailServiceRules(service);
  const quantity = isOnce(service, limit) ? Number(draft.ticked) : draft.quantity;
  const instructions = draft.instructions.trim();
  if (quantity > 0 && instructionsRequired && !instructions) return undefined;
  return { serviceId: service.id, quantity, ...(instructions && instructionsEnabled && { instructions }) };
}
