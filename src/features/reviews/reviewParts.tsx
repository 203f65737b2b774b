import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ProductReview } from '@/core/contracts/productCommerce';
import { reviewedLine } from '@/features/reviews/reviewLines';
import { Stars } from '@/features/reviews/Stars';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { countryFlags } from '@/ui/assets/flags';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

type AuthorProps = { review: ProductReview; zh: boolean; onPress?: () => void };

/** Who wrote it, from where and when. */
export function ReviewAuthor({ review, zh, onPress }: AuthorProps) {
  const { author, country, verifiedPurchase } = review;
  const flag = countryFlags.get(country);
  const row = (
    <>
      <Avatar {...review} />
      <View style={styles.about}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
          {verifiedPurchase && <Text style={styles.verified}>{zh ? '已购认证' : 'VERIFIED PURCHASE'}</Text>}
        </View>
        <View style={styles.line}>
          {flag && <Image source={flag} contentFit="cover" style={styles.flag} />}
          <Text numberOfLines={1} style={[ui.muted, styles.date]}>
            {reviewedLine(review, zh)}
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

function Avatar({ author, avatarUrl }: ProductReview) {
  if (avatarUrl) return <Image source={avatarUrl} contentFit="cover" style={styles.avatar} />;
  // by characters: half an emoji is no letter
  const [initial] = author;
  return (
    <View style={styles.avatar}>
      <Text style={styles.initial}>{initial}</Text>
    </View>
  );
}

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

type ToggleProps = { original: boolean; zh: boolean; onPress: () => void };

export function TranslationToggle({ original, zh, onPress }: ToggleProps) {
  const [showOriginal, showTranslation] = zh ? ['查看原文', '查看译文'] : ['Show Original', 'Show Translation'];
  return (
    <Pressable role="button" hitSlop={8} onPress={onPress} style={styles.toggle}>
      <Image source={commerceAssets.translate} style={styles.icon} />
      <Text style={styles.toggleText}>{original ? showTranslation : showOriginal}</Text>
    </Pressable>
  );
}

const { ink, muted, success, divider } = commerceColors;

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
