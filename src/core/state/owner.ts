import { createStore } from 'zustand/vanilla';

/**
 * Identifies whose data is on the screen, by customer and session (never by access token). When it changes, data that
 * was loaded for another owner is no longer shown.
 */
export const ownerStore = createStore<{ owner: string }>()(() => ({ owner: '' }));
