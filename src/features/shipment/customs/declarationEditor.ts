import type { WarehouseItem } from '@/core/contracts/warehouse';
import { decimalFromInput } from '@/core/rules/amountInput';
import { decimalOf } from '@/core/rules/money';
import {
  type CustomsDeclaration,
  type CustomsDeclarationLine,
  declaredQuantities,
  lineKeyOf,
} from '@/features/shipment/customs/customsDeclaration';

export const MOST_LINES = 100;
export const VALUE_RULE = { decimals: 4 };
export const WEIGHT_RULE = { decimals: 6 };

/** What a parcel that stands for one purchase contains. */
type ItemDetail = { title: string; spec?: string; unitValueMinor: number; currency: string };
export type ItemDetails = ReadonlyMap<string, ItemDetail>;

/**
 * A declaration while the customer edits it, with the lines of the selected parcels. `unitValue` is the text as it was
 * typed, and `unitWeights` has the text in the weight field of each line.
 */
export type Editor = {
  declaration: CustomsDeclaration;
  unitWeights: ReadonlyMap<string, string>;
  /** What was saved when the editor was opened. It can have more parcels, and values in other currencies. */
  saved: CustomsDeclaration;
};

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
    return { declaration: { ...value, items }, unitWeights: weightTexts(items), saved: value };
  }
  const working = currency || value.currency;
  const items = parcels.flatMap((parcel) => linesOf(parcel, value, working, details));
  return {
    declaration: { ...value, currency: working, items },
    unitWeights: knownWeights(value, items, parcels),
    saved: value,
  };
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
  return kept.map((line) => ({ ...inCurrency(currency, line, value), originCountry: line.originCountry ?? 'CN' }));
}

/** An amount in another currency would be wrong. But the customer may have typed one for a route with this currency. */
const inCurrency = (currency: string, line: CustomsDeclarationLine, { currency: own, unitValues = {} }: CustomsDeclaration) =>
  own === currency ? line : { ...line, unitValue: unitValues[`${currency} ${lineKeyOf(line)}`] ?? '' };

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
  weightGrams > 0 && quantity > 0 ? String(Number((weightGrams / quantity).toFixed(WEIGHT_RULE.decimals))) : '';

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
  ...editor,
  declaration: { ...editor.declaration, items, confirmedKey: undefined },
  unitWeights,
});

export type LineChange = Partial<Pick<CustomsDeclarationLine, 'name' | 'unitValue' | 'originCountry'>> & {
  quantity?: string;
  unitWeight?: string;
};

/** Takes the texts as they were typed. A quantity that isn't a whole number counts as 0. */
export function changeLine(editor: Editor, key: string, { quantity, unitWeight, ...texts }: LineChange): Editor {
  const weight = unitWeight ?? editor.unitWeights.get(key) ?? '';
  const items = editor.declaration.items.map((line) => {
    if (lineKeyOf(line) !== key) return line;
    const pieces = quantity === undefined ? line.quantity : /^\d+$/.test(quantity) ? Number(quantity) : 0;
    const isWeighed = quantity !== undefined || unitWeight !== undefined;
    return { ...line, ...texts, quantity: pieces, weightGrams: isWeighed ? lineWeight(weight, pieces) : line.weightGrams };
  });
  return withLines(editor, items, new Map(editor.unitWeights).set(key, weight));
}

/** Three pieces of 33.333333 g weigh 100 g, because the unit weight was rounded. */
function lineWeight(unitWeight: string, quantity: number): number {
  const weight = Number(decimalFromInput(unitWeight, WEIGHT_RULE) ?? 0) * quantity;
  const whole = Math.round(weight);
  return Math.abs(weight - whole) <= quantity / 10 ** WEIGHT_RULE.decimals ? whole : weight;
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
  const quantity = isSplit ? 1 : Math.max(0, parcel.qc.receivedQuantity - (declaredQuantities(items).get(parcel.id) ?? 0));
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

function freeLineId(lines: readonly CustomsDeclarationLine[], parcelId: string): string {
  const taken = new Set(lines.map(lineKeyOf));
  let number = 1;
  while (taken.has(`${parcelId}-line-${number}`)) number++;
  return `${parcelId}-line-${number}`;
}

/**
 * What is saved: with the typed weights and the quantities, so that the next checkout sees what has changed. The lines of
 * parcels that aren't selected now are kept for the moment when they come back.
 */
export function declarationToSave(
  { declaration, unitWeights, saved }: Editor,
  parcels: readonly WarehouseItem[],
): CustomsDeclaration {
  const { currency } = declaration;
  const selected = new Set(parcels.map(({ id }) => id));
  const others = saved.items.filter(({ parcelId }) => !selected.has(parcelId)).map((line) => inCurrency(currency, line, saved));
  const items = [...declaration.items, ...others].slice(0, MOST_LINES);
  const keys = new Set(items.map(lineKeyOf));
  const weights = new Map([...Object.entries(saved.unitWeights ?? {}), ...unitWeights]);
  const values = new Map(Object.entries(saved.unitValues ?? {}));
  if (saved.currency) saved.items.forEach((line) => values.set(`${saved.currency} ${lineKeyOf(line)}`, line.unitValue));
  const quantities = new Map(parcels.map(({ id, qc }) => [id, qc.receivedQuantity]));
  for (const { parcelId } of items) {
    const quantity = quantityAtSave(saved, parcelId);
    if (!quantities.has(parcelId) && quantity !== undefined) quantities.set(parcelId, quantity);
  }
  return {
    ...declaration,
    items,
    unitWeights: Object.fromEntries([...weights].filter(([key]) => keys.has(key))),
    unitValues: Object.fromEntries([...values].filter(([key]) => !key.startsWith(`${currency} `) && keys.has(key.slice(4)))),
    inventoryQuantities: Object.fromEntries([...quantities].slice(0, MOST_LINES)),
  };
}

/** The lines with their values as the backend reads them: "100,50" becomes 100.50. */
export const plainLines = (lines: readonly CustomsDeclarationLine[]): CustomsDeclarationLine[] => lines.map(plainLine);

export const plainLine = (line: CustomsDeclarationLine): CustomsDeclarationLine => ({
  ...line,
  unitValue: decimalFromInput(line.unitValue, VALUE_RULE) ?? line.unitValue,
});

/** The value of all lines in hundredths, or undefined if one of them isn't a number. */
export function declaredTotal(lines: readonly CustomsDeclarationLine[]): number | undefined {
  const total = plainLines(lines).reduce((sum, { unitValue, quantity }) => sum + Number(unitValue) * quantity, 0) * 100;
  return Number.isFinite(total) ? total : undefined;
}
