import { AccessibilityInfo } from 'react-native';

/** Tells whether the system asks for less motion: as soon as it has answered, and on every change. */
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
