import type { ProductVariant } from '@/core/contracts/catalog';

type Variant = Pick<ProductVariant, 'sku' | 'name' | 'value' | 'attributes' | 'stockQuantity'>;
export type VariantDimension = { name: string; values: string[] };

/** The variant's options, such as Color → Red. A variant without options is identified by its own name. */
export function productVariantAttributes(variant: Variant): ReadonlyMap<string, string> {
  const known = read.get(variant);
  if (known) return known;
  const { attributes = {}, name, value } = variant;
  const options = Object.entries(attributes).filter((option) => option.every((text) => text.trim()));
  const result = new Map(options.length > 0 ? options : [[name, value]]);
  read.set(variant, result);
  return result;
}

/** Products can have hundreds of variants, and a screen asks for the options of each one many times. */
const read = new WeakMap<Variant, ReadonlyMap<string, string>>();

export const productVariantValue = (variant: Variant | undefined, name: string): string | undefined =>
  variant && productVariantAttributes(variant).get(name);

export function buildProductVariantDimensions(variants: readonly Variant[]): VariantDimension[] {
  const dimensions = new Map<string, Set<string>>();
  for (const variant of variants) {
    for (const [name, value] of productVariantAttributes(variant)) {
      dimensions.set(name, (dimensions.get(name) ?? new Set()).add(value));
    }
  }
  return Array.from(dimensions, ([name, values]) => ({ name, values: [...values] }));
}

/** Finds a variant with the new value. It prefers variants in stock, then those that keep most of the other choices. */
export function selectProductVariant<V extends Variant>(
  variants: readonly V[],
  currentSku: string,
  changedName: string,
  chosenValue: string,
): V | undefined {
  const candidates = variants.filter((variant) => productVariantValue(variant, changedName) === chosenValue);
  const available = candidates.filter(({ stockQuantity }) => stockQuantity === undefined || stockQuantity > 0);
  const preferred = available.length > 0 ? available : candidates;

  const current = variants.find(({ sku }) => sku === currentSku);
  const kept = (variant: V) =>
    [...productVariantAttributes(variant)].filter(
      ([name, value]) => name !== changedName && productVariantValue(current, name) === value,
    ).length;
  const most = Math.max(...preferred.map(kept));
  return preferred.find((variant) => kept(variant) === most);
}
