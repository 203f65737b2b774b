import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type {
  RetailOrderRepository,
  ServicePurchaseOffer,
  ServicePurchaseOptions,
  ServicePurchaseRequest,
} from '@/core/contracts/retail';
import { isRefused } from '@/core/rules/failure';
import { safeUuid } from '@/core/state/uuid';

export type ServiceChoice = {
  offer: ServicePurchaseOffer;
  quantity: number;
  instructions: string;
  /** Every attempt to pay for this choice sends the same key, so that the customer pays only once. */
  requestKey: string;
};

type State = {
  options?: ServicePurchaseOptions;
  loading: boolean;
  choice?: ServiceChoice;
  busy: boolean;
  /** "paid": an earlier purchase, whose answer was lost, did work. */
  message?: 'unread' | 'unconfirmed' | 'paid';
};

/** A purchase whose answer was lost, and the purchases that the item had before it. */
type Unclear = { requestKey: string; before: string[] };

/** By item. Outside the sheet, because the customer can close it and choose the same service again. */
const unclearHere = new Map<string, Unclear>();

type Tools = {
  repository: Pick<RetailOrderRepository, 'getServicePurchaseOptions' | 'purchaseService'>;
  onPurchased(): void;
  unclear?: Map<string, Unclear>;
};

const EMPTY: State = { loading: true, busy: false };

/** Buys a service for an item that is already paid. It doesn't start another purchase before the last one is clear. */
export function createServicePurchase(orderId: string, itemId: string, tools: Tools) {
  const { repository, onPurchased, unclear = unclearHere } = tools;
  const store = createStore<State>()(() => EMPTY);
  const show = (changes: Partial<State>) => store.setState(changes);
  const loads = createLatest();

  async function load(): Promise<void> {
    const { isCurrent } = loads.begin();
    store.setState({ ...EMPTY }, true);
    const options = await read().catch(() => undefined);
    if (!isCurrent()) return;
    if (options) settle(options);
    else show({ message: 'unread' });
    show({ loading: false });
  }

  async function read(): Promise<ServicePurchaseOptions> {
    const options = await repository.getServicePurchaseOptions?.(orderId, itemId);
    if (!options) throw new Error('SERVICES_UNAVAILABLE');
    return options;
  }

  /** Shows new options, and finds out whether the unclear purchase has worked. */
  function settle(options: ServicePurchaseOptions): void {
    const last = unclear.get(itemId);
    const hasWorked = last && options.purchases.some(({ id }) => !last.before.includes(id));
    unclear.delete(itemId);
    show(hasWorked ? { options, choice: undefined, message: 'paid' } : { options });
  }

  async function pay(refreshBalance: () => Promise<void>): Promise<void> {
    const { choice, options, busy } = store.getState();
    if (!options || !isComplete(choice) || busy) return;
    const { isCurrent } = loads.begin();
    show({ busy: true, message: undefined });
    try {
      const last = unclear.get(itemId);
      if (last && last.requestKey !== choice.requestKey) settle(await read());
      if (store.getState().message !== 'paid' && isCurrent()) {
        await send(choice);
        if (isCurrent()) onPurchased();
      }
    } catch {
      if (!isCurrent()) return;
      show({ message: 'unconfirmed' });
      void refreshBalance();
    } finally {
      if (isCurrent()) show({ busy: false });
    }
  }

  async function send(choice: ServiceChoice): Promise<void> {
    const { options } = store.getState();
    if (!options) return;
    const isRepeated = unclear.has(itemId);
    // before the request, because the customer can leave the page before its answer
    if (!isRepeated) unclear.set(itemId, { requestKey: choice.requestKey, before: options.purchases.map(({ id }) => id) });
    try {
      await repository.purchaseService?.(orderId, itemId, requestFor(options, choice));
    } catch (error) {
      // a refused repetition doesn't say what became of the first request
      if (!isRepeated && isRefused(error)) unclear.delete(itemId);
      throw error;
    }
    unclear.delete(itemId);
  }

  const choose = (choice: Omit<ServiceChoice, 'requestKey'>) => {
    if (!store.getState().busy) show({ choice: { ...choice, requestKey: safeUuid() } });
  };

  return {
    store,
    load,
    pay,
    chooseOffer(offer: ServicePurchaseOffer): void {
      choose({ offer, quantity: 1, instructions: '' });
      if (!store.getState().busy) show({ message: undefined });
    },
    edit(change: Partial<Pick<ServiceChoice, 'quantity' | 'instructions'>>): void {
      const { choice } = store.getState();
      if (choice) choose({ ...choice, ...change });
    },
    /** Ignores all answers that arrive later. */
    close: () => loads.close(),
  };
}

export type ServicePurchase = ReturnType<typeof createServicePurchase>;

export const isInstructed = ({ offer, instructions }: ServiceChoice) => !offer.instructionsRequired || instructions.trim() !== '';

export const isComplete = (choice: ServiceChoice | undefined): choice is ServiceChoice =>
  choice !== undefined && choice.quantity >= 1 && choice.quantity <= choice.offer.maximumQuantity && isInstructed(choice);

const requestFor = (
  { version: expectedVersion }: ServicePurchaseOptions,
  { offer, quantity, instructions, requestKey }: ServiceChoice,
): ServicePurchaseRequest => ({
  requestKey,
  expectedVersion,
  serviceId: offer.id,
  serviceVersion: offer.version,
  expectedUnitPriceMinor: offer.unitPriceMinor,
  quantity,
  instructions: instructions.trim(),
});
