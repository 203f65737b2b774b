/*
 * Draws the pieces that make up a review: the row with its author, the line with its stars and
 * variant, and the button that switches between translation and original. They keep no state. The
 * button, for example, is told which text is showing and only reports the press, so the component
 * that uses it has to flip the flag.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductReview } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { reviewedLine } from '@/features/reviews/reviewLines';
import { Stars } from '@/features/reviews/Stars';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { countryFlags } from '@/ui/assets/flags';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * With onPress the whole row becomes a button, and without it the same content is plain.
 */
type AuthorProps = { review: ProductReview; onPress?: () => void };

export function ReviewAuthor({ review, onPress }: AuthorProps) {
  const text = useTexts(TEXTS);
  const { author, country, verifiedPurchase } = review;
  // A country without a flag leaves only the picture out. Its name still appears in the line
  // beside it, which is built from the review itself.
  const flag = countryFlags.get(country);
  // The row is built before the choice between button and plain view, and it calls the hook
  // useLanguage. It has to stay ahead of the first return, so that the hook runs in every render.
  const row = (
    <>
      <Avatar {...review} />
      <View style={styles.about}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
          {verifiedPurchase && <Text style={styles.verified}>{text.verified}</Text>}
        </View>
        <View style={styles.line}>
          {flag && <Image source={flag} contentFit="cover" style={styles.flag} />}
          <Text numberOfLines={1} style={[ui.muted, styles.date]}>
            {reviewedLine(review, useLanguage())}
          </Text>
        </View>
      </View>
    </>
  );
  if (!onPress) return <View style={styles.row}>{row}</View>;
  return (
    <Pressable role="button" aria-label={`Read review by ${author}`} onPress={onPress} style={styles.row}>
      {row}
    </Pressable>
  );
}

/**
 * Shows the picture if there is an address for it, and otherwise the first character of the name
 * in a circle of the same size.
 */
function Avatar({ author, avatarUrl }: ProductReview) {
  if (avatarUrl) return <Image source={avatarUrl} contentFit="cover" style={styles.avatar} />;
  // a destructured text splits by characters, so that an emoji stays whole
  const [initial] = author;
  // An empty name has no first character, so the circle stays blank.
  return (
    <View style={styles.avatar}>
      <Text style={styles.initial}>{initial}</Text>
    </View>
  );
}

/**
 * Callers spread the whole review into the props, though only two fields are read. The bar before
 * the variant belongs to the same text, so a review without a variant ends after the stars.
 */
export function ReviewRating({ rating, variant }: ProductReview) {
  return (
    <View style={styles.line}>
      <Stars rating={rating} />
      {variant !== '' && (
        <Text numberOfLines={1} style={[ui.muted, styles.variant]}>
          {` | ${variant}`}
        </Text>
      )}
    </View>
  );
}

type ToggleProps = { original: boolean; onPress: () => void };

/**
 * The label names what a press will show, not what is showing: while the original is visible, it
 * says "Show Translation". The button is only 20 high, and the hitSlop of 8 above and below
 * extends the touch area to 36.
 */
export function TranslationToggle({ original, onPress }: ToggleProps) {
  const text = useTexts(TEXTS);
  return (
    <Pressable role="button" hitSlop={8} onPress={onPress} style={styles.toggle}>
      <Image source={commerceAssets.translate} style={styles.icon} />
      <Text style={styles.toggleText}>{original ? text.showTranslation : text.showOriginal}</Text>
    </Pressable>
  );
}

const TEXTS = texts({
  showOriginal: ['Show Original', '查看原文'],
  showTranslation: ['Show Translation', '查看译文'],
  verified: ['VERIFIED PURCHASE', '已购认证'],
});

const { ink, muted, success, divider } = commerceColors;

/**
 * The author, date and variant take the space that is left in their line. A long name is therefore
 * cut off, while the mark for a verified purchase keeps its full width. The avatar and the flag
 * are round because their radius is half their size, so both numbers must change together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  about: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  avatar: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: divider,
  },
  initial: { ...commerceFonts.medium, fontSize: 16, lineHeight: 22, color: muted },
  author: { flex: 1, ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  verified: { ...commerceFonts.medium, fontSize: 10, lineHeight: 14, color: success },
  flag: { width: 12, height: 12, borderRadius: 6 },
  date: { flex: 1 },
  variant: { flex: 1 },
  toggle: { height: 20, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
  icon: { width: 16, height: 16 },
  toggleText: {
    ...commerceFonts.regular,
    fontSize: 12,
    lineHeight: 18,
    color: ink,
    textDecorationLine: 'underline',
  },
});
