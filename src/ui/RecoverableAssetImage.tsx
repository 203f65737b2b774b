import type { ImageProps } from 'expo-image';
import { useEffect, useState } from 'react';
import { Image } from '@/platform/image';
import { useOnForeground } from '@/ui/hooks/useForeground';

const TIMED_RETRIES = 2;

/**
 * A picture of the app itself. After a failure it loads again: twice after a short wait, then whenever the app returns
 * to the foreground.
 */
export function RecoverableAssetImage(props: ImageProps) {
  return <AssetImageAttempt key={sourceKey(props.source)} {...props} />;
}

function AssetImageAttempt(props: ImageProps) {
  const [{ revision, retries, failed }, setAttempt] = useState({ revision: 0, retries: 0, failed: false });

  useEffect(() => {
    if (!failed || retries >= TIMED_RETRIES) return undefined;
    const timer = setTimeout(
      () => setAttempt({ revision: revision + 1, retries: retries + 1, failed: false }),
      1000 * 2 ** retries,
    );
    return () => clearTimeout(timer);
  }, [failed, retries, revision]);

  useOnForeground(() => {
    if (failed) setAttempt({ revision: revision + 1, retries: 0, failed: false });
  });

  // avoids a redraw for every picture that loaded normally
  const settle = (nowFailed: boolean) =>
    setAttempt((attempt) => (attempt.failed === nowFailed ? attempt : { ...attempt, failed: nowFailed }));
  return <Image key={revision} {...props} onError={() => settle(true)} onLoad={() => settle(false)} />;
}

const sourceKey = (source: ImageProps['source']) => (typeof source === 'object' ? JSON.stringify(source) : source);
