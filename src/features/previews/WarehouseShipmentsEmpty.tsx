/*
 * Draws the warehouse page with its shipments tab chosen and a count of zero. It holds no state
 * and loads nothing: the caller picks the language and handles each press through callbacks. The
 * tab for items and the button in the empty area both call `onItems`, and the callbacks that the
 * page doesn't use itself go on to the navigation bar.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { VelmoraNavigationBar } from '@/ui/navigation/VelmoraNavigationBar';
import { Pressable } from '@/ui/Pressable';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * `onNavigate` and `onOpenAi` aren't named in the component's parameters. They reach the
 * navigation bar through `...bar`, and so would any prop added here that the component doesn't
 * take out first.
 */
type Props = {
  zh: boolean;
  onItems(): void;
  onSearch(): void;
  onNotifications(): void;
  onNavigate(href: string): void;
  onOpenAi(): void;
};

/** How the warehouse was designed for a customer without shipments. */
export function WarehouseShipmentsEmpty({ zh, onItems, onSearch, onNotifications, ...bar }: Props) {
  const text = TEXTS[zh ? 'zh' : 'en'];
  // The top inset becomes padding of the page. The bottom inset goes to the navigation bar, which
  // sits at the lower edge.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.header}>
        <Text role="heading" style={[styles.title, styles.grow]}>
          {text.title}
        </Text>
        <Pressable role="button" aria-label={text.search} onPress={onSearch} style={styles.icon}>
          <WarehouseIcon name="search" />
        </Pressable>
        <Pressable role="button" aria-label={text.notifications} onPress={onNotifications} style={styles.icon}>
          <WarehouseIcon name="notifications" />
        </Pressable>
      </View>
      <View role="tablist" style={styles.tabs}>
        <Pressable role="tab" aria-selected={false} onPress={onItems} style={styles.tab}>
          <Text style={styles.tabText}>{text.items}</Text>
        </Pressable>
        <View role="tab" aria-selected aria-label={`${text.shipments} 0`} style={[styles.tab, styles.chosen]}>
          <Text style={[styles.tabText, styles.chosenText]}>
            {text.shipments} <Text style={styles.count}>0</Text>
          </Text>
        </View>
      </View>
      <View style={styles.empty}>
        <Text role="heading" style={[styles.title, styles.centred]}>
          {text.none}
        </Text>
        <Text style={[styles.hint, styles.centred]}>{text.hint}</Text>
        <Pressable role="button" onPress={onItems} style={styles.back}>
          <Text style={styles.chosenText}>{text.back}</Text>
        </Pressable>
      </View>
      <VelmoraNavigationBar {...bar} active="warehouse" bottomInset={bottom} />
    </View>
  );
}

/**
 * Each pair is English first, then Chinese. The component reads this constant only when it
 * renders, so it can be declared below it.
 */
const TEXTS = texts({
  title: ['Warehouse', '仓库'],
  search: ['Search warehouse', '搜索仓库'],
  notifications: ['Notifications', '通知'],
  items: ['In Warehouse', '在仓商品'],
  shipments: ['Shipments', '运单'],
  none: ['No shipments yet', '暂无运单'],
  hint: ['Select your warehouse items to create a shipment.', '选择仓库商品以创建运单。'],
  back: ['Back to items', '返回商品'],
});

const { accent, canvas, ink, muted, surface } = warehouseColors;
const { regular, semibold } = warehouseFonts;

/**
 * Every tab has a 3 point border, transparent unless chosen, so choosing one changes a colour and
 * not the layout. In style arrays the later entry wins: `chosen` must follow `tab`, and
 * `chosenText` must follow `tabText`. The radius of 22 is half the minimum height of 44, which
 * rounds the ends of the button fully.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface },
  header: { minHeight: 44, paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
  title: { ...semibold, fontSize: 20, lineHeight: 28, color: ink },
  grow: { flex: 1 },
  icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  tabs: { paddingHorizontal: 16, gap: 24, flexDirection: 'row' },
  tab: { minHeight: 44, justifyContent: 'center', borderBottomWidth: 3, borderBottomColor: 'transparent' },
  chosen: { borderBottomColor: accent },
  tabText: { ...regular, fontSize: 15, lineHeight: 20, color: muted },
  chosenText: { ...semibold, fontSize: 15, lineHeight: 20, color: ink },
  count: { ...regular, fontSize: 12, color: muted },
  empty: { flex: 1, padding: 32, gap: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: canvas },
  hint: { ...regular, fontSize: 14, lineHeight: 20, color: muted },
  centred: { textAlign: 'center' },
  back: { minHeight: 44, paddingHorizontal: 24, justifyContent: 'center', borderRadius: 22, backgroundColor: accent },
});
