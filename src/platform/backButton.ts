import { BackHandler } from 'react-native';

/** Calls `handle` when the system's back is used. The latest subscriber is asked first; true means handled. */
export function onBackButton(handle: () => boolean): () => void {
  // A function of our own each time: React Native keeps the same one only once.
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => handle());
  return () => subscription.remove();
}
