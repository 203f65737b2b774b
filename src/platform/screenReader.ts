import { AccessibilityInfo } from 'react-native';

/** Calls the listener with whether a screen reader is on, first when it is known and then at every change. */
export function watchScreenReader(listener: (on: boolean) => void): () => void {
  let watching = true;
  AccessibilityInfo.isScreenReaderEnabled().then(
    (on) => watching && listener(on),
    () => {},
  );
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', listener);
  return () => {
    watching = false;
    subscription.remove();
  };
}
