import { useEffect } from 'react';
import { onBackButton } from '@/platform/backButton';
import { useFocused } from '@/ui/hooks/useFocused';
import { goBack, isFromLink, leaveTo, type Path } from '@/ui/navigation/openPage';

/**
 * Goes back from a page that belongs to another one, such as an order to the list of orders. Below a page that a link has
 * opened lies only Home, so this opens the other page. The phone's back button does the same.
 */
export function useBackTo(parent: Path): () => void {
  const isFocused = useFocused();
  useEffect(() => {
    if (!isFocused) return;
    return onBackButton(() => {
      if (!isFromLink()) return false;
      leaveTo(parent);
      return true;
    });
  }, [isFocused, parent]);
  return () => (isFromLink() ? leaveTo(parent) : goBack());
}
