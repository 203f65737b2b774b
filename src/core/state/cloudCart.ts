import { createStore } from 'zustand/vanilla';
import type { CartChange, CartChangeFields, ServerCart } from '@/core/contracts/cart';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { createQueue } from '@/core/async/queue';
import { singleFlight } from '@/core/async/singleFlight';
import { readServerCart } from '@/core/rules/serverCart';
import { cartContents, type CartStore } from '@/core/state/cart';
import { cloudCartActions } from '@/core/state/cloudCartActions';
import type { SessionState, SessionStore } from '@/core/state/session';

type Ends = {
  cart: CartStore;
  session: SessionStore;
  repository: Pick<ProductCommerceRepository, 'cart' | 'changeCart'>;
  uuid: () => string;
};

/** One customer with one token and one display currency. What began in an earlier one never reaches the store. */
type Generation = {
  /** Loads and changes run one at a time, in the order in which they were asked for. */
  inTurn: ReturnType<typeof createQueue>;
  refresh(): Promise<void>;
  /** Of the cart in the store. Unknown at first and after a failed change: then the next change loads the cart first. */
  version?: number;
  /** Sent, and its answer still out. If the network lost it, it goes again first and unchanged, to take effect once. */
  unanswered?: { intent: string; change: CartChange };
};

type Status = { loading: boolean; error: string | null };

/** What the cart screen tells about the server's cart. */
export const cloudCartStatus = createStore<Status>()(() => ({ loading: false, error: null }));

export type CloudCartConnection = ReturnType<typeof connectCloudCart>;

/**
 * Makes the backend's cart the source of the cart store: each line action becomes one change for the backend, and the
 * cart that comes back takes the place of the lines.
 */
export function connectCloudCart({ cart, session, repository, uuid }: Ends) {
  let current = begin();

  function begin(): Generation {
    const inTurn = createQueue();
    const generation: Generation = { inTurn, refresh: singleFlight(() => inTurn(() => load(generation))) };
    return generation;
  }

  async function load(generation: Generation) {
    if (generation !== current || !session.getState().hasHydrated) return;
    if (isSignedIn(session)) await report(generation, 'Could not load your cart.', () => fetchCart(generation));
    else cart.setState({ ...cartContents([]), hasHydrated: true });
  }

  async function fetchCart(generation: Generation) {
    try {
      return show(generation, await repository.cart());
    } finally {
      if (generation === current) cart.setState({ hasHydrated: true });
    }
  }

  /** Answers the version that the next change has to name. */
  function show(generation: Generation, answer: ServerCart): number {
    requireCurrent(generation);
    const { version, lines } = readServerCart(answer);
    generation.version = version;
    cart.setState({ ...cartContents(lines), hasHydrated: true, persistenceError: null });
    return version;
  }

  function change(intent: unknown[], build: () => CartChangeFields | undefined): Promise<void> {
    const generation = current;
    return generation.inTurn(async () => {
      requireCurrent(generation);
      await report(generation, 'Could not update your cart.', async () => {
        try {
          await apply(generation, JSON.stringify(intent), build);
        } catch (error) {
          generation.version = undefined;
          if (!isLost(error)) generation.unanswered = undefined;
          throw error;
        }
      });
    });
  }

  async function apply(generation: Generation, intent: string, build: () => CartChangeFields | undefined) {
    const lost = generation.unanswered;
    let fields: CartChangeFields | undefined;
    if (lost) {
      // asked for again, it is the same wish, unless the customer has seen a newer cart since
      const { expectedVersion } = lost.change;
      const isSameWish = lost.intent === intent && (generation.version ?? expectedVersion) === expectedVersion;
      const seen = isSameWish ? undefined : build();
      await send(generation, lost.change);
      if (isSameWish) return;
      // told that it failed, the customer tries with another note or quantity: in place of the first try, not on top
      if (seen && isForSameOption(seen, lost.change)) fields = seen;
    }

    const expectedVersion = generation.version ?? (await fetchCart(generation));
    requireCurrent(generation);
    fields ??= build();
    if (!fields) return;
    const built: CartChange = { ...fields, expectedVersion, mutationId: uuid() };
    generation.unanswered = { intent, change: built };
    try {
      await send(generation, built);
    } catch (error) {
      if (!isUnclear(error) || generation !== current) throw error;
      await send(generation, built);
    }
  }

  async function send(generation: Generation, sent: CartChange) {
    show(generation, await repository.changeCart(sent));
    generation.unanswered = undefined;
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
    cart.setState({ ...cartContents([]), couponCode: null, hasHydrated: true });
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

const isForSameOption = (one: CartChangeFields, other: CartChangeFields) =>
  one.action === 'upsert' && other.action === 'upsert' && one.catalogSkuId === other.catalogSkuId;

const isLost = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'network_error';

/** Nobody has said no. A change may have taken effect and only its answer be lost, or spoilt by a gateway on the way. */
const isUnclear = (error: unknown) =>
  isLost(error) || (error instanceof Error && (!('code' in error) || error.code === 'request_failed'));
