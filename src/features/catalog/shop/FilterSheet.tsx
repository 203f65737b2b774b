/*
 * Lets the customer choose a category, a channel and a sort order in a sheet. `FilterSheet`
 * provides the frame, and `FilterForm` copies the filters in use into a draft. The controls change
 * only this draft, and "Apply" hands it to the caller as a whole. "Reset" leaves the draft alone
 * and just calls `onReset`; if the caller then passes other filters, the form is created anew and
 * starts from those.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { type CategoryNavigationEntry, categoryLabel } from '@/core/rules/categoryTree';
import { texts } from '@/core/rules/texts';
import type { CatalogFilters, CatalogSort } from '@/features/catalog/shop/useShop';
import { colors, nativeRadius, nativeSpacing, typography } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { Sheet } from '@/ui/commerce/Sheet';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * `filters` are the ones in use, not the draft. `navigation` is shown in the given order, so each
 * child must already follow its parent. `onReset` receives nothing: the caller decides what the
 * filters are afterwards.
 */
type FormProps = {
  filters: CatalogFilters;
  navigation: CategoryNavigationEntry[];
  onApply(filters: CatalogFilters): void;
  onReset(): void;
  onClose(): void;
};

/** Changes are used only after "Apply". Closing the sheet discards them. */
export function FilterSheet({ visible, ...form }: FormProps & { visible: boolean }) {
  // The form scrolls its own middle part, so the sheet itself must not scroll; this keeps the
  // title and the buttons in view. The key is the content of the filters, so an equal object from
  // a new render does not discard what the customer has chosen so far.
  return (
    <Sheet
      visible={visible}
      label={useTexts(TEXTS).title}
      onClose={form.onClose}
      scroll={false}
      backdropLabel="Dismiss catalog filters"
    >
      <FilterForm key={JSON.stringify(form.filters)} {...form} />
    </Sheet>
  );
}

function FilterForm({ filters, navigation, onApply, onReset, onClose }: FormProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // `useState` reads `filters` only when the form is created. Without the key in `FilterSheet`, a
  // form that stays mounted would keep its old draft after the filters changed.
  const [draft, setDraft] = useState(filters);
  const categories = navigation.map((entry) => {
    // The indent is repeated once per level: an entry of depth 2 gets it twice, one of depth 0 not
    // at all. This makes the tree visible in a flat list of chips.
    const label = `${'  '.repeat(entry.depth)}${categoryLabel(entry, language)}`;
    return { value: entry.id, label, spokenLabel: `Category ${label}` };
  });
  const channels = CATALOG_CHANNELS.map((code) => ({ value: code, label: code, spokenLabel: `Channel ${code}` }));
  // In the category and channel rows an empty string stands for "All", because an option needs a
  // value. It is translated both ways: an undefined filter selects the empty option, and choosing
  // that option stores undefined, so the applied filters contain no empty id. Sorting has no such
  // option. Each change copies the draft and replaces one field, so the other fields survive.
  return (
    <>
      <View style={styles.header}>
        <View style={styles.titles}>
          <Text style={styles.kicker}>{text.kicker}</Text>
          <Text role="heading" style={styles.title}>
            {text.title}
          </Text>
        </View>
        <Pressable role="button" aria-label="Close catalog filters" hitSlop={8} onPress={onClose} style={styles.close}>
          <MaterialIcon name="close" size={22} color={colors.text.primary} />
        </Pressable>
      </View>
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <Group label={text.category}>
          <ChoiceRow
            role="radio"
            wraps
            label={text.category}
            options={[{ value: '', label: text.all, spokenLabel: `Category ${text.all}` }, ...categories]}
            chosen={draft.category ?? ''}
            onChoose={(category) => setDraft({ ...draft, category: category || undefined })}
            look={CHIPS}
          />
        </Group>
        <Group label={text.channel}>
          <ChoiceRow
            role="radio"
            wraps
            label={text.channel}
            options={[{ value: '', label: text.all, spokenLabel: 'Channel All' }, ...channels]}
            chosen={draft.channel ?? ''}
            onChoose={(channel) => setDraft({ ...draft, channel: channel || undefined })}
            look={CHIPS}
          />
        </Group>
        <Group label={text.sort}>
          <View role="radiogroup" aria-label={text.sort}>
            {CATALOG_SORT_OPTIONS.map(({ value, label }) => (
              <Choice
                key={value}
                role="radio"
                label={`Sort ${label.en}`}
                chosen={draft.sort === value}
                onPress={() => setDraft({ ...draft, sort: value })}
                style={styles.sort}
              >
                <View style={styles.dot}>{draft.sort === value && <View style={styles.filledDot} />}</View>
                <Text style={styles.sortLabel}>{label[language]}</Text>
              </Choice>
            ))}
          </View>
        </Group>
      </ScrollView>
      <View style={styles.actions}>
        <Pressable role="button" aria-label="Reset filters" onPress={onReset} style={[styles.action, styles.reset]}>
          <Text style={styles.actionLabel}>{text.reset}</Text>
        </Pressable>
        <Pressable role="button" aria-label="Apply filters" onPress={() => onApply(draft)} style={[styles.action, styles.apply]}>
          <Text style={styles.actionLabel}>{text.apply}</Text>
        </Pressable>
      </View>
    </>
  );
}

/**
 * Only the visible heading. The name and role for screen readers are on the control inside, which
 * gets the same label.
 */
const Group = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.group}>
    <Text style={styles.kicker}>{label}</Text>
    {children}
  </View>
);

/**
 * Each code is both the label and the value that goes into the filters, so changing one here also
 * changes what `onApply` receives.
 */
const CATALOG_CHANNELS = ['1688', 'taoworld', 'weidian'];

/**
 * Shown in this order. The English label is also part of the spoken label in both languages, so
 * editing it changes what a screen reader says.
 */
const CATALOG_SORT_OPTIONS: { value: CatalogSort; label: { en: string; zh: string } }[] = [
  { value: 'relevance', label: { en: 'Relevance', zh: '相关性' } },
  { value: 'rating_desc', label: { en: 'Rating', zh: '评分（无评分时按相关性）' } },
  { value: 'price_asc', label: { en: 'Price: low to high', zh: '价格从低到高' } },
  { value: 'price_desc', label: { en: 'Price: high to low', zh: '价格从高到低' } },
];

/**
 * English first, then Chinese. `title` is used twice: as the name of the sheet and as the heading
 * in it.
 */
const TEXTS = texts({
  kicker: ['FILTER CATALOG', '筛选商品'],
  title: ['Narrow product results', '调整商品筛选条件'],
  category: ['CATEGORY', '分类'],
  channel: ['CHANNEL', '渠道'],
  sort: ['SORT', '排序'],
  all: ['All', '全部'],
  reset: ['RESET', '重置'],
  apply: ['APPLY', '应用'],
});

/**
 * Only `body` may shrink, so in a low window the choices scroll while the header and the buttons
 * keep their height. "Apply" gets twice the width of "Reset": of 300 left after padding and gap,
 * 200 and 100. The ring of a sort option is 20 wide with a border of 2, so the filled dot of 10
 * has 3 free on each side.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: nativeSpacing[4], paddingBottom: nativeSpacing[3], flexDirection: 'row' },
  titles: { flex: 1 },
  kicker: { fontSize: 11, lineHeight: 16, fontWeight: '700', letterSpacing: 0.6, color: colors.text.secondary },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: colors.text.primary },
  close: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },

  body: { flexShrink: 1 },
  content: { paddingHorizontal: nativeSpacing[4], paddingBottom: nativeSpacing[4], gap: nativeSpacing[4] },
  group: { gap: nativeSpacing[2] },
  sort: { minHeight: 48, gap: nativeSpacing[3], flexDirection: 'row', alignItems: 'center' },
  dot: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.text.primary,
    borderRadius: 10,
  },
  filledDot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.text.primary },
  sortLabel: { flex: 1, ...typography.body, fontSize: 14, lineHeight: 20, color: colors.text.primary },

  actions: {
    paddingTop: nativeSpacing[3],
    paddingHorizontal: nativeSpacing[4],
    gap: nativeSpacing[2],
    flexDirection: 'row',
  },
  action: { minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: nativeRadius.md },
  reset: { flex: 1, backgroundColor: colors.surface.elevated },
  apply: { flex: 2, backgroundColor: colors.action.primary },
  actionLabel: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.action.primaryText },
});

/**
 * Shared by the category and channel chips. `chosenOption` holds only the background that differs,
 * so a chip keeps its size when it is chosen.
 */
const CHIPS = StyleSheet.create({
  row: { gap: nativeSpacing[2] },
  option: {
    minHeight: 44,
    paddingHorizontal: nativeSpacing[4],
    justifyContent: 'center',
    borderRadius: nativeRadius.sm,
    backgroundColor: colors.surface.elevated,
  },
  chosenOption: { backgroundColor: colors.action.primary },
  text: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.primary },
});
