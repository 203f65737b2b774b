/*
 * Splits the media of a service by MIME type and draws a wrapping row of tiles, photos first.
 * Photos get their own component, which can retry, while videos are plain buttons with an icon.
 * Both report the id of the pressed medium, not its address.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ServiceDelivery } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { mediaStyles, ServiceResultPhoto } from '@/features/warehouse/services/ServiceResultPhoto';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { WarehouseIcon } from '@/ui/warehouse/controls';

type Props = {
  serviceName: string;
  media: ServiceDelivery['media'];
  onOpen(mediumId: string): void;
  onRefresh(): void;
};

/** The photos of a service's result, then the videos. */
export function ServiceMedia({ serviceName, media, onOpen, onRefresh }: Props) {
  const text = useTexts(TEXTS);
  // Media of any other type are dropped, and if nothing is left, the component renders nothing.
  const photos = media.filter(({ mime }) => mime.startsWith('image/'));
  const videos = media.filter(({ mime }) => mime.startsWith('video/'));
  if (photos.length + videos.length === 0) return null;
  // Photos are numbered among themselves: photo, video, photo gives "Extra 1" and "Extra 2". The
  // address is part of a photo's key, so a new address mounts the photo again and clears its
  // failed state. A video without an address stays visible, but can't be pressed and says that it
  // is unavailable.
  return (
    <View style={styles.row}>
      {photos.map(({ id, url }, index) => (
        <ServiceResultPhoto
          key={`${id}:${url}`}
          url={url}
          title={text.photo(serviceName, index + 1)}
          caption={text.extra(index + 1)}
          onPreview={() => onOpen(id)}
          onRefresh={onRefresh}
        />
      ))}
      {videos.map(({ id, url }) => (
        <View key={id} style={mediaStyles.item}>
          <Pressable
            role="button"
            aria-label={text.videoOf(serviceName)}
            disabled={!url}
            onPress={() => onOpen(id)}
            style={mediaStyles.tile}
          >
            <WarehouseIcon name="play" />
          </Pressable>
          <Text style={[sheet.small, mediaStyles.caption]}>{url ? text.video : text.noVideo}</Text>
        </View>
      ))}
    </View>
  );
}

const TEXTS = texts({
  photo: [(name: string, n: number) => `${name} result photo ${n}`, (name, n) => `${name} 结果照片 ${n}`],
  extra: [(n: number) => `Extra ${n}`, (n) => `结果 ${n}`],
  videoOf: [(name: string) => `${name} result video`, (name) => `${name} 结果视频`],
  video: ['Video', '视频'],
  noVideo: ['Video unavailable', '视频暂不可用'],
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
