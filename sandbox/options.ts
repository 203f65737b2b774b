// The options of a product: every combination, each with its own price and stock.

export type Kind = [name: string, ...values: string[]];

/** Colours that are not on any photograph. */
export const COLORS = new Map([
  ['Black', '#1c1c1c'],
  ['Sage', '#9caf88'],
]);

const COLOR: Kind = ['Color', 'As shown', ...COLORS.keys()];
const AMOUNT: Kind = ['Quantity', '1 piece', '2 pieces'];

/** How much more an option costs than the first one, in percent. */
const SURCHARGES = new Map([
  ['2 pieces', 90],
  ['Sage', 5],
  ['Plus', 30],
  ['100W', 30],
  ['10000mAh', 35],
  ['900ml', 15],
  ['20L', 20],
  ['Large', 25],
]);

/** Adds colours to a product without them. Other products are sold singly or in pairs. */
export const kindsWith = (first: Kind): Kind[] => [
  first,
  ['Size', 'Waist', 'Power', 'Capacity', 'Volume', 'Switch'].includes(first[0]) ? COLOR : AMOUNT,
];

export function optionsOf(kinds: Kind[], priceMinor: number, stockQuantity: number) {
  return combined(kinds).map((attributes, place) => {
    const values = Object.values(attributes);
    const percent = values.reduce((sum, value) => sum + (SURCHARGES.get(value) ?? 0), 100);
    return {
      attributes,
      // the app uses this name for a combination of several choices
      name: 'Option',
      value: Object.entries(attributes)
        .map(([name, value]) => `${name}: ${value}`)
        .join(' · '),
      priceMinor: Math.round((priceMinor * percent) / 100),
      // the fourth option is sometimes sold out
      stockQuantity: place === 3 && stockQuantity % 2 > 0 ? 0 : Math.ceil(stockQuantity / (place + 1)),
      color: values.find((value) => COLORS.has(value)),
    };
  });
}

function combined([kind, ...rest]: Kind[]): Record<string, string>[] {
  if (!kind) return [{}];
  const [name, ...values] = kind;
  return values.flatMap((value) => combined(rest).map((others) => ({ [name]: value, ...others })));
}
