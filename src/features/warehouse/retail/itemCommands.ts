import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';

/** `store` is in `storagePayment.ts`, because it costs money each time. */
export type ItemAction = 'store' | keyof typeof ITEM_COMMANDS;

type Command = { orderItemId: string; expectedVersion: number };
type Detail = RetailFulfillmentDetail;

type ItemCommand = {
  send(retail: RetailOrderRepository, command: Command): Promise<Detail>;
  /** Whether the item shows that the command was done. */
  isDone(after: Detail): boolean;
};

/** What a customer can do with an item in the warehouse or after its delivery. */
export const ITEM_COMMANDS = {
  end_storage: {
    send: (retail, command) => retail.endItemStorage(command),
    isDone: ({ fulfillment }) => fulfillment.status === 'ready_for_consolidation',
  },
  return: {
    // Customers read the reason later in their request. They can't name one here.
    send: (retail, command) => retail.requestItemReturn({ ...command, reason: 'No reason given' }),
    isDone: ({ itemReturn }) => itemReturn !== null,
  },
  confirm: {
    send: (retail, command) => retail.confirmItemReceipt(command),
    isDone: ({ fulfillment }) => fulfillment.status === 'completed',
  },
} satisfies Record<string, ItemCommand>;

/** Ends the paid storage of an item. When an earlier answer was lost, it has ended already. */
export async function endStorageOf(retail: RetailOrderRepository, orderItemId: string): Promise<void> {
  const { send, isDone } = ITEM_COMMANDS.end_storage;
  const now = await retail.getFulfillmentItem(orderItemId);
  if (!isDone(now)) await send(retail, { orderItemId, expectedVersion: now.fulfillment.version });
}
