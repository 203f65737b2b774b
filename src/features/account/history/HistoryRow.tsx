/*
 * Shows one viewed product as a card with its picture, platform, price, view count and last
 * viewing time. The view comes from the caller, while the product is looked up in `saved` by the
 * view's product id, so a row can be mounted before its product is there. Opening the product is
 * handled here; removal is handed back through `onRemove`.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductView } from '@/core/contracts/memberActivity';
import { writeDate } from '@/core/rules/dates';
import { priceText } from '@/core/rules/moneyText';
import { type SavedProducts, useSavedProduct } from '@/features/catalog/wishlist/savedProducts';
import { Image } from '@/platform/image';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * The row doesn't change `saved` or the history itself. `onRemove` gets no argument, so the caller
 * has to bind it to this view.
 */
type Props = { view: ProductView; saved: SavedProducts; onRemove(): void };

/** Until the product has arrived, the row is an empty card of the same height. */
export function HistoryRow({ view, saved, onRemove }: Props) {
  const { productId, viewCount, viewedAt } = view;
  // This hook has to stay above the early return below: React needs the same hooks on each render,
  // with or without a product.
  const product = useSavedProduct(saved, productId);
  if (!product) {
    // The placeholder carries no text and is hidden from screen readers, so nothing is announced
    // for a row that can't be opened yet.
    return (
      <View aria-hidden style={[styles.card, styles.loading]}>
        <View style={styles.picture} />
      </View>
    );
  }
  const { id, slug, title, imageUrl, imageKey, priceMinor, currency } = product;
  // `||` also passes over empty strings: a `sourcePlatform` of '' with the shop name 'Mori' gives
  // 'Mori', and the glyph then reads 'MO'. The last fallback makes sure that the badge has letters
  // to cut.
  const platform = product.sourcePlatform || product.shopName || 'Marketplace';
  // Shared by the picture and the "View details" button, so both lead to the same page. The slug
  // travels as a route parameter instead of being pasted into the path.
  const open = () => openPage({ pathname: '/products/[slug]', params: { slug } });
  // `recyclingKey` follows the product, so that a row reused by a list doesn't keep the previous
  // picture. The buttons carry the title in their labels because "Remove" alone would sound the
  // same on each row. A count of 1 reads "1 time", while 0 or 3 reads "times". If `writeDate`
  // returns nothing, the raw `viewedAt` is shown, so the line doesn't end without a date.
  return (
    <View style={styles.card}>
      <Pressable role="button" aria-label={`Open ${title}`} onPress={open}>
        <Image
          recyclingKey={id}
          source={resolveProductImageSource(imageUrl, imageKey)}
          contentFit="cover"
          style={styles.picture}
        />
      </Pressable>
      <View style={styles.facts}>
        <View style={styles.platform}>
          <Text maxFontSizeMultiplier={1.3} style={styles.glyph}>
            {platform.slice(0, 2).toUpperCase()}
          </Text>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.platformName}>
            {platform}
          </Text>
        </View>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <Text style={styles.price}>{priceText(priceMinor, currency)}</Text>
        <Text style={styles.muted}>
          {`Viewed ${viewCount} time${viewCount === 1 ? '' : 's'} · Last viewed ${
            writeDate(viewedAt, 'Jul 6, 4:05 PM', 'en') || viewedAt
          }`}
        </Text>
        <View style={styles.actions}>
          <Pressable role="button" aria-label={`View details ${title}`} onPress={open} style={styles.action}>
            <Text style={styles.details}>View details</Text>
          </Pressable>
          <Pressable role="button" aria-label={`Remove ${title}`} onPress={onRemove} style={styles.action}>
            <MaterialIcon name="delete-outline" size={16} color={velmoraColors.secondary} />
            <Text style={styles.remove}>Remove</Text>
          </Pressable>
        </View>
      </View>
    </View>
  );
}

/**
 * Short names for the styles below. Here `price` is a colour, not an amount; the amount comes from
 * `priceMinor` in the row.
 */
const { label, body } = velmoraTypography;
const { ink, secondary, surface, border, accentSoft, price } = velmoraColors;

/**
 * The card has no bottom padding because the action buttons, at least 44 points high, already
 * leave space under their text. `platformName` may shrink inside the badge's maximum width, so a
 * long shop name is cut to one line and the glyph keeps its size.
 */
const styles = StyleSheet.create({
  card: {
    padding: 12,
    paddingBottom: 0,
    gap: 12,
    flexDirection: 'row',
    borderWidth: 1,
    borderColor: border,
    borderRadius: velmoraRadius.card,
    backgroundColor: surface,
  },
  loading: { minHeight: 190 },
  picture: { width: 80, height: 80, borderRadius: velmoraRadius.lg, backgroundColor: velmoraColors.surfaceMuted },
  facts: { flex: 1, gap: 4 },
  platform: {
    maxWidth: '100%',
    paddingVertical: 2,
    paddingLeft: 4,
    paddingRight: 8,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: velmoraRadius.full,
    backgroundColor: accentSoft,
  },
  glyph: {
    paddingHorizontal: 5,
    fontSize: 9,
    lineHeight: 14,
    fontWeight: '800',
    color: ink,
    borderRadius: 7,
    backgroundColor: velmoraColors.accent,
  },
  platformName: { flexShrink: 1, fontSize: 11, lineHeight: 15, fontWeight: '600', color: ink },
  title: { ...body, fontWeight: '600', color: ink },
  price: { ...body, fontWeight: '800', color: price },
  muted: { fontSize: 11, lineHeight: 16, color: secondary },
  actions: { columnGap: 16, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  action: { minHeight: 44, gap: 4, flexDirection: 'row', alignItems: 'center' },
  details: { ...label, color: ink },
  remove: { ...label, fontWeight: '400', color: secondary },
});
