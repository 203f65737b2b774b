import { useEffect } from 'react';
import { useStore, type StoreApi } from 'zustand';

type Restorable = { hasHydrated: boolean; hydrate?(): Promise<void> };

const asked = new WeakSet<object>();

/** Asks a store to bring itself back from the phone, once in a run of the app, whoever reads it first. */
export function askToRestore(store: Pick<StoreApi<Restorable>, 'getState'>): void {
  const { hasHydrated, hydrate } = store.getState();
  if (hasHydrated || asked.has(store)) return;
  asked.add(store);
  void hydrate?.();
}

/** Completes when the store is restored: for whoever would otherwise change it before that. */
export function whenRestored(store: Pick<StoreApi<Restorable>, 'getState' | 'subscribe'>): Promise<void> {
  askToRestore(store);
  if (store.getState().hasHydrated) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = store.subscribe((state) => {
      if (!state.hasHydrated) return;
      stop();
      resolve();
    });
  });
}

/** How screens read a store: redraws when the selected value changes. */
export function useAccountStore<S extends Restorable, T>(store: StoreApi<S>, select: (state: S) => T): T {
  useEffect(() => askToRestore(store), [store]);
  return useStore(store, select);
}
