import type { CartLine } from '@/core/contracts/cart';
import type { Complete } from '@/core/contracts/complete';
import type { CheckoutAddress, CheckoutLine, ServiceSelection } from '@/core/contracts/checkout';

/** What the customer chose for each line of the cart, by line key. */
export type LineChoices = {
  inspectionServiceIds?: Record<string, string>;
  serviceSelections?: Record<string, ServiceSelection[]>;
  notes?: Record<string, { note: string; mediaIds: string[] }>;
};

type LineName = Pick<CartLine, 'productId' | 'sku'>;

export const checkoutLineKey = ({ productId, sku }: LineName): string => `${productId}:${sku}`;

/** The lines of an order. `currency` is for lines that have none. */
export const checkoutLines = (lines: readonly CartLine[], currency: string, choices: LineChoices): CheckoutLine[] =>
  lines.map((line): Complete<CheckoutLine> => {
    const { note = '', mediaIds = [] } = chosenFor(line, choices.notes) ?? line;
    return {
      productId: line.productId,
      catalogSkuId: line.catalogSkuId,
      sku: line.sku,
      // an order needs one, and some products have none
      title: line.title.trim() ? line.title : line.sku,
      unitPriceMinor: line.unitPriceMinor,
      quantity: line.quantity,
      currency: line.currency ?? currency,
      services: chosenFor(line, choices.serviceSelections),
      note,
      mediaIds,
      inspectionServiceId: chosenFor(line, choices.inspectionServiceIds),
    };
  });

const chosenFor = <T>(line: LineName, choices: Record<string, T> = {}): T | undefined =>
  Object.hasOwn(choices, checkoutLineKey(line)) ? choices[checkoutLineKey(line)] : undefined;

/** The fields that are compared. A new one doesn't compile until it is listed here. */
const namesOf = <T>(fields: Record<keyof T, true>) => Object.keys(fields) as (keyof T)[];

const ADDRESS_FIELDS = namesOf<CheckoutAddress>({
  recipient: true,
  line1: true,
  city: true,
  region: true,
  postalCode: true,
  country: true,
  phone: true,
  email: true,
});
const SERVICE_FIELDS = namesOf<ServiceSelection>({ serviceId: true, quantity: true, instructions: true });
const LINE_FIELDS = namesOf<Omit<CheckoutLine, 'currency' | 'services' | 'mediaIds'>>({
  productId: true,
  catalogSkuId: true,
  sku: true,
  title: true,
  unitPriceMinor: true,
  quantity: true,
  inspectionServiceId: true,
  note: true,
});

export const sameAddress = (a: CheckoutAddress, b: CheckoutAddress): boolean => sameFields(ADDRESS_FIELDS, a, b);

export const sameLines = (a: readonly CheckoutLine[], b: readonly CheckoutLine[]): boolean =>
  sameList(
    a,
    b,
    (one, other) =>
      sameFields(LINE_FIELDS, one, other) &&
      sameList(one.services, other.services, (x, y) => sameFields(SERVICE_FIELDS, x, y)) &&
      sameList(one.mediaIds, other.mediaIds, (x, y) => x === y),
  );

const sameFields = <T extends object>(fields: readonly (keyof T)[], a: T, b: T) => fields.every((field) => a[field] === b[field]);

/** Compares the order too. A missing list and an empty list are different. */
function sameList<T>(a: readonly T[] | undefined, b: readonly T[] | undefined, same: (one: T, other: T) => boolean) {
  if (!a || !b) return a === b;
  return a.length === b.length && a.every((entry, index) => same(entry, b[index] as T));
}
