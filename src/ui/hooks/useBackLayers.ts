import { useEffect, useEffectEvent } from 'react';
import { onBackButton } from '@/platform/backButton';
import { useFocused } from '@/ui/hooks/useFocused';

type BackLayer = { open: boolean; close(): void };

/** Makes the back button (Escape in a browser) close the first open layer, before it closes the screen. */
export function useBackLayers(layers: BackLayer[]): void {
  // While another screen covers this one, the back button belongs to that screen.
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
