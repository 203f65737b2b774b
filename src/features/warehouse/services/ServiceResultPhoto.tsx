/*
 * Shows a photo as a pressable tile, or a message with a retry button when there is no address or
 * loading has failed. The failure is kept in local state, and a retry clears it and also asks the
 * parent for a new address. The caption stays below the tile in both cases.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { warehouseColors } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * Without an address the tile shows the message at once, and a retry can only help once the
   * parent passes one.
   */
  url: string | null;
  title: string;
  caption: string;
  onPreview(): void;
  /** The address may have expired. This loads a new one. */
  onRefresh(): void;
};

/** A small photo of a service's result. */
export function ServiceResultPhoto({ url, title, caption, onPreview, onRefresh }: Props) {
  const text = useTexts(TEXTS);
  // `number` counts the retries and is the key of the image, so each attempt is a new image. A
  // failure keeps the number and only sets `failed`.
  const [attempt, setAttempt] = useState({ number: 0, failed: false });
  // After a first failure this goes from number 0, failed, to number 1, not failed. The current
  // address is tried again immediately, without waiting for `onRefresh`.
  const retry = () => {
    setAttempt({ number: attempt.number + 1, failed: false });
    onRefresh();
  };
  // The retry button adds the title to its label, because several failed photos can stand side by
  // side.
  return (
    <View style={mediaStyles.item}>
      {url && !attempt.failed ? (
        <Pressable testID={title} role="button" aria-label={title} onPress={onPreview} style={mediaStyles.tile}>
          <Image
            key={attempt.number}
            source={resolveMediaSource(url)}
            contentFit="cover"
            onError={() => setAttempt({ ...attempt, failed: true })}
            style={StyleSheet.absoluteFill}
          />
        </Pressable>
      ) : (
        <View style={mediaStyles.tile}>
          <Text maxFontSizeMultiplier={1.2} style={[sheet.small, mediaStyles.caption]}>
            {text.unavailable}
          </Text>
          <Pressable role="button" aria-label={`${text.retry} ${title}`} hitSlop={8} onPress={retry}>
            <Text maxFontSizeMultiplier={1.2} style={[sheet.small, mediaStyles.retry]}>
              {text.retry}
            </Text>
          </Pressable>
        </View>
      )}
      <Text style={[sheet.small, mediaStyles.caption]}>{caption}</Text>
    </View>
  );
}

const TEXTS = texts({ unavailable: ['Image unavailable', '图片暂不可用'], retry: ['Retry', '重试'] });

/** Shared by the tiles of photos and of videos. */
export const mediaStyles = StyleSheet.create({
  item: { width: 80, gap: 4 },
  tile: {
    width: 80,
    height: 80,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: warehouseColors.canvas,
  },
  caption: { textAlign: 'center' },
  retry: { color: warehouseColors.ink, textDecorationLine: 'underline' },
});
