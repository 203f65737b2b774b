import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { shouldPollRetailFulfillment } from '@/core/rules/fulfilment';
import { createKeyRing } from '@/core/state/keyRing';
import { type FulfilmentData, loadFulfilment, newerItem, newerShipment } from '@/features/warehouse/retail/fulfilmentData';
import { ITEM_COMMANDS, type ItemAction } from '@/features/warehouse/retail/itemCommands';
import { isOtherCurrency, overviewOf } from '@/features/warehouse/retail/shipmentSelection';

export type FulfilmentState = Omit<FulfilmentData, 'items'> & {
  /** Undefined until the first load. */
  items?: RetailFulfillmentDetail[];
  loadFailed: boolean;
  /** A command succeeded, and the data has not been loaded again since. */
  isOutdated: boolean;
  selection: ReadonlySet<string>;
  /** In the order in which they were chosen. */
  chosenPackaging: ReadonlySet<string>;
  /** The item in the confirmation sheet, as it was when the sheet opened. */
  intake?: RetailFulfillmentDetail;
  /** The item or shipment that a command is about. */
  busy?: string;
  notice?: 'actionSuccess' | 'returnSuccess' | 'actionFailed' | 'singleCurrency';
};

/** The bought items and shipments of one customer, and the commands for them. */
export function createFulfilment(retail: RetailOrderRepository) {
  const store = createStore<FulfilmentState>()(() => ({
    shipments: [],
    packaging: [],
    awaiting: 0,
    loadFailed: false,
    isOutdated: false,
    selection: new Set(),
    chosenPackaging: new Set(),
  }));
  const latest = createLatest();
  const storageKeys = createKeyRing('retail-storage-');
  const freightKeys = createKeyRing('retail-freight-');

  /** Never throws. Returns what it has loaded, even if a newer load has started. */
  async function load(): Promise<FulfilmentData | undefined> {
    const { isCurrent } = latest.begin();
    const answer = await loadFulfilment(retail).catch(() => undefined);
    if (!isCurrent()) return answer;
    if (answer) {
      store.setState((known) => ({
        ...answer,
        items: answer.items.map((item) => newerItem(known.items, item)),
        shipments: answer.shipments.map((shipment) => newerShipment(known.shipments, shipment)),
        loadFailed: false,
        isOutdated: false,
      }));
    } else if (!store.getState().items) {
      store.setState({ loadFailed: true });
    }
    return answer;
  }

  /** Runs one command at a time, then loads the data again. If only the loading fails, the command still counts as done. */
  async function perform(busy: string, command: () => Promise<FulfilmentState['notice']>): Promise<void> {
    if (store.getState().busy) return;
    store.setState({ busy, notice: undefined });
    try {
      store.setState({ notice: await command(), isOutdated: true });
      void load();
    } catch {
      store.setState({ notice: 'actionFailed' });
    }
    store.setState({ busy: undefined });
  }

  /** If a command fails, maybe only its answer was lost. So this loads the data and looks whether the command was done. */
  async function confirmed<T>(command: Promise<T>, findDone: (data: FulfilmentData) => T | undefined): Promise<T> {
    try {
      return await command;
    } catch (failure) {
      const data = await load();
      const done = data && findDone(data);
      if (!done) throw failure;
      return done;
    }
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

  return {
    store,
    load,

    act: (detail: RetailFulfillmentDetail, action: ItemAction) =>
      perform(detail.item.id, async () => {
        const { id } = detail.item;
        const { send, isDone } = ITEM_COMMANDS[action];
        const command = { orderItemId: id, expectedVersion: detail.fulfillment.version };
        const sent = send(retail, command, () => storageKeys.keyFor(id));
        const updated = await confirmed(sent, ({ items }) => items.find((item) => item.item.id === id && isDone(item, detail)));
        if (action === 'store') storageKeys.drop(id);
        replaceItem(updated);
        const { status } = updated.fulfillment;
        if (status === 'ready_for_consolidation') {
          store.setState(({ selection }) => ({ selection: new Set(selection).add(id) }));
        }
        return status === 'wallet_refunded' ? 'returnSuccess' : 'actionSuccess';
      }),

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
      await perform('create-consolidation', async () => {
        const orderItemIds = selected.map(({ item }) => item.id);
        const offered = new Set(offers.map(({ id }) => id));
        const create = async () => {
          const { order } = await retail.get(first.fulfillment.orderId);
          return retail.createRetailConsolidation({
            orderItemIds,
            packagingServiceIds: [...known.chosenPackaging].filter((id) => offered.has(id)),
            shippingAddressJson: order.shippingAddressJson,
          });
        };
        const created = await confirmed(create(), ({ shipments }) =>
          shipments.find((shipment) => shipment.status !== 'cancelled' && holds(shipment, orderItemIds)),
        );
        store.setState(({ shipments }) => ({
          shipments: [created, ...shipments.filter(({ id }) => id !== created.id)],
          selection: new Set(),
          chosenPackaging: new Set(),
        }));
        return 'actionSuccess';
      });
    },

    payFreight: ({ id, version }: RetailConsolidation) =>
      perform(`pay:${id}`, async () => {
        const idempotencyKey = freightKeys.keyFor(id);
        const paying = retail.payRetailConsolidation({ consolidationId: id, expectedVersion: version, idempotencyKey });
        const paid = await confirmed(paying, ({ shipments }) =>
          shipments.find((shipment) => shipment.id === id && isPaid(shipment)),
        );
        freightKeys.drop(id);
        store.setState(({ shipments }) => ({
          shipments: shipments.map((shipment) => (shipment.id === id ? newerShipment(shipments, paid) : shipment)),
        }));
        return 'actionSuccess';
      }),
  };
}

/** Whether the data may change by itself or is outdated, so that the page must load it regularly. */
export const isMoving = ({ items, shipments, awaiting, isOutdated }: FulfilmentState): boolean =>
  items !== undefined && (isOutdated || shouldPollRetailFulfillment(items, shipments, awaiting));

const isPaid = ({ status }: RetailConsolidation) => status !== 'awaiting_freight_payment' && status !== 'cancelled';

const holds = ({ items }: RetailConsolidation, orderItemIds: string[]) =>
  orderItemIds.every((id) => items.some(({ orderItemId }) => orderItemId === id));

const without = (ids: ReadonlySet<string>, id: string) => new Set([...ids].filter((other) => other !== id));
const toggled = (ids: ReadonlySet<string>, id: string) => (ids.has(id) ? without(ids, id) : new Set(ids).add(id));
