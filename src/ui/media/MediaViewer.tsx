/*
 * Draws a full-screen viewer around one large picture, with its zoom kept by useZoom and its
 * failures by useImageAttempts. The parent owns the index: buttons, thumbnails and swipes go
 * through show, which asks the parent for another picture and clears the zoom and the error. The
 * parent then renders the viewer with the new index, and the changed key mounts a new image. A
 * footer switches the layout from previous and next buttons to thumbnails.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { NOT_ZOOMED } from '@/ui/media/pinch';
import { useImageAttempts } from '@/ui/media/useImageAttempts';
import { useZoom } from '@/ui/media/useZoom';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';

type Props = {
  /**
   * With an empty list the surface stays invisible, even while the viewer is rendered.
   */
  images: string[];
  index: number;
  /**
   * The parent has to pass the new index back. Otherwise the same picture stays, and only its zoom
   * and error are reset.
   */
  onIndex: (index: number) => void;
  onClose: () => void;
  /** With a footer, the viewer is a gallery: it shows thumbnails, and this below them. */
  footer?: ReactNode;
  /**
   * Used only together with a footer, because the plain viewer has no search button.
   */
  onSearch?: () => void;
};

/**
 * A phone loads only as much detail as the picture's size in the layout needs. So it is twice as large there as on the
 * screen, and zooming shows more. All the detail of a camera's photo would need too much memory.
 */
const DETAIL = 2;

/** Shows pictures on the whole screen, one at a time. It is open as long as it is rendered. */
export function MediaViewer({ images, index, onIndex, onClose, footer, onSearch }: Props) {
  // The page leaves both insets free, except the lower one in a gallery: there the footer reaches
  // down to the screen's edge and has to allow for it itself.
  const { top, bottom } = useSafeAreaInsets();
  const window = useWindowDimensions();
  // The attempt is part of the image's key, next to the index. Either one changing replaces the
  // image, which is what makes a retry load again.
  const { attempt, failed, setFailed, retry } = useImageAttempts();
  const isGallery = Boolean(footer);

  // Doesn't check the range, so its callers must: the step buttons are disabled at the ends,
  // thumbnails come from the list, and swipedTo returns only existing positions. It may use
  // setTransform, declared further down, because it runs only in handlers, after the render is
  // complete.
  const show = (next: number) => {
    onIndex(next);
    // If an enlarged picture passed its zoom on, the next one would start off-centre, and a swipe
    // would drag it instead of turning the page.
    setTransform(NOT_ZOOMED);
    // The flag belongs to no particular picture, so the retry button would otherwise lie over the
    // next one.
    setFailed(false);
  };
  // The width must be the one that the image is laid out with, because the limits for dragging are
  // calculated from it.
  const zoom = useZoom({ index, count: images.length, width: window.width, onSwipe: show });
  const { transform, setTransform } = zoom;
  // Scale is relative to the frame, but the image is laid out DETAIL times larger, so the style
  // divides by it: scale 1 is drawn at 0.5 and scale 2 at full layout size. The shift comes before
  // the scale in the transform, so x and y stay in screen units.
  const { scale, x, y } = transform;

  // In the plain viewer, a window 800 high with insets of 40 and 20 gives the picture 600, laid
  // out as 1200 and drawn at half of that. A gallery uses a square as wide as the window. The
  // maximum of 200% keeps the unzoomed picture within its area in both cases.
  return (
    <ModalSurface label="Photos" visible={images.length > 0} onClose={onClose} enter="fade" place="full" backdrop="#111111">
      <StatusBar style="light" />
      <View style={[styles.page, { paddingTop: top, paddingBottom: isGallery ? 0 : bottom }]}>
        <View style={styles.header}>
          <Pressable role="button" aria-label="Close image viewer" onPress={onClose} style={styles.button}>
            {isGallery ? (
              <Image source={commerceAssets.back} tintColor="white" style={styles.back} />
            ) : (
              <Text allowFontScaling={false} style={styles.sign}>
                ×
              </Text>
            )}
          </Pressable>
          <Text
            allowFontScaling={false}
            style={isGallery ? styles.smallCounter : styles.sign}
          >{`${index + 1} / ${images.length}`}</Text>
          <Pressable
            repeats
            role="button"
            aria-label="Zoom image"
            onPress={() => setTransform(scale > 1 ? NOT_ZOOMED : { ...NOT_ZOOMED, scale: 2 })}
            style={styles.button}
          >
            <Text allowFontScaling={false} style={styles.text}>
              {scale > 1 ? '1×' : '2×'}
            </Text>
          </Pressable>
          {isGallery && (
            <Pressable role="button" aria-label="Search products" onPress={onSearch} style={styles.button}>
              <FeatherIcon name="search" size={24} color="white" />
            </Pressable>
          )}
        </View>
        <View {...zoom.panHandlers} style={styles.area}>
          <Image
            key={`${index}:${attempt}`}
            source={resolveMediaSource(images[index] ?? '')}
            accessibilityLabel="Product image"
            contentFit="contain"
            draggable={false}
            onError={() => setFailed(true)}
            style={{
              width: window.width * DETAIL,
              height: (isGallery ? window.width : window.height - top - bottom - 140) * DETAIL,
              maxHeight: `${100 * DETAIL}%`,
              transform: [{ translateX: x }, { translateY: y }, { scale: scale / DETAIL }],
            }}
          />
          {failed && (
            <Pressable role="button" onPress={retry} style={styles.retry}>
              <Text style={styles.text}>Retry image</Text>
            </Pressable>
          )}
        </View>
        {isGallery ? (
          <>
            <Thumbnails images={images} index={index} onShow={show} />
            {footer}
          </>
        ) : (
          <View style={styles.footer}>
            <Step label="Previous image" sign="‹" disabled={index === 0} onPress={() => show(index - 1)} />
            <Text style={styles.hint}>Pinch to zoom · Swipe to browse</Text>
            <Step label="Next image" sign="›" disabled={index >= images.length - 1} onPress={() => show(index + 1)} />
          </View>
        )}
      </View>
    </ModalSurface>
  );
}

type ThumbnailsProps = { images: string[]; index: number; onShow: (index: number) => void };

/**
 * The key contains the position because the same address can occur twice in the list.
 */
const Thumbnails = ({ images, index, onShow }: ThumbnailsProps) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.strip} contentContainerStyle={styles.row}>
    {images.map((image, position) => (
      <Pressable
        key={`${position}:${image}`}
        role="button"
        aria-label={`Viewer image ${position + 1}`}
        aria-selected={position === index}
        onPress={() => onShow(position)}
        style={[styles.thumbnail, position === index && styles.current]}
      >
        <Image source={resolveMediaSource(image)} contentFit="cover" style={styles.thumbnailImage} />
      </Pressable>
    ))}
  </ScrollView>
);

type StepProps = { label: string; sign: string; disabled: boolean; onPress: () => void };

/**
 * A disabled step is faded but keeps its place, so the hint between the two doesn't move at the
 * first or last picture.
 */
const Step = ({ label, sign, disabled, onPress }: StepProps) => (
  <Pressable
    repeats
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.button, disabled && styles.faded]}
  >
    <Text allowFontScaling={false} style={styles.sign}>
      {sign}
    </Text>
  </Pressable>
);

/**
 * Without the const assertion, 'row' would widen to string, and the styles that spread this would
 * no longer fit the style types.
 */
const row = { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' } as const;

/**
 * The small counter's left margin of 48 stands for a missing button: a gallery has one button on
 * the left and two on the right, so this keeps the counter centred. Thumbnails always have a
 * border, transparent unless current, so selecting one shifts nothing; 56 less 2 on each side
 * leaves 52 for the image.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { ...row, height: 54, paddingHorizontal: 12 },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  back: { width: 24, height: 24 },
  sign: { ...commerceFonts.regular, fontSize: 24, lineHeight: 32, color: 'white' },
  text: { ...commerceFonts.regular, fontSize: 16, color: 'white' },
  smallCounter: {
    flex: 1,
    marginLeft: 48,
    ...commerceFonts.regular,
    fontSize: 12,
    color: 'white',
    textAlign: 'center',
  },
  area: { flex: 1, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  retry: { position: 'absolute', padding: 16, borderRadius: 8, backgroundColor: '#333333' },
  footer: { ...row, minHeight: 60, paddingHorizontal: 12 },
  faded: { opacity: 0.25 },
  hint: { flex: 1, textAlign: 'center', ...commerceFonts.regular, fontSize: 12, color: '#DDDDDD' },
  strip: { flexGrow: 0, marginBottom: 24 },
  row: { gap: 8, paddingHorizontal: 8 },
  thumbnail: {
    width: 56,
    height: 56,
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 4,
  },
  current: { borderColor: '#FFCC00' },
  thumbnailImage: { width: 52, height: 52 },
});
