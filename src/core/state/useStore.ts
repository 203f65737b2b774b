import { useEffect } from 'react';
import { useStore, type StoreApi } from 'zustand';

/** A store without `hasHydrated` counts as restored when `hydrate` has ended. */
type Restorable = { hasHydrated?: boolean; hydrate?(): Promise<void> };

const restores = new WeakMap<object, Promise<void>>();

/** Restores a store from the phone when it is first used. Later calls get the same promise. */
export function restoreOnce(store: Pick<StoreApi<Restorable>, 'getState'>): Promise<void> {
  const { hasHydrated, hydrate } = store.getState();
  const asked = restores.get(store);
  if (asked || hasHydrated || !hydrate) return asked ?? Promise.resolve();
  const restore = hydrate();
  restores.set(store, restore);
  return restore;
}

/** Wait for this before you change a store early in the app's start. */
export async function whenRestored(store: Pick<StoreApi<Restorable>, 'getState' | 'subscribe'>): Promise<void> {
  const restore = restoreOnce(store);
  const { hasHydrated } = store.getState();
  if (hasHydrated === undefined) return restore;
  if (hasHydrated) return;
  await new Promise<void>((resolve) => {
    const stop = store.subscribe((state) => {
      if (!state.hasHydrated) return;
      stop();
      resolve();
    });
  });
}

/** Reads a store in a component, and redraws when the selected value changes. */
export function useAccountStore<S extends Restorable, T>(store: StoreApi<S>, select: (state: S) => T, restore = true): T {
  useEffect(() => {
    if (restore) void restoreOnce(store);
  }, [store, restore]);
  return useStore(store, select);
}
