/*
 * Draws a horizontal row of thumbnails for the gallery and keeps the current one in view. The
 * parent owns the index: a press only reports the position through onShow, and the strip scrolls
 * once the new index comes back as a prop.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { Image } from '@/platform/image';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type StripProps = { entries: WarehouseGalleryEntry[]; index: number; onShow(index: number): void };

/** Small pictures of all entries. It scrolls to the current one. */
export function GalleryStrip({ entries, index, onShow }: StripProps) {
  const text = useTexts(TEXTS);
  const strip = useRef<ScrollViewInstance>(null);
  // The id is a dependency of the effect beside the index, because the list can change while the
  // index stays the same. The strip then scrolls again for the new entry. An index outside the
  // list gives undefined and highlights nothing.
  const current = entries[index]?.id;
  useEffect(() => {
    // Each thumbnail takes 56 plus a gap of 8, so index 3 scrolls to 64 * 3 - 8 = 184. That
    // thumbnail starts at 200, which leaves 16 on its left and a small edge of the one before it
    // as a hint that there is more. Index 0 would give -8, so the result is kept at 0 or above.
    strip.current?.scrollTo({ x: Math.max(0, (THUMBNAIL_SIZE + GAP) * index - GAP), animated: true });
  }, [index, current]);
  // A video has no still picture of its own here, so it borrows the first image of the gallery.
  // Without any image, it shows just the dark background with its sign and label.
  const firstImage = entries.find(({ kind, url }) => kind === 'image' && url)?.url;

  return (
    <ScrollView ref={strip} horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.thumbnails}>
      {entries.map(({ id, kind, url, label }, position) => {
        const picture = kind === 'image' ? url : firstImage;
        return (
          <Pressable
            key={id}
            role="button"
            aria-label={text.thumbnail(position + 1, label)}
            aria-selected={position === index}
            onPress={() => onShow(position)}
            style={[styles.thumbnail, position === index && styles.current]}
          >
            {picture && <Image source={resolveMediaSource(picture)} contentFit="cover" style={StyleSheet.absoluteFill} />}
            {kind === 'video' && (
              <View style={styles.badge}>
                <Text allowFontScaling={false} style={styles.badgeSign}>
                  ▶
                </Text>
              </View>
            )}
            <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.thumbnailLabel}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const TEXTS = texts({
  thumbnail: [(number: number, label: string) => `Viewer item ${number} ${label}`, (number, label) => `媒体 ${number} ${label}`],
});

/**
 * The styles and the scroll position both use this size, so the strip still scrolls to the right
 * place if it changes.
 */
export const THUMBNAIL_SIZE = 56;
/**
 * Serves as the space between thumbnails and as the padding at both ends. The scroll position
 * counts on both being equal.
 */
const GAP = 8;

/**
 * Every thumbnail has a border of 2, transparent unless it is the current one. The current style
 * changes only its colour, so nothing moves when the selection does.
 */
const styles = StyleSheet.create({
  thumbnails: { gap: GAP, paddingHorizontal: GAP },
  thumbnail: {
    width: THUMBNAIL_SIZE,
    height: THUMBNAIL_SIZE,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 4,
    backgroundColor: '#333333',
  },
  current: { borderColor: '#FFCC00' },
  badge: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: warehouseColors.glass,
  },
  badgeSign: { marginLeft: 2, fontSize: 9, lineHeight: 12, color: 'white' },
  thumbnailLabel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    ...warehouseFonts.regular,
    fontSize: 10,
    lineHeight: 14,
    color: 'white',
    textAlign: 'center',
    backgroundColor: warehouseColors.glass,
  },
});
