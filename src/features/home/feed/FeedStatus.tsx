import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import type { RecommendationFeed } from '@/features/home/feed/recommendationFeed';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

/** Shown below the products, or in their place when there are none. */
export function FeedStatus({ products, status, emptyText, retry }: RecommendationFeed) {
  if (status === 'loading') {
    return (
      <View style={styles.block}>
        <ActivityIndicator color={homeColors.ink} />
        <Text style={homeModuleStyles.emptyText}>Loading products</Text>
      </View>
    );
  }
  if (status === 'error') return <LoadFailure label="Retry loading products" onRetry={retry} />;
  const text = products.length === 0 ? emptyText : status === 'end' && "You're all caught up";
  return <View style={styles.block}>{text && <Text style={homeModuleStyles.emptyText}>{text}</Text>}</View>;
}

/** Without products it fills the window, so that the tabs can still scroll to the top. */
export const statusPlace = ({ products }: RecommendationFeed, windowHeight: number) => ({
  minHeight: products.length === 0 ? Math.max(80, windowHeight - 82) : 80,
  paddingTop: products.length === 0 ? 64 : 0,
});

export function LoadFailure({ label, onRetry }: { label: string; onRetry(): void }) {
  return (
    <View style={styles.block}>
      <Text style={homeModuleStyles.emptyText}>Couldn’t load products.</Text>
      <Pressable role="button" aria-label={label} onPress={onRetry} style={styles.retry}>
        <Text style={styles.retryText}>Retry</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 80, alignItems: 'center', justifyContent: 'center', gap: 8 },
  retry: {
    height: 44,
    paddingHorizontal: 24,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: homeColors.ink,
    borderRadius: 22,
  },
  retryText: { ...homeFonts.medium, fontSize: 14, lineHeight: 20, color: homeColors.ink },
});
