/*
 * Lists the services delivered for one item, with their status, note, photos and videos. Names are
 * taken from the ordered services where possible, and files are split into photos that open in a
 * viewer, videos that open as links, and a hint for files without a URL. Reading the data again is
 * left to the parent.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { RetailItemService, ServiceDelivery } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { itemStyles } from '@/features/orders/items/itemStyles';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { photoUrls } from '@/features/warehouse/media';
import { SERVICE_DELIVERY_STATUS_LABELS } from '@/features/warehouse/services/deliveryStatus';
import { openLink } from '@/platform/browser';
import { Image } from '@/platform/image';
import { LinkButton, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { useMediaViewer } from '@/ui/media/useMediaViewer';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';

type Props = {
  /** The services that were ordered for the item. */
  services: RetailItemService[];
  /**
   * Already filtered to one item by the parent, which leaves the whole section out when the list
   * is empty. There is therefore no text for an empty list here.
   */
  deliveries: ServiceDelivery[];
  /**
   * Reads all records of the order again, not just the services of this item. It is the way to
   * retry when a file has no URL yet.
   */
  onRefresh: () => void;
};

export function OrderServiceResults({ services, deliveries, onRefresh }: Props) {
  const text = useTexts(TEXTS);
  const states = useTexts(SERVICE_DELIVERY_STATUS_LABELS);
  // One viewer serves all deliveries. A press hands it the photos of that delivery, so swiping
  // doesn't lead into the photos of another service.
  const photos = useMediaViewer();
  // Opening a link can fail, and running it as a command makes that failure available for the
  // notice at the top. The command is shared by all videos, so the notice doesn't say which one
  // failed.
  const video = useCommand(openLink);
  // Dismisses the video command before the parent reads again, so that the notice of a failed
  // video doesn't stay above fresh results.
  const refresh = () => {
    video.dismiss();
    onRefresh();
  };

  // Prefers the ordered service because it also knows the quantity: a service named "Extra photos"
  // charged twice becomes "Extra photos × 2". Without a match the name in the delivery is used,
  // and a general name if that is null or undefined.
  const nameOf = ({ serviceId, serviceName }: ServiceDelivery) => {
    const ordered = services.find(({ id }) => id === serviceId);
    return ordered ? `${ordered.serviceName} × ${ordered.chargedQuantity}` : (serviceName ?? text.unnamed);
  };

  return (
    <View style={itemStyles.records}>
      <View style={itemStyles.titleRow}>
        <Text role="heading" style={itemStyles.title}>
          {text.title}
        </Text>
        <LinkButton label={text.refresh} onPress={refresh} />
      </View>
      {video.failure && <Notice style={receiptLayout.notice} message={text.failed} />}
      {deliveries.map((delivery) => {
        // The service id is both the React key and the link to the ordered service, so it must be
        // unique among the deliveries of an item.
        const { serviceId, status, resultNote, media } = delivery;
        // The strip and the viewer use this same list, so the index of a pressed photo is also its
        // position in the viewer.
        const images = photoUrls(delivery);
        // Keeps MP4 files that have a URL. For an MP4 with a URL, an MP4 without one and a photo,
        // this gives one link. The file without a URL isn't dropped silently, because the check on
        // all media below then shows the hint about missing files.
        const videos = media.flatMap(({ mime, url }) => (mime === 'video/mp4' && url ? url : []));
        return (
          <View key={serviceId} style={styles.delivery}>
            <Text style={ui.body}>{nameOf(delivery)}</Text>
            <Text style={ui.muted}>{status === 'PAUSED' ? text.paused : states[status]}</Text>
            {resultNote !== '' && <Text style={ui.body}>{resultNote}</Text>}
            {images.length > 0 && (
              <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
                {images.map((url, index) => (
                  <Pressable key={index} role="button" aria-label={text.photo} onPress={() => photos.view(images, index)}>
                    <Image source={resolveMediaSource(url)} contentFit="cover" style={itemStyles.photo} />
                  </Pressable>
                ))}
              </ScrollView>
            )}
            {videos.map((url, index) => (
              <Pressable key={index} role="link" onPress={() => void video.run(url)} style={itemStyles.link}>
                <Text style={ui.link}>{`${text.video} ↗`}</Text>
              </Pressable>
            ))}
            {media.some(({ url }) => !url) && <Text style={ui.muted}>{text.missing}</Text>}
          </View>
        );
      })}
      {photos.viewer}
    </View>
  );
}

/**
 * The paused text replaces the shared status label for PAUSED, since the customer should learn
 * here that a refund is the reason.
 */
const TEXTS = texts({
  title: ['Service progress & results', '增值服务进度与结果'],
  refresh: ['Refresh services', '刷新服务'],
  failed: ['Service results could not be loaded. Refresh to retry.', '服务结果加载失败，请刷新重试。'],
  paused: ['Paused while refund is processed', '退款处理中，服务暂停'],
  unnamed: ['Extra service', '增值服务'],
  photo: ['View service result photo', '查看服务结果图片'],
  video: ['Play service result video', '播放服务结果视频'],
  missing: ['Some result files are unavailable. Refresh to retry.', '部分结果文件暂不可用，请刷新重试。'],
});

const styles = StyleSheet.create({
  delivery: { gap: 4 },
  strip: { gap: 8 },
});
