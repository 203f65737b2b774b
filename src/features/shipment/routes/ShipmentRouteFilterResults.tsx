/*
 * Draws the bar above the routes and the panel for an empty result. Neither keeps state: the
 * filters come in as a prop, a change goes to the parent as a complete new set, and the next
 * render shows it. A filter that is set appears as a chip that takes back just that one, and a
 * further button clears them all. When the filters hide the chosen route, a hint names it and
 * offers to bring it back.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentRoute } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { DEFAULT_ROUTE_FILTERS, routeFilterCount, type ShipmentRouteFilters } from '@/features/shipment/routes/routeFilters';
import { routeTexts, routeTitle } from '@/features/shipment/routes/routeTexts';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  filters: ShipmentRouteFilters;
  /** How many routes are shown. */
  count: number;
  /**
   * The chosen route, taken from the full list. It is missing when the chosen id matches no route,
   * and then there is no hint.
   */
  selectedRoute?: ShipmentRoute;
  /** The filters hide the chosen route. */
  hiddenSelection: boolean;
  /**
   * Asks the parent to open the sheet in which the filters and the order are edited.
   */
  onOpen(): void;
  /**
   * Gets a complete set of filters, not just the changed fields.
   */
  onChange(filters: ShipmentRouteFilters): void;
};

/** What the filters do to the list, and how to undo each of them. */
export function ShipmentRouteFilterResults({ filters, count, selectedRoute, hiddenSelection, onOpen, onChange }: Props) {
  const text = useTexts(TEXTS);
  const { transports } = useTexts(routeTexts);
  // Drives the badge, the amber colour and the value that is read out with the button. At 0 that
  // value is undefined and not '0', so a screen reader has nothing to add.
  const active = routeFilterCount(filters);
  const { transport, carriers, availableOnly, sort } = filters;
  // Pairs each label with the change that undoes it. Transport 'air' with carriers A and B gives
  // three chips, and pressing A hands over the same filters with carriers [B]. The sort order gets
  // no chip, because it hides nothing. The filtered carriers are a new array, so the parent's
  // filters aren't changed in place.
  const chips: [label: string, without: Partial<ShipmentRouteFilters>][] = [
    ...(transport === 'all' ? [] : [[transports[transport], { transport: 'all' as const }] satisfies [string, object]]),
    ...carriers.map((name): [string, object] => [name, { carriers: carriers.filter((each) => each !== name) }]),
    ...(availableOnly ? [[text.availableOnly, { availableOnly: false }] satisfies [string, object]] : []),
  ];
  // Goes back to the defaults but keeps the order: transport 'air' with sort 'price' becomes the
  // default transport, still with sort 'price'. 'Show' uses it too. It doesn't look for the one
  // filter that hides the route but drops them all.
  const clear = () => onChange({ ...DEFAULT_ROUTE_FILTERS, sort });
  const color = active > 0 ? AMBER : colors.ink;
  // The index in a chip's key keeps two chips with the same label apart, for example a carrier
  // named like a transport. `hitSlop` adds 6 on each side, so a chip that is 32 high reacts over a
  // height of 44.
  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        <Text style={[s.strong, s.grow]}>{text.count(count)}</Text>
        <Pressable
          role="button"
          aria-label={text.filterLabel}
          aria-valuetext={active > 0 ? String(active) : undefined}
          onPress={onOpen}
          style={styles.filter}
        >
          <MaterialIcon name="filter-list" size={16} color={color} />
          <Text style={[s.body, { color }]}>{text.filter}</Text>
          {active > 0 && (
            <View style={styles.badge}>
              <Text allowFontScaling={false} style={styles.badgeText}>
                {active}
              </Text>
            </View>
          )}
        </Pressable>
      </View>
      {chips.length > 0 && (
        <View style={styles.chips}>
          {chips.map(([label, without], index) => (
            <Pressable
              key={`${index} ${label}`}
              role="button"
              aria-label={text.remove(label)}
              hitSlop={6}
              onPress={() => onChange({ ...filters, ...without })}
              style={styles.chip}
            >
              <Text style={s.smallBody}>{`${label} ×`}</Text>
            </Pressable>
          ))}
          <Pressable role="button" aria-label={text.clearLabel} hitSlop={6} onPress={clear} style={styles.clear}>
            <Text style={s.muted}>{text.clear}</Text>
          </Pressable>
        </View>
      )}
      {hiddenSelection && selectedRoute && (
        <View style={styles.hidden}>
          <View style={s.grow}>
            <Text style={s.strong}>{`${text.selected}: ${routeTitle(selectedRoute)}`}</Text>
            <Text style={s.muted}>{text.hidden}</Text>
          </View>
          <Pressable role="button" aria-label={text.showLabel} onPress={clear} style={styles.show}>
            <Text style={[s.strong, styles.underlined]}>{text.show}</Text>
          </Pressable>
        </View>
      )}
    </View>
  );
}

/** Shown instead of the routes when the filters hide all of them. */
export function ShipmentRouteFilterEmpty({ onClear }: { onClear(): void }) {
  const text = useTexts(TEXTS);
  // The button just reports the press. ShipmentCarriers answers it with the default filters as a
  // whole, so the sort order is reset as well, unlike with `clear` above.
  return (
    <View style={styles.empty}>
      <WarehouseIcon name="search" opacity={0.5} />
      <Text role="heading" style={s.title}>
        {text.none}
      </Text>
      <Text style={s.muted}>{text.noneHint}</Text>
      <ShipmentButton onPress={onClear}>{text.clearFilters}</ShipmentButton>
    </View>
  );
}

/**
 * An entry is a function where the text needs a value. English has a singular, so count(1) gives
 * '1 Shipping Option' and count(0) gives '0 Shipping Options', while Chinese uses one form for
 * both.
 */
const TEXTS = texts({
  count: [(count: number) => `${count} Shipping ${count === 1 ? 'Option' : 'Options'}`, (count) => `${count} 条运输线路`],
  filter: ['Filter', '筛选'],
  filterLabel: ['Filter and sort', '筛选和排序'],
  availableOnly: ['Available only', '仅可用'],
  remove: [(label: string) => `Remove filter ${label}`, (label) => `移除筛选 ${label}`],
  clear: ['Clear all', '全部清除'],
  clearLabel: ['Clear all filters', '清除全部筛选'],
  selected: ['Selected', '已选'],
  hidden: ['Hidden by your filters. Your selection is kept.', '被筛选条件隐藏，已保留选择。'],
  show: ['Show', '显示'],
  showLabel: ['Show selected route', '显示已选线路'],
  none: ['No matching shipping options', '没有匹配的运输方案'],
  noneHint: ['Try fewer filters to see more routes.', '减少筛选条件以查看更多线路。'],
  clearFilters: ['Clear Filters', '清除筛选'],
});

/**
 * Colours the icon and the word on the filter button while a filter counts. The badge next to them
 * uses the accent colour instead.
 */
const AMBER = '#987200';

/**
 * With one digit the badge is a circle, 18 wide and high with a radius of 9, and `minWidth` lets
 * it grow for longer numbers. Its height is fixed, therefore its text doesn't follow the system's
 * font scaling.
 */
const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingBottom: 8, gap: 8 },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  filter: { minHeight: 44, gap: 6, flexDirection: 'row', alignItems: 'center' },
  badge: {
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: colors.accent,
  },
  badgeText: { ...fonts.semibold, fontSize: 11, lineHeight: 16, color: colors.ink },
  chips: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  chip: {
    minHeight: 32,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#FFF9DE',
  },
  clear: { minHeight: 32, justifyContent: 'center' },
  hidden: { padding: 12, gap: 12, flexDirection: 'row', alignItems: 'center', borderRadius: 10, backgroundColor: '#FFF9DE' },
  show: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
  empty: { minHeight: 256, padding: 24, gap: 10, alignItems: 'center', justifyContent: 'center' },
});
