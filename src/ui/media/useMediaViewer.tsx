import { useState } from 'react';
import { MediaViewer } from '@/ui/media/MediaViewer';

/** `view(images, index)` opens the pictures on the whole screen. Put `viewer` at the end of the component. */
export function useMediaViewer() {
  const [shown, setShown] = useState<{ images: string[]; index: number }>();
  const viewer = shown && (
    <MediaViewer {...shown} onIndex={(index) => setShown({ ...shown, index })} onClose={() => setShown(undefined)} />
  );
  return { view: (images: string[], index: number) => setShown({ images, index }), viewer };
}
