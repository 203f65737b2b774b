/*
 * Shows an order's reference images as a row of small tiles and opens them in a viewer. The hook
 * turns the ids into items with a status, and the status decides the tile: a spinner, a retry
 * button or the picture itself. The viewer gets only the ready pictures, so the open index counts
 * within those and not within the whole row.
 */
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { texts } from '@/core/rules/texts';
import { useCommerceAttachments } from '@/features/attachments/commerceAttachments';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MediaViewer } from '@/ui/media/MediaViewer';
import { Pressable } from '@/ui/Pressable';

type Props = {
  ids: string[];
  repository?: typeof mobileProductCommerce;
};

export function OrderAttachments({ ids, repository = mobileProductCommerce }: Props) {
  const text = useTexts(TEXTS);
  const { items, retry } = useCommerceAttachments(repository, 'order', ids, 3);
  // Undefined means closed. Index 0 is the first picture, so the test below compares with
  // undefined and not for truth.
  const [open, setOpen] = useState<number>();
  // With the first of three images failed, ready holds the other two, and pressing the third tile
  // opens index 1.
  const ready = items.filter(({ status }) => status === 'ready');
  return (
    <View style={styles.block}>
      <Text style={ui.muted}>{text.caption}</Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {items.map((photo) => {
          if (photo.status === 'uploading') {
            return (
              <View key={photo.key} style={styles.tile}>
                <ActivityIndicator accessibilityLabel="Loading reference image" color={commerceColors.ink} />
              </View>
            );
          }
          if (photo.status === 'failed') {
            return (
              <Pressable key={photo.key} role="button" onPress={() => retry(photo)} style={styles.tile}>
                <Text maxFontSizeMultiplier={1.2} style={[ui.link, styles.retry]}>
                  {text.retry}
                </Text>
              </Pressable>
            );
          }
          // indexOf compares objects, which works because ready is filtered from these same items
          // in the same render. If pictures later drop out of ready, Math.min keeps the index in
          // range: 2 becomes 1 when two are left.
          return (
            <Pressable
              key={photo.key}
              role="button"
              aria-label={text.view}
              onPress={() => setOpen(ready.indexOf(photo))}
              style={styles.tile}
            >
              <Image source={photo.uri} contentFit="cover" style={styles.photo} />
            </Pressable>
          );
        })}
      </ScrollView>
      {open !== undefined && ready.length > 0 && (
        <MediaViewer
          images={ready.map(({ uri }) => uri)}
          index={Math.min(open, ready.length - 1)}
          onIndex={setOpen}
          onClose={() => setOpen(undefined)}
        />
      )}
    </View>
  );
}

const TEXTS = texts({
  caption: ['Reference images', '参考图片'],
  view: ['View reference image', '查看参考图片'],
  retry: ['Retry image', '重试图片'],
});

const styles = StyleSheet.create({
  block: { gap: 6 },
  row: { gap: 8 },
  tile: {
    width: 56,
    height: 56,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: commerceColors.divider,
  },
  photo: { width: 56, height: 56 },
  retry: { fontSize: 11, lineHeight: 15, textAlign: 'center' },
});
