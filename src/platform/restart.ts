import { reloadAppAsync } from 'expo';

/** Starts the app again. What the phone stores stays. */
export const restartApp = (): Promise<void> => reloadAppAsync();
