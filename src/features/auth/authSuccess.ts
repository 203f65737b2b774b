/*
 * Keeps the latest announcement outside React, so it outlives the sign-in page that made it.
 */
import { createStore } from 'zustand/vanilla';

const SHOWN_FOR_MS = 5000;

type Announcement = { id: number; path: string | null; expiresAt: number };

export const authSuccess = createStore<Announcement>(() => ({ id: 0, path: null, expiresAt: 0 }));

/** Shows on the next page that the sign-in worked. */
export function announceAuthSuccess(path: string): void {
  // The path is later compared with the bare pathname, so "/orders?tab=1" is stored as "/orders".
  const [pathname = ''] = path.split(/[?#]/, 1);
  authSuccess.setState(({ id }) => ({ id: id + 1, path: pathname, expiresAt: Date.now() + SHOWN_FOR_MS }));
}
