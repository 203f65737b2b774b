import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { useLoad } from '@/ui/hooks/useLoad';

const COPY = {
  'en-US': { title: 'Categories', failed: 'Could not load the shop.', retry: 'Try again', other: '中文' },
  'zh-CN': { title: '分类', failed: '商店加载失败。', retry: '重试', other: 'English' },
};

export function HomeScreen({ catalog = mobileRepositories.catalog }) {
  const locale = useAccountStore(mobileSessionStore, (state) => state.locale);
  const categories = useLoad(['categories'], () => catalog.getCategories());
  const copy = COPY[locale];
  const otherLocale = locale === 'zh-CN' ? 'en-US' : 'zh-CN';

  return (
    <View style={styles.page}>
      <Text role="heading" style={styles.title}>
        {copy.title}
      </Text>
      <Pressable
        role="button"
        onPress={() => void mobileSessionStore.getState().setPreferences({ locale: otherLocale })}
      >
        <Text>{copy.other}</Text>
      </Pressable>
      {categories.failed && (
        <Pressable role="button" onPress={categories.retry}>
          <Text>{`${copy.failed} ${copy.retry}`}</Text>
        </Pressable>
      )}
      <FlatList
        data={categories.data}
        keyExtractor={(category) => category.id}
        renderItem={({ item }) => <Text style={styles.row}>{locale === 'zh-CN' ? item.nameZh : item.nameEn}</Text>}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, padding: 16, gap: 12 },
  title: { fontSize: 22, fontWeight: '700' },
  row: { paddingVertical: 12 },
});
