import type { CartLine } from '@/core/contracts/cart';
import type { CheckoutAddress, CheckoutLine, ServiceSelection } from '@/core/contracts/checkout';

/** What the customer chose for the lines of the cart, each under its line key. */
export type LineChoices = {
  inspectionServiceIds?: Record<string, string>;
  serviceSelections?: Record<string, ServiceSelection[]>;
  notes?: Record<string, { note: string; mediaIds: string[] }>;
};

export const lineKey = ({ productId, sku }: Pick<CartLine, 'productId' | 'sku'>): string => `${productId}:${sku}`;

/** The entry of a table that is looked up by outside text. */
export const chosenFor = <T>(line: Pick<CartLine, 'productId' | 'sku'>, choices: Record<string, T> = {}): T | undefined =>
  Object.hasOwn(choices, lineKey(line)) ? choices[lineKey(line)] : undefined;

export const checkoutLines = (
  lines: readonly CartLine[],
  inspectionServiceIds: LineChoices['inspectionServiceIds'],
  currency: string,
  serviceSelections: LineChoices['serviceSelections'],
  notes: LineChoices['notes'],
): CheckoutLine[] =>
  lines.map((line) => {
    const inspectionServiceId = chosenFor(line, inspectionServiceIds);
    const services = chosenFor(line, serviceSelections);
    const { note = '', mediaIds = [] } = chosenFor(line, notes) ?? line;
    return {
      productId: line.productId,
      ...(line.catalogSkuId !== undefined && { catalogSkuId: line.catalogSkuId }),
      sku: line.sku,
      title: line.title,
      unitPriceMinor: line.unitPriceMinor,
      quantity: line.quantity,
      currency: line.currency ?? currency,
      ...(services && { services: services.map((service) => ({ ...service })) }),
      note,
      mediaIds: [...mediaIds],
      ...(inspectionServiceId !== undefined && { inspectionServiceId }),
    };
  });

const ADDRESS_FIELDS = ['recipient', 'line1', 'city', 'region', 'postalCode', 'country', 'phone', 'email'] as const;
const LINE_FIELDS = [
  'productId',
  'catalogSkuId',
  'sku',
  'title',
  'unitPriceMinor',
  'quantity',
  'inspectionServiceId',
  'note',
] as const;
const SERVICE_FIELDS = ['serviceId', 'quantity', 'instructions'] as const;

export const sameAddress = (a: CheckoutAddress, b: CheckoutAddress): boolean => sameFields(ADDRESS_FIELDS, a, b);

/** The currency doesn't count: the price already does. */
export const sameLines = (a: readonly CheckoutLine[], b: readonly CheckoutLine[]): boolean =>
  sameList(
    a,
    b,
    (one, other) =>
      sameFields(LINE_FIELDS, one, other) &&
      sameList(one.services, other.services, (x, y) => sameFields(SERVICE_FIELDS, x, y)) &&
      sameList(one.mediaIds, other.mediaIds, (x, y) => x === y),
  );

const sameFields = <T extends object>(fields: readonly (keyof T)[], a: T, b: T) =>
  fields.every((field) => a[field] === b[field]);

/** In the same order; no list at all differs from an empty one. */
function sameList<T>(a: readonly T[] | undefined, b: readonly T[] | undefined, same: (one: T, other: T) => boolean) {
  if (!a || !b) return a === b;
  return a.length === b.length && a.every((entry, index) => same(entry, b[index] as T));
}
