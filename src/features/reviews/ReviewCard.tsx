/*
 * Renders one full review with its author, rating, text, photos, follow-ups and votes. The only
 * state kept here is whether the original text is shown; votes and follow-ups go to the caller
 * through callbacks, and the card changes once it gets an updated review. Photos serves both the
 * review and its follow-ups, and Vote serves both directions.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductReview, ReviewFollowup, ReviewVote } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { followupLine } from '@/features/reviews/reviewLines';
import { ReviewAuthor, ReviewRating, TranslationToggle } from '@/features/reviews/reviewParts';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * `index` is the position of the pressed photo in `images`, counted from 0. The whole list goes
 * along, so the receiver can move on to the neighbouring photos.
 */
type OpenImage = (images: string[], index: number) => void;

type Props = {
  review: ProductReview;
  onImage: OpenImage;
  /** If set, a press on the author or the text opens the review on its own page. */
  onDetail?: () => void;
  /**
   * Receives the new state of the vote, not the button pressed: 1, -1, or 0 to remove it.
   */
  onVote: (value: ReviewVote) => void;
  /**
   * The link for a follow-up appears only if this is set and the review is the customer's own.
   */
  onFollowup?: () => void;
};

/** A complete review. It shows the votes that the backend has counted. */
export function ReviewCard({ review, onImage, onDetail, onVote, onFollowup }: Props) {
  const text = useTexts(TEXTS);
  // The original doesn't replace `content` but appears below it as a quote. Without
  // `originalContent` there is neither a quote nor a toggle, whatever this state says.
  const [original, setOriginal] = useState(false);
  const { content, originalContent, imageUrls, followups } = review;
  return (
    <View style={[styles.card, imageUrls.length > 0 && styles.cardWithPhotos]}>
      <ReviewAuthor review={review} onPress={onDetail} />
      <ReviewRating {...review} />
      <Text onPress={onDetail} style={ui.body}>
        {content}
      </Text>
      {original && originalContent && (
        <View style={styles.quote}>
          <Text style={[ui.body, styles.quoted]}>{originalContent}</Text>
        </View>
      )}
      <Photos of="review" images={imageUrls} onImage={onImage} />
      {followups.map((followup) => (
        <Followup key={followup.id} followup={followup} onImage={onImage} />
      ))}
      <View style={styles.actions}>
        <View style={styles.links}>
          {originalContent && <TranslationToggle original={original} onPress={() => setOriginal(!original)} />}
          {review.mine && onFollowup && (
            <Pressable role="button" hitSlop={8} onPress={onFollowup}>
              <Text style={ui.link}>{text.followUp}</Text>
            </Pressable>
          )}
        </View>
        <Vote value={1} review={review} onVote={onVote} />
        <Vote value={-1} review={review} onVote={onVote} />
      </View>
    </View>
  );
}

type FollowupProps = { followup: ReviewFollowup; onImage: OpenImage };

/**
 * The photos of a follow-up are a list of their own, so `onImage` gets only these, with an index
 * that starts again at 0.
 */
const Followup = ({ followup, onImage }: FollowupProps) => (
  <View style={styles.followup}>
    <Text style={ui.muted}>{followupLine(followup, useLanguage())}</Text>
    <Text style={ui.body}>{followup.content}</Text>
    <Photos of="follow-up" images={followup.imageUrls} onImage={onImage} />
  </View>
);

type PhotosProps = { of: 'review' | 'follow-up'; images: string[]; onImage: OpenImage };

/**
 * `of` only goes into the label for screen readers, which counts from 1: the photo at index 0 of a
 * review is "View review photo 1".
 */
function Photos({ of, images, onImage }: PhotosProps) {
  // An empty row would still take up a gap in the card.
  if (images.length === 0) return null;
  return (
    <View style={styles.photos}>
      {images.map((image, index) => (
        <Pressable key={index} role="button" aria-label={`View ${of} photo ${index + 1}`} onPress={() => onImage(images, index)}>
          <Image source={image} contentFit="cover" style={styles.photo} />
        </Pressable>
      ))}
    </View>
  );
}

type VoteProps = { value: 1 | -1; review: ProductReview; onVote: Props['onVote'] };

/** A second press removes the vote. */
function Vote({ value, review: { mine, myVote, likes, dislikes }, onVote }: VoteProps) {
  // With `myVote` 1, a press on "Helpful" sends 0, and a press on "Not helpful" sends -1, so
  // changing sides takes one press. Without a vote neither button is chosen.
  const chosen = myVote === value;
  // `as const` keeps 'like' and 'dislike' as literal types, which the lookup in `commerceAssets`
  // needs; as plain strings they wouldn't type-check as keys.
  const [label, icon, count] =
    value === 1 ? (['Helpful', 'like', likes] as const) : (['Not helpful', 'dislike', dislikes] as const);
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-valuetext={String(count)}
      aria-selected={chosen}
      disabled={mine}
      hitSlop={4}
      onPress={() => onVote(chosen ? 0 : value)}
      style={[styles.vote, chosen && styles.chosenVote]}
    >
      <Image source={commerceAssets[icon]} style={styles.icon} />
      <Text style={[ui.muted, chosen && styles.chosenCount]}>{count}</Text>
    </Pressable>
  );
}

const TEXTS = texts({
  followUp: ['Add a follow-up', '追加评价'],
});

const { surface, ink, muted, accent, border } = commerceColors;

/**
 * `marginTop: 'auto'` on `actions` pushes the votes to the bottom edge when the content is shorter
 * than the card's minimum height. `cardWithPhotos` overrides that minimum, so it must come after
 * `card` in the style list.
 */
const styles = StyleSheet.create({
  card: { minHeight: 162, padding: 16, gap: 8, borderRadius: 8, backgroundColor: surface },
  cardWithPhotos: { minHeight: 296 },
  quote: { paddingLeft: 8, borderLeftWidth: 2, borderLeftColor: border },
  quoted: { color: muted },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  photo: { width: 96, height: 104, borderRadius: 4, backgroundColor: commerceColors.placeholder },
  followup: { paddingTop: 8, gap: 4, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: border },
  actions: { marginTop: 'auto', flexDirection: 'row', alignItems: 'center', gap: 8 },
  links: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, rowGap: 4 },
  vote: {
    height: 28,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 14,
  },
  chosenVote: { backgroundColor: accent },
  chosenCount: { color: ink },
  icon: { width: 16, height: 16 },
});
