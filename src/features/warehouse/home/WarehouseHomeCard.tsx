/*
 * Draws one warehouse row as a card: the checkbox, picture, title, measures and price on top, then
 * either the status, tools and entries, or only the notice that the goods were destroyed. The card
 * loads the photos in one place, gives the first to its head and the whole list to its tools.
 * Selection and sheets belong to the caller, which hears of presses through callbacks. Where the
 * callback for details, notes or services is absent, the card opens a detail page instead.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { DestroyedNotice } from '@/features/warehouse/DestroyedNotice';
import { type RowActions, RowEntries, RowTools, StatusEntry } from '@/features/warehouse/home/RowState';
import { rowStatusLabels } from '@/features/warehouse/home/rowStatus';
import { useRowLoad } from '@/features/warehouse/home/useRowLoad';
import { breakable, type WarehouseRecord } from '@/features/warehouse/records';
import { kilograms } from '@/core/rules/weight';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { NOTICE_BACKGROUND } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseMoney } from '@/ui/warehouse/money';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = RowActions & {
  row: WarehouseRecord;
  nowIso: string;
  /** False while the row may only scroll past: then it loads nothing. */
  isSettled?: boolean;
  selected: boolean;
  /** Nothing can be selected while the page is busy. */
  disabled: boolean;
  /** When it changes, the photos load again. */
  revision: number;
  /**
   * Follows the weight and dimensions. It is dropped when the weight is unknown.
   */
  measurementCaption?: string;
  loadPhotos(row: WarehouseRecord): Promise<string[]>;
};

/** An item or a parcel in the warehouse, with all its actions. */
export function WarehouseHomeCard(props: Props) {
  const { row, revision, isSettled = true, loadPhotos } = props;
  // A row without a disposition counts as not destroyed.
  const isDestroyed = row.disposition?.kind === 'destroyed';
  // A destroyed row asks for no photos, since its card has no tools to show them in.
  const photos = useRowLoad('warehouse photos', row.key, () => loadPhotos(row), {
    revision,
    enabled: isSettled && !isDestroyed,
  });
  // A row with an `orderId` opens its order, any other row its own warehouse page. An empty
  // `orderId` counts as none.
  const showDetails = () =>
    row.orderId
      ? openPage({ pathname: '/orders/[id]', params: { id: row.orderId } })
      : openPage({ pathname: '/warehouse/[id]', params: { id: row.id } });
  // The result is passed after `{...props}` below, because an undefined `onDetails` in the props
  // could otherwise overwrite the fallback. Notes and services fall back to `showDetails` itself,
  // so they open the page even if the caller handles details in another way.
  const { onDetails = showDetails } = props;
  return (
    <View testID={`warehouse-card-${row.key}`} style={styles.card}>
      <Head {...props} isDestroyed={isDestroyed} onDetails={onDetails} firstPhoto={photos.data?.[0]} />
      {isDestroyed ? (
        <Destroyed row={row} onStorage={props.onStorage} />
      ) : (
        <>
          {row.logisticsReviewPending && <ReviewNotice />}
          <StatusEntry {...props} onDetails={onDetails} />
          <RowTools
            {...props}
            photos={photos.data}
            onRetryPhotos={photos.failed ? photos.retry : undefined}
            onDetails={onDetails}
          />
          <RowEntries
            row={row}
            knowsNote={Boolean(props.onNote)}
            onNote={props.onNote ?? showDetails}
            onServices={props.onServices ?? showDetails}
          />
        </>
      )}
    </View>
  );
}

type HeadProps = Pick<Props, 'row' | 'selected' | 'disabled' | 'measurementCaption' | 'onToggle'> & {
  isDestroyed: boolean;
  firstPhoto: string | undefined;
  /**
   * Required here, because the card has already filled in the fallback.
   */
  onDetails(): void;
};

/**
 * The checkbox can't be pressed while the page is busy, but it is drawn as disabled only if the
 * row itself can't be selected, so it doesn't change its look during each load. The price is
 * tested against undefined, so a price of 0 is still written as money. Without a price or a
 * currency, the text for a parcel takes its place.
 */
function Head({ row, selected, disabled, measurementCaption, isDestroyed, firstPhoto, onToggle, onDetails }: HeadProps) {
  const copy = useTexts(warehouseCopy);
  const language = useLanguage();
  const { kind, title, spec, image, price, currency, quantity, selectable } = row;
  // `||` lets an empty `image` fall through as well. Only a parcel borrows a photo: with no image
  // and the photos a and b it shows a, while another kind of row gets an empty address and the
  // text for no image.
  const picture = image || (kind === 'parcel' ? firstPhoto : '');
  const faded = isDestroyed && styles.fadedText;
  // The empty string removes the measures both from the screen and from the text for screen
  // readers.
  const measured = isDestroyed ? '' : measures(row, copy.unknownWeight, measurementCaption);
  return (
    <View style={styles.head}>
      <Choice
        role="checkbox"
        label={`${copy.select} ${title}`}
        aria-valuetext={spec || undefined}
        chosen={selected}
        disabled={disabled || !selectable}
        hitSlop={14}
        onPress={onToggle}
        style={styles.checkbox}
      >
        <WarehouseCheckbox checked={selected} disabled={!selectable} />
      </Choice>
      <Pressable
        role="button"
        aria-label={title}
        onPress={onDetails}
        style={[styles.picture, isDestroyed && styles.fadedPicture]}
      >
        <Picture key={picture} url={picture} />
      </Pressable>
      <View style={styles.about}>
        <Pressable
          role="button"
          aria-label={`${copy.view} ${title}`}
          aria-valuetext={[spec, measured].filter(Boolean).join(', ') || undefined}
          onPress={onDetails}
          style={styles.name}
        >
          <Text numberOfLines={2} style={[sheet.text, faded]}>
            {breakable(title)}
          </Text>
          {spec !== '' && (
            <Text numberOfLines={1} style={sheet.small}>
              {spec}
            </Text>
          )}
          {measured !== '' && <Text style={sheet.small}>{measured}</Text>}
        </Pressable>
        <View style={styles.price}>
          <Text style={[sheet.strong, faded]}>
            {price !== undefined && currency ? warehouseMoney(price, currency, language) : TEXTS[language].parcel}
          </Text>
          {!isDestroyed && <Text style={styles.quantity}>{`${copy.qty} ${quantity}`}</Text>}
        </View>
      </View>
    </View>
  );
}

/**
 * Writes for example "1.2kg · 30×20×10 caption" for 1.2 kilograms, those dimensions and the
 * caption "caption".
 */
function measures({ weight, dimensions }: WarehouseRecord, unknown: string, caption?: string): string {
  // A weight of 0 counts as unknown too. Dimensions are then left out, even if the row has them.
  if (!weight) return unknown;
  // The filter drops missing dimensions, so that no separator is left at the end.
  const measured = [`${kilograms(weight)}kg`, dimensions].filter(Boolean).join(' · ');
  return caption ? `${measured} ${caption}` : measured;
}

/** Each address needs its own `key`, so that a failed picture doesn't hide the next one. */
function Picture({ url }: { url: string | undefined }) {
  const { noImage } = useTexts(TEXTS);
  // Stays true until the component is mounted anew, so a picture that failed isn't tried again by
  // a mere redraw.
  const [failed, setFailed] = useState(false);
  // An empty address is treated like a failed picture.
  if (!url || failed) return <Text style={[sheet.small, styles.noImage]}>{noImage}</Text>;
  return (
    <Image source={resolveMediaSource(url)} contentFit="cover" onError={() => setFailed(true)} style={StyleSheet.absoluteFill} />
  );
}

/**
 * Has to be rendered as an element and not called as a function: it runs a hook, and the card
 * shows it only under a condition.
 */
const ReviewNotice = () => (
  <Text role="alert" style={[sheet.quiet, styles.notice]}>
    {useTexts(rowStatusLabels).review}
  </Text>
);

/**
 * The card renders this only for a row whose disposition is `destroyed`, so the disposition is
 * present here. The date is also the button that opens the storage details. Its label includes the
 * title, so that a screen reader can tell the cards apart.
 */
function Destroyed({ row: { title, disposition }, onStorage }: Pick<Props, 'row' | 'onStorage'>) {
  const copy = useTexts(warehouseCopy);
  const date = `${copy.destroyedOn} ${writeDate(disposition?.occurredAt ?? '', '07/06/2026', useLanguage())}`;
  return (
    <>
      <DestroyedNotice>{`${disposition?.reason.trim()} ${copy.cannotShip}`}</DestroyedNotice>
      <Pressable
        role="button"
        aria-label={`${title} ${copy.storage}`}
        aria-valuetext={date}
        hitSlop={8}
        onPress={onStorage}
        style={styles.date}
      >
        <Text style={sheet.small}>{date}</Text>
      </Pressable>
    </>
  );
}

/**
 * The head picks its text by `language`, which it also needs for the money. `Picture` reads the
 * same texts through the hook.
 */
const TEXTS = texts({
  parcel: ['Warehouse parcel', '仓库包裹'],
  noImage: ['No image', '暂无图片'],
});

const { canvas, surface, border, disabledInk } = warehouseColors;

/**
 * `checkbox` is as high as `picture`, which centres the box beside it, so change the two heights
 * together. `picture` clips its content, because the image fills it completely and would otherwise
 * cover the rounded corners.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 16, gap: 10, borderBottomWidth: 1, borderBottomColor: border, backgroundColor: surface },
  head: { gap: 12, flexDirection: 'row' },
  checkbox: { height: 72, justifyContent: 'center' },
  picture: {
    width: 72,
    height: 72,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: canvas,
  },
  fadedPicture: { opacity: 0.6 },
  noImage: { textAlign: 'center' },
  about: { flex: 1, gap: 4 },
  name: { gap: 2 },
  fadedText: { color: disabledInk },
  price: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  quantity: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: 4,
    ...warehouseFonts.regular,
    fontSize: 12,
    lineHeight: 18,
    color: warehouseColors.ink,
    backgroundColor: canvas,
  },
  notice: { padding: 10, borderRadius: 8, backgroundColor: NOTICE_BACKGROUND },
  date: { alignSelf: 'flex-start' },
});
