/**
 * Calls the listener at each `online` event, for as long as the page lives.
 */
export async function onReconnected(listener: () => void): Promise<void> {
  window.addEventListener('online', listener);
}
