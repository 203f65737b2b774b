import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/ui/hooks/useKeyboardHeight';

/** The space to keep free at the edges of the screen. */
export function useAuthInsets() {
  const { top, bottom } = useSafeAreaInsets();
  return { top, bottom: Math.max(bottom, 16) };
}

export const useAuthKeyboard = (): boolean => useKeyboardHeight() > 0;
