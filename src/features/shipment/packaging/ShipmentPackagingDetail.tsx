/*
 * Presents one packaging or service in a sheet, with its introduction, pictures, pricing and, if
 * it can be selected, a checkbox. The tick is kept locally and goes to the parent on Confirm,
 * followed by the request to close. An item with neither a code nor a packaging type is purely
 * informative and gets one picture and no footer. Loading errors of the picture and the state of
 * the video player are kept apart from the selection, so neither affects what is confirmed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { ServiceVideoPreview } from '@/features/checkout/ServiceVideoPreview';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import { splitPricing } from '@/features/shipment/packaging/splitPricing';
import { SheetBody } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import { Choice } from '@/ui/Choice';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';
import { WarehouseCheckbox, WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

/**
 * onConfirm receives the final tick, not a toggle, and is called even if nothing changed. Closing
 * the sheet in another way calls onClose alone, so the tick is lost.
 */
type Props = { detail: PackagingDetail; readOnly?: boolean; onClose(): void; onConfirm(isChosen: boolean): void };

/** Explains a packaging or a service, and lets the customer take or leave it. */
export function ShipmentPackagingDetail({ detail, readOnly = false, onClose, onConfirm }: Props) {
  const text = useTexts(TEXTS);
  const { title, code, packagingType, required = false, price, introduction, description } = detail;
  // A required item starts ticked even if the caller says that it isn't selected. Its checkbox is
  // disabled, so Confirm then reports true.
  const [isChosen, setChosen] = useState(detail.selected || required);
  const [isPlaying, setPlaying] = useState(false);
  // A service brings a code and an outer packaging brings a packagingType. One of them is enough,
  // and an empty string counts as missing.
  const isOption = Boolean(code || packagingType);
  // Separates a leading remark on the packing weight from the rest of the description. "Per box."
  // has no such remark, so the general text about the final weight takes its place below.
  const { weightNote, pricingNote } = splitPricing(detail.pricingDescription);
  const confirm = () => {
    onConfirm(isChosen);
    onClose();
  };
  // Becomes false for a read-only or purely informative item. The sheet's footer prop is given
  // undefined instead, hence the || undefined below.
  const selection = isOption && !readOnly && (
    <View style={styles.footer}>
      <Choice
        role="checkbox"
        chosen={isChosen}
        label={text.select(title)}
        aria-valuetext={price}
        disabled={required}
        onPress={() => setChosen(!isChosen)}
        style={styles.choice}
      >
        <WarehouseCheckbox checked={isChosen} disabled={required} />
        <Text style={s.smallBody}>{price || '—'}</Text>
      </Choice>
      <View style={s.grow}>
        <ShipmentButton onPress={confirm}>{text.confirm}</ShipmentButton>
      </View>
    </View>
  );

  // With a code, the price line reads like "US$2.00 · Estimated for this parcel". An outer
  // packaging shows the bare price, and an empty price shows as "—".
  return (
    <WarehouseDetailSheet
      title={title}
      actionLabel={text.done}
      closeLabel={text.close}
      onClose={onClose}
      footer={selection || undefined}
    >
      <SheetBody style={styles.body}>
        <Section title={text.introduction}>
          <Text style={s.body}>{introduction || description || text.nothing}</Text>
        </Section>
        {isOption ? (
          <View style={styles.media}>
            <View style={styles.column}>
              <Text style={s.strong}>{text.effect}</Text>
              <Picture image={detail.image} />
            </View>
            <View style={styles.column}>
              <Text style={s.strong}>{text.example}</Text>
              <VideoTile detail={detail} onPlay={() => setPlaying(true)} />
            </View>
          </View>
        ) : (
          <Picture image={detail.image} />
        )}
        <Section title={text.pricing}>
          <Text style={s.body}>{`${price || '—'}${code ? text.estimated : ''}`}</Text>
          <Text style={s.muted}>{weightNote || text.finalWeight}</Text>
          {pricingNote ? <Text style={s.muted}>{pricingNote}</Text> : null}
        </Section>
      </SheetBody>
      {isPlaying && detail.videoUrl && (
        <ServiceVideoPreview url={detail.videoUrl} title={title} onClose={() => setPlaying(false)} />
      )}
    </WarehouseDetailSheet>
  );
}

const Section = ({ title, children }: { title: string; children: React.ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" style={s.strong}>
      {title}
    </Text>
    {children}
  </View>
);

/**
 * Shows the image, or a placeholder of the same size if there is none or it failed to load, so the
 * layout doesn't jump. The button to retry appears only if there is an image to load.
 */
function Picture({ image }: Pick<PackagingDetail, 'image'>) {
  const text = useTexts(TEXTS);
  // The attempt is the key of the image. After a failure, { attempt: 0, failed: true } turns into
  // { attempt: 1, failed: false }, and the new key makes React mount a fresh image that loads
  // again. Both values sit in one state so that they change in one step.
  const [{ attempt, failed }, setLoading] = useState({ attempt: 0, failed: false });
  if (image && !failed) {
    return (
      <Image
        key={attempt}
        aria-hidden
        source={image}
        contentFit="cover"
        onError={() => setLoading({ attempt, failed: true })}
        style={styles.picture}
      />
    );
  }
  return (
    <View style={[styles.picture, styles.centred]}>
      <Text style={s.muted}>{text.noImage}</Text>
      {image && (
        <Pressable
          role="button"
          aria-label={text.retryImage}
          onPress={() => setLoading({ attempt: attempt + 1, failed: false })}
          style={styles.retry}
        >
          <Text style={s.strong}>{text.retry}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The tile is shown without a video too, but can't be pressed then. So isPlaying can't become true
 * for an item that has no videoUrl.
 */
function VideoTile({ detail, onPlay }: { detail: PackagingDetail; onPlay(): void }) {
  const text = useTexts(TEXTS);
  const { videoUrl, videoPosterUrl, image } = detail;
  // The video's own poster comes first, then the picture of the item. With neither, the play label
  // stands on the plain background.
  const poster = videoPosterUrl ? { uri: videoPosterUrl } : image;
  const disabled = !videoUrl;
  return (
    <Pressable role="button" aria-label={text.playVideo} disabled={disabled} onPress={onPlay}>
      <View style={[styles.picture, styles.centred]}>
        {poster && <Image aria-hidden source={poster} contentFit="cover" style={StyleSheet.absoluteFill} />}
        <View style={styles.play}>
          <WarehouseIcon name="play" tintColor={colors.surface} />
          <Text style={styles.playText}>{text.play}</Text>
        </View>
      </View>
    </Pressable>
  );
}

const TEXTS = texts({
  done: ['Done', '完成'],
  close: ['Close packaging details', '关闭包装详情'],
  introduction: ['Service Introduction', '服务介绍'],
  nothing: ['No additional details were published for this option.', '此选项暂无更多已发布说明。'],
  effect: ['Service Effect', '服务效果'],
  example: ['Operation Example', '操作示例'],
  playVideo: ['Play packaging operation video', '播放包装操作视频'],
  play: ['Play', '播放'],
  noImage: ['Image unavailable', '图片暂不可用'],
  retryImage: ['Retry packaging image', '重试包装图片'],
  retry: ['Retry', '重试'],
  pricing: ['Pricing', '计费'],
  estimated: [' · Estimated for this parcel', ' · 本包裹预估'],
  finalWeight: ['Final packed weight confirmed by the warehouse.', '最终打包重量由仓库核实。'],
  select: [(title: string) => `Select ${title} for this parcel`, (title) => `本包裹选择${title}`],
  confirm: ['Confirm', '确认'],
});

/**
 * The picture style clips its content, which keeps the poster that fills the video tile inside the
 * rounded corners. The height follows from the width: a column 160 wide gives a picture 120 high.
 */
const styles = StyleSheet.create({
  body: { padding: 16, gap: 20 },
  section: { gap: 6 },
  media: { gap: 12, flexDirection: 'row' },
  column: { flex: 1, gap: 8 },
  picture: { width: '100%', aspectRatio: 4 / 3, overflow: 'hidden', borderRadius: 10, backgroundColor: colors.canvas },
  centred: { alignItems: 'center', justifyContent: 'center' },
  retry: { minHeight: 44, justifyContent: 'center' },
  play: {
    paddingVertical: 6,
    paddingHorizontal: 12,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(34,34,34,0.64)',
  },
  playText: { ...s.smallBody, color: colors.surface },
  footer: { gap: 16, flexDirection: 'row', alignItems: 'center' },
  choice: { minWidth: '40%', minHeight: 48, gap: 4, alignItems: 'center', justifyContent: 'center' },
});
