import { createStore } from 'zustand/vanilla';
import type { RetailOrder, RetailOrderDetail } from '@/core/contracts/retail';

/**
 * The newest that a page knows of its order. Answers overtake each other, and one that was asked for before the customer
 * changed something would bring back what was true then.
 */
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

    /** What the customer's own step has made of it. What may be done next, only the next answer tells. */
    change(order: RetailOrder): void {
      changes += 1;
      store.setState(({ detail }) => ({ detail: detail && { ...detail, order, allowedActions: [] } }));
    },
  };
}
