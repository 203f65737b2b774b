/*
 * Checks that declaration lines follow the alphabetical place of their parcels, and that the first
 * fault is looked for in the order shown.
 */
import { firstFault, inShownOrder, placesOf } from '@/features/shipment/customs/shownLines';
import { readyItem } from '@/features/shipment/samples';

/**
 * Cap sorts before Mug, so parcel 2 gets the first place although it is listed second.
 */
const parcels = [readyItem({ label: 'Mug' }), readyItem({ id: '2', label: 'Cap' })];
const line = (parcelId: string, fields: object = {}) => ({
  parcelId,
  name: 'Thing',
  quantity: 1,
  unitValue: '4,50',
  weightGrams: 100,
  ...fields,
});

test('the lines are in the order of their goods, and the first wrong field comes first', () => {
  const shown = inShownOrder([line('1', { name: ' ' }), line('2'), line('1', { lineId: 'x' })], placesOf(parcels, new Map()));
  expect(shown.map(({ parcelId }) => parcelId)).toEqual(['2', '1', '1']);
  // Parcel 1 also has 2 pieces declared instead of 1, but a field that is wrong by itself goes
  // before the quantity.
  expect(firstFault(shown, parcels)).toEqual({ key: '1', field: 'name' });
});

test.each([
  ['nothing is wrong', [line('1'), line('2')], undefined],
  ['two meanings', [line('1'), line('2', { unitValue: '1,230' })], { key: '2', field: 'unitValue' }],
  ['too many pieces', [line('1', { quantity: 2 }), line('2')], { key: '1', field: 'quantity' }],
  ['a parcel without lines', [line('1')], { key: '2' }],
])('%s', (_, lines, fault) => expect(firstFault(lines, parcels)).toEqual(fault));
