import { useSyncExternalStore } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboardHeight, onKeyboardChange } from '@/platform/keyboard';

/** How far the keyboard reaches above the bottom safe area; 0 while it is hidden. */
export const useKeyboardHeight = (): number => useSyncExternalStore(onKeyboardChange, keyboardHeight, () => 0);

/**
 * How much of the window the keyboard covers. A page that is drawn behind the system's bars isn't made smaller for it:
 * one with fields leaves this much free at its bottom, and then shows the field in focus by itself.
 */
export function useKeyboardRoom(): number {
  const { bottom } = useSafeAreaInsets();
  const height = useKeyboardHeight();
  return height > 0 ? height + bottom : 0;
}
