/*
 * Provides the building blocks of the item page: the product with its price, the rows that open
 * sheets, and the quality photos. They hold no state and load nothing. What they show comes from
 * the row or from the loaded evidence, and each press goes back to the parent through a callback.
 * The parent also decides on the optional actions, because a missing callback removes its button.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { Evidence } from '@/features/warehouse/detail/evidence';
import { breakable, purchasedServices, type WarehouseRecord } from '@/features/warehouse/records';
import { Busy, Failure, sheet } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import type { Loadable } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseMoney } from '@/ui/warehouse/money';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The shop name is undefined while the evidence loads and empty if it is unknown, and both show
 * the same fallback text. Empty parts of the description are dropped before joining, so the spec
 * "Red" with no packaging and a quantity of 2 gives "Red · Qty 2". A price of 0 is still shown,
 * because only undefined counts as no price.
 */
export function ProductSection({ row, shopName }: { row: WarehouseRecord; shopName: string | undefined }) {
  const language = useLanguage();
  // Picks the texts by language directly, because the language itself is also needed to format the
  // price.
  const text = TEXTS[language];
  const { image, title, spec, packagingDescription, quantity, price, currency } = row;
  return (
    <View style={styles.product}>
      {image !== '' && <Image source={resolveMediaSource(image)} contentFit="cover" style={styles.picture} />}
      <View style={styles.about}>
        <Text style={sheet.small}>{shopName || text.noShop}</Text>
        <Text style={sheet.text}>{breakable(title)}</Text>
        <Text selectable style={sheet.small}>
          {[spec, packagingDescription, `${text.quantity} ${quantity}`].filter(Boolean).join(' · ')}
        </Text>
        {price !== undefined && currency && <Text style={sheet.strong}>{warehouseMoney(price, currency, language)}</Text>}
      </View>
    </View>
  );
}

type LinksProps = {
  row: WarehouseRecord;
  onOpen(sheet: 'services' | 'note'): void;
  /** Set if the item can be stored or returned. */
  onManage?: () => void;
};

/** Links to the services, the note and the other choices for an item. */
export function ItemLinks({ row, onOpen, onManage }: LinksProps) {
  const text = useTexts(TEXTS);
  // There are three cases. A note with text shows that there is one, an empty string shows that
  // there is none, and undefined shows a neutral "View", because the row doesn't tell whether a
  // note exists. The sheet behind the link loads it.
  const note = row.note?.trim() ? text.oneNote : row.note === '' ? text.noNote : text.view;
  // If the services of the row are not known, the result is undefined and counts as 0, so the link
  // says "0 purchased".
  const count = purchasedServices(row)?.length ?? 0;
  return (
    <View>
      <LinkRow label={text.viewServices} title={text.services} value={text.purchased(count)} onPress={() => onOpen('services')} />
      <LinkRow label={text.viewNote} title={text.note} value={note} onPress={() => onOpen('note')} />
      {onManage && <LinkRow label={text.manage} title={text.manage} value="" onPress={onManage} />}
    </View>
  );
}

/**
 * The label replaces the inner texts for a screen reader, so it names the action, such as "View
 * order note", while the visible title is just "Order note". The value would be lost in this way,
 * so it is passed separately as aria-valuetext.
 */
const LinkRow = ({ label, title, value, onPress }: { label: string; title: string; value: string; onPress(): void }) => (
  <Pressable role="button" aria-label={label} aria-valuetext={value} onPress={onPress} style={styles.link}>
    <Text style={[sheet.text, styles.about]}>{title}</Text>
    <Text style={sheet.quiet}>{value}</Text>
    <WarehouseIcon name="smallChevron" />
  </Pressable>
);

/**
 * The section takes the whole Loadable and not just its data, because it also needs retry. onPhoto
 * gets the complete list with the index, so that the parent can find the pressed photo without
 * keeping the list itself.
 */
type QcProps = {
  evidence: Loadable<Evidence>;
  onPhoto(photos: string[], index: number): void;
  /** Set if the customer must decide about a problem. */
  onReview?(): void;
};

/**
 * Failures are read from the flags inside the data, since loadEvidence turns a failed request into
 * a flag. Photos and an error can therefore appear together: with two photos and a failed shop
 * request, the user sees the message, the retry link, and QC1 and QC2. The text for no photos
 * needs loaded data and a photo request that did not fail, so an error is not mistaken for an
 * empty result. The index in the key of each photo keeps keys unique if a URL occurs twice.
 */
export function QcSection({ evidence, onPhoto, onReview }: QcProps) {
  const text = useTexts(TEXTS);
  // Until the data arrives, these defaults mean no photos and no failure, so only the loading sign
  // is shown.
  const { photos = [], photosFailed = false, shopFailed = false } = evidence.data ?? {};
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.heading}>
        {text.qc}
      </Text>
      {!evidence.data && <Busy label={text.loading} />}
      {(photosFailed || shopFailed) && <Failure message={text.failed} retryLabel={text.retry} onRetry={evidence.retry} />}
      {photos.length > 0 && (
        <>
          <View style={styles.photos}>
            {photos.map((url, index) => (
              <Pressable
                key={`${index}:${url}`}
                role="button"
                aria-label={`${text.photo} ${index + 1}`}
                onPress={() => onPhoto(photos, index)}
              >
                <Image source={resolveMediaSource(url)} contentFit="cover" style={styles.photo} />
                <Text style={[sheet.small, styles.caption]}>{`QC${index + 1}`}</Text>
              </Pressable>
            ))}
          </View>
          <Text style={sheet.small}>{text.hint}</Text>
        </>
      )}
      {evidence.data && !photosFailed && photos.length === 0 && <Text style={sheet.quiet}>{text.noPhotos}</Text>}
      {onReview && (
        <Pressable role="button" onPress={onReview} style={styles.review}>
          <Text style={sheet.strong}>{text.review}</Text>
        </Pressable>
      )}
    </View>
  );
}

const TEXTS = texts({
  noShop: ['Store unavailable', '店铺信息暂不可用'],
  quantity: ['Qty', '数量'],

  services: ['Extra services', '增值服务'],
  viewServices: ['View purchased extra services', '查看已购增值服务'],
  purchased: [(count: number) => `${count} purchased`, (count) => `${count} 项已购`],
  note: ['Order note', '订单备注'],
  viewNote: ['View order note', '查看订单备注'],
  oneNote: ['1 Note', '1 条备注'],
  noNote: ['No note', '无备注'],
  view: ['View', '查看'],
  manage: ['Store or return', '存仓或退货'],

  qc: ['Quality Control Detail', '质检详情'],
  loading: ['Loading item evidence', '加载商品凭证'],
  failed: ['Some item evidence could not be loaded. Try again.', '部分商品凭证加载失败，请重试。'],
  retry: ['Retry item evidence', '重试商品凭证'],
  photo: ['QC photo', '质检照片'],
  hint: ['Tap a photo to view all item media.', '点击照片查看该商品的全部媒体。'],
  noPhotos: ['QC photos are not available yet.', '暂无质检照片。'],
  review: ['Review QC issue', '处理质检异常'],
});

const { canvas, ink, accent, border } = warehouseColors;

/**
 * The about style serves both the text column beside the picture and the title in a link row. Its
 * flex of 1 pushes the value and the chevron to the right edge, so a change for one place also
 * moves the other.
 */
const styles = StyleSheet.create({
  product: { gap: 12, flexDirection: 'row' },
  picture: { width: 72, height: 72, borderRadius: 6, backgroundColor: canvas },
  about: { flex: 1, gap: 2 },
  link: { minHeight: 48, gap: 8, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderBottomColor: border },
  section: { gap: 12 },
  heading: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  photos: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  photo: { width: 56, height: 56, borderRadius: 6, backgroundColor: canvas },
  caption: { textAlign: 'center' },
  review: { minHeight: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: accent },
});
