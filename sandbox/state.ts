// The sandbox forgets everything when it ends. Until then each domain keeps its records here.

const resets: (() => void)[] = [];

/** Records that start as `create` makes them, and do so again after a reset. Use the object itself, never a copy. */
export function keep<T extends object>(create: () => T): T {
  const state = create();
  resets.push(() => {
    for (const name of Object.keys(state)) Reflect.deleteProperty(state, name);
    Object.assign(state, create());
  });
  return state;
}

/** The same for records that every customer has of their own. */
export function keepForEach<T extends object>(create: (customerId: string) => T): (customerId: string) => T {
  const state = keep(() => ({ byCustomer: new Map<string, T>() }));
  return (customerId) => {
    const own = state.byCustomer.get(customerId) ?? create(customerId);
    state.byCustomer.set(customerId, own);
    return own;
  };
}

const ids = keep(() => ({ last: 1000 }));

/** The backend numbers its records and sends the numbers as text. */
export function nextId(): string {
  ids.last += 1;
  return String(ids.last);
}

export function reset(): void {
  for (const run of resets) run();
}
