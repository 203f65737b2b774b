/*
 * Provides building blocks for a review form: a labelled field, a row that shows the product, and
 * the choice of stars with a caption. They keep no state of their own. The rating and the hint
 * that it is missing come in as props, and a chosen number of stars goes out through setRating.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { inLanguage } from '@/features/products/productTitle';
import { Stars } from '@/features/reviews/Stars';
import { Image } from '@/platform/image';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { resolveProductImageSource } from '@/ui/productImages';

export const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.field}>
    <Text style={ui.heading}>{label}</Text>
    {children}
  </View>
);

export function ProductRow({ product }: { product: ProductDetail }) {
  const text = useTexts(TEXTS);
  // The title and variants are taken from the result of inLanguage and not from the product
  // itself, so they follow the chosen language.
  const { imageUrl, imageKey, title, variants } = inLanguage(product, useLanguage());
  // The value of a variant is shown only if it is the single one. With two variants, others has
  // one entry, so the general invitation appears instead, as it does with none.
  const [only, ...others] = variants;
  return (
    <View style={styles.product}>
      <Image source={resolveProductImageSource(imageUrl, imageKey)} contentFit="contain" style={styles.photo} />
      <View style={styles.about}>
        <Text numberOfLines={1} style={ui.body}>
          {title}
        </Text>
        <Text numberOfLines={1} style={ui.muted}>
          {only && others.length === 0 ? only.value : text.share}
        </Text>
      </View>
    </View>
  );
}

/**
 * A rating of 0 means that no stars are chosen yet. The form's owner decides when that counts as a
 * problem and then sets lacksRating.
 */
type RatingProps = {
  rating: number;
  setRating: (rating: number) => void;
  lacksRating: boolean;
  disabled: boolean;
};

/**
 * The caption and the error share one line, so nothing moves when the error appears. As a polite
 * live region, the line can be read out when it changes, without interrupting other speech.
 */
export function RatingField({ rating, setRating, lacksRating, disabled }: RatingProps) {
  const text = useTexts(TEXTS);
  return (
    <Field label={text.rating}>
      <View style={styles.stars}>
        <Stars size={24} rating={rating} onChange={setRating} disabled={disabled} />
      </View>
      <Text accessibilityLiveRegion="polite" style={[ui.muted, lacksRating && styles.problem]}>
        {text.caption(rating, lacksRating)}
      </Text>
    </Field>
  );
}

/**
 * The words are ordered from one star to five, so a rating is looked up at one less: 4 stars finds
 * index 3, "Good". They stand apart from TEXTS because the captions there read them by language.
 */
const WORDS = texts({
  stars: [
    ['Poor', 'Fair', 'Average', 'Good', 'Excellent'],
    ['很差', '较差', '一般', '很好', '非常好'],
  ],
});

/**
 * Each caption is a function of the rating. A rating of 4 gives "4 stars · Good", whatever
 * isLacking says. A rating of 0 counts as false, so it never reaches the lookup, which would have
 * no word at index -1.
 */
const TEXTS = texts({
  caption: [
    (rating: number, isLacking: boolean) =>
      rating ? `${rating} stars · ${WORDS.en.stars[rating - 1]}` : isLacking ? 'Please select a rating.' : 'Select a rating',
    (rating, isLacking) => (rating ? `${rating} 星 · ${WORDS.zh.stars[rating - 1]}` : isLacking ? '请选择评分。' : '选择评分'),
  ],
  share: ['Share your experience', '分享你的使用体验'],
  rating: ['Your rating *', '你的评分 *'],
});

/**
 * The negative margin of the stars cancels the padding of 10 that Stars puts around each choice,
 * so the two numbers have to change together. A field has no padding at the bottom, as the next
 * one brings its own at the top.
 */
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
  // aligns the first star with the label above
  stars: { marginLeft: -10 },
  problem: { color: commerceColors.price },
});
