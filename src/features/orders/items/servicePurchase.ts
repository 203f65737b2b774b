import { createStore } from 'zustand/vanilla';
import { createLatest, type Ticket } from '@/core/async/latest';
import type {
  RetailOrderRepository,
  ServicePurchase as Purchase,
  ServicePurchaseOffer,
  ServicePurchaseOptions,
  ServicePurchaseRequest,
} from '@/core/contracts/retail';
import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';
import { NotStored, type ServiceNote, type Unsettled } from '@/features/payments/unsettled';

export type ServiceChoice = { offer: ServicePurchaseOffer; quantity: number; instructions: string };

type State = {
  options?: ServicePurchaseOptions;
  loading: boolean;
  choice?: ServiceChoice;
  busy: boolean;
  message?: 'unread' | 'notStored' | 'unconfirmed' | 'paid';
  /** With the message "paid": earlier purchases that did work, and the customer didn't know it. */
  news: Purchase[];
};

type Tools = {
  repository: Pick<RetailOrderRepository, 'getServicePurchaseOptions' | 'purchaseService'>;
  onPurchased(): void;
  unsettled: Unsettled<`services ${string}`>;
};

const EMPTY: State = { loading: true, busy: false, news: [] };

/**
 * Buys a service for an item that is already paid. The same choice is sent with the same key until its result is known, so
 * that the customer pays once. Before another choice is sent, and on the next visit, they hear what became of the last one.
 */
export function createServicePurchase(orderId: string, itemId: string, tools: Tools) {
  const { repository, onPurchased, unsettled } = tools;
  const store = createStore<State>()(() => EMPTY);
  const show = (changes: Partial<State>) => store.setState(changes);
  const loads = createLatest();
  /** What the phone had no space for. After a restart, the customer then hears the last result again. */
  let unstored: ServiceNote | undefined;

  async function load(): Promise<void> {
    const ticket = loads.begin();
    store.setState({ ...EMPTY }, true);
    await settle(ticket).catch(() => ticket.isCurrent() && show({ message: 'unread' }));
    if (ticket.isCurrent()) show({ loading: false });
  }

  /** Shows new options, and tells about a purchase that the customer doesn't know yet. */
  async function settle({ whileCurrent }: Ticket): Promise<ServicePurchaseOptions> {
    const note = await whileCurrent(recall());
    const options = await whileCurrent(read());
    show({ options });
    const news = options.purchases.filter(({ id }) => note && !note.seen.includes(id));
    const count = news.length;
    if (!note || count === 0) return options;
    const { told, sent, wish } = note;
    const isNews = count > told;
    if (isNews) show({ choice: undefined, message: 'paid', news });
    const left = { sent: sent - count, told: Math.max(0, told - count), wish: isNews ? '' : wish };
    await update({ ...note, ...left, seen: idsOf(options) });
    return options;
  }

  async function read(): Promise<ServicePurchaseOptions> {
    const options = await repository.getServicePurchaseOptions?.(orderId, itemId);
    if (!options) throw new Error('SERVICES_UNAVAILABLE');
    return options;
  }

  const recall = async () => unstored ?? unsettled.read();

  async function keep(note: ServiceNote): Promise<void> {
    await unsettled.write(note);
    unstored = undefined;
  }

  /** Until the customer knows what became of every request: one can reach the backend after the next one. */
  async function update(note: ServiceNote): Promise<void> {
    unstored = note;
    if (note.sent > note.told) return keep(note).catch(() => {});
    await unsettled.clear(note.key);
    unstored = undefined;
  }

  async function pay(refreshBalance: () => Promise<void>): Promise<void> {
    const { choice, options, busy } = store.getState();
    if (!options || !isComplete(choice) || busy) return;
    const ticket = loads.begin();
    const { isCurrent } = ticket;
    show({ busy: true, message: undefined });
    try {
      const last = await recall();
      const newest = last && last.wish !== wishOf(choice) ? await settle(ticket) : options;
      if (store.getState().message !== 'paid' && isCurrent()) await send(choice, newest, ticket);
    } catch (error) {
      if (!isCurrent()) return;
      show({ message: error instanceof NotStored ? 'notStored' : 'unconfirmed' });
      void refreshBalance();
    } finally {
      if (isCurrent()) show({ busy: false });
    }
  }

  async function send(choice: ServiceChoice, options: ServicePurchaseOptions, ticket: Ticket): Promise<void> {
    const { isCurrent } = ticket;
    const wish = wishOf(choice);
    const last = await recall();
    const isRepeated = last?.wish === wish;
    const { sent, told, seen } = last ?? { sent: 0, told: 0, seen: idsOf(options) };
    const note = isRepeated ? last : { told, seen, sent: sent + 1, key: safeUuid(), wish };
    if (!isRepeated) await keep(note);
    try {
      await repository.purchaseService?.(orderId, itemId, requestFor(options, choice, note.key));
    } catch (failure) {
      const error = failureAfter(isRepeated, failure);
      if (!isRefused(error)) throw error;
      // this request has bought nothing, but an earlier one can have
      await update(isRepeated ? { ...note, wish: '' } : (last ?? { ...note, sent }));
      // the backend may only repeat an old refusal, whose answer was lost
      if (isRepeated && isCurrent()) return send(choice, options, ticket);
      throw error;
    }
    // if the customer has left, the next visit tells it
    if (!isCurrent()) return;
    onPurchased();
    await update({ ...note, told: note.told + 1, wish: '' });
  }

  const choose = (choice: ServiceChoice) => {
    if (!store.getState().busy) show({ choice });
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

/** What the customer wants to buy, whatever has changed on the backend since. */
const wantedBy = ({ offer, quantity, instructions }: ServiceChoice) => ({
  serviceId: offer.id,
  quantity,
  instructions: instructions.trim(),
});

const wishOf = (choice: ServiceChoice) => JSON.stringify(wantedBy(choice));

const idsOf = ({ purchases }: ServicePurchaseOptions) => purchases.map(({ id }) => id);

const requestFor = (
  { version: expectedVersion }: ServicePurchaseOptions,
  choice: ServiceChoice,
  requestKey: string,
): ServicePurchaseRequest => ({
  ...wantedBy(choice),
  requestKey,
  expectedVersion,
  serviceVersion: choice.offer.version,
  expectedUnitPriceMinor: choice.offer.unitPriceMinor,
});
