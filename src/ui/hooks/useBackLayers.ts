import { useEffect, useEffectEvent } from 'react';
import { onBackButton } from '@/platform/backButton';
import { useFocused } from '@/ui/hooks/useFocused';

type BackLayer = { open: boolean; close(): void };

/** The back button, or Escape in a browser, closes the first open layer before it leaves the screen. */
export function useBackLayers(layers: BackLayer[]): void {
  // While another screen lies above this one, the button belongs to that screen.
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
