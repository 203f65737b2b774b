import { useFocused } from '@/ui/hooks/useFocused';
import { useForeground } from '@/ui/hooks/useForeground';

/** Whether the customer sees this page: no other page covers it, and no other app. */
export function useInFront(): boolean {
  const isFocused = useFocused();
  const isForeground = useForeground();
  return isFocused && isForeground;
}
