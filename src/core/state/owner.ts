import { createStore } from 'zustand/vanilla';

/**
 * Whose data is on the screen: customer and session, never the access token. The app sets it as the session changes;
 * whatever was loaded for another owner is out of reach from that moment.
 */
export const ownerStore = createStore<{ owner: string }>()(() => ({ owner: '' }));
