/*
 * Checks which addresses and items lead to a price request, and what the request then contains.
 * The cases change single fields of a valid German address and of an item that is ready to pack,
 * so a failure points at the changed field.
 */
import { shipmentEstimate, shipmentRoutePreview, validAddress } from '@/features/shipment/rules/estimate';
import { germanAddress, readyItem } from '@/features/shipment/samples';

test.each([
  ['Germany has no states', {}, true],
  ['the United States need one', { countryCode: 'US', province: ' ' }, false],
  ['with a state', { countryCode: 'US', province: 'NY' }, true],
  ['a code in small letters', { countryCode: 'de' }, false],
  ['a deleted address', { status: 'deleted' as const }, false],
  ['no postal code', { postalCode: ' ' }, false],
])('an address: %s', (_, fields, valid) => expect(validAddress(germanAddress(fields))).toBe(valid));

/**
 * Its attributes are out of order and share "B" with the first item, so the result shows both
 * sorting and merging.
 */
const second = readyItem({ id: '2', weightGrams: 800, lengthCm: 25, widthCm: 25, heightCm: 5, attributeCodes: ['B', 'A'] });

// Weights and heights add up, to 2000 g and 15 cm, while length and width take the largest item.
test('the items travel on top of each other', () => {
  expect(shipmentRoutePreview([readyItem({ attributeCodes: ['B'] }), second])).toEqual({
    warehouseId: 'yiwu',
    originWarehouse: '',
    actualWeightGrams: 2000,
    lengthCm: 30,
    widthCm: 25,
    heightCm: 15,
    category: 'general',
    attributeCodes: ['A', 'B'],
    remoteArea: false,
  });
});

// One height of 0 drops all three dimensions. Two different categories become "general".
test('without the size of one item, only the weight counts', () => {
  const request = shipmentRoutePreview([readyItem({ category: 'food' }), { ...second, heightCm: 0 }]);
  expect(request).toMatchObject({ actualWeightGrams: 2000, category: 'general' });
  expect(request).not.toHaveProperty('lengthCm');
});

// The address is valid here, so the items alone cause the refusal. An empty list fails because it
// has no first warehouse.
test.each([
  ['nothing', []],
  ['two warehouses', [readyItem(), readyItem({ id: '2', warehouseId: 'shenzhen' })]],
  ['no warehouse', [readyItem({ warehouseId: undefined })]],
  ['an item that is still being checked', [readyItem({ status: 'qc_pending' })]],
  ['an item without a weight', [readyItem({ weightGrams: 0 })]],
])('%s can’t be priced', (_, items) => expect(shipmentEstimate(items, germanAddress())).toBeUndefined());

test('only the postal code is trimmed', () => {
  const address = germanAddress({ postalCode: ' 10119 ', city: 'Berlin ' });
  expect(shipmentEstimate([readyItem()], address)).toMatchObject({ postalCode: '10119', city: 'Berlin ' });
});
