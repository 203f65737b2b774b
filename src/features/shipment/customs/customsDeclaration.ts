import type { CustomsDeclarationItem, DeclaredCustoms } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';

export type CustomsDeclarationLine = CustomsDeclarationItem & {
  /** Missing on the first line of a parcel. */
  lineId?: string;
};

/** What the customer declares, while it is being edited. Mode "SYSTEM" leaves it to the warehouse. */
export type CustomsDeclaration = Omit<DeclaredCustoms, 'items'> & {
  items: CustomsDeclarationLine[];
  /** The `customsKey` at the moment when the customer confirmed. Any change makes it invalid. */
  confirmedKey?: string;
  /** For each line, the text in the field for the weight of one piece. */
  unitWeights?: Record<string, string>;
  /** What was typed for routes that are declared in another currency, such as `{ 'CNY 17': '80' }` for the line "17". */
  unitValues?: Record<string, string>;
  /** For each parcel, how many pieces the warehouse had received when the declaration was saved. */
  inventoryQuantities?: Record<string, number>;
};

export const SYSTEM_DECLARATION: CustomsDeclaration = { mode: 'SYSTEM', currency: '', items: [] };

export const lineKeyOf = ({ lineId, parcelId }: CustomsDeclarationLine): string => lineId ?? parcelId;

/** Changes when anything changes that the customer has confirmed. */
export const customsKey = (items: readonly WarehouseItem[], currency: string, lines: readonly CustomsDeclarationLine[]): string =>
  JSON.stringify([
    items.map(({ id, version, qc }) => [id, version, qc.receivedQuantity]),
    currency,
    lines.map((line) => Object.entries(line).sort(([a], [b]) => (a < b ? -1 : 1))),
  ]);

/** Whether every received piece is declared, and every line is complete. */
export function validCustoms(items: readonly WarehouseItem[], { mode, currency, items: lines }: CustomsDeclaration): boolean {
  if (mode === 'SYSTEM') return true;
  if (
    !/^[A-Z]{3}$/.test(currency) ||
    lines.length < 1 ||
    lines.length > 100 ||
    lines.some((line) => wrongFields(line).length > 0)
  )
    return false;
  const declared = declaredQuantities(lines);
  return declared.size === items.length && items.every(({ id, qc }) => declared.get(id) === qc.receivedQuantity);
}

/** How many pieces of each parcel are declared. */
export function declaredQuantities(lines: readonly CustomsDeclarationLine[]): Map<string, number> {
  const declared = new Map<string, number>();
  for (const { parcelId, quantity } of lines) declared.set(parcelId, (declared.get(parcelId) ?? 0) + quantity);
  return declared;
}

export type LineField = (typeof FIELDS)[number];

const FIELDS = ['name', 'quantity', 'unitValue', 'weightGrams', 'originCountry'] as const;

/** The fields of a line that are missing or wrong, from top to bottom. */
export function wrongFields({ name, quantity, unitValue, weightGrams, originCountry }: CustomsDeclarationLine): LineField[] {
  const isRight = {
    name: name.trim() !== '' && name.length <= 200,
    quantity: Number.isSafeInteger(quantity) && quantity > 0,
    unitValue: isDeclarableValue(unitValue),
    weightGrams: Number.isInteger(weightGrams) && weightGrams > 0 && weightGrams <= 2_147_483_647,
    originCountry: !originCountry || /^[A-Z]{2}$/.test(originCountry),
  };
  return FIELDS.filter((field) => !isRight[field]);
}

/** Up to 12 digits and 4 decimals, and more than 0. */
export const isDeclarableValue = (text: string): boolean => /^\d{1,12}(\.\d{1,4})?$/.test(text) && Number(text) > 0;
