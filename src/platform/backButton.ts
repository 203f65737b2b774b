import { BackHandler } from 'react-native';

/** Calls `handle` when the customer goes back. The newest handler is called first, and returns true to stop the others. */
export function onBackButton(handle: () => boolean): () => void {
  // React Native ignores a handler that it already has, so this makes a new function each time.
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => handle());
  return () => subscription.remove();
}
