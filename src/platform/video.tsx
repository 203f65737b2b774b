import { useEvent, useEventListener } from 'expo';
import { useVideoPlayer, VideoView, type VideoPlayer } from 'expo-video';
import { useEffect, useState } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';
import { isForeground, onForegroundChange } from '@/platform/foreground';

export type VideoStatus = 'idle' | 'loading' | 'readyToPlay' | 'error';

type Props = {
  /** The address of a complete file, not of a stream. */
  url: string;
  label: string;
  onStatus: (status: VideoStatus) => void;
  style?: StyleProp<ViewStyle>;
};

/** Plays at once, with the system's controls. Pauses when the app goes to the background, and stays paused. */
export function Video({ url, label, onStatus, style }: Props) {
  const player = usePlayer(url);
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  useEffect(() => onStatus(status), [onStatus, status]);
  useEffect(() => {
    // in an effect, because a browser can only play a video that is on the page
    if (isForeground()) player.play();
  }, [player]);
  return <Picture player={player} label={label} style={style} nativeControls fullscreenOptions={{ enable: true }} />;
}

/**
 * A video without controls, for screens that draw their own. It
 * starts paused. Times are in seconds, and not finite while unknown.
 */
export function useVideo(url: string) {
  const player = usePlayer(url, (made) => {
    made.timeUpdateEventInterval = 0.2;
  });
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const { isPlaying } = useEvent(player, 'playingChange', { isPlaying: player.playing });
  const [time, setTime] = useState(player.currentTime);
  const [duration, setDuration] = useState(player.duration);
  const [hasEnded, setHasEnded] = useState(false);
  useEventListener(player, 'timeUpdate', ({ currentTime }) => {
    setTime(currentTime);
    // read it here, because a browser reports no event when the duration is known
    setDuration(player.duration);
  });
  useEventListener(player, 'playToEnd', () => setHasEnded(true));

  const seek = (to: number) => {
    setHasEnded(false);
    setTime(to);
    player.seekBy(to - player.currentTime);
  };
  return {
    status: status as VideoStatus,
    isPlaying: isPlaying && !hasEnded,
    hasEnded,
    time,
    duration,
    seek,
    play: () => player.play(),
    pause: () => player.pause(),
    replay() {
      setHasEnded(false);
      player.replay();
    },
    picture: (label: string, style?: StyleProp<ViewStyle>) => (
      <Picture player={player} label={label} style={style} nativeControls={false} />
    ),
  };
}

function usePlayer(url: string, setUp?: (player: VideoPlayer) => void): VideoPlayer {
  // Android refuses "http:" in a release. Browsers choose "https:" themselves, where they need it.
  const uri = __DEV__ || Platform.OS === 'web' ? url : url.replace(/^http:/i, 'https:');
  const player = useVideoPlayer({ uri, contentType: 'progressive' }, setUp);
  useEffect(() => onForegroundChange((inFront) => !inFront && player.pause()), [player]);
  return player;
}

type PictureProps = {
  player: VideoPlayer;
  label: string;
  style?: StyleProp<ViewStyle>;
  nativeControls: boolean;
  fullscreenOptions?: { enable: boolean };
};

const Picture = ({ label, ...props }: PictureProps) => (
  // with the default surface, the video would be drawn above or below everything else
  <VideoView {...props} accessibilityLabel={label} contentFit="contain" surfaceType="textureView" />
);
