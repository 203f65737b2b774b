import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const pages = createStore(() => ({ dark: 0 }));

/** Draw this on a page with a dark top: then the system's signs are white, and the page is visible behind them. */
export function LightStatusBar() {
  useEffect(() => {
    pages.setState(({ dark }) => ({ dark: dark + 1 }));
    return () => pages.setState(({ dark }) => ({ dark: dark - 1 }));
  }, []);
  return <StatusBar style="light" />;
}

export const useIsStatusBarLight = (): boolean => useStore(pages, ({ dark }) => dark > 0);
