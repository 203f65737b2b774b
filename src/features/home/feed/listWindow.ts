import { createStore, type StoreApi, useStore } from 'zustand';
import { CHROME_HEIGHT } from '@/features/home/feed/feedRows';

/** Which part of the page is visible. It changes with every scroll, but redraws only components whose answer changes. */
export type ListWindow = StoreApi<{
  offset: number;
  height: number;
  /** Something covers the whole page. */
  covered: boolean;
}>;

export const createListWindow = (): ListWindow => createStore(() => ({ offset: 0, height: 0, covered: false }));

type Box = { y: number; height: number };

/** For a box in the list's header, which starts below the top bar. */
export const isInWindow = ({ y, height }: Box, window: { offset: number; height: number }) =>
  height > 0 && y + CHROME_HEIGHT + height > window.offset && y + CHROME_HEIGHT < window.offset + window.height;

/** Whether a section of the header is visible. */
export const useInWindow = (window: ListWindow, section: Box): boolean =>
  useStore(window, (shown) => !shown.covered && isInWindow(section, shown));
