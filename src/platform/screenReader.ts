import { AccessibilityInfo } from 'react-native';

/** Tells whether a screen reader is on: as soon as the system has answered, and on every change. */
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
