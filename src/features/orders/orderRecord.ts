import { createStore } from 'zustand/vanilla';
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';

/** Keeps the newest state of an order. It ignores late answers that are older than what the page already shows. */
export function createOrderRecord() {
  const store = createStore<{ detail?: RetailOrderDetail }>()(() => ({}));
  let changes = 0;
  return {
    store,

    async read(load: () => Promise<RetailOrderDetail>): Promise<void> {
      const before = changes;
      const detail = await load();
      const known = store.getState().detail?.order.version ?? -Infinity;
      if (before === changes && detail.order.version >= known) store.setState({ detail });
    },

    /** Call it after the customer cancels or refunds the order. The next `read` brings the allowed actions. */
    change(order: RetailOrder): void {
      changes += 1;
      store.setState(({ detail }) => ({ detail: detail && { ...detail, order, allowedActions: [] } }));
    },
  };
}
