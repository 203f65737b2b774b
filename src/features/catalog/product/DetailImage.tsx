import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { useImageAttempts } from '@/ui/media/useImageAttempts';
import { Pressable } from '@/ui/Pressable';

type Props = { uri: string; onOutcome(failed: boolean): void; onPress(): void };

/** A picture from the seller's description. Its height is unknown until it has loaded. */
export function DetailImage({ uri, onOutcome, onPress }: Props) {
  const text = useTexts(TEXTS);
  // on a tablet, a picture as wide as the screen would be much higher than it
  const { height } = useWindowDimensions();
  const [ratio, setRatio] = useState<number>();
  const { attempt, failed, setFailed, retry } = useImageAttempts();
  const isLoading = !failed && ratio === undefined;

  const settle = (newRatio?: number) => {
    setRatio((known) => (isNear(known, newRatio) ? known : newRatio));
    setFailed(newRatio === undefined);
    onOutcome(newRatio === undefined);
  };

  return (
    <Pressable
      role="button"
      aria-label={failed ? 'Retry detail image' : 'Open detail image'}
      aria-busy={isLoading}
      disabled={isLoading}
      onPress={failed ? retry : onPress}
      style={styles.block}
    >
      {failed ? (
        <View style={styles.failed}>
          <FeatherIcon name="image" size={20} color={commerceColors.muted} />
          <Text style={[ui.muted, styles.words]}>{text.unavailable}</Text>
          <Text style={ui.link}>{text.retry}</Text>
        </View>
      ) : (
        <Image
          key={attempt}
          testID="detail-image"
          source={{ uri }}
          // the copy on the phone can be damaged, so the second attempt doesn't use it
          cachePolicy={attempt === 0 ? 'disk' : 'none'}
          contentFit="contain"
          onLoad={({ source }) => settle(ratioOf(source))}
          onError={() => settle()}
          style={ratio === undefined ? styles.waiting : [styles.picture, { maxWidth: height, aspectRatio: ratio }]}
        />
      )}
      {isLoading && (
        <View style={styles.cover}>
          <ActivityIndicator accessibilityLabel={text.loading} color={commerceColors.ink} />
        </View>
      )}
    </Pressable>
  );
}

/** Undefined for a picture of one pixel. Sellers use those to count visitors. */
const ratioOf = ({ width, height }: { width: number; height: number }) =>
  width > 1 && height > 1 && Number.isFinite(width / height) ? width / height : undefined;

/**
 * A phone makes the picture as small as its frame and then reports this size, with a slightly
 * different ratio. A new frame for each difference would make it load the picture again and again.
 */
const isNear = (known?: number, reported?: number) => known && reported && Math.abs(reported / known - 1) <= 0.02;

const TEXTS = texts({
  loading: ['Loading detail image', '正在加载详情图'],
  unavailable: ['This detail image is unavailable.', '这张详情图暂不可用'],
  retry: ['Retry', '重试'],
});

const { divider } = commerceColors;

const styles = StyleSheet.create({
  block: { marginTop: 12 },
  picture: { width: '100%', alignSelf: 'center' },
  waiting: { width: '100%', height: 120 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: divider,
    pointerEvents: 'none',
  },
  failed: {
    minHeight: 56,
    paddingHorizontal: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 4,
    backgroundColor: divider,
  },
  words: { flex: 1 },
});
