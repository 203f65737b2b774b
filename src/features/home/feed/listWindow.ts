import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { createStore, type StoreApi, useStore } from 'zustand';
import { CHROME_HEIGHT } from '@/features/home/feed/feedRows';

/** The part of the page that the window shows: it is told of every scroll, and redraws only who asked something. */
export type ListWindow = StoreApi<{ offset: number; height: number }>;

export const createListWindow = (): ListWindow => createStore(() => ({ offset: 0, height: 0 }));

type Box = { y: number; height: number };

/** `box` lies in the list's header, which begins below the chrome. */
export const isInWindow = ({ y, height }: Box, window: { offset: number; height: number }) =>
  height > 0 && y + CHROME_HEIGHT + height > window.offset && y + CHROME_HEIGHT < window.offset + window.height;

/** Whether a section of the header is on the screen. */
export function useInWindow(window: ListWindow, initially: Box) {
  const [box, setBox] = useState(initially);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setBox(nativeEvent.layout);
  return { visible: useStore(window, (shown) => isInWindow(box, shown)), onLayout };
}
