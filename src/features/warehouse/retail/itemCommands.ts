import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';

export type ItemAction = 'store' | 'end_storage' | 'return' | 'confirm';

type Command = { orderItemId: string; expectedVersion: number };
type Detail = RetailFulfillmentDetail;

type ItemCommand = {
  send(retail: RetailOrderRepository, command: Command, key: () => string): Promise<Detail>;
  /** Whether the item shows that the command was done. */
  isDone(after: Detail, before: Detail): boolean;
};

/** What a customer can do with an item in the warehouse or after its delivery. */
export const ITEM_COMMANDS: Record<ItemAction, ItemCommand> = {
  store: {
    // if the answer is lost, the next try must not pay for another month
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
