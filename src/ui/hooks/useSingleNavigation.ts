import { type Href, router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useFocused } from '@/ui/hooks/useFocused';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

/**
 * One visit to a screen opens one page, however often its buttons are pressed; a screen that is covered opens none.
 * `pending` disables the buttons until the customer is back.
 */
export function useSingleNavigation() {
  const focused = useFocused();
  const [pending, setPending] = useState(false);
  // read in the press itself: a state changes only with the next redraw, and the second tap comes before it
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = focused;
    return () => {
      isOpen.current = false;
    };
  }, [focused]);
  useOnFocus(() => setPending(false));

  const push = (target: Href) => {
    if (!isOpen.current) return;
    isOpen.current = false;
    setPending(true);
    try {
      router.push(target);
    } catch (error) {
      isOpen.current = true;
      setPending(false);
      throw error;
    }
  };
  return { push, pending };
}
