import { type Href, router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useFocused } from '@/ui/hooks/useFocused';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

/**
 * Opens only one page for each visit to a screen, even if its buttons are pressed several times. A covered screen opens
 * none. `pending` disables the buttons until the customer returns.
 */
export function useSingleNavigation() {
  const focused = useFocused();
  const [pending, setPending] = useState(false);
  // a ref, because state changes only with the next redraw, and a second tap can come before that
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
