/*
 * Runs small variants through the rules for options: how one variant's options are read, how they
 * group into dimensions, and which variant a new choice selects. The helper makes a new object on
 * every call, so options remembered per object don't carry over between cases.
 */
import {
  buildProductVariantDimensions,
  productVariantAttributes,
  productVariantValue,
  selectProductVariant,
} from '@/core/rules/variants';

const variant = (sku: string, attributes?: Record<string, string>, stockQuantity?: number) => ({
  sku,
  name: 'Option',
  value: sku,
  attributes,
  stockQuantity,
});

// An entry with a blank name or value is dropped, but kept text isn't trimmed. With nothing left,
// the variant's own name and value stand in.
test.each([
  [{ Color: 'Red ', ' ': 'x', Size: '  ' }, [['Color', 'Red ']]],
  [{ Size: '  ' }, [['Option', 'a']]],
  [undefined, [['Option', 'a']]],
])('the options of %j are %j', (attributes, options) =>
  expect([...productVariantAttributes(variant('a', attributes))]).toEqual(options),
);

test('an option that the variant doesn’t have has no value', () => {
  // Every plain object inherits `constructor`, so a direct property read would find something
  // here.
  expect(productVariantValue(variant('a', { Color: 'Red' }), 'constructor')).toBeUndefined();
  expect(productVariantValue(undefined, 'Color')).toBeUndefined();
});

test('lists names and values in the order in which they first appear', () =>
  expect(
    buildProductVariantDimensions([
      variant('a', { Color: 'Red', Size: 'S' }),
      variant('b', { Color: 'red', Size: 'S' }),
      variant('c', { Size: 'M', Fit: 'Slim' }),
    ]),
  ).toEqual([
    { name: 'Color', values: ['Red', 'red'] },
    { name: 'Size', values: ['S', 'M'] },
    { name: 'Fit', values: ['Slim'] },
  ]));

// The pair is the stock of blue-s and blue-m. With 5 and 0, only blue-s is available.
test.each([
  ['keeps the size', [undefined, 3], 'red-m', 'Blue', 'blue-m'],
  ['takes another size before a sold-out one', [5, 0], 'red-m', 'Blue', 'blue-s'],
  ['keeps the size when all are sold out', [0, 0], 'red-m', 'Blue', 'blue-m'],
  ['takes the first without a current variant', [5, 5], 'gone', 'Blue', 'blue-s'],
  ['finds nothing for a value nobody has', [5, 5], 'red-m', 'Green', undefined],
])('a new color %s', (_, [small, medium], current, color, chosen) =>
  expect(
    selectProductVariant(
      [
        variant('red-m', { Color: 'Red', Size: 'M' }),
        variant('blue-s', { Color: 'Blue', Size: 'S' }, small),
        variant('blue-m', { Color: 'Blue', Size: 'M' }, medium),
      ],
      current,
      'Color',
      color,
    )?.sku,
  ).toBe(chosen),
);
