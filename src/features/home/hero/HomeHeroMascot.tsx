import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';

export const HOME_HERO_ACTION_MS = 3000;

type Props = {
  source: Picture;
  poster: Picture;
  playing: boolean;
  reducedMotion: boolean;
  /** Returns how long this slide has played. */
  readElapsed(): number;
  onReady(): void;
};

/**
 * Plays a short animation and then shows a still picture. If the
 * animation can't be loaded, the slide continues without it.
 */
export function HomeHeroMascot({ source, poster, playing, reducedMotion, readElapsed, onReady }: Props) {
  const animation = useRef<Image>(null);
  const [{ loaded, finished, failed }, setMarks] = useState({ loaded: false, finished: false, failed: false });

  useEffect(() => {
    if (!loaded || failed || finished || !playing || reducedMotion) return undefined;
    const timer = setTimeout(
      () => setMarks((marks) => ({ ...marks, finished: true })),
      Math.max(0, HOME_HERO_ACTION_MS - readElapsed()),
    );
    const picture = CAN_PAUSE ? animation.current : null;
    // this throws when the picture is already unmounted
    picture?.startAnimating().catch(() => {});
    return () => {
      clearTimeout(timer);
      picture?.stopAnimating().catch(() => {});
    };
  }, [loaded, failed, finished, playing, reducedMotion, readElapsed]);

  const settle = (outcome: { loaded?: true; failed?: true }) => {
    setMarks((marks) => ({ ...marks, ...outcome }));
    onReady();
  };
  const isAnimated = !finished && !failed && !reducedMotion;
  return (
    <>
      {isAnimated && (
        <Image
          ref={animation}
          testID="home-hero-animation"
          source={source}
          autoplay={false}
          cachePolicy="disk"
          contentFit="contain"
          onLoad={() => settle({ loaded: true })}
          onError={() => settle({ failed: true })}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Image source={poster} contentFit="contain" style={[StyleSheet.absoluteFill, isAnimated && loaded && styles.hidden]} />
    </>
  );
}

// A browser plays an animated picture as soon as it is loaded, and can't stop it.
const CAN_PAUSE = Platform.OS !== 'web';

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
