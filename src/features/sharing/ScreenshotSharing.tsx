import { usePathname } from 'expo-router';
import { useEffect } from 'react';
import { ShareSheet } from '@/features/sharing/ShareSheet';
import { sharing } from '@/features/sharing/sharing';
import { observeScreenshots } from '@/platform/screenshots';
import { useForeground } from '@/ui/hooks/useForeground';

/** Opens the share sheet after a screenshot. */
export function ScreenshotSharing() {
  const path = usePathname();
  useEffect(() => sharing.review(), [path]);
  useEffect(() => sharing.close, []);

  // In the settings, the customer may have allowed the app to notice screenshots. So it tries again after each return.
  const inFront = useForeground();
  useEffect(() => {
    if (!inFront) return undefined;
    const observing = observeScreenshots(() => void sharing.start()).catch(() => {});
    return () => void observing.then((stop) => stop?.());
  }, [inFront]);

  return <ShareSheet />;
}
