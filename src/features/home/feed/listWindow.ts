import { createStore, type StoreApi, useStore } from 'zustand';
import { CHROME_HEIGHT } from '@/features/home/feed/feedRows';

/** What of the page can be seen. It hears of every scroll, and only what asked about it is drawn again. */
export type ListWindow = StoreApi<{
  offset: number;
  height: number;
  /** Something lies over the whole page. */
  covered: boolean;
}>;

export const createListWindow = (): ListWindow => createStore(() => ({ offset: 0, height: 0, covered: false }));

type Box = { y: number; height: number };

/** The box lies in the list's header, which begins below the chrome. */
export const isInWindow = ({ y, height }: Box, window: { offset: number; height: number }) =>
  height > 0 && y + CHROME_HEIGHT + height > window.offset && y + CHROME_HEIGHT < window.offset + window.height;

/** Whether a section of the header can be seen. */
export const useInWindow = (window: ListWindow, section: Box): boolean =>
  useStore(window, (shown) => !shown.covered && isInWindow(section, shown));
