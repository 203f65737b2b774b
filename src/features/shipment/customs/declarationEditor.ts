import type { WarehouseItem } from '@/core/contracts/warehouse';
import { decimalOf } from '@/core/rules/money';
import { type CustomsDeclaration, type CustomsDeclarationLine, lineKeyOf } from '@/features/shipment/customs/customsDeclaration';

export const MOST_LINES = 100;

/** What a parcel that stands for one purchase contains. */
export type ItemDetail = { title: string; spec?: string; unitValueMinor: number; currency: string };
export type ItemDetails = ReadonlyMap<string, ItemDetail>;

/** A declaration while the customer edits it. `unitWeights` has the text in the weight field of each line. */
export type Editor = { declaration: CustomsDeclaration; unitWeights: ReadonlyMap<string, string> };

type Opening = {
  value: CustomsDeclaration;
  parcels: readonly WarehouseItem[];
  /** The currency of the chosen route. */
  currency: string;
  details: ItemDetails;
  readOnly: boolean;
};

export function openEditor({ value, parcels, currency, details, readOnly }: Opening): Editor {
  if (readOnly) {
    const items = value.items.map((line, index) => ({ ...line, lineId: `captured-${index}` }));
    return { declaration: { ...value, items }, unitWeights: weightTexts(items) };
  }
  const working = currency || value.currency;
  const items = parcels.flatMap((parcel) => linesOf(parcel, value, working, details));
  return { declaration: { ...value, currency: working, items }, unitWeights: knownWeights(value, items, parcels) };
}

function linesOf(parcel: WarehouseItem, value: CustomsDeclaration, currency: string, details: ItemDetails) {
  const lines = value.items.filter(({ parcelId }) => parcelId === parcel.id);
  const { receivedQuantity: received } = parcel.qc;
  const savedQuantity = quantityAtSave(value, parcel.id);
  const isChanged =
    savedQuantity === undefined ? lines.length === 1 && lines[0]?.quantity !== received : savedQuantity !== received;
  // the customer has removed all of them
  if (lines.length === 0 && savedQuantity !== undefined) return [];
  if (lines.length === 0) return [newLine(parcel, currency, details.get(parcel.id))];
  const kept = isChanged ? [{ ...lines[0]!, quantity: received, weightGrams: parcel.weightGrams }] : lines;
  return kept.map((line) => ({
    ...line,
    originCountry: line.originCountry || 'CN',
    // an amount in another currency would be wrong
    unitValue: value.currency === currency ? line.unitValue : '',
  }));
}

const newLine = (parcel: WarehouseItem, currency: string, detail?: ItemDetail): CustomsDeclarationLine => ({
  parcelId: parcel.id,
  name: [detail?.title || parcel.label, detail?.spec].filter(Boolean).join(' · ').slice(0, 200),
  quantity: parcel.qc.receivedQuantity,
  unitValue: priceIn(currency, detail),
  weightGrams: parcel.weightGrams,
  originCountry: 'CN',
});

const priceIn = (currency: string, detail?: ItemDetail) =>
  detail && detail.currency === currency && detail.unitValueMinor > 0 ? decimalOf(detail.unitValueMinor) : '';

const quantityAtSave = ({ inventoryQuantities = {} }: CustomsDeclaration, parcelId: string) =>
  Object.hasOwn(inventoryQuantities, parcelId) ? inventoryQuantities[parcelId] : undefined;

const weightTexts = (lines: readonly CustomsDeclarationLine[]) =>
  new Map(lines.map((line) => [lineKeyOf(line), unitWeightOf(line)]));

const unitWeightOf = ({ weightGrams, quantity }: Pick<CustomsDeclarationLine, 'weightGrams' | 'quantity'>) =>
  weightGrams > 0 && quantity > 0 ? String(weightGrams / quantity) : '';

/** The texts that the customer typed, for lines that are still the same. */
function knownWeights(value: CustomsDeclaration, lines: CustomsDeclarationLine[], parcels: readonly WarehouseItem[]) {
  const typed = new Map(Object.entries(value.unitWeights ?? {}));
  const received = new Map(parcels.map(({ id, qc }) => [id, qc.receivedQuantity]));
  const isSame = (line: CustomsDeclarationLine) => {
    const saved = quantityAtSave(value, line.parcelId);
    const before = value.items.find((each) => lineKeyOf(each) === lineKeyOf(line));
    return (saved === undefined || saved === received.get(line.parcelId)) && before?.quantity === line.quantity;
  };
  const derived = weightTexts(lines);
  return new Map(
    lines.map((line) => {
      const key = lineKeyOf(line);
      return [key, (isSame(line) ? typed.get(key) : undefined) ?? derived.get(key) ?? ''];
    }),
  );
}

/** Every change needs a new confirmation. */
const withLines = (editor: Editor, items: CustomsDeclarationLine[], unitWeights = editor.unitWeights): Editor => ({
  declaration: { ...editor.declaration, items, confirmedKey: undefined },
  unitWeights,
});

type Change = Partial<Pick<CustomsDeclarationLine, 'name' | 'unitValue' | 'originCountry'>> & {
  quantity?: string;
  unitWeight?: string;
};

/** Takes the texts as they were typed. A quantity that isn't a whole number counts as 0. */
export function changeLine(editor: Editor, key: string, { quantity, unitWeight, ...texts }: Change): Editor {
  const weight = unitWeight ?? editor.unitWeights.get(key) ?? '';
  const items = editor.declaration.items.map((line) => {
    if (lineKeyOf(line) !== key) return line;
    const pieces = quantity === undefined ? line.quantity : /^\d+$/.test(quantity) ? Number(quantity) : 0;
    const isWeighed = quantity !== undefined || unitWeight !== undefined;
    return { ...line, ...texts, quantity: pieces, weightGrams: isWeighed ? lineWeight(weight, pieces) : line.weightGrams };
  });
  return withLines(editor, items, new Map(editor.unitWeights).set(key, weight));
}

function lineWeight(unitWeight: string, quantity: number): number {
  const weight = Number(unitWeight) * quantity;
  return Number.isFinite(weight) ? Math.max(0, weight) : 0;
}

export const removeLine = (editor: Editor, key: string): Editor =>
  withLines(
    editor,
    editor.declaration.items.filter((line) => lineKeyOf(line) !== key),
  );

/** Splits one piece off the line above. A line with a single piece gets a sibling with what is still undeclared. */
export function addLine(editor: Editor, parcel: WarehouseItem, aboveKey?: string, detail?: ItemDetail): Editor {
  const { items, currency } = editor.declaration;
  const above = items.find((line) => lineKeyOf(line) === aboveKey);
  if (items.length >= MOST_LINES) return editor;
  const isSplit = above !== undefined && above.quantity > 1;
  const quantity = isSplit ? 1 : Math.max(0, parcel.qc.receivedQuantity - declaredQuantity(items, parcel.id));
  const weight = above
    ? (editor.unitWeights.get(lineKeyOf(above)) ?? '')
    : unitWeightOf({ weightGrams: parcel.weightGrams, quantity: parcel.qc.receivedQuantity });
  const added = {
    lineId: freeLineId(items, parcel.id),
    parcelId: parcel.id,
    name: above?.name ?? (detail?.title || parcel.label).slice(0, 200),
    quantity,
    unitValue: above?.unitValue ?? priceIn(currency, detail),
    weightGrams: lineWeight(weight, quantity),
    originCountry: above?.originCountry ?? 'CN',
  };
  const others = items.map((line) => {
    if (!isSplit || line !== above) return line;
    return { ...line, quantity: line.quantity - 1, weightGrams: lineWeight(weight, line.quantity - 1) };
  });
  return withLines(editor, [...others, added], new Map(editor.unitWeights).set(added.lineId, weight));
}

export const declaredQuantity = (lines: readonly CustomsDeclarationLine[], parcelId: string): number =>
  lines.reduce((sum, line) => sum + (line.parcelId === parcelId ? line.quantity : 0), 0);

function freeLineId(lines: readonly CustomsDeclarationLine[], parcelId: string): string {
  const taken = new Set(lines.map(lineKeyOf));
  let number = 1;
  while (taken.has(`${parcelId}-line-${number}`)) number++;
  return `${parcelId}-line-${number}`;
}

/** What is saved: with the typed weights and the quantities, so that the next checkout sees what has changed. */
export function declarationToSave({ declaration, unitWeights }: Editor, parcels: readonly WarehouseItem[]): CustomsDeclaration {
  const keys = declaration.items.map(lineKeyOf);
  return {
    ...declaration,
    unitWeights: Object.fromEntries(keys.map((key) => [key, unitWeights.get(key) ?? ''])),
    inventoryQuantities: Object.fromEntries(parcels.map(({ id, qc }) => [id, qc.receivedQuantity])),
  };
}

/** The value of all lines in hundredths, or undefined if one of them isn't a number. */
export function declaredTotal(lines: readonly CustomsDeclarationLine[]): number | undefined {
  const total = lines.reduce((sum, { unitValue, quantity }) => sum + Number(unitValue) * quantity, 0) * 100;
  return Number.isFinite(total) ? total : undefined;
}
