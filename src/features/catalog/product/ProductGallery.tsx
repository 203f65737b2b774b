/*
 * Shows the chosen picture of a product in a square, with a strip of thumbnails below. The owner
 * holds the list and the index, so a press on a thumbnail only reports its position, and the
 * picture changes when the new index comes back. The large picture keeps its own record of a
 * failed load; it is keyed by its address, so this record ends when another picture is chosen.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { useTexts } from '@/ui/hooks/useTexts';
import { useImageAttempts } from '@/ui/media/useImageAttempts';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

/** All pictures without repetitions, the main one first. */
export const galleryOf = ({ imageUrl, imageUrls = [] }: Pick<ProductDetail, 'imageUrl' | 'imageUrls'>): string[] => [
  ...new Set([imageUrl, ...imageUrls].filter(Boolean)),
];

/**
 * The strings in images are the keys of the thumbnails, so none may occur twice. galleryOf takes
 * care of this: 'a' with ['b', 'a'] becomes ['a', 'b'], as a Set keeps the first of equal values.
 */
type Props = { product: ProductDetail; images: string[]; index: number; onIndex(index: number): void; onOpen(): void };

/** A large picture, and small ones below it to choose from. */
export function ProductGallery({ product, images, index, onIndex, onOpen }: Props) {
  const { imageKey, imageUrl, title } = product;
  // An empty list, or an index past its end, falls back to the main picture. The second can happen
  // when a newer copy of the product has fewer pictures, because the page keeps its index.
  const shown = images[index] ?? imageUrl;
  return (
    <View>
      <Pressable role="button" aria-label="Open product gallery" onPress={onOpen}>
        <LargePicture key={shown} source={resolveProductImageSource(shown, imageKey)} title={title} />
      </Pressable>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {images.map((image, position) => (
          <Pressable
            key={image}
            role="button"
            aria-label={`Product image ${position + 1}`}
            aria-selected={position === index}
            onPress={() => onIndex(position)}
            style={[styles.thumbnail, position === index && styles.current]}
          >
            <Image source={resolveProductImageSource(image, imageKey)} contentFit="cover" style={styles.small} />
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

type LargeProps = { source: ReturnType<typeof resolveProductImageSource>; title: string };

function LargePicture({ source, title }: LargeProps) {
  const text = useTexts(TEXTS);
  const { maxHeight } = usePictureLimit();
  // attempt is the key of the Image: a new value mounts it again and so starts another load, which
  // an unchanged source would not do. A successful load clears the failure and with it the retry
  // button.
  const { attempt, failed, setFailed, retry } = useImageAttempts();
  return (
    <View style={[styles.square, { maxHeight }]}>
      <Image
        key={attempt}
        source={source}
        priority="high"
        contentFit="contain"
        accessibilityLabel={title}
        onLoad={() => setFailed(false)}
        onError={() => setFailed(true)}
        style={StyleSheet.absoluteFill}
      />
      {failed && (
        <Pressable role="button" onPress={retry} style={styles.retry}>
          <Text style={ui.link}>{text.retry}</Text>
        </Pressable>
      )}
    </View>
  );
}

const TEXTS = texts({ retry: ['Retry image', '重试图片'] });

const { divider, surface, accent, border } = commerceColors;

/**
 * A thumbnail is 56 wide with a border of 1 on each side, which leaves 54 for the picture. The
 * current one changes only the color of its border, so choosing doesn't shift the strip.
 */
const styles = StyleSheet.create({
  square: { width: '100%', aspectRatio: 1, backgroundColor: divider },
  retry: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 16,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: surface,
  },
  strip: { padding: 8, gap: 8 },
  thumbnail: { width: 56, height: 56, overflow: 'hidden', borderWidth: 1, borderColor: border, borderRadius: 4 },
  current: { borderColor: accent },
  small: { width: 54, height: 54 },
});
