import { isRefused } from '@/core/rules/failure';
import { createStore } from 'zustand/vanilla';
import type { CartChange, CartChangeFields, CartLine, ServerCart } from '@/core/contracts/cart';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { createQueue } from '@/core/async/queue';
import { singleFlight } from '@/core/async/singleFlight';
import { readServerCart } from '@/core/rules/serverCart';
import { fieldsOf } from '@/core/rules/values';
import { cartContents, type CartStore } from '@/core/state/cart';
import { cloudCartActions, type BuildChange } from '@/core/state/cloudCartActions';
import { customerOfPage, type SessionState, type SessionStore } from '@/core/state/session';

type Dependencies = {
  cart: CartStore;
  session: SessionStore;
  repository: Pick<ProductCommerceRepository, 'cart' | 'changeCart'>;
  uuid: () => string;
};

type SeenCart = { version: number; lines: CartLine[] };

/**
 * A change without a clear answer: the customer saw a failure, but the backend may have applied it. The backend applies
 * it only to the cart version that it names, so a cart with a newer version shows whether it did.
 */
type UnclearChange = {
  change: CartChange;
  fields: CartChangeFields;
  /** The cart that the customer saw when they made the change. */
  seen: SeenCart;
};

/** The state for one customer, access token and display currency. Answers for an earlier one never reach the store. */
type Generation = {
  /** Runs loads and changes one at a time, in the order of the calls. */
  inTurn: ReturnType<typeof createQueue>;
  refresh(): Promise<void>;
  /** The version of the cart in the store. */
  version: number;
  /** True at first and after a failure. Then the next change loads the cart first. */
  isStale: boolean;
  unclear?: UnclearChange;
};

type Status = { loading: boolean; error: string | null };

/** Whether the server's cart is loading or has failed, for the cart screen. */
export const cloudCartStatus = createStore<Status>()(() => ({ loading: false, error: null }));

export type CloudCartConnection = ReturnType<typeof connectCloudCart>;

/**
 * Connects the cart store to the backend's cart. Each line action
 * sends one change, and the cart in the answer replaces the lines.
 */
export function connectCloudCart({ cart, session, repository, uuid }: Dependencies) {
  let current = begin();

  function begin(): Generation {
    const inTurn = createQueue();
    const refresh = singleFlight(() => inTurn(() => load(generation)));
    const generation: Generation = { inTurn, refresh, version: -1, isStale: true };
    return generation;
  }

  async function load(generation: Generation) {
    if (generation !== current || !session.getState().hasHydrated) return;
    if (isSignedIn(session)) await report(generation, 'Could not load your cart.', () => fetchCart(generation));
    else cart.setState({ ...cartContents([]), hasHydrated: true });
  }

  async function fetchCart(generation: Generation) {
    try {
      show(generation, await repository.cart());
    } finally {
      if (generation === current) cart.setState({ hasHydrated: true });
    }
  }

  function show(generation: Generation, answer: ServerCart) {
    requireCurrent(generation);
    const { version, lines } = readServerCart(answer);
    Object.assign(generation, { version, isStale: false });
    cart.setState({ ...cartContents(lines), hasHydrated: true, persistenceError: null });
  }

  const cartInStore = ({ version }: Generation): SeenCart => ({ version, lines: cart.getState().lines });

  function change(build: BuildChange, isAddition = false): Promise<void> {
    const generation = current;
    const seenAtPress = cartInStore(generation);
    return generation.inTurn(async () => {
      requireCurrent(generation);
      await report(generation, 'Could not update your cart.', async () => {
        try {
          await apply(generation, seenAtPress, build, isAddition);
        } catch (error) {
          generation.isStale = true;
          if (isRefused(error)) generation.unclear = undefined;
          throw error;
        }
      });
    });
  }

  async function apply(generation: Generation, pressedOn: SeenCart, build: BuildChange, isAddition: boolean) {
    const { unclear } = generation;
    if (unclear && pressedOn.version <= unclear.change.expectedVersion) {
      return applyAfter(unclear, generation, pressedOn, build);
    }
    generation.unclear = undefined;
    if (generation.isStale) await fetchCart(generation);
    const sendBuilt = () => {
      const seen = cartInStore(generation);
      return send(generation, build(seen.lines), seen);
    };
    try {
      await sendBuilt();
    } catch (error) {
      // Another phone has changed the cart. The product can be added to the new one, unless the first request may have worked.
      const mayAddAgain = isAddition && !generation.unclear && fieldsOf(error).code === 'cart_changed';
      if (!mayAddAgain) throw error;
      await fetchCart(generation);
      await sendBuilt();
    }
  }

  /**
   * The customer saw the earlier change fail, so they often try the same thing again. This finds out first whether the
   * earlier change was applied, and shows the result together with the new change.
   */
  async function applyAfter(earlier: UnclearChange, generation: Generation, pressedOn: SeenCart, build: BuildChange) {
    const seen = pressedOn.version > earlier.seen.version ? pressedOn : earlier.seen;
    const fields = build(seen.lines);
    const isSameChange = JSON.stringify(fields) === JSON.stringify(earlier.fields);
    let answer: ServerCart;
    try {
      answer = await repository.changeCart(earlier.change);
      if (isSameChange) return settle(generation, answer);
    } catch (error) {
      if (isRefused(error)) throw error;
      // The backend may never answer this request. While its cart
      // has no newer version, another change can replace this one.
      answer = await repository.cart();
      if (answer.version > earlier.change.expectedVersion) {
        if (!isSameChange) show(generation, answer);
        throw error;
      }
    }
    requireCurrent(generation);
    await send(generation, fields, seen, readServerCart(answer).version);
  }

  /** Sends the change, and once more if the result is unclear. After a refusal of the first request, nothing is unclear. */
  async function send(
    generation: Generation,
    fields: CartChangeFields | undefined,
    seen: SeenCart,
    expectedVersion = seen.version,
  ) {
    if (!fields) return;
    const built: CartChange = { ...fields, expectedVersion, mutationId: uuid() };
    generation.unclear = { change: built, fields, seen };
    try {
      settle(generation, await repository.changeCart(built));
    } catch (error) {
      if (generation !== current) throw error;
      if (isRefused(error)) {
        generation.unclear = undefined;
        throw error;
      }
      settle(generation, await repository.changeCart(built));
    }
  }

  function settle(generation: Generation, answer: ServerCart) {
    show(generation, answer);
    generation.unclear = undefined;
  }

  function requireCurrent(generation: Generation) {
    if (generation !== current || !isSignedIn(session)) throw new Error('Your account changed. Try again.');
  }

  async function report(generation: Generation, fallback: string, work: () => Promise<unknown>) {
    const tell = (status: Partial<Status>) => {
      if (generation === current) cloudCartStatus.setState(status);
    };
    tell({ loading: true, error: null });
    try {
      await work();
    } catch (error) {
      tell({ error: error instanceof Error ? error.message : fallback });
      throw error;
    } finally {
      tell({ loading: false });
    }
  }

  const refresh = () => current.refresh();
  const hydrate = () => refresh().catch(() => {});

  const unsubscribe = session.subscribe((now, before) => {
    if (WATCHED.every((field) => now[field] === before[field])) return;
    current = begin();
    const { couponCode } = cart.getState();
    // also from the phone, where a coupon has stored them
    void cart.getState().clear();
    // when a session ends and its customer signs in again, they go on with the same order
    const isSamePage = customerOfPage(now) === customerOfPage(before);
    if (now.customerId !== before.customerId && isSamePage) cart.setState({ couponCode });
    cloudCartStatus.setState({ loading: false, error: null });
    if (now.hasHydrated) void hydrate();
  });

  const { selectAll, replace, update, ...lineActions } = cloudCartActions(cart, change);
  cart.setState({ hydrate, ...lineActions });
  if (session.getState().hasHydrated) void hydrate();

  return { refresh, unsubscribe, selectAll, replace, update };
}

const WATCHED = [
  'hasHydrated',
  'customerId',
  'accessToken',
  'currency',
  'currencyPreferenceSet',
] as const satisfies (keyof SessionState)[];

function isSignedIn(session: SessionStore): boolean {
  const { customerId, accessToken } = session.getState();
  return Boolean(customerId && accessToken);
}
