import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useRef } from 'react';
import { Platform } from 'react-native';
import type { ListWindow } from '@/features/home/feed/listWindow';
import { useFocused } from '@/ui/hooks/useFocused';

/**
 * Brings the list back to where it stood when another page opened over it. A phone does so by itself; in a browser a
 * hidden list has no height, so that it returns near its beginning.
 */
export function useKeptPlace<Row>(list: RefObject<FlashListRef<Row> | null>, window: ListWindow) {
  const focused = useFocused();
  const left = useRef(0);
  useEffect(() => {
    if (Platform.OS !== 'web' || !focused) return undefined;
    // by the next frame the list has measured itself again
    const frame = requestAnimationFrame(() => {
      if (left.current > 0) list.current?.scrollToOffset({ offset: left.current, animated: false });
    });
    return () => {
      cancelAnimationFrame(frame);
      left.current = window.getState().offset;
    };
  }, [focused, list, window]);
}
