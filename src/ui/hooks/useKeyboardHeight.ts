import { useSyncExternalStore } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboardHeight, onKeyboardChange } from '@/platform/keyboard';

/** The height of the keyboard above the bottom safe area, or 0 while it is hidden. */
export const useKeyboardHeight = (): number => useSyncExternalStore(onKeyboardChange, keyboardHeight, () => 0);

/**
 * The height of the window that the keyboard covers. Android doesn't make our pages smaller, because they are drawn
 * behind the system's bars. So a page with fields needs this much space at its bottom, and then scrolls to the focused
 * field by itself.
 */
export function useKeyboardSpace(): number {
  const { bottom } = useSafeAreaInsets();
  const height = useKeyboardHeight();
  return height > 0 ? height + bottom : 0;
}
