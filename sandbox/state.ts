// The records of all domains. They are kept in memory until the sandbox ends.
import { refuse } from './wire';

const resets: (() => void)[] = [];
const forgetting: ((customerId: string) => void)[] = [];

/** Records that `create` makes, and makes again after a reset. Always use the returned object, never a copy. */
export function keep<T extends object>(create: () => T): T {
  const state = create();
  resets.push(() => {
    for (const name of Object.keys(state)) Reflect.deleteProperty(state, name);
    Object.assign(state, create());
  });
  return state;
}

/** Calls the function when a scenario deletes everything that a customer has. */
export const onForget = (forget: (customerId: string) => void) => void forgetting.push(forget);

/** The same for records that each customer has. */
export function keepForEach<T extends object>(create: (customerId: string) => T): (customerId: string) => T {
  const state = keep(() => ({ byCustomer: new Map<string, T>() }));
  onForget((customerId) => state.byCustomer.delete(customerId));
  return (customerId) => {
    const own = state.byCustomer.get(customerId) ?? create(customerId);
    state.byCustomer.set(customerId, own);
    return own;
  };
}

let firstId = 1000;
const ids = keep(() => ({ last: firstId }));

/** Phones remember what was paid. So a sandbox that starts again must not give the same ids again. */
export function beginWithNewIds(): void {
  firstId = 1000 * Math.ceil(Math.random() * 10_000);
  ids.last = firstId;
}

/** The backend uses numbers as ids and sends them as text. */
export function nextId(): string {
  ids.last += 1;
  return String(ids.last);
}

type Seed = (input: Record<string, unknown>) => unknown;

const scenarios = new Map<string, Seed>();

/** A state that a test can ask for by name. What `seed` returns, such as new ids, is sent to the test. */
export function scenario(name: string, seed: Seed): void {
  scenarios.set(name, seed);
}

/** Deletes everything that this customer has. */
scenario('new-customer', ({ customerId }) => {
  for (const forget of forgetting) forget(String(customerId));
});

export function runScenario(name: string, input: Record<string, unknown>): unknown {
  const seed = scenarios.get(name) ?? refuse(404, 404, `No scenario "${name}". There are: ${[...scenarios.keys()].join(', ')}`);
  return seed(input);
}

export function reset(): void {
  for (const run of resets) run();
}
