/*
 * Shows photos in a row that scrolls sideways and reports a pressed one to the caller, together
 * with the list it belongs to.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { warehouseColors } from '@/ui/warehouse/tokens';

type Props = {
  images: string[];
  onView: (images: string[], index: number) => void;
  /** The name of each photo for screen readers. */
  label?: string;
};

/** A row of photos. A press opens them on the whole screen. */
export function RoundPhotos({ images, onView, label }: Props) {
  const text = useTexts(TEXTS);
  // Empty addresses are dropped first, and `onView` gets this shorter list so that the index fits
  // it. From `['', 'a', 'b']`, pressing "b" reports index 1 in `['a', 'b']`.
  const shown = images.filter(Boolean);
  // Without photos nothing is rendered, so callers needn't check for an empty list themselves.
  if (shown.length === 0) return null;
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {shown.map((image, index) => (
        <Pressable key={`${index}:${image}`} role="button" aria-label={label ?? text.view} onPress={() => onView(shown, index)}>
          <Image source={resolveMediaSource(image)} contentFit="cover" style={styles.photo} />
        </Pressable>
      ))}
    </ScrollView>
  );
}

const TEXTS = texts({ view: ['View inspection photo', '查看质检照片'] });

const styles = StyleSheet.create({
  row: { gap: 8 },
  photo: { width: 88, height: 88, borderRadius: 8, backgroundColor: warehouseColors.canvas },
});
