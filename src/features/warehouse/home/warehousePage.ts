import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import { refusalOf } from '@/features/warehouse/home/checkSelection';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { MOST_PARCELS, type Refusal, selectedWarehouseRecords, toggleAll, toggleRow } from '@/features/warehouse/selection';

/** The message below the list. */
type WarehouseNotice = Refusal | ReturnType<typeof refusalOf> | 'tooMany' | 'confirmed' | 'mediaMissing';

type State = {
  rows: WarehouseRecord[];
  selectedKeys: ReadonlySet<string>;
  notice?: WarehouseNotice;
  /** The selection is being checked before the shipment page opens. */
  isShipping: boolean;
};

export type WarehousePage = ReturnType<typeof createWarehousePage>;

/** The selection of the page. It is a store, so that selecting a row redraws only this row and not the list. */
export function createWarehousePage(selectedKeys: readonly string[] = []) {
  const store = createStore<State>(() => ({ rows: [], selectedKeys: new Set(selectedKeys), isShipping: false }));
  const latest = createLatest();
  const show = (state: Partial<State>) => store.setState(state);
  /** "Intake confirmed" is about one item, so it goes when the customer does something else. Other messages stay. */
  const forgetConfirmed = () => {
    if (store.getState().notice === 'confirmed') show({ notice: undefined });
  };

  return {
    store,
    showNotice: (notice: WarehouseNotice) => show({ notice }),
    forgetConfirmed,

    /** Rows that can't be shipped any more lose their selection, even if they can be shipped again later. */
    setRows(rows: WarehouseRecord[]) {
      const selected = selectedWarehouseRecords(rows, store.getState().selectedKeys);
      show({ rows, selectedKeys: new Set(selected.map(({ key }) => key)) });
    },

    toggle(row: WarehouseRecord) {
      const { rows, selectedKeys: keys } = store.getState();
      const result = toggleRow(rows, keys, row);
      show(typeof result === 'string' ? { notice: result } : { selectedKeys: result, notice: undefined });
    },

    toggleAll(shown: WarehouseRecord[]) {
      forgetConfirmed();
      const { rows, selectedKeys: before, notice } = store.getState();
      const { keys, refusal } = toggleAll(rows, shown, before);
      show({ selectedKeys: keys, notice: refusal ?? notice });
    },

    /**
     * Calls `go` with the selected rows if `check` succeeds, and `reload` if they have changed. Does nothing more after the
     * customer has left the page.
     */
    async ship(check: (rows: WarehouseRecord[]) => Promise<void>, go: (rows: WarehouseRecord[]) => void, reload: () => void) {
      const { rows, selectedKeys: keys, isShipping } = store.getState();
      const selected = selectedWarehouseRecords(rows, keys);
      if (isShipping || selected.length === 0) return;
      const parcels = new Set(selected.map(({ key, parcelId = key }) => parcelId));
      if (parcels.size > MOST_PARCELS) return show({ notice: 'tooMany' });
      const ticket = latest.begin();
      show({ isShipping: true, notice: undefined });
      try {
        await check(selected);
        if (ticket.isCurrent()) go(selected);
      } catch (error) {
        if (!ticket.isCurrent()) return;
        const notice = refusalOf(error);
        show({ notice });
        if (notice !== 'unchecked') reload();
      }
      if (ticket.isCurrent()) show({ isShipping: false });
    },

    leave() {
      latest.close();
      forgetConfirmed();
      show({ isShipping: false });
    },
  };
}
