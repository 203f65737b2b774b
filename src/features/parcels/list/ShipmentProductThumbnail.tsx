/*
 * Draws a small square with one picture, or with a fanned stack of two or three and a badge for
 * the count. The number of products sets the number of cards, and a card without a picture falls
 * back to the carton. Each picture tracks its own loading, so one that fails doesn't affect the
 * others.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { PENDING_PARCEL_SOURCE } from '@/ui/assets/parcels';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  images?: readonly (string | null)[];
  /** How many different products there are, which can be more than the pictures. */
  productCount?: number;
};

/** The first products of a shipment, as up to three pictures on top of each other. */
export function ShipmentProductThumbnail({ images = [], productCount }: Props) {
  const text = useTexts(TEXTS);
  const count = productCount ?? images.length;
  // Stays within 1 and 3: a count of 0 still draws one carton, and 5 products draw three cards.
  const cards = Math.min(3, Math.max(1, count));
  const isStack = cards > 1;
  // the first picture must lie on top, so it is drawn last
  const positions = Array.from({ length: cards }, (_, index) => cards - 1 - index);
  // Three cards are drawn in the order 2, 1, 0, at left/top 10/0, 5/5 and 0/10, so the first
  // picture ends up in front at the lower left. The badge needs a productCount, since the number
  // of pictures alone may be too low.
  return (
    <View role="img" aria-label={isStack ? text.several : text.one} style={styles.frame}>
      {positions.map((position) => (
        <View
          key={position}
          style={isStack ? [styles.stacked, { left: 5 * position, top: 5 * (cards - 1 - position) }] : styles.single}
        >
          <ProductImage key={images[position] ?? 'missing'} uri={images[position]} />
        </View>
      ))}
      {isStack && productCount !== undefined && (
        <Text allowFontScaling={false} style={styles.badge}>
          {count > 99 ? '99+' : `×${count}`}
        </Text>
      )}
    </View>
  );
}

/** Shows a carton until the picture has loaded, or when there is none. */
function ProductImage({ uri }: { uri?: string | null }) {
  // A new uri doesn't reset this state; the key given by the parent does, by mounting a new
  // component. While loading, the picture is present but transparent, because it has to be mounted
  // to load at all.
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  return (
    <View style={styles.picture}>
      {state !== 'loaded' && (
        <Image source={PENDING_PARCEL_SOURCE} contentFit="contain" style={[StyleSheet.absoluteFill, styles.carton]} />
      )}
      {uri && state !== 'failed' && (
        <Image
          testID="shipment-product-image"
          source={{ uri }}
          contentFit="contain"
          onLoad={() => setState('loaded')}
          onError={() => setState('failed')}
          style={[StyleSheet.absoluteFill, state === 'loading' && styles.hidden]}
        />
      )}
    </View>
  );
}

const TEXTS = texts({
  several: ['Multiple product images', '多个商品图片'],
  one: ['Product image', '商品图片'],
});

/**
 * A stacked card of 62 plus the largest offset of 10 just fills the frame of 72.
 */
const styles = StyleSheet.create({
  frame: { width: 72, height: 72 },
  single: { flex: 1, overflow: 'hidden', borderWidth: 1, borderColor: colors.border, borderRadius: 6 },
  stacked: {
    position: 'absolute',
    width: 62,
    height: 62,
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: colors.surface,
    borderRadius: 6,
    boxShadow: '0 1px 4px rgba(34,34,34,0.2)',
  },
  picture: { flex: 1, backgroundColor: '#EEF2F5' },
  carton: { margin: 6 },
  hidden: { opacity: 0 },
  badge: {
    ...fonts.semibold,
    position: 'absolute',
    right: 0,
    bottom: 0,
    paddingHorizontal: 5,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 16,
    color: colors.surface,
    borderRadius: 8,
    backgroundColor: colors.ink,
  },
});
