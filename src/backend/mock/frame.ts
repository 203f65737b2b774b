import type { MockDatabase, OrderReservation } from '@/backend/mock/database';
import type { PageResult } from '@/core/contracts/page';

export type MockScenario = {
  /** Names the caller's data set. The products are the same in all of them. */
  seed: string;
  latencyMs: number;
  /** "unknown_tracking" makes every parcel announcement fail once. */
  scenario?: string;
};

export type Wait = () => Promise<void>;

export function normalizeScenario({ seed, latencyMs, scenario }: MockScenario): MockScenario {
  return { seed, latencyMs: Math.max(0, latencyMs), ...(scenario !== undefined && { scenario }) };
}

export async function waitForLatency(ms: number): Promise<void> {
  if (ms > 0) await new Promise((resolve) => setTimeout(resolve, ms));
}

/** This backend's lists have only one page. */
export const wholeList = <T>(items: T[]): PageResult<T> => ({
  items: structuredClone(items),
  page: 1,
  size: Math.max(100, items.length),
  total: items.length,
});

type CommandOptions = {
  wait: Wait;
  /** Throws before the wait, not after it. */
  failsAtOnce?: boolean;
  /** Answers a repeated key without waiting. */
  repeatsAtOnce?: boolean;
};

/**
 * Runs a command at once and returns its answer after the wait. A repeated key changes nothing and gets the first
 * answer, even while the first call still waits. A failed command is not remembered, so a repeat runs again.
 */
export async function command<T>(outcomes: Map<string, T>, key: string, apply: () => T, options: CommandOptions): Promise<T> {
  const known = outcomes.get(key);
  if (known !== undefined) {
    const answer = structuredClone(known);
    if (!options.repeatsAtOnce) await options.wait();
    return answer;
  }
  const record = () => {
    const outcome = apply();
    outcomes.set(key, structuredClone(outcome));
    return outcome;
  };
  return change(record, options);
}

/** Runs a command without a key. */
export async function change<T>(apply: () => T, { wait, failsAtOnce }: CommandOptions): Promise<T> {
  let answer: T;
  try {
    answer = structuredClone(apply());
  } catch (refusal) {
    if (!failsAtOnce) await wait();
    throw refusal;
  }
  await wait();
  return answer;
}

/** Changes a stored record. Its version increases by one, unless the changes contain a version. */
export const updateRecord = <Kept extends { version: number }>(kept: Kept, changes: Partial<Kept>): Kept =>
  Object.assign(kept, { version: kept.version + 1, ...changes });

/**
 * Creates an order and stores it after the wait. If the shop was reset in the meantime, it throws, because the order
 * would be missing in the new shop. A repeated key returns the order as it was created.
 */
export async function placeOrder<Order>(
  database: MockDatabase,
  reservations: Map<string, OrderReservation<Order>>,
  key: string,
  { build, add, wait }: { build: () => Order; add: (order: Order) => void; wait: Wait },
): Promise<Order> {
  const reserve = () => {
    const made = { generation: database.generation, order: structuredClone(build()), finalized: false };
    reservations.set(key, made);
    return made;
  };
  let reservation: OrderReservation<Order>;
  try {
    reservation = reservations.get(key) ?? reserve();
  } catch (refusal) {
    await wait();
    throw refusal;
  }
  await wait();
  if (reservation.generation !== database.generation) throw new Error('REQUEST_RESET');
  if (!reservation.finalized) add(structuredClone(reservation.order));
  reservation.finalized = true;
  return structuredClone(reservation.order);
}

/** This backend never loses an answer, so whatever it throws is a "no". `isRefused` finds that in the details. */
export function withRefusals<Repositories extends object>(repositories: Repositories): Repositories {
  const refusing =
    (run: (...input: unknown[]) => Promise<unknown>) =>
    (...input: unknown[]) =>
      run(...input).catch((error: Error) => Promise.reject(Object.assign(error, { details: { status: 400 }, ...error })));
  return mapValues(repositories, (repository) => mapValues(repository, refusing));
}

const mapValues = <Held extends object>(held: Held, change: (value: never) => unknown): Held =>
  Object.fromEntries(Object.entries(held).map(([name, value]) => [name, change(value as never)])) as Held;
