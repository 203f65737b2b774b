/*
 * Draws a rating as five stars. Without onChange they are one image with one label for screen
 * readers, and with it they are five radio buttons. The size decides more than the scale: it is
 * passed to starStates, which rounds the rating accordingly, and it selects the set of pictures.
 */
import { StyleSheet, View } from 'react-native';
import { starStates, type Star, STARS } from '@/features/reviews/ratings';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { Choice } from '@/ui/Choice';

type Props = {
  rating: number;
  /** If set, the customer can choose a number of stars. */
  onChange?: (rating: number) => void;
  disabled?: boolean;
  /** 12 in cards, 16 next to a heading, 24 to choose from. */
  size?: number;
};

export function Stars({ rating, onChange, disabled, size = 12 }: Props) {
  // For a rating of 4.5, size 12 gives five full stars, size 16 four and a half, and size 24 four.
  const lit = starStates(rating, size);
  // otherwise a screen reader would read an average such as 4.333333333333333
  const label = `${Number(rating.toFixed(1))} out of 5 stars`;
  if (!onChange) {
    return (
      <View role="img" aria-label={label} style={styles.row}>
        {lit.map((star, index) => (
          <StarPicture key={index} star={star} size={size} />
        ))}
      </View>
    );
  }
  // STARS and lit both have five entries in the same order, so the index of a choice also finds
  // its picture. With a rating of 0 no choice is marked.
  return (
    <View role="radiogroup" aria-label={label} style={[styles.row, styles.choices]}>
      {STARS.map((stars, index) => (
        <Choice
          key={stars}
          role="radio"
          label={`${stars} stars`}
          chosen={stars === rating}
          disabled={disabled}
          onPress={() => onChange(stars)}
          style={styles.choice}
        >
          <StarPicture star={lit[index]!} size={size} />
        </Choice>
      ))}
    </View>
  );
}

function StarPicture({ star, size }: { star: Star; size: number }) {
  // Only size 24 has its own picture for an empty star. The other sizes show their normal star
  // faded.
  const isUnlit = star === 'empty' && size !== 24;
  return <Image source={pictureOf(star, size)} style={[{ width: size, height: size }, isUnlit && styles.unlit]} />;
}

/**
 * At size 16 full and empty stars share a picture, and at the small size all do, so the fading
 * above is what tells them apart.
 */
function pictureOf(star: Star, size: number) {
  if (size === 24) return star === 'empty' ? commerceAssets.ratingStar : commerceAssets.ratingStarFilled;
  if (size === 16) return star === 'half' ? commerceAssets.halfStar : commerceAssets.summaryStar;
  return commerceAssets.smallStar;
}

/**
 * The padding of 10 around a star of 24 gives each choice a width of 44, which is easier to hit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  choices: { gap: 8 },
  choice: { padding: 10 },
  unlit: { opacity: 0.2 },
});
