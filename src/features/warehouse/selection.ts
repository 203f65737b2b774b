import { kilograms } from '@/core/rules/weight';
import type { WarehouseRecord } from '@/features/warehouse/records';

type Keys = ReadonlySet<string>;

/** Why a row wasn't selected. */
export type Refusal = 'unavailable' | 'incompatible' | 'otherKind';

const whyApart = (rows: WarehouseRecord[]): Refusal =>
  new Set(rows.map(({ kind }) => kind)).size > 1 ? 'otherKind' : 'incompatible';

/** Includes selected rows that a search hides. */
export const selectedWarehouseRecords = (rows: WarehouseRecord[], keys: Keys): WarehouseRecord[] =>
  rows.filter(({ key, selectable }) => selectable && keys.has(key));

/** Selects or deselects a row. Returns the new selection, or why the row can't be selected. */
export function toggleRow(rows: WarehouseRecord[], keys: Keys, row: WarehouseRecord): Keys | Refusal {
  if (!row.selectable) return 'unavailable';
  if (keys.has(row.key)) return without(keys, [row]);
  const [first] = selectedWarehouseRecords(rows, keys);
  return first && first.group !== row.group ? whyApart([first, row]) : withRows(keys, [row]);
}

/** The shown rows that "All" selects: those that can be shipped together with the current selection. */
export function selectableTogether(rows: WarehouseRecord[], shown: WarehouseRecord[], keys: Keys) {
  const [first] = selectedWarehouseRecords(rows, keys);
  const candidates = shown.filter(({ selectable, group }) => selectable && (!first || first.group === group));
  return { candidates, allSelected: candidates.length > 0 && candidates.every(({ key }) => keys.has(key)) };
}

/** If nothing is selected yet, this selects the group of the first row. */
export function toggleAll(rows: WarehouseRecord[], shown: WarehouseRecord[], keys: Keys): { keys: Keys; refusal?: Refusal } {
  const { candidates, allSelected } = selectableTogether(rows, shown, keys);
  const together = candidates.filter(({ group }) => group === candidates[0]?.group);
  return {
    keys: allSelected ? without(keys, together) : withRows(keys, together),
    refusal: together.length < candidates.length ? whyApart(candidates) : undefined,
  };
}

const withRows = (keys: Keys, rows: WarehouseRecord[]): Keys => new Set([...keys, ...rows.map(({ key }) => key)]);

function without(keys: Keys, rows: WarehouseRecord[]): Keys {
  const removed = new Set(rows.map(({ key }) => key));
  return new Set([...keys].filter((key) => !removed.has(key)));
}

/** The total is unknown if one of the rows was not weighed. */
export function weightText(rows: WarehouseRecord[]): string {
  const isWeighed = rows.every(({ weight }) => weight !== undefined);
  return isWeighed ? `${kilograms(rows.reduce((sum, { weight = 0 }) => sum + weight, 0))} kg` : '— kg';
}

/** The page that ships these bought items, or these parcels. `parseWarehouseSelection` reads the ids there. */
export const shippingPage = (source: WarehouseRecord['kind'], ids: string[]) =>
  ({ pathname: '/consolidations/new', params: { source, items: JSON.stringify(ids) } }) as const;

/** The page where the customer can store, return or ship a bought item, and confirm its receipt. It shows this item first. */
export const managePage = (item: string) => ({ pathname: '/warehouse/manage', params: { item } }) as const;

/** The backend checks a route for at most this many parcels, so no route could be chosen for more. */
export const MOST_PARCELS = 100;

const ROW_ID = /^[a-zA-Z0-9_-]{1,128}$/;
/** The shipment page accepts at most this many. */
const MAX_SHIPPED = 1000;

/** Reads the ids in the `items` parameter of a path. Anyone can write a path, so an invalid list counts as empty. */
export function parseWarehouseSelection(items: string | string[] | undefined): string[] {
  const ids = parsed([items].flat()[0] ?? '[]');
  const isValid = Array.isArray(ids) && ids.length <= MAX_SHIPPED && ids.every((id) => typeof id === 'string' && ROW_ID.test(id));
  return isValid ? [...new Set<string>(ids)] : [];
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
