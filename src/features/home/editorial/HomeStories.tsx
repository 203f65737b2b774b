import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import type { ContentRepository, StorefrontRecommendation } from '@/core/contracts/content';
import { EditorialImage, EditorialStatus } from '@/features/home/editorial/Editorial';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import { homeContentSlots, useHomeEditorial } from '@/features/home/editorial/useHomeEditorial';
import { HomeSectionTitle } from '@/features/products/ProductCard';
import { homeAssets } from '@/ui/assets/home';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = {
  content: Pick<ContentRepository, 'getRecommendations'>;
  onOpen(story: StorefrontRecommendation): void;
  width: number;
};

export function HomeStories({ content, onOpen, width }: Props) {
  const { items, status, retry } = useHomeEditorial(content, homeContentSlots.stories);
  if (status === 'ready' && items.length === 0) return null;
  return (
    <View testID="home-stories" style={homeModuleStyles.section}>
      <HomeSectionTitle>Stories</HomeSectionTitle>
      <EditorialStatus status={status} retry={retry} />
      <View style={styles.grid}>
        {items.map((story) => (
          <Story key={story.id} story={story} size={(width - GAP) / 2} onPress={() => onOpen(story)} />
        ))}
      </View>
    </View>
  );
}

function Story({ story, size, onPress }: { story: StorefrontRecommendation; size: number; onPress(): void }) {
  const { title, subtitle, imageUrl } = story;
  const spoken = title.replace(/\r?\n/, ' ');
  const height = Math.min(size, usePictureLimit().maxHeight);
  return (
    <Pressable
      role="button"
      aria-label={spoken}
      aria-valuetext={subtitle || undefined}
      onPress={onPress}
      style={[styles.tile, { width: size, height }]}
    >
      <EditorialImage uri={imageUrl} title={spoken} style={StyleSheet.absoluteFill} />
      <LinearGradient colors={SHADE} style={StyleSheet.absoluteFill} />
      <View style={styles.caption}>
        <Text numberOfLines={3} allowFontScaling={false} style={styles.title}>
          {title}
        </Text>
        {subtitle !== '' && (
          <Text numberOfLines={2} allowFontScaling={false} style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
      </View>
      <RecoverableAssetImage source={homeAssets.plus} style={styles.plus} />
    </Pressable>
  );
}

const GAP = 8;
const SHADE = ['rgba(0,0,0,0.68)', 'rgba(0,0,0,0.08)', 'rgba(0,0,0,0.12)'] as const;

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tile: { overflow: 'hidden', padding: 8, borderRadius: 4, backgroundColor: homeColors.placeholder },
  caption: { padding: 8, borderRadius: 4, backgroundColor: 'rgba(0,0,0,0.72)' },
  // the lowest letters need more room than a line has, and `numberOfLines` cuts off what is outside
  title: { marginBottom: -2, paddingBottom: 2, ...homeFonts.regular, fontSize: 20, lineHeight: 22, color: homeColors.surface },
  subtitle: { marginTop: 4, ...homeFonts.regular, fontSize: 12, lineHeight: 17, color: homeColors.surface },
  plus: { position: 'absolute', left: 8, bottom: 17, width: 20, height: 20 },
});
