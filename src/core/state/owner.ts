import { createStore } from 'zustand/vanilla';

/**
 * Identifies whose data is on the screen, by customer and session (never by access token). When it changes, data that
 * was loaded for another owner is no longer shown. `hasEnded`: the backend has ended the session, and this owner is asked
 * to sign in again. So what failed has no other cause, and their pages wait.
 */
export const ownerStore = createStore<{ owner: string; hasEnded: boolean }>()(() => ({ owner: '', hasEnded: false }));
