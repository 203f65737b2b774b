import type { ProductVariant } from '@/core/contracts/catalog';
import { buildProductVariantDimensions, productVariantValue, type VariantDimension } from '@/core/rules/variants';

/** The chosen values, by the name of the option. */
export type Selection = ReadonlyMap<string, string>;

/** An option of the product, and how many different pictures its values have. */
export type PurchaseDimension = VariantDimension & { pictures: number };

/** The option with the most pictures comes first, because people choose it by its look. */
export function purchaseDimensions(variants: readonly ProductVariant[]): PurchaseDimension[] {
  return buildProductVariantDimensions(variants)
    .map(({ name, values }) => {
      const pictures = new Set(values.map((value) => optionPicture(variants, name, value)).filter(Boolean));
      return { name, values, pictures: pictures.size };
    })
    .sort((a, b) => b.pictures - a.pictures);
}

export const optionPicture = (variants: readonly ProductVariant[], name: string, value: string): string | undefined =>
  variants.find((variant) => variant.imageUrl && productVariantValue(variant, name) === value)?.imageUrl;

/** An unknown stock doesn't count as sold out. */
export const isSoldOut = (variants: readonly ProductVariant[], name: string, value: string): boolean =>
  variants.filter((variant) => productVariantValue(variant, name) === value).every(({ stockQuantity }) => stockQuantity === 0);

/**
 * Adds a choice. Earlier choices that can't be combined with it are removed. A second press takes the choice back when a
 * variant does without it: otherwise "Red" couldn't be chosen any more after "Red, M".
 */
export function choose(
  variants: readonly ProductVariant[],
  dimensions: readonly PurchaseDimension[],
  selection: Selection,
  name: string,
  value: string,
): Selection {
  const without = new Map([...selection].filter(([other]) => other !== name));
  if (selection.get(name) === value && chosenVariant(variants, dimensions, without)) return without;
  const chosen = new Map(selection).set(name, value);
  const fits = (variant: ProductVariant) =>
    dimensions.every((option) => !chosen.has(option.name) || isChosen(chosen, variant, option.name));
  for (const option of dimensions) {
    if (option.name !== name && !variants.some(fits)) chosen.delete(option.name);
  }
  return chosen;
}

/**
 * The chosen variant, when each of its options has its value. Other variants can have more options, or others. A product with
 * a single variant needs no choice.
 */
export function chosenVariant(
  variants: readonly ProductVariant[],
  dimensions: readonly PurchaseDimension[],
  selection: Selection,
): ProductVariant | undefined {
  if (variants.length === 1) return variants[0];
  return variants.find((variant) => dimensions.every(({ name }) => isChosen(selection, variant, name)));
}

const isChosen = (selection: Selection, variant: ProductVariant, name: string) =>
  productVariantValue(variant, name) === selection.get(name);
