import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';

export type ItemAction = 'store' | 'end_storage' | 'return' | 'confirm';

type Command = { orderItemId: string; expectedVersion: number };
type Detail = RetailFulfillmentDetail;

type ItemCommand = {
  send(retail: RetailOrderRepository, command: Command, key: () => string): Promise<Detail>;
  /** Whether it has come to what the customer asked for. */
  isDone(after: Detail, before: Detail): boolean;
};

/** What a customer can do with an item in the warehouse, or after its arrival. */
export const ITEM_COMMANDS: Record<ItemAction, ItemCommand> = {
  store: {
    // a month that was paid for must not be bought again because its answer was lost
    send: (retail, command, key) => retail.startItemStorage({ ...command, idempotencyKey: key() }),
    isDone: (after, before) => after.storageCycles.length > before.storageCycles.length,
  },
  end_storage: {
    send: (retail, command) => retail.endItemStorage(command),
    isDone: ({ fulfillment }) => fulfillment.status === 'ready_for_consolidation',
  },
  return: {
    send: (retail, command) => retail.requestItemReturn(command),
    isDone: ({ itemReturn }) => itemReturn !== null,
  },
  confirm: {
    send: (retail, command) => retail.confirmItemReceipt(command),
    isDone: ({ fulfillment }) => fulfillment.status === 'completed',
  },
};
