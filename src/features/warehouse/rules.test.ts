/*
 * Checks the warehouse rules that need no screen: selecting rows, adding up weights, searching,
 * labelling storage time and reading the ids from a path. Most tests are tables whose first
 * columns are the input and whose last ones are the expected result. The selection tests share a
 * few sample rows, and the time tests pass in a fixed "now", so the real clock doesn't matter.
 */
import type { RetailDailyStorage } from '@/core/contracts/retail';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { warehouseMatchesSearch } from '@/features/warehouse/search';
import { parseWarehouseSelection, selectableTogether, toggleAll, toggleRow, weightText } from '@/features/warehouse/selection';
import { storageDays, storagePaidUntil, storageTimeLabel } from '@/features/warehouse/storageTime';

/**
 * The cast lets a sample leave out fields. Rows with the default group can be selected together.
 */
const row = (key: string, changes: Partial<WarehouseRecord> = {}) =>
  ({ key, id: key, kind: 'retail', title: '', spec: '', selectable: true, group: 'retail:USD', ...changes }) as WarehouseRecord;
const [blue, red, yuan, busy, parcel] = [
  row('blue'),
  row('red'),
  row('yuan', { group: 'retail:CNY' }),
  row('busy', { selectable: false }),
  row('parcel', { kind: 'parcel', group: 'parcel:1' }),
];
/**
 * The row that can't be selected comes first, so "All" has to skip it to find its group. The
 * parcel is missing here: `toggleRow` gets the pressed row separately.
 */
const rows = [busy, blue, yuan, red];

// A string in the last column is a refusal, a list is the new selection in order. The key "gone"
// matches no row, so it doesn't decide the group, but it stays in the selection.
test.each([
  ['selects the first row', [], blue, ['blue']],
  ['selects a row of the same group', ['blue'], red, ['blue', 'red']],
  ['deselects a selected row', ['blue', 'red'], blue, ['red']],
  ['refuses a row in another currency', ['blue'], yuan, 'incompatible'],
  ['refuses a parcel next to a bought item', ['blue'], parcel, 'otherKind'],
  ['refuses a row that cannot be shipped', [], busy, 'unavailable'],
  ['ignores a selected row that is no longer in the warehouse', ['gone'], yuan, ['gone', 'yuan']],
])('a press %s', (_, selected, pressed, after) => {
  const result = toggleRow(rows, new Set(selected), pressed);
  expect(typeof result === 'string' ? result : [...result]).toEqual(after);
});

// The candidates are blue, yuan and red. Blue sets the group, so two of three are selected and the
// refusal tells why one is missing. In the second press only red and yuan are shown: red is the
// only candidate and is already selected, so it is removed and the hidden blue stays.
test('"All" selects only one currency, and the next press deselects only the shown rows', () => {
  const first = toggleAll(rows, rows, new Set());
  expect([[...first.keys], first.refusal]).toEqual([['blue', 'red'], 'incompatible']);
  expect(selectableTogether(rows, rows, first.keys).allSelected).toBe(true);
  const second = toggleAll(rows, [red, yuan], first.keys);
  expect([[...second.keys], second.refusal]).toEqual([['blue'], undefined]);
});

// 1234 + 500 = 1734 grams, shown as 1.73 kg. One unknown weight hides the whole total, while no
// rows at all weigh zero.
test.each([
  [[1234, 500], '1.73 kg'],
  [[1234, undefined], '— kg'],
  [[], '0.00 kg'],
])('rows of %j grams weigh %s', (weights, text) => expect(weightText(weights.map((weight) => row('a', { weight })))).toBe(text));

// The order of the words doesn't matter, but each one must be found: "red" is missing, so "red
// jacket" fails. The second query has a full-width space, which must also separate words.
test.each([
  ['  ', true],
  ['BLUE　jacket', true],
  ['ＪＡＣＫＥＴ', true],
  ['jack\u200bet', true],
  ['red jacket', false],
])('%j finds a blue jacket: %s', (query, found) =>
  expect(warehouseMatchesSearch(row('1', { title: 'Jacket', spec: 'Blue' }), query)).toBe(found),
);

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

// Labels round away from the deadline: 90 minutes left give 2 hours, and 1.5 days late give 2
// days. The day count rounds up instead, so -1.5 gives -1 and one millisecond late gives -0, which
// `toEqual` distinguishes from 0.
test.each([
  [0, '0 min left', '剩余 0 分钟', 0],
  [MINUTE / 2, '1 min left', '剩余 1 分钟', 1],
  [60 * MINUTE, '1 hour left', '剩余 1 小时', 1],
  [90 * MINUTE, '2 hours left', '剩余 2 小时', 1],
  [DAY, '1 day left', '剩余 1 天', 1],
  [-1, '1 day overdue', '已超期 1 天', -0],
  [-1.5 * DAY, '2 days overdue', '已超期 2 天', -1],
])('%d ms before the deadline, the label is "%s"', (left, english, chinese, days) => {
  const now = Date.UTC(2026, 6, 6);
  const asked = [new Date(now + left).toISOString(), new Date(now).toISOString()] as const;
  expect([storageTimeLabel(...asked, 'en'), storageTimeLabel(...asked, 'zh'), storageDays(...asked)]).toEqual([
    english,
    chinese,
    days,
  ]);
  expect(storageTimeLabel('soon', asked[1], 'en')).toBeUndefined();
});

// The warning replaces the overdue label from 14 days on. The paid date is 155 days before 6 July,
// so the expected 135 must come from `unpaidDays`.
test.each([
  [15, '135 days overdue'],
  [14, 'Ship within 14 days'],
  [0.5, 'Ship within 1 day'],
])('%d days before the goods are destroyed, the label is "%s"', (days, label) => {
  const now = Date.UTC(2026, 6, 6);
  const limitAt = new Date(now + days * 86_400_000).toISOString();
  const storage = { limitAt, limitReached: false, unpaidDays: 135 } as RetailDailyStorage;
  expect(storageTimeLabel('2026-02-01', new Date(now).toISOString(), 'en', storage)).toBe(label);
});

// Paid days count from the end of the free time: 30 of them reach 31 July, 25 days after 6 July.
// The limit in December is too far away for the warning.
test.each([
  [0, '5 days overdue'],
  [3, '2 days overdue'],
  [30, '25 days left'],
])('five days after the free time, with %d paid days, the label is "%s"', (paidThroughDay, label) => {
  const [freeUntil, now, limitAt] = ['2026-07-01T00:00:00Z', '2026-07-06T00:00:00Z', '2026-12-01T00:00:00Z'];
  const unpaidDays = Math.max(0, 5 - paidThroughDay);
  const storage = { freeUntil, limitAt, asOf: now, paidThroughDay, unpaidDays } as RetailDailyStorage;
  expect(storageTimeLabel(storagePaidUntil(storage), now, 'en', storage)).toBe(label);
});

// Of a repeated parameter only the first value counts, and its duplicates are dropped. One bad id,
// such as "a.b", empties the whole list. The length is checked before duplicates are removed, so
// 1001 equal ids are refused too.
test.each([
  [undefined, []],
  [
    ['["a","a","b"]', '["c"]'],
    ['a', 'b'],
  ],
  ['["a","a.b"]', []],
  ['{"length":1}', []],
  ['[', []],
  [JSON.stringify(Array(1001).fill('a')), []],
])('the parameter %.20j selects %j', (items, ids) => expect(parseWarehouseSelection(items)).toEqual(ids));
