/*
 * Translates touches into calls of the motion hook: a claimed horizontal swipe drags the products,
 * and its end either selects a tab or sends them back.
 */
import { useRef } from 'react';
import { isScroll, isSwipe, type RecommendationTab, swipedTo } from '@/features/home/feed/recommendationSwipe';
import type { useRecommendationMotion } from '@/features/home/feed/useRecommendationMotion';
import { usePan } from '@/ui/hooks/usePan';

type Motion = Pick<ReturnType<typeof useRecommendationMotion>, 'select' | 'startDrag' | 'drag' | 'cancelDrag'>;

/** Changes tabs with a horizontal swipe. A second finger cancels it. */
export function useRecommendationSwipe(selected: RecommendationTab, motion: Motion, enabled: boolean) {
  // Once set, it stays set until `onTouch` decides anew, so a scroll that later turns sideways
  // can't become a swipe.
  const rejected = useRef(false);
  return usePan({
    onTouch({ isSingleFinger }) {
      rejected.current = !isSingleFinger;
    },
    claims(pan) {
      // This comes before the check of `enabled`, so that a scroll is remembered in either case.
      if (!pan.isSingleFinger || isScroll(pan)) rejected.current = true;
      return enabled && !rejected.current && isSwipe(pan);
    },
    onStart: motion.startDrag,
    onMove({ dx, isSingleFinger }) {
      if (!isSingleFinger) rejected.current = true;
      else if (enabled) motion.drag(dx);
    },
    onEnd(pan) {
      // A second finger or too short a swipe leaves no tab, and the products return.
      const tab = enabled && !rejected.current ? swipedTo(selected, pan) : undefined;
      if (tab) motion.select(tab);
      else motion.cancelDrag();
    },
    onLost: motion.cancelDrag,
  });
}
