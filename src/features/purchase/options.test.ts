/*
 * Checks the rules for choosing a variant: the order of the options, sold-out values, and what a
 * new choice does to earlier ones. The products are made with `variant`, whose `sku` joins the
 * attribute values, such as `M-Red`. Selections pass through `choose` first and then
 * `chosenVariant`, as each press builds on the last result.
 */
import type { ProductVariant } from '@/core/contracts/catalog';
import { choose, chosenVariant, isSoldOut, purchaseDimensions, type Selection } from '@/features/purchase/options';

const variant = (attributes: Record<string, string>, more: Partial<ProductVariant> = {}): ProductVariant => ({
  sku: Object.values(attributes).join('-'),
  name: 'Option',
  value: '',
  attributes,
  ...more,
});

/**
 * The red M has no `stockQuantity`, so its stock is unknown.
 */
const shirts = [
  variant({ Size: 'S', Color: 'Red' }, { imageUrl: 'red.jpg', stockQuantity: 0 }),
  variant({ Size: 'M', Color: 'Red' }, { imageUrl: 'red.jpg' }),
  variant({ Size: 'M', Color: 'Blue' }, { imageUrl: 'blue.jpg', stockQuantity: 0 }),
];

test('the option with the most pictures comes first', () => {
  // Red and Blue have a picture each, which makes 2. S and M both find `red.jpg` first, which
  // counts once.
  expect(purchaseDimensions(shirts)).toEqual([
    { name: 'Color', values: ['Red', 'Blue'], pictures: 2 },
    { name: 'Size', values: ['S', 'M'], pictures: 1 },
  ]);
});

test('a value is sold out only if all of its variants are', () => {
  // The only S has a stock of 0. For M the blue one is sold out, but the red one is unknown, and
  // that is enough to keep M available.
  expect([isSoldOut(shirts, 'Size', 'S'), isSoldOut(shirts, 'Size', 'M'), isSoldOut(shirts, 'Color', 'Blue')]).toEqual([
    true,
    false,
    true,
  ]);
});

test('a choice removes earlier ones that can’t be combined with it, and keeps the others', () => {
  const trips = [
    variant({ From: 'A', Class: '1', Seat: 'Window' }),
    variant({ From: 'B', Class: '1', Seat: 'Aisle' }),
    variant({ From: 'B', Class: '2', Seat: 'Window' }),
  ];
  const dimensions = purchaseDimensions(trips);
  const held = new Map([
    ['From', 'A'],
    ['Class', '1'],
    ['Seat', 'Window'],
  ]);
  // Only the second trip has an aisle seat. It leaves from B, so A is dropped, while class 1 fits
  // and stays.
  const chosen = choose(trips, dimensions, held, 'Seat', 'Aisle');
  expect([...chosen]).toEqual([
    ['Class', '1'],
    ['Seat', 'Aisle'],
  ]);
  expect(chosenVariant(trips, dimensions, chosen)).toBeUndefined();
  expect(chosenVariant(trips, dimensions, choose(trips, dimensions, chosen, 'From', 'B'))).toBe(trips[1]);
});

test('ignores a chosen option that the product no longer has', () => {
  const dimensions = purchaseDimensions(shirts);
  // `Cut` isn't among the dimensions, so it stays in the map but no comparison looks at it.
  const old = new Map([['Cut', 'Slim']]);
  const chosen = choose(shirts, dimensions, choose(shirts, dimensions, old, 'Size', 'M'), 'Color', 'Blue');
  expect(chosenVariant(shirts, dimensions, chosen)).toBe(shirts[2]);
});

test('a variant with fewer or other options than the rest doesn’t make the rest impossible to buy', () => {
  // The third lamp has no attributes, so its own `name` and `value` form an option called
  // `Option`.
  const lamps = [variant({ Light: 'Warm', Color: 'Black' }), variant({ Light: 'Neutral' }), { ...variant({}), value: 'SKU-3' }];
  const dimensions = purchaseDimensions(lamps);
  const bought = (...choices: [name: string, value: string][]) => {
    const chosen = choices.reduce<Selection>((now, [name, value]) => choose(lamps, dimensions, now, name, value), new Map());
    return chosenVariant(lamps, dimensions, chosen);
  };
  // Warm alone isn't enough, because the only warm lamp also has a color.
  expect(bought(['Light', 'Warm'])).toBeUndefined();
  expect(bought(['Light', 'Warm'], ['Color', 'Black'])).toBe(lamps[0]);
  // The neutral lamp has no color, so choosing Neutral has to remove Black as well.
  expect(bought(['Light', 'Warm'], ['Color', 'Black'], ['Light', 'Neutral'])).toBe(lamps[1]);
  expect(bought(['Light', 'Warm'], ['Option', 'SKU-3'])).toBe(lamps[2]);
});

test('a second press only takes back what a variant does without', () => {
  const mugs = [variant({ Color: 'Red' }), variant({ Color: 'Red', Size: 'M' })];
  const dimensions = purchaseDimensions(mugs);
  const both = new Map([
    ['Color', 'Red'],
    ['Size', 'M'],
  ]);
  // Without M, Red alone is still a mug. Without Red, M alone is none, so the press on Red below
  // changes nothing.
  expect(chosenVariant(mugs, dimensions, choose(mugs, dimensions, both, 'Size', 'M'))).toBe(mugs[0]);
  expect(choose(mugs, dimensions, both, 'Color', 'Red')).toEqual(both);
});
