import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { Platform } from 'react-native';
import { useFocused } from '@/ui/hooks/useFocused';

/**
 * For a list that another page opens over: brings it back to where it stood. A phone does so by itself; in a browser a
 * hidden list has no height, so that it returns near its beginning, and takes some frames to measure its rows again. The
 * offset is the one that `onScroll` last told: the list's own is lost by then.
 */
export function useKeptPlace<Row>(list: RefObject<FlashListRef<Row> | null>, lastOffset: () => number) {
  const focused = useFocused();
  const left = useRef(0);
  const keepPlace = useEffectEvent(() => {
    left.current = lastOffset();
  });
  useEffect(() => {
    if (Platform.OS !== 'web' || !focused) return undefined;
    let frame = 0;
    const bringBack = () => {
      const hasRows = (list.current?.getChildContainerDimensions().height ?? 0) > 1;
      if (hasRows) void list.current?.scrollToOffset({ offset: left.current, animated: false });
      else frame = requestAnimationFrame(bringBack);
    };
    if (left.current > 0) frame = requestAnimationFrame(bringBack);
    return () => {
      cancelAnimationFrame(frame);
      keepPlace();
    };
  }, [focused, list]);
}
