import { useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

const SCROLL_END_MS = 120;

/**
 * Reports where a horizontal ScrollView has stopped, and whether a finger touches it. Some platforms don't report the
 * end of a movement, so a short time without one counts as the end.
 */
export function useScrollEnd(onRest: (offset: number) => void, onMove: (offset: number) => void) {
  const [touched, setTouched] = useState(false);
  const state = useRef<{ held: boolean; offset?: number; timer?: ReturnType<typeof setTimeout> }>({ held: false });
  useEffect(() => {
    const { current } = state;
    return () => clearTimeout(current.timer);
  }, []);

  const awaitRest = () => {
    clearTimeout(state.current.timer);
    state.current.timer = setTimeout(() => {
      const { held, offset } = state.current;
      if (!held && offset !== undefined) onRest(offset);
    }, SCROLL_END_MS);
  };
  const hold = () => {
    state.current.held = true;
    setTouched(true);
  };
  const release = () => {
    state.current.held = false;
    setTouched(false);
    awaitRest();
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    state.current.offset = nativeEvent.contentOffset.x;
    onMove(nativeEvent.contentOffset.x);
    awaitRest();
  };

  const handlers = {
    onScroll,
    onTouchStart: hold,
    onScrollBeginDrag: hold,
    onTouchEnd: release,
    onTouchCancel: release,
    onScrollEndDrag: release,
  };
  return { touched, handlers };
}
