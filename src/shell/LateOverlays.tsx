import { type ComponentType, lazy, Suspense, useEffect, useState } from 'react';
import { drawInLongSteps } from '@/platform/drawingSteps';
import { Extra } from '@/shell/Extra';

/** What lies over every page. It is loaded after the first screen, so that this one appears sooner. */
const OVERLAYS: ComponentType[] = [
  lazy(async () => ({ default: (await import('@/features/update/AppUpdateOverlay')).AppUpdateOverlay })),
  lazy(async () => ({ default: (await import('@/features/sharing/ScreenshotSharing')).ScreenshotSharing })),
];

const PAUSE_MS = 1200;

export function LateOverlays() {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    // the first screen is there and can be pressed
    drawInLongSteps(false);
    const timer = setTimeout(() => setDue(true), PAUSE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return OVERLAYS.map((Overlay, index) => (
    <Extra key={index}>
      <Suspense fallback={null}>
        <Overlay />
      </Suspense>
    </Extra>
  ));
}
