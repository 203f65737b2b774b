/*
 * Controlled head of the orders list: the typed text and the chosen tab come in as props, and
 * changes leave through `onType` and `onTab`. The parent has to store them and render again before
 * they show here. The tab labels call `countOf` during rendering, so the numbers follow the
 * loading of the orders without any state in this component.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { ORDER_TABS, type OrderTab } from '@/features/orders/ordersList';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { ui } from '@/ui/commerce/styles';
import { commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

type Props = {
  /**
   * Chosen by the parent to match the tab, so the heading can change while the search and the tabs
   * stay.
   */
  intro: { status: string; title: string; description: string };
  /** How many orders a tab has: "12", "12+" while there can be more of them, or empty while they load. */
  countOf: (tab: OrderTab) => string;
  /**
   * Must be the text last reported by `onType`; with an older value the field would fall back to
   * it.
   */
  typed: string;
  onType: (typed: string) => void;
  tab: OrderTab;
  onTab: (tab: OrderTab) => void;
};

/** The top of the orders list: a heading, the search and the tabs. */
export function OrdersHeader({ intro, countOf, typed, onType, tab, onTab }: Props) {
  const text = useTexts(TEXTS);
  // The parentheses appear only around a count that isn't empty: "12+" gives "Paid (12+)", and an
  // empty string gives plain "Paid". Counts are strings, so "0" is truthy and still shows as "Paid
  // (0)"; the number 0 would be glued to the label instead.
  return (
    <View style={styles.header}>
      <View>
        <Text style={ui.muted}>{intro.status}</Text>
        <Text role="heading" style={styles.title}>
          {intro.title}
        </Text>
        <Text style={ui.muted}>{intro.description}</Text>
      </View>
      <View style={styles.search}>
        <MaterialIcon name="search" size={20} color={velmoraColors.secondary} />
        <SearchInput
          aria-label={text.search}
          placeholder={text.searchPlaceholder}
          placeholderTextColor={velmoraColors.muted}
          value={typed}
          onChangeText={onType}
          style={styles.input}
        />
        <Pressable role="button" aria-label={text.imageSearch} disabled style={styles.camera}>
          <MaterialIcon name="photo-camera" size={20} color={velmoraColors.muted} />
        </Pressable>
      </View>
      <ChoiceRow
        role="tab"
        options={ORDER_TABS.map((value) => ({ value, label: text.tabs[value] + (countOf(value) && ` (${countOf(value)})`) }))}
        chosen={tab}
        onChoose={onTab}
      />
    </View>
  );
}

/**
 * `tabs` is keyed by the values of `ORDER_TABS`, so a new tab needs a label in both languages.
 */
const TEXTS = texts({
  search: ['Search orders', '搜索订单'],
  searchPlaceholder: ['Search by order number or product', '按订单号或商品搜索'],
  imageSearch: ['Search by image', '以图搜订单'],
  tabs: [
    { all: 'All', toPay: 'To Pay', paid: 'Paid', completed: 'Completed', cancelled: 'Cancelled' },
    { all: '全部', toPay: '待付款', paid: '已付款', completed: '已完成', cancelled: '已取消' },
  ],
});

/**
 * The search row has a `minHeight` rather than a fixed height, so it can grow with its content,
 * for example when the system font is large.
 */
const styles = StyleSheet.create({
  header: { gap: 12 },
  title: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 26, color: velmoraColors.ink },
  search: {
    minHeight: 44,
    paddingLeft: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.surface,
  },
  input: { ...commerceFonts.regular, fontSize: 14, color: velmoraColors.ink },
  camera: ui.iconButton,
});
