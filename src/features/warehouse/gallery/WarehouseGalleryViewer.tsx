/*
 * Draws a full-screen viewer over a list of photos and videos. The caller owns both the list and
 * the index: `WarehouseGalleryViewer` clamps the index and hands it to `Pages`, which draws the
 * header, the current entry, its caption and the thumbnail strip. A swipe or a press on the strip
 * goes through `show` to `onIndex`, and the new entry appears once the caller passes the new index
 * back. `Medium` keeps only the state of loading one entry: how often it was tried and whether the
 * image failed.
 */
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { GalleryStrip, THUMBNAIL_SIZE } from '@/features/warehouse/gallery/GalleryStrip';
import { TIMELINE_HEIGHT, WarehouseGalleryVideo } from '@/features/warehouse/gallery/WarehouseGalleryVideo';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { panStyle, usePan } from '@/ui/hooks/usePan';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  /** The viewer is closed if this is empty. */
  entries: WarehouseGalleryEntry[];
  index: number;
  onIndex(index: number): void;
  onClose(): void;
};

/** Shows the photos and videos of an item on the whole screen. */
export function WarehouseGalleryViewer(props: Props) {
  const { entries, index, onIndex, onClose } = props;
  const text = useTexts(TEXTS);
  // This is -1 for an empty list. The effect below then does nothing, and `Pages` gets the index
  // -1, for which `entries[-1]` is undefined.
  const last = entries.length - 1;
  // `Math.min` in the JSX already corrects what this render shows; the effect corrects the
  // caller's own state. With index 5 and three entries, entry 2 is drawn at once and `onIndex(2)`
  // follows. The check for `index > last` ends the cycle as soon as the caller has taken the new
  // index.
  useEffect(() => {
    if (last >= 0 && index > last) onIndex(last);
  }, [index, last, onIndex]);
  return (
    <ModalSurface
      visible={entries.length > 0}
      onClose={onClose}
      label={text.gallery}
      enter="fade"
      place="full"
      backdrop="#111111"
    >
      <Pages {...props} index={Math.min(index, last)} />
    </ModalSurface>
  );
}

function Pages({ entries, index, onIndex, onClose }: Props) {
  const text = useTexts(TEXTS);
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  const [body, setBody] = useState({ width: 0, height: 0 });
  // The body has width 0 until its first layout, so `||` falls back to the width of the window and
  // the picture has a usable size from the first render.
  const width = Math.round(body.width) || window.width;
  const entry = entries[index];

  // Both the swipe and the strip come through here. A swipe past either end asks for -1 or
  // `entries.length` and is ignored, so the gallery doesn't wrap around, and a press on the
  // current thumbnail causes no update.
  const show = (next: number) => {
    if (next >= 0 && next < entries.length && next !== index) onIndex(next);
  };
  // A drag is claimed only after 12 points and only if it is more horizontal than vertical, which
  // leaves presses and vertical moves to the views inside. The picture doesn't follow the finger,
  // so a move needs no work and a lost gesture has nothing to undo.
  const pan = usePan({
    claims: ({ dx, dy }) => Math.abs(dx) > 12 && Math.abs(dx) > Math.abs(dy),
    onMove: () => {},
    onLost: () => {},
    onEnd: ({ dx }) => {
      // A swipe must cover more than 18% of the width. At a width of 390 that is 70.2 points: a
      // `dx` of -80 shows the next entry, 80 the previous one, and -60 changes nothing.
      if (Math.abs(dx) > 0.18 * width) show(dx < 0 ? index + 1 : index - 1);
    },
  });

  // On a short screen, the picture moves up, so that the caption doesn't cover the time bar of a video.
  const room = body.height - width - TIMELINE_HEIGHT - CAPTION_TOP - bottom;
  // The smallest of three limits wins. A width of 390 gives 0.3035 * 390, about 118, and from a
  // width of about 402 the fixed 122 applies. `room` is negative if the picture and time bar don't
  // fit above the caption, and the picture then starts at 0. Before the first layout the height is
  // 0 and says nothing about the room, so Infinity takes that limit out.
  const picture = { top: Math.min(122, 0.3035 * width, body.height > 0 ? Math.max(0, room) : Infinity) };
  return (
    <View testID="warehouse-gallery-viewer" style={styles.page}>
      <StatusBar style="dark" />
      <View testID="warehouse-gallery-header" style={[styles.header, { height: top + HEADER_HEIGHT, paddingTop: top }]}>
        <Pressable role="button" aria-label={text.close} onPress={onClose} style={styles.back}>
          <Image source={commerceAssets.back} style={styles.backIcon} />
        </Pressable>
        <Text role="heading" maxFontSizeMultiplier={1.3} style={styles.counter}>
          {`${index + 1} / ${entries.length}`}
        </Text>
        <View style={styles.back} />
      </View>
      <View {...pan} onLayout={({ nativeEvent }) => setBody(nativeEvent.layout)} style={[styles.body, panStyle]}>
        {entry && (
          <View style={picture}>
            <Medium key={entry.id} entry={entry} size={width} />
          </View>
        )}
        <View style={[styles.caption, { bottom: bottom + 100 }]}>
          <Text maxFontSizeMultiplier={1.3} style={styles.captionText}>
            {entry?.label}
          </Text>
        </View>
        <View style={[styles.strip, { bottom: bottom + 16 }]}>
          <GalleryStrip entries={entries} index={index} onShow={show} />
        </View>
      </View>
    </View>
  );
}

/** Each entry needs its own `key`, so that the next entry doesn't start with the failure or the video of the last one. */
function Medium({ entry, size }: { entry: WarehouseGalleryEntry; size: number }) {
  const text = useTexts(TEXTS);
  // `number` serves as the `key` of the image or video, so a retry mounts a new one that starts
  // loading from the beginning. After a failed first try, `{ number: 0, failed: true }` becomes `{
  // number: 1, failed: false }`. Only the image sets `failed` here; a video gets `retry` as a
  // callback instead.
  const [attempt, setAttempt] = useState({ number: 0, failed: false });
  const retry = () => setAttempt({ number: attempt.number + 1, failed: false });
  const { url, kind, label } = entry;
  const square = [styles.square, { width: size, height: size }];

  if (kind === 'video' && url) return <WarehouseGalleryVideo key={attempt.number} url={url} size={size} onRetry={retry} />;
  if (url && !attempt.failed) {
    return (
      <Image
        key={attempt.number}
        source={resolveMediaSource(url)}
        accessibilityLabel={text.image(label)}
        contentFit="cover"
        draggable={false}
        onError={() => setAttempt({ ...attempt, failed: true })}
        style={square}
      />
    );
  }
  // Two cases get here: an entry without a file, and an image that failed to load. A video with a
  // URL has returned above, so the retry button appears only for images that have something to
  // load again.
  return (
    <View style={square}>
      <Text role="alert" accessibilityLiveRegion="polite" style={styles.missing}>
        {kind === 'video' ? text.noVideo : text.noImage}
      </Text>
      {url && (
        <Pressable role="button" aria-label={text.retryImage} onPress={retry} style={styles.retry}>
          <Text style={styles.missing}>{text.retry}</Text>
        </Pressable>
      )}
    </View>
  );
}

const TEXTS = texts({
  gallery: ['Photos and videos', '照片和视频'],
  close: ['Close media viewer', '关闭媒体查看器'],
  image: [(label: string) => `${label} image`, (label) => `${label} 图片`],
  noImage: ['Image unavailable', '图片暂不可用'],
  noVideo: ['The warehouse has not provided the video file', '仓库尚未提供视频文件'],
  retry: ['Retry', '重试'],
  retryImage: ['Retry image', '重试图片'],
});

/**
 * The header is this much higher than the top inset, which it also uses as padding. With an inset
 * of 47 it is 99 high, and its content keeps the full 52.
 */
const HEADER_HEIGHT = 52;
/** From the bottom edge to the top of the caption. */
const CAPTION_TOP = 128;

/**
 * The caption sits 100 above the bottom inset and is 28 high at normal font size (a line of 20 and
 * twice 4 padding), which gives the 128 of `CAPTION_TOP`; change these together. Its
 * `pointerEvents: 'none'` lets touches through to the picture or video below. The header uses
 * `back` a second time for an empty view, which keeps the counter centred.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', backgroundColor: warehouseColors.surface },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  backIcon: { width: 24, height: 24 },
  counter: { flex: 1, ...warehouseFonts.medium, fontSize: 16, lineHeight: 24, color: warehouseColors.ink, textAlign: 'center' },
  body: { flex: 1, overflow: 'hidden' },
  square: { gap: 12, alignItems: 'center', justifyContent: 'center' },
  missing: {
    paddingHorizontal: 24,
    ...warehouseFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: 'white',
    textAlign: 'center',
  },
  retry: { minHeight: 44, justifyContent: 'center', borderRadius: 8, backgroundColor: '#333333' },
  caption: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  captionText: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    overflow: 'hidden',
    borderRadius: 14,
    ...warehouseFonts.regular,
    fontSize: 13,
    lineHeight: 20,
    color: 'white',
    backgroundColor: warehouseColors.glass,
  },
  strip: { position: 'absolute', left: 0, right: 0, height: THUMBNAIL_SIZE },
});
