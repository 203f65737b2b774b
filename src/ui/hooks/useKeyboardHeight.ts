import { useSyncExternalStore } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboardHeight, onKeyboardChange } from '@/platform/keyboard';

/** How far the keyboard reaches above the bottom safe area; 0 while it is hidden. */
export const useKeyboardHeight = (): number => useSyncExternalStore(onKeyboardChange, keyboardHeight, () => 0);

/**
 * How much of the window the keyboard covers. Our pages are drawn behind the system's bars, so Android doesn't make them
 * smaller: a page with fields needs this much space at its bottom. Then it scrolls to the focused field by itself.
 */
export function useKeyboardRoom(): number {
  const { bottom } = useSafeAreaInsets();
  const height = useKeyboardHeight();
  return height > 0 ? height + bottom : 0;
}
