import { useEffect, useEffectEvent } from 'react';
import { onBackButton } from '@/platform/backButton';
import { useFocused } from '@/ui/hooks/useFocused';

type BackLayer = { open: boolean; close(): void };

/** The back button, or Escape in a browser, closes the first open layer before it leaves the screen. */
export function useBackLayers(layers: BackLayer[]): void {
  // A screen that lies below another keeps its layers open, but the button is no longer its own.
  const listening = useFocused() && layers.some((layer) => layer.open);
  const closeFirst = useEffectEvent(() => {
    const first = layers.find((layer) => layer.open);
    first?.close();
    return first !== undefined;
  });
  useEffect(() => {
    if (listening) return onBackButton(() => closeFirst());
  }, [listening]);
}
