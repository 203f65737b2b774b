/*
 * Draws one cart line inside a swipeable wrapper: check, photo, title, option chip, price with
 * quantity, and extras. Data comes down through `line`, and changes go up through the actions, so
 * the row shows a new value once its parent passes a new line. Opening the product is the
 * exception, as the title and the photo navigate directly.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { toProductImageKey } from '@/core/rules/productCartLine';
import { texts } from '@/core/rules/texts';
import { SwipeableCartRow } from '@/features/cart/SwipeableCartRow';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Check, Price } from '@/ui/commerce/controls';
import { Quantity } from '@/ui/commerce/Quantity';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * The whole set is passed on to `SwipeableCartRow`. Favorite, share and similar are used nowhere
 * else in the row, while the others also serve its visible controls.
 */
export type CartRowActions = {
  onSelect(): void;
  onQuantity(quantity: number): void;
  /**
   * Reports that a limit was reached, with no change of quantity. `CartList` stores the kind,
   * which is also a text key in `CartToast`.
   */
  onBoundary(kind: 'minimum' | 'maximum'): void;
  onRemove(): void;
  onEdit(): void;
  onFavorite(): void;
  onShare(): void;
  onSimilar(): void;
};

type Props = CartRowActions & { line: CartLine; disabled: boolean };

/** One line of the cart. It calls the actions and changes nothing itself. */
export function CartRow({ line, disabled, ...actions }: Props) {
  // An unavailable line loses just its option chip. The check and the quantity stay usable,
  // because the customer must be able to deselect the line or adjust it before checkout can
  // continue.
  const { title, variantValue, selected, unavailable = false } = line;
  return (
    <SwipeableCartRow line={line} disabled={disabled} {...actions}>
      <View style={[styles.row, unavailable && styles.unavailableRow]}>
        <View style={styles.check}>
          <Check checked={selected} label={`Select ${title} ${variantValue}`} disabled={disabled} onPress={actions.onSelect} />
        </View>
        <Photo line={line} />
        <View style={styles.body}>
          <Pressable role="button" onPress={() => openProduct(line)}>
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
          </Pressable>
          <OptionChip line={line} disabled={disabled || unavailable} onPress={actions.onEdit} />
          <PriceAndQuantity line={line} disabled={disabled} {...actions} />
          <Extras line={line} />
        </View>
      </View>
    </SwipeableCartRow>
  );
}

/**
 * The route parameter is called `slug`, but it is filled with the product id.
 */
const openProduct = ({ productId }: CartLine) => openPage({ pathname: '/product/[slug]', params: { slug: productId } });

function Photo({ line }: { line: CartLine }) {
  // The list reuses its cells. The recycling key changes with the product, so a reused cell drops
  // the old photo instead of showing it until the new one has loaded.
  const { productId, title, imageUrl, imageKey, unavailable } = line;
  return (
    <Pressable role="button" aria-label={`Open ${title}`} onPress={() => openProduct(line)}>
      <Image
        source={resolveProductImageSource(imageUrl, toProductImageKey(imageKey))}
        recyclingKey={productId}
        style={[styles.photo, unavailable && styles.unavailablePhoto]}
      />
    </Pressable>
  );
}

type ChipProps = { line: CartLine; disabled: boolean; onPress(): void };

/**
 * An empty `variantValue` falls back to the `sku`, both on screen and for screen readers. The slop
 * enlarges the press area: a chip at its minimum height of 18 gets 4 above and 26 below, 48 in
 * all. The 4 equals the gap of `body`, so the area ends where the title's begins.
 */
const OptionChip = ({ line: { title, variantValue, sku }, disabled, onPress }: ChipProps) => (
  <Pressable
    role="button"
    aria-label={`Edit options for ${title}`}
    aria-valuetext={variantValue || sku}
    hitSlop={CHIP_SLOP}
    disabled={disabled}
    onPress={onPress}
    style={styles.chip}
  >
    <Text numberOfLines={1} style={[ui.muted, styles.option]}>
      {variantValue || sku}
    </Text>
    <Image source={commerceAssets.chevron} style={styles.icon} />
  </Pressable>
);

/** From the title to the lower edge of the first price. The price lets presses through. */
const CHIP_SLOP = { top: 4, bottom: 26 };

/**
 * The price comes after the chip and would cover the lower part of its press area. The row is
 * therefore `box-none` and the amount `none`: presses on the amount reach the chip, while the
 * quantity control still gets its own. A line without a currency is shown in USD.
 */
function PriceAndQuantity({ line, disabled, onQuantity, onBoundary, onRemove }: Props) {
  return (
    <View style={styles.price}>
      <View style={styles.amount}>
        <Price lineItem minor={line.unitPriceMinor} reference={line.referencePriceCnyMinor} currency={line.currency ?? 'USD'} />
      </View>
      <Quantity
        value={line.quantity}
        maximum={line.available}
        stockKnown={line.stockKnown}
        disabled={disabled}
        onChange={onQuantity}
        onBoundary={onBoundary}
        onRemove={onRemove}
        label={line.title}
      />
    </View>
  );
}

/**
 * `mediaIds` defaults to an empty list, so a line without attachments needs no separate check. The
 * fragment makes both texts direct children of `body`, whose gap then spaces them.
 */
function Extras({ line: { note, mediaIds = [] } }: { line: CartLine }) {
  const t = useTexts(TEXTS);
  return (
    <>
      {note && (
        <Text numberOfLines={1} style={ui.muted}>
          {t.note(note)}
        </Text>
      )}
      {mediaIds.length > 0 && (
        <Text numberOfLines={1} style={ui.muted}>
          {t.photos(mediaIds.length)}
        </Text>
      )}
    </>
  );
}

const TEXTS = texts({
  note: [(note: string) => `Note: ${note}`, (note) => `备注：${note}`],
  photos: [(count: number) => `${count} attachments`, (count) => `${count} 张附件`],
});

/**
 * `check` is as high as the photo, 72 points, and centres its content, so the checkbox lines up
 * with the middle of the photo even if the text makes the row taller.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 128,
    paddingHorizontal: 16,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'flex-start',
    borderBottomWidth: 1,
    borderColor: commerceColors.border,
    backgroundColor: commerceColors.surface,
  },
  unavailableRow: { backgroundColor: commerceColors.divider },
  check: { height: 72, justifyContent: 'center' },
  photo: { width: 72, height: 72, borderRadius: 4 },
  unavailablePhoto: { opacity: 0.5 },
  body: { flex: 1, marginLeft: 8, gap: 4 },
  title: { ...commerceFonts.regular, fontSize: 14, lineHeight: 18, color: commerceColors.ink },
  chip: {
    minHeight: 18,
    maxWidth: '100%',
    // the text stays below the title
    marginLeft: -4,
    paddingLeft: 4,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: 4,
    backgroundColor: commerceColors.divider,
  },
  option: { flexShrink: 1 },
  icon: { width: 16, height: 16 },
  price: { flexDirection: 'row', alignItems: 'flex-start', gap: 4, pointerEvents: 'box-none' },
  amount: { flex: 1, pointerEvents: 'none' },
});
