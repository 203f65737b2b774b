import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { Platform } from 'react-native';
import { useFocused } from '@/ui/hooks/useFocused';

/**
 * Restores the scroll position of a list when the page above it closes. Only browsers need this: a hidden list has no
 * height there and loses its position, so `lastOffset` must come from `onScroll`.
 */
export function useRestoredScroll<Row>(list: RefObject<FlashListRef<Row> | null>, lastOffset: () => number) {
  const focused = useFocused();
  const left = useRef(0);
  /** What the list said when it was brought back. Browsers tell its new place only 100 ms later, and it may be left by then. */
  const outdated = useRef<number>(undefined);
  const offset = useEffectEvent(lastOffset);
  useEffect(() => {
    if (Platform.OS !== 'web' || !focused) return undefined;
    let frame = 0;
    const bringBack = () => {
      const hasRows = (list.current?.getChildContainerDimensions().height ?? 0) > 1;
      if (hasRows) {
        outdated.current = offset();
        void list.current?.scrollToOffset({ offset: left.current, animated: false });
      } else {
        frame = requestAnimationFrame(bringBack);
      }
    };
    if (left.current > 0) frame = requestAnimationFrame(bringBack);
    return () => {
      cancelAnimationFrame(frame);
      if (offset() !== outdated.current) left.current = offset();
    };
  }, [focused, list]);
}
