import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const scrolling = createStore(() => ({ isFast: false }));

/** In points per millisecond. Nobody can read rows that move faster. */
const FAST = 1;
const CALM_AFTER_MS = 150;

let last = { offset: 0, at: 0 };
let calm: ReturnType<typeof setTimeout>;

/** A list calls this with each of its scroll events. */
export function noticeScroll(offset: number): void {
  const before = last;
  last = { offset, at: performance.now() };
  if (Math.abs(offset - before.offset) <= FAST * (last.at - before.at)) return;
  scrolling.setState({ isFast: true });
  clearTimeout(calm);
  calm = setTimeout(() => scrolling.setState({ isFast: false }), CALM_AFTER_MS);
}

/** Whether a list scrolls so fast that its rows should load nothing yet. */
export const useFastScroll = (): boolean => useStore(scrolling, ({ isFast }) => isFast);
