import { AccessibilityInfo } from 'react-native';

/** Calls the listener with the system's setting for less motion, first when it is known and then at every change. */
export function watchReducedMotion(listener: (reduced: boolean) => void): () => void {
  let watching = true;
  AccessibilityInfo.isReduceMotionEnabled().then(
    (reduced) => watching && listener(reduced),
    () => {},
  );
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => {
    watching = false;
    subscription.remove();
  };
}
