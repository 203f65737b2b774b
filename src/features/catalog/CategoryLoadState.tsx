/*
 * Turns the state of a category load into a message, with a button that calls `retry` when loading
 * ended without anything to show. The checks depend on their order: ready with entries renders
 * nothing, loading renders text only, and the rest is an error or an empty result.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { CategoriesState } from '@/features/catalog/useCategories';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/** Shows that the categories are loading, missing or could not be loaded. Shows nothing once they are there. */
export function CategoryLoadState({ state }: { state: CategoriesState }) {
  const text = useTexts(TEXTS);
  const { status, navigation, retry } = state;
  // Ready with an empty `navigation` passes this check and ends in the last block, as "none" with
  // a refresh button.
  if (status === 'ready' && navigation.length > 0) return null;
  if (status === 'loading') {
    return (
      <View style={styles.block}>
        <Text style={styles.message}>{text.loading}</Text>
      </View>
    );
  }
  // The error and the empty result share one block and one `retry`. They differ in their texts,
  // and only the error has the alert role.
  const failed = status === 'error';
  return (
    <View role={failed ? 'alert' : undefined} aria-live="polite" style={styles.block}>
      <Text style={styles.message}>{failed ? text.failed : text.none}</Text>
      <VelmoraButton secondary onPress={retry}>
        {failed ? text.retry : text.refresh}
      </VelmoraButton>
    </View>
  );
}

const TEXTS = texts({
  loading: ['Loading categories…', '正在加载分类…'],
  failed: ['Categories could not be loaded.', '分类加载失败，请重试。'],
  none: ['No published categories yet.', '暂无已发布分类。'],
  retry: ['Retry categories', '重试分类'],
  refresh: ['Refresh categories', '刷新分类'],
});

const styles = StyleSheet.create({
  block: { padding: velmoraSpacing[4], gap: velmoraSpacing[3], alignItems: 'center' },
  message: { ...velmoraTypography.body, color: velmoraColors.secondary, textAlign: 'center' },
});
