import { useEffect, useEffectEvent, useState } from 'react';
import { useInFront } from '@/ui/hooks/useInFront';

export const CAMERA_START_TIMEOUT_MS = 10_000;

type CameraState = { status: 'starting' | 'ready' | 'failed'; facing: 'back' | 'front'; torch: boolean };

/** The state of a camera that runs only while its page is in view. Draw the camera while `mounted`. */
export function useCameraPreview(enabled: boolean) {
  const active = useInFront();
  const [{ status, facing, torch }, setCamera] = useState<CameraState>({ status: 'starting', facing: 'back', torch: false });
  const restart = (side = facing) => setCamera({ status: 'starting', facing: side, torch: false });
  const fail = () => setCamera({ status: 'failed', facing, torch: false });

  // A camera that was switched off starts again, without its light. A failure ends when the customer leaves the page.
  if (active ? !enabled && status === 'ready' : status !== 'starting') restart();

  const mounted = enabled && active && status !== 'failed';
  const ready = mounted && status === 'ready';

  const isStarting = mounted && !ready;
  const giveUp = useEffectEvent(fail);
  useEffect(() => {
    if (!isStarting) return undefined;
    const timer = setTimeout(() => giveUp(), CAMERA_START_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isStarting, facing]);

  return {
    /** The page is in view. */
    active,
    mounted,
    ready,
    failed: status === 'failed',
    facing,
    torch,
    onReady: () => setCamera({ status: 'ready', facing, torch }),
    onError: fail,
    retry: () => restart(),
    switchCamera() {
      if (ready) restart(facing === 'back' ? 'front' : 'back');
    },
    toggleTorch() {
      if (ready && facing === 'back') setCamera({ status, facing, torch: !torch });
    },
  };
}
