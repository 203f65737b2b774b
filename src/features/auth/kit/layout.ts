import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/ui/hooks/useKeyboardHeight';

/** The room that the phone's edges take. */
export function useAuthInsets() {
  const { top, bottom } = useSafeAreaInsets();
  return { top, bottom: Math.max(bottom, 16) };
}

/** Whether the keyboard is up. */
export const useAuthKeyboard = (): boolean => useKeyboardHeight() > 0;
