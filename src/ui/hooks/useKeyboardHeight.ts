import { useSyncExternalStore } from 'react';
import { keyboardHeight, onKeyboardChange } from '@/platform/keyboard';

/** How far the keyboard reaches above the bottom safe area; 0 while it is hidden. */
export const useKeyboardHeight = (): number => useSyncExternalStore(onKeyboardChange, keyboardHeight, () => 0);
