import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { isBalanceTooLow, isRefused } from '@/core/rules/failure';
import { shouldPollRetailFulfillment } from '@/core/rules/fulfillment';
import { createKeyRing } from '@/core/state/keyRing';
import { NotStored } from '@/features/payments/unsettled';
import { type FulfillmentData, loadFulfillment, newerItem, newerShipment } from '@/features/warehouse/retail/fulfillmentData';
import { ITEM_COMMANDS, type ItemAction } from '@/features/warehouse/retail/itemCommands';
import { isOtherCurrency, overviewOf } from '@/features/warehouse/retail/shipmentSelection';
import { createStoragePayments, type StorageNotes } from '@/features/warehouse/retail/storagePayment';

export type FulfillmentState = Omit<FulfillmentData, 'items'> & {
  /** Undefined until the first load. */
  items?: RetailFulfillmentDetail[];
  loadFailed: boolean;
  /** A command has changed something, or may have, and the data has not been loaded again since. */
  isOutdated: boolean;
  selection: ReadonlySet<string>;
  /** In the order in which they were chosen. */
  chosenPackaging: ReadonlySet<string>;
  /** The item in the confirmation sheet, as it was when the sheet opened. */
  intake?: RetailFulfillmentDetail;
  /** The item or shipment that a command is about. */
  busy?: string;
  notice?:
    | 'actionSuccess'
    | 'returnSuccess'
    | 'earlierAction'
    | 'earlierMonth'
    | 'monthUnclear'
    | 'notStored'
    | 'balanceTooLow'
    | 'actionFailed'
    | 'singleCurrency';
};

type Notice = FulfillmentState['notice'];

type Command<T> = {
  send(): Promise<T>;
  /** After a failure: the result, if the data show that the command was done and only its answer was lost. */
  find(data: FulfillmentData): T | undefined | Promise<T | undefined>;
  finish(result: T): Notice;
  /** What to say when nobody knows whether the command was done. Without it, the page says that it has failed. */
  unclear?: Notice;
};

/** The bought items and shipments of one customer, and the commands for them. */
export function createFulfillment(retail: RetailOrderRepository, storageNotes: StorageNotes) {
  const store = createStore<FulfillmentState>()(() => ({
    shipments: [],
    contents: [],
    packaging: [],
    orders: [],
    awaiting: 0,
    loadFailed: false,
    isOutdated: false,
    selection: new Set(),
    chosenPackaging: new Set(),
  }));
  const latest = createLatest();
  const storage = createStoragePayments(retail, storageNotes);
  const freightKeys = createKeyRing('retail-freight-');
  /** Looks whether the last command was done although it failed. */
  let settle: ((data: FulfillmentData) => Promise<Notice>) | undefined;
  /** The item or shipment of the last command. */
  let last = '';

  /** Never throws. A `renewal` loads only what changes by itself. */
  async function load(renewal = false): Promise<void> {
    const { isCurrent } = latest.begin();
    const before = store.getState();
    // without items, the page waits for those of new orders
    const known = renewal && before.items?.length ? before : undefined;
    const answer = await loadFulfillment(retail, known).catch(() => undefined);
    if (!isCurrent()) return;
    if (!answer) {
      if (!store.getState().items) store.setState({ loadFailed: true });
      return;
    }
    store.setState((known) => ({
      ...answer,
      items: answer.items.map((item) => newerItem(known.items, item)),
      shipments: answer.shipments.map((shipment) => newerShipment(known.shipments, shipment)),
      loadFailed: false,
      isOutdated: false,
    }));
    await settleWith(answer);
  }

  /** The command can also arrive at the backend later, so every load looks again until it was found. */
  async function settleWith(answer: FulfillmentData): Promise<void> {
    const asked = settle;
    try {
      const notice = await asked?.(answer);
      if (!notice || settle !== asked) return;
      settle = undefined;
      store.setState({ notice });
    } catch {
      // still unknown, so the page loads again soon
      if (settle === asked) store.setState({ isOutdated: true });
    }
  }

  /** Runs one command at a time, then loads the data again. If only the loading fails, the command still counts as done. */
  async function perform<T>(busy: string, { send, find, finish, unclear }: Command<T>): Promise<void> {
    if (store.getState().busy) return;
    settle = undefined;
    last = busy;
    store.setState({ busy, notice: undefined });
    try {
      store.setState({ notice: finish(await send()), isOutdated: true });
      void load();
    } catch (error) {
      if (error instanceof NotStored) return store.setState({ notice: 'notStored', busy: undefined });
      settle = async (data) => {
        const result = await find(data);
        return result && finish(result);
      };
      store.setState({ isOutdated: true });
      await load();
      const failed = isBalanceTooLow(error) ? 'balanceTooLow' : 'actionFailed';
      if (!store.getState().notice) store.setState({ notice: (!isRefused(error) && unclear) || failed });
    }
    store.setState({ busy: undefined });
  }

  /** Whether the customer can know what became of their last command for another item. If not, this reads and says it. */
  async function knowsLast(id: string): Promise<boolean> {
    const { busy, isOutdated } = store.getState();
    if (busy || !settle || !isOutdated || last === id) return true;
    store.setState({ busy: id, notice: undefined });
    await load();
    const now = store.getState();
    const notice = now.notice ? 'earlierAction' : now.isOutdated ? 'actionFailed' : undefined;
    store.setState({ busy: undefined, notice });
    return !notice;
  }

  function replaceItem(updated: RetailFulfillmentDetail): void {
    const { id } = updated.item;
    store.setState(({ items = [], selection }) => {
      const shown = newerItem(items, updated);
      const isReady = shown.fulfillment.status === 'ready_for_consolidation';
      return {
        items: items.map((item) => (item.item.id === id ? shown : item)),
        selection: isReady ? selection : without(selection, id),
      };
    });
  }

  function finishItem(updated: RetailFulfillmentDetail): Notice {
    replaceItem(updated);
    const { status } = updated.fulfillment;
    if (status === 'ready_for_consolidation') {
      store.setState(({ selection }) => ({ selection: new Set(selection).add(updated.item.id) }));
    }
    return status === 'wallet_refunded' ? 'returnSuccess' : 'actionSuccess';
  }

  return {
    store,
    load,
    open: storage.open,
    close: storage.close,

    async act(detail: RetailFulfillmentDetail, action: ItemAction): Promise<void> {
      const { id } = detail.item;
      // a return can't be undone, and perhaps the customer has corrected themselves
      if (action === 'return' && !(await knowsLast(id))) return undefined;
      const inData = ({ items }: FulfillmentData) => items.find(({ item }) => item.id === id);
      if (action === 'store') {
        return perform(id, {
          send: () => storage.payMonth(detail),
          async find(data) {
            const updated = inData(data);
            return updated && storage.findMonth(detail, updated);
          },
          finish({ updated, isEarlier }) {
            const notice = finishItem(updated);
            return isEarlier ? 'earlierMonth' : notice;
          },
          unclear: 'monthUnclear',
        });
      }
      const { send, isDone } = ITEM_COMMANDS[action];
      const done = async (updated: RetailFulfillmentDetail) => {
        await storage.forget(id);
        return updated;
      };
      return perform(id, {
        send: async () => done(await send(retail, { orderItemId: id, expectedVersion: detail.fulfillment.version })),
        async find(data) {
          const updated = inData(data);
          return updated && isDone(updated) ? done(updated) : undefined;
        },
        finish: finishItem,
      });
    },

    openIntake: (intake: RetailFulfillmentDetail) => store.setState({ intake }),

    /** The sheet has already sent the confirmation to the warehouse. */
    confirmIntake(updated: RetailFulfillmentDetail): void {
      replaceItem(updated);
      store.setState({ intake: undefined, notice: 'actionSuccess', isOutdated: true });
      void load();
    },

    closeIntake(): void {
      store.setState({ intake: undefined });
      void load();
    },

    toggleSelected(detail: RetailFulfillmentDetail): void {
      const { id } = detail.item;
      const known = store.getState();
      const { selection } = known;
      if (isOtherCurrency(detail, selection, overviewOf(known).currency)) {
        store.setState({ notice: 'singleCurrency' });
        return;
      }
      if (selection.size === 0) store.setState({ chosenPackaging: new Set() });
      store.setState({ selection: toggled(selection, id) });
    },

    togglePackaging: (serviceId: string) =>
      store.setState(({ chosenPackaging }) => ({ chosenPackaging: toggled(chosenPackaging, serviceId) })),

    /** For apps without a shipment checkout. Everything is sent to the address of the first item's order. */
    async createShipment(): Promise<void> {
      const known = store.getState();
      const { selected, offers } = overviewOf(known);
      const [first] = selected;
      if (!first) return;
      const orderItemIds = selected.map(({ item }) => item.id);
      const offered = new Set(offers.map(({ id }) => id));
      await perform('create-consolidation', {
        async send() {
          const { order } = await retail.get(first.fulfillment.orderId);
          return retail.createRetailConsolidation({
            orderItemIds,
            packagingServiceIds: [...known.chosenPackaging].filter((id) => offered.has(id)),
            shippingAddressJson: order.shippingAddressJson,
          });
        },
        find: ({ shipments }) => shipments.find((shipment) => shipment.status !== 'cancelled' && holds(shipment, orderItemIds)),
        finish(created) {
          store.setState(({ shipments }) => ({
            shipments: [created, ...shipments.filter(({ id }) => id !== created.id)],
            selection: new Set(),
            chosenPackaging: new Set(),
          }));
          return 'actionSuccess';
        },
      });
    },

    payFreight: ({ id, version }: RetailConsolidation) =>
      perform(`pay:${id}`, {
        send: () =>
          freightKeys.send(id, (idempotencyKey) =>
            retail.payRetailConsolidation({ consolidationId: id, expectedVersion: version, idempotencyKey }),
          ),
        find: ({ shipments }) => shipments.find((shipment) => shipment.id === id && isPaid(shipment)),
        finish(paid) {
          store.setState(({ shipments }) => ({
            shipments: shipments.map((shipment) => (shipment.id === id ? newerShipment(shipments, paid) : shipment)),
          }));
          return 'actionSuccess';
        },
      }),
  };
}

/** Whether the data may change by itself or is outdated, so that the page must load it regularly. */
export const isMoving = ({ items, shipments, awaiting, isOutdated }: FulfillmentState): boolean =>
  items !== undefined && (isOutdated || shouldPollRetailFulfillment(items, shipments, awaiting));

const isPaid = ({ status }: RetailConsolidation) => status !== 'awaiting_freight_payment' && status !== 'cancelled';

const holds = ({ items }: RetailConsolidation, orderItemIds: string[]) =>
  orderItemIds.every((id) => items.some(({ orderItemId }) => orderItemId === id));

const without = (ids: ReadonlySet<string>, id: string) => new Set([...ids].filter((other) => other !== id));
const toggled = (ids: ReadonlySet<string>, id: string) => (ids.has(id) ? without(ids, id) : new Set(ids).add(id));
