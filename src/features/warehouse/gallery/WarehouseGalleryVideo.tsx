/*
 * Plays one video in a square, with a time bar below it. The video hook holds the playback state
 * and the controls, and the component only turns presses into calls to it. Timeline gets the time
 * and the duration as props and reports a new time through onSeek, which goes straight to the
 * player. After an error the play button gives way to a retry button, which leaves the restart to
 * the parent.
 */
import { useState } from 'react';
import { ActivityIndicator, type GestureResponderEvent, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { isAtEnd, playedPart, timeText } from '@/features/warehouse/gallery/playback';
import { useVideo } from '@/platform/video';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  url: string;
  /** The width and the height of the picture. */
  size: number;
  /** Creates a new player. */
  onRetry(): void;
};

/** A video with a time bar below it. A press on the bar jumps to that time. */
export function WarehouseGalleryVideo({ url, size, onRetry }: Props) {
  const text = useTexts(TEXTS);
  const video = useVideo(url);
  const { status, isPlaying, hasEnded, time, duration } = video;
  // A video that has ended counts as ready whatever its status is, so that the button stays
  // enabled and can start it again.
  const isReady = status === 'readyToPlay' || hasEnded;

  const press = () => {
    // The end is tested before isPlaying, so a press there starts from the beginning even if the
    // player still reports that it is playing.
    if (hasEnded || isAtEnd(time, duration)) video.replay();
    else if (isPlaying) video.pause();
    else video.play();
  };

  // The frame and the picture share this size. The whole component is higher by TIMELINE_HEIGHT,
  // so a size of 360 takes 432, and a parent has to leave room for that.
  const square = { width: size, height: size };
  return (
    <View style={{ width: size, height: size + TIMELINE_HEIGHT }}>
      <View style={[square, styles.centre]}>
        {video.picture(text.picture, [StyleSheet.absoluteFill, square])}
        {status === 'loading' && <ActivityIndicator accessibilityLabel={text.loading} color="white" style={styles.loading} />}
        {status === 'error' ? (
          <>
            <Text role="alert" accessibilityLiveRegion="polite" style={styles.text}>
              {text.failed}
            </Text>
            <Pressable role="button" onPress={onRetry} style={styles.retry}>
              <Text style={styles.text}>{text.retry}</Text>
            </Pressable>
          </>
        ) : (
          <Pressable
            role="button"
            aria-label={isPlaying ? text.pause : text.play}
            disabled={!isReady}
            onPress={press}
            style={[StyleSheet.absoluteFill, styles.centre]}
          >
            {isReady && !isPlaying && (
              <View style={styles.badge}>
                <Text aria-hidden allowFontScaling={false} style={styles.sign}>
                  ▶
                </Text>
              </View>
            )}
          </Pressable>
        )}
      </View>
      <Timeline time={time} duration={duration} onSeek={video.seek} />
    </View>
  );
}

type TimelineProps = { time: number; duration: number; onSeek(time: number): void };

/**
 * The position follows from the props alone, so the bar moves only when the player reports a new
 * time. A touch seeks when the finger is lifted, not while it moves. The view refuses to give up
 * the touch, so a surrounding scroller can't take over the gesture.
 */
function Timeline({ time, duration, onSeek }: TimelineProps) {
  const text = useTexts(TEXTS);
  // Stays 0 until the first layout. Presses are ignored until then, because the division below
  // needs a real width.
  const [width, setWidth] = useState(0);
  // The duration can be unknown and not a finite number. It then becomes 0, which gives the slider
  // a valid range and makes a press on the bar do nothing.
  const end = Number.isFinite(duration) ? duration : 0;
  const now = Number.isFinite(time) ? time : 0;

  const seekTo = ({ nativeEvent }: GestureResponderEvent) => {
    // The pressed part of the width becomes the same part of the duration: at 50 of 200 in a video
    // of 80 seconds, it seeks to 20. A finger lifted beyond an edge is limited to the start or the
    // end.
    if (width > 0 && end > 0) onSeek(Math.min(1, Math.max(0, nativeEvent.locationX / width)) * end);
  };
  // Moves by some seconds for a screen reader and stays inside the video: 5 back from second 3
  // gives 0, and 5 forward from 58 of 60 gives 60.
  const step = (seconds: number) => onSeek(Math.min(end, Math.max(0, now + seconds)));

  return (
    <View style={styles.timeline}>
      <Text maxFontSizeMultiplier={1.3} style={styles.time}>{`${timeText(time)} / ${timeText(duration)}`}</Text>
      <View
        role="slider"
        aria-label={text.progress}
        aria-valuemin={0}
        aria-valuemax={end}
        aria-valuenow={now}
        accessible
        accessibilityActions={STEPS}
        onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 5 : -5)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onStartShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderRelease={seekTo}
        style={styles.touch}
      >
        <View style={styles.track}>
          <View style={[styles.played, { width: `${playedPart(time, duration) * 100}%` }]} />
        </View>
      </View>
    </View>
  );
}

/**
 * These are the standard action names of React Native for an adjustable control. The handler
 * treats everything except increment as a step back, so a further action would need its own case
 * there.
 */
const STEPS = [{ name: 'increment' }, { name: 'decrement' }];

const TEXTS = texts({
  picture: ['Warehouse service result video', '仓库服务结果视频'],
  loading: ['Loading video', '视频加载中'],
  failed: ['Video unavailable', '视频暂不可用'],
  retry: ['Retry video', '重试视频'],
  pause: ['Pause video', '暂停视频'],
  play: ['Play video', '播放视频'],
  progress: ['Video progress', '视频播放进度'],
});

/** The bar and the space above it. */
export const TIMELINE_HEIGHT = 72;
/**
 * The rest of TIMELINE_HEIGHT, 72 - 36 = 36, becomes the margin above the bar. The touch area has
 * the full height of the bar, because the visible track is only 3 high.
 */
const BAR_HEIGHT = 36;

/**
 * The track ignores touches, so that the view around it receives them. The position of a press is
 * then measured from the same view whose width is stored.
 */
const styles = StyleSheet.create({
  centre: { gap: 12, alignItems: 'center', justifyContent: 'center' },
  loading: { position: 'absolute' },
  text: { ...warehouseFonts.regular, fontSize: 14, lineHeight: 20, color: 'white' },
  retry: {
    minHeight: 44,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: warehouseColors.glass,
  },
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: warehouseColors.glass,
  },
  sign: { marginLeft: 4, fontSize: 22, lineHeight: 28, color: 'white' },
  timeline: {
    marginTop: TIMELINE_HEIGHT - BAR_HEIGHT,
    marginHorizontal: 16,
    minHeight: BAR_HEIGHT,
    paddingHorizontal: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 18,
    backgroundColor: warehouseColors.glass,
  },
  time: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 16, color: 'white' },
  touch: { flex: 1, height: BAR_HEIGHT, justifyContent: 'center' },
  track: { height: 3, borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.35)', pointerEvents: 'none' },
  played: { height: 3, borderRadius: 2, backgroundColor: 'white' },
});
