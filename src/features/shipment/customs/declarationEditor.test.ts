/*
 * Checks how customs lines are opened, typed into, split, removed and saved. The tests pass plain
 * values along: openEditor builds an editor from a saved declaration and the selected parcels, the
 * line functions return the next editor, and declarationToSave gives the value that a later
 * opening starts from. Feeding that value back into openEditor is how the last tests act out a
 * second visit with another currency, quantity or selection.
 */
import type { WarehouseItem } from '@/core/contracts/warehouse';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import {
  addLine,
  changeLine,
  declarationToSave,
  type Editor,
  MOST_LINES,
  openEditor,
  plainLines,
  removeLine,
} from '@/features/shipment/customs/declarationEditor';
import { readyItem } from '@/features/shipment/samples';

/**
 * The weight stays 600 g whatever quantity was received, so 3 pieces weigh 200 g each, and an
 * opening with 5 pieces still expects 600 g in total.
 */
const parcel = (receivedQuantity = 3) => readyItem({ weightGrams: 600, qc: { ...readyItem().qc, receivedQuantity } });
const details = new Map([['1', { title: 'Mug', spec: 'Blue', unitValueMinor: 450, currency: 'USD' }]]);
const nothing: CustomsDeclaration = { mode: 'SELF', currency: '', items: [] };

const open = (value = nothing, { currency = 'USD', received = 3, readOnly = false } = {}) =>
  openEditor({ value, parcels: [parcel(received)], currency, details, readOnly });
const linesIn = ({ declaration }: Editor) => declaration.items;

test('a new declaration starts with what was bought', () => {
  const editor = open();
  expect(linesIn(editor)).toEqual([
    { parcelId: '1', name: 'Mug · Blue', quantity: 3, unitValue: '4.50', weightGrams: 600, originCountry: 'CN' },
  ]);
  expect(editor.unitWeights.get('1')).toBe('200');
});

test('adding splits one piece off, until only the rest is left', () => {
  const split = addLine(open(), parcel(), '1');
  expect(linesIn(split)).toMatchObject([
    { quantity: 2, weightGrams: 400 },
    { lineId: '1-line-1', quantity: 1, weightGrams: 200, unitValue: '4.50' },
  ]);
  // The line above has a single piece, so nothing is split off: 3 received minus the 2 + 1
  // declared leaves 0.
  expect(linesIn(addLine(split, parcel(), '1-line-1'))[2]).toMatchObject({ lineId: '1-line-2', quantity: 0 });
  const full = { ...split, declaration: { ...split.declaration, items: Array(MOST_LINES).fill(linesIn(split)[0]) } };
  expect(addLine(full, parcel(), '1')).toBe(full);
});

test.each([
  [{ quantity: '3.5' }, { quantity: 0, weightGrams: 0 }],
  [{ quantity: '2' }, { quantity: 2, weightGrams: 400 }],
  [{ unitWeight: 'heavy' }, { weightGrams: 0 }],
  [{ unitWeight: '12,5', quantity: '2' }, { weightGrams: 25 }],
  [{ name: 'Cup' }, { name: 'Cup', weightGrams: 600 }],
])('typing %j', (change, line) => {
  // A confirmation is planted first, because even a change that only touches the name has to drop
  // it.
  const changed = changeLine({ ...open(), declaration: { ...open().declaration, confirmedKey: 'k' } }, '1', change);
  expect(linesIn(changed)).toMatchObject([line]);
  expect(changed.declaration.confirmedKey).toBeUndefined();
});

test('a weight that can’t be divided evenly stays the same', () => {
  const light = { ...parcel(), weightGrams: 100 };
  const editor = openEditor({ value: nothing, parcels: [light], currency: 'USD', details, readOnly: false });
  expect(editor.unitWeights.get('1')).toBe('33.333333');
  // Clearing the quantity makes the line weigh 0 but keeps the text 33.333333. Typing 3 again
  // gives 99.999999 g, which is within 0.000003 of 100 and so becomes 100.
  const typedAgain = changeLine(changeLine(editor, '1', { quantity: '' }), '1', { quantity: '3' });
  expect(linesIn(typedAgain)).toMatchObject([{ quantity: 3, weightGrams: 100 }]);
});

test('nothing typed is lost with another currency, or when a parcel is taken out for a moment', () => {
  const [one, two] = [parcel(), { ...parcel(), id: '2' }];
  const edit = (value: CustomsDeclaration, parcels: WarehouseItem[], currency: string, unitValue: string) => {
    const editor = openEditor({ value, parcels, currency, details, readOnly: false });
    return declarationToSave(changeLine(editor, '1', { unitValue }), parcels);
  };
  const both = openEditor({ value: nothing, parcels: [one, two], currency: 'USD', details, readOnly: false });
  const inDollars = declarationToSave(changeLine(both, '2', { unitValue: '7,50' }), [one, two]);
  const inYuan = edit(inDollars, [one], 'CNY', '30');
  const again = openEditor({ value: inYuan, parcels: [one, two], currency: 'USD', details, readOnly: false });
  expect(linesIn(again)).toMatchObject([{ unitValue: '4.50' }, { parcelId: '2', unitValue: '7,50' }]);
  expect(plainLines(linesIn(again))[1]?.unitValue).toBe('7.50');
  expect(linesIn(open(edit(inYuan, [one], 'USD', '5'), { currency: 'CNY' }))).toMatchObject([{ unitValue: '30' }]);
});

test('a saved declaration comes back, and shows what has changed since', () => {
  const typed = changeLine(addLine(open(), parcel(), '1'), '1', { unitWeight: '150.50' });
  const saved = declarationToSave(typed, [parcel()]);
  expect(linesIn(open(saved))).toEqual(saved.items);
  // 150.50 g for 2 pieces is stored as 301 g. Dividing that again would show 150.5, so the typed
  // text has to be saved too.
  expect(open(saved).unitWeights.get('1')).toBe('150.50');
  // 5 received against 3 at the time of saving folds both lines into one, with the quantity and
  // weight of the whole parcel.
  expect(linesIn(open(saved, { received: 5 }))).toMatchObject([{ quantity: 5, weightGrams: 600 }]);
  expect(linesIn(open(saved, { currency: 'EUR' }))).toMatchObject([{ unitValue: '' }, { unitValue: '' }]);
  const withoutOrigin = declarationToSave(changeLine(open(), '1', { originCountry: '' }), [parcel()]);
  expect(linesIn(open(withoutOrigin))).toMatchObject([{ originCountry: '' }]);
  const emptied = declarationToSave(removeLine(removeLine(typed, '1'), '1-line-1'), [parcel()]);
  // The recorded quantity tells a parcel whose lines were all removed from one that was never
  // declared, which would get a new line.
  expect(linesIn(open(emptied))).toEqual([]);
});
