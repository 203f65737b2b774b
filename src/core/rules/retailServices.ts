/*
 * Turns a service's metadata, a JSON text, into a complete set of rules, and derives from them the
 * quantity limit, the text after the price and the services that come with an order. The rules are
 * read once per service object and then shared, so callers must change neither the service nor its
 * rules. The fee needs no rules, only prices and quantities.
 */
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';

export type RetailServiceRules = {
  included: boolean;
  /** The section of the service picker, such as "packaging". */
  category: string;
  /** "line" means once or not at all. With "units", "photos" and all other modes the customer chooses a quantity. */
  quantityMode: string;
  /**
   * At least 1. An explicit null in the metadata means no limit, while a missing value means 20
   * for photos and no limit otherwise.
   */
  maxQuantity: number;
  /** The service can't be ordered more often than the product. */
  limitToProduct: boolean;
  defaultQuantity: number;
  unitLabel: string;
  instructionsEnabled: boolean;
  /**
   * Held between 1 and 5000.
   */
  instructionsMaxLength: number;
  instructionsRequired: boolean;
  instructions: string;
  notice: string;
  highlight: boolean;
  introduction: string;
  serviceTime: string;
  purchaseNotice: string;
  serviceGuarantee: string;
  instructionsPlaceholder: string;
  effectCaption: string;
  exampleCaption: string;
  /** The name of an illustration in the app. */
  exampleAsset: string;
  effectImageUrl: string;
  effectThumbnailUrl: string;
  exampleImageUrl: string;
  exampleVideoUrl: string;
};

type Service = Pick<RetailServiceDefinition, 'id' | 'code' | 'description' | 'pricingMode' | 'unitPriceMinor' | 'metadataJson'>;

/**
 * Also the upper bound of serviceQuantityLimit, even when the metadata names a larger maximum.
 */
const UNLIMITED = 2147483647;
const UNIT_LABELS = new Map([
  ['photos', 'photo'],
  ['units', 'item'],
]);

/** Reads the rules that the backend sends with a service. Each missing or invalid field gets its default. */
export function retailServiceRules(service: Service): RetailServiceRules {
  // The key is the object itself: a copy is read again, and a service changed in place keeps its
  // old rules.
  const rules = known.get(service) ?? readRules(service);
  known.set(service, rules);
  return rules;
}

/** Pages ask for the same rules for every line, at every redraw. */
const known = new WeakMap<Service, RetailServiceRules>();

function readRules(service: Service): RetailServiceRules {
  const given = parseObject(service.metadataJson);
  const text = (key: string) => (typeof given[key] === 'string' ? given[key] : '');
  // Only real booleans count: the text "true" gives the default.
  const flag = (key: string, otherwise: boolean) => (typeof given[key] === 'boolean' ? given[key] : otherwise);
  const number = (key: string, otherwise: number) => (typeof given[key] === 'number' ? given[key] : otherwise);
  const media = (key: string) => (MEDIA_ADDRESS.test(text(key)) ? text(key) : '');

  // A mode in the metadata wins over pricingMode. Other types are turned into text instead of
  // being dropped, so the number 3 gives the mode "3".
  const quantityMode = textForm(given.quantityMode) ?? (service.pricingMode === 'per_unit' ? 'units' : 'line');
  const mostPhotos = quantityMode === 'photos' ? 20 : UNLIMITED;
  const included = isIncluded(service);
  // An included service asks for no instructions unless its metadata turns them on.
  const instructionsEnabled = flag('instructionsEnabled', !included);
  return {
    included,
    category: textForm(given.category) ?? 'inspection',
    quantityMode,
    maxQuantity: given.maxQuantity === null ? UNLIMITED : Math.max(1, Math.floor(number('maxQuantity', mostPhotos))),
    limitToProduct: flag('limitToProduct', quantityMode === 'units'),
    defaultQuantity: Math.max(0, Math.floor(number('defaultQuantity', 0))),
    unitLabel: text('unitLabel') || (UNIT_LABELS.get(quantityMode) ?? 'flat fee'),
    instructionsEnabled,
    instructionsMaxLength: Math.min(5000, Math.max(1, number('instructionsMaxLength', 150))),
    // without a field for them, nobody could order the service
    instructionsRequired: given.instructionsRequired === true && instructionsEnabled && !included,
    instructions: text('instructions'),
    notice: text('notice'),
    highlight: given.highlight === true,
    introduction: text('introduction') || service.description,
    serviceTime: text('serviceTime'),
    purchaseNotice: text('purchaseNotice'),
    serviceGuarantee: text('serviceGuarantee'),
    instructionsPlaceholder: text('instructionsPlaceholder'),
    effectCaption: text('effectCaption'),
    exampleCaption: text('exampleCaption'),
    exampleAsset: text('exampleAsset'),
    effectImageUrl: media('effectImageUrl'),
    effectThumbnailUrl: media('effectThumbnailUrl'),
    exampleImageUrl: media('exampleImageUrl'),
    exampleVideoUrl: media('exampleVideoUrl'),
  };
}

/** Whether the service belongs to every order. */
export const isIncluded = ({ code, metadataJson }: Pick<Service, 'code' | 'metadataJson'>): boolean =>
  code === 'INSPECTION_BASIC' || parseObject(metadataJson).included === true;

/**
 * A path without a host is accepted only below the media folder, with or without /backend-api.
 * "//host/a.jpg" matches neither form.
 */
const MEDIA_ADDRESS = /^(https?:\/\/|(\/backend-api)?\/public\/retail-service-media\/)/i;

/**
 * Gives an empty object for null, broken JSON and values that aren't plain objects, so callers can
 * read a field without checking first.
 */
export function parseObject(json: string | null | undefined): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(json ?? '{}');
    return typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {};
  } catch {
    return {};
  }
}

/**
 * Undefined lets the caller's ?? pick the default. Objects go through JSON.stringify, because
 * String() gives "[object Object]" or throws when toString is no function.
 */
function textForm(value: unknown): string | undefined {
  if (value === undefined || value === null) return undefined;
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/**
 * The smallest limit wins: a per-unit service without metadata, for a product quantity of 3, gives
 * 3.
 */
export function serviceQuantityLimit(service: Service, productQuantity: number): number {
  const { quantityMode, maxQuantity, limitToProduct } = retailServiceRules(service);
  if (quantityMode === 'line') return 1;
  // Keeps price times quantity an exact integer. A price of 0 needs no such limit, and dividing by
  // it would give Infinity.
  const payable = service.unitPriceMinor > 0 ? Math.floor(Number.MAX_SAFE_INTEGER / service.unitPriceMinor) : UNLIMITED;
  return Math.min(UNLIMITED, payable, maxQuantity, limitToProduct ? productQuantity : UNLIMITED);
}

const CHINESE_UNITS = new Map([
  ['item', '件'],
  ['photo', '张'],
  ['video', '段'],
  ['product line', '商品行'],
]);

/** The text after a price, such as " / item". */
export function serviceUnitLabel(service: Service, chinese = false): string {
  const { unitLabel } = retailServiceRules(service);
  // A "line" service without a label of its own has "flat fee", so nothing follows its price.
  if (unitLabel === 'included' || unitLabel === 'flat fee') return '';
  return ` / ${(chinese && CHINESE_UNITS.get(unitLabel)) || unitLabel}`;
}

/**
 * The quantity is 1 even if the rules name another default.
 */
export const includedServiceSelections = (services: readonly Service[]): ServiceSelection[] =>
  services.filter((service) => retailServiceRules(service).included).map(({ id }) => ({ serviceId: id, quantity: 1 }));

/**
 * Takes the quantities as given: limits aren't applied here, and two selections of the same
 * service both count.
 */
export const selectedServicesFee = (
  services: readonly Pick<Service, 'id' | 'unitPriceMinor'>[],
  selections: readonly ServiceSelection[],
): number =>
  selections.reduce((fee, { serviceId, quantity }) => {
    const service = services.find(({ id }) => id === serviceId);
    return fee + (service?.unitPriceMinor ?? 0) * quantity;
  }, 0);
