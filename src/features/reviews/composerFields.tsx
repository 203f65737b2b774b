import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { inLanguage } from '@/features/products/productTitle';
import { Stars } from '@/features/reviews/Stars';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { resolveProductImageSource } from '@/ui/productImages';

export const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.field}>
    <Text style={ui.heading}>{label}</Text>
    {children}
  </View>
);

/** What the review is about. */
export function ProductRow({ product, zh }: { product: ProductDetail; zh: boolean }) {
  const { imageUrl, imageKey, title, variants } = inLanguage(product, zh ? 'zh' : 'en');
  const [only, ...others] = variants;
  return (
    <View style={styles.product}>
      <Image source={resolveProductImageSource(imageUrl, imageKey)} contentFit="contain" style={styles.photo} />
      <View style={styles.about}>
        <Text numberOfLines={1} style={ui.body}>
          {title}
        </Text>
        <Text numberOfLines={1} style={ui.muted}>
          {only && others.length === 0 ? only.value : zh ? '分享你的使用体验' : 'Share your experience'}
        </Text>
      </View>
    </View>
  );
}

type RatingProps = {
  rating: number;
  setRating: (rating: number) => void;
  lacksRating: boolean;
  disabled: boolean;
  zh: boolean;
};

export function RatingField({ rating, setRating, lacksRating, disabled, zh }: RatingProps) {
  return (
    <Field label={zh ? '你的评分 *' : 'Your rating *'}>
      <View style={styles.stars}>
        <Stars size={24} rating={rating} onChange={setRating} disabled={disabled} />
      </View>
      <Text accessibilityLiveRegion="polite" style={[ui.muted, lacksRating && styles.problem]}>
        {ratingCaption(rating, lacksRating, zh)}
      </Text>
    </Field>
  );
}

const WORDS = [
  ['Poor', '很差'],
  ['Fair', '较差'],
  ['Average', '一般'],
  ['Good', '很好'],
  ['Excellent', '非常好'],
] as const;

function ratingCaption(rating: number, isLacking: boolean, zh: boolean): string {
  const word = WORDS[rating - 1];
  if (word) return zh ? `${rating} 星 · ${word[1]}` : `${rating} stars · ${word[0]}`;
  if (isLacking) return zh ? '请选择评分。' : 'Please select a rating.';
  return zh ? '选择评分' : 'Select a rating';
}

const styles = StyleSheet.create({
  field: { padding: 16, paddingBottom: 0, gap: 8 },
  product: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: commerceColors.divider,
  },
  photo: { width: 64, height: 44 },
  about: { flex: 1 },
  // the first star stands under its label, not the room around it
  stars: { marginLeft: -10 },
  problem: { color: commerceColors.price },
});
