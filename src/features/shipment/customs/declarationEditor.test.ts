import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import {
  addLine,
  changeLine,
  declarationToSave,
  type Editor,
  MOST_LINES,
  openEditor,
  removeLine,
} from '@/features/shipment/customs/declarationEditor';
import { readyItem } from '@/features/shipment/samples';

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
  expect(linesIn(addLine(split, parcel(), '1-line-1'))[2]).toMatchObject({ lineId: '1-line-2', quantity: 0 });
  const full = { ...split, declaration: { ...split.declaration, items: Array(MOST_LINES).fill(linesIn(split)[0]) } };
  expect(addLine(full, parcel(), '1')).toBe(full);
});

test.each([
  [{ quantity: '3.5' }, { quantity: 0, weightGrams: 0 }],
  [{ quantity: '2' }, { quantity: 2, weightGrams: 400 }],
  [{ unitWeight: 'heavy' }, { weightGrams: 0 }],
  [{ name: 'Cup' }, { name: 'Cup', weightGrams: 600 }],
])('typing %j', (change, line) => {
  const changed = changeLine({ ...open(), declaration: { ...open().declaration, confirmedKey: 'k' } }, '1', change);
  expect(linesIn(changed)).toMatchObject([line]);
  expect(changed.declaration.confirmedKey).toBeUndefined();
});

test('a saved declaration comes back, and shows what has changed since', () => {
  const typed = changeLine(addLine(open(), parcel(), '1'), '1', { unitWeight: '150.50' });
  const saved = declarationToSave(typed, [parcel()]);
  expect(linesIn(open(saved))).toEqual(saved.items);
  expect(open(saved).unitWeights.get('1')).toBe('150.50');
  expect(linesIn(open(saved, { received: 5 }))).toMatchObject([{ quantity: 5, weightGrams: 600 }]);
  expect(linesIn(open(saved, { currency: 'EUR' }))).toMatchObject([{ unitValue: '' }, { unitValue: '' }]);
  const emptied = declarationToSave(removeLine(removeLine(typed, '1'), '1-line-1'), [parcel()]);
  expect(linesIn(open(emptied))).toEqual([]);
});
