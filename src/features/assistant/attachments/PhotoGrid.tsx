/*
 * Draws photos as square tiles that act as checkboxes. The selection belongs to the shared
 * attachments: a tap calls toggle, and the changed list of ids comes back through the props. The
 * only state here is which previews couldn't be loaded.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AiIcon } from '@/features/assistant/AiIcon';
import type { Attachments } from '@/features/assistant/attachments/useAttachments';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { Image } from '@/platform/image';
import type { LibraryPhoto } from '@/platform/photoLibrary';
import { Choice } from '@/ui/Choice';

/**
 * The caller works out size so that the tiles and gaps fill a row. The grid just wraps, so a size
 * slightly too large leaves fewer tiles in each row.
 */
type Props = { attachments: Attachments; photos: LibraryPhoto[]; size: number; gap: number };

/** Photos that can be selected. Each shows its place in the order of selection. */
export function PhotoGrid({ attachments: { selected, toggle }, photos, size, gap }: Props) {
  // Ids of photos whose preview failed. Their tiles show an icon and a text instead, but can still
  // be selected. The list is lost when the grid unmounts, and then the previews are tried again.
  const [broken, setBroken] = useState<string[]>([]);
  // For both the tile and its picture, so the picture fills the tile.
  const square = { width: size, height: size };
  return (
    <View style={[styles.grid, { gap }]}>
      {photos.map(({ id, uri, name }) => {
        // Counts from 1, and 0 means not selected, because indexOf gives -1 then. With ['b', 'a']
        // selected, photo a shows 2, and it shows 1 once b is gone from the list.
        const place = selected.indexOf(id) + 1;
        // Corners are rounded only with a gap above 1, so tiles that nearly touch stay square.
        return (
          <Choice
            key={id}
            role="checkbox"
            label={name}
            chosen={place > 0}
            onPress={() => toggle(id)}
            style={[styles.tile, square, gap > 1 && styles.rounded]}
          >
            {broken.includes(id) ? (
              <>
                <AiIcon name="photos" />
                <Text allowFontScaling={false} style={styles.broken}>
                  Preview unavailable
                </Text>
              </>
            ) : (
              <Image source={uri} contentFit="cover" onError={() => setBroken([...broken, id])} style={square} />
            )}
            {place > 0 && (
              <Text allowFontScaling={false} style={styles.place}>
                {place}
              </Text>
            )}
          </Choice>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center', backgroundColor: aiColors.soft },
  rounded: { borderRadius: 8 },
  broken: { padding: 4, ...aiFonts.regular, fontSize: 10, lineHeight: 13, color: aiColors.muted, textAlign: 'center' },
  place: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 22,
    borderRadius: 11,
    overflow: 'hidden',
    ...aiFonts.semibold,
    fontSize: 12,
    lineHeight: 22,
    color: aiColors.ink,
    textAlign: 'center',
    backgroundColor: aiColors.accent,
  },
});
