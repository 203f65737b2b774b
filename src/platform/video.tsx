import { useEvent } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { isForeground, onForegroundChange } from '@/platform/foreground';

export type VideoStatus = 'idle' | 'loading' | 'readyToPlay' | 'error';

type Props = {
  /** The address of a whole file, not of a stream. */
  url: string;
  label: string;
  onStatus: (status: VideoStatus) => void;
  style?: StyleProp<ViewStyle>;
};

/** Plays at once, with the system's own controls. It pauses when the app leaves the front, and stays paused. */
export function Video({ url, label, onStatus, style }: Props) {
  const player = useVideoPlayer({ uri: url, contentType: 'progressive' }, (made) => {
    if (isForeground()) made.play();
  });
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  useEffect(() => onStatus(status), [onStatus, status]);
  useEffect(() => onForegroundChange((inFront) => !inFront && player.pause()), [player]);
  return (
    <VideoView
      player={player}
      accessibilityLabel={label}
      nativeControls
      contentFit="contain"
      fullscreenOptions={{ enable: true }}
      // the other kind of surface lies above or below everything else in a window of its own
      surfaceType="textureView"
      style={style}
    />
  );
}
