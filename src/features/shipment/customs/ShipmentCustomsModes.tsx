/*
 * Draws the section where the customer chooses who declares the goods and opens the details. It
 * holds no state: a tap on a tab goes out through `onSelect`, the link below goes out through
 * `onView`, and the highlight moves only when the parent passes another `mode`. A read-only
 * shipment locks the tabs but leaves the link working, while `disabled` and `pendingRoute` lock
 * both.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/**
 * Taken from the declaration's own type, so a mode added or renamed there shows up here as a type
 * error where the texts lack it.
 */
type Mode = CustomsDeclaration['mode'];

type Props = {
  mode: Mode;
  /** Missing until the customer has confirmed their own declaration. */
  status?: 'confirmed' | 'stale';
  disabled?: boolean;
  /** The shipment exists: the declaration can only be viewed. */
  readOnly?: boolean;
  /** No line below, because the next section belongs to this one. */
  joined?: boolean;
  /** The route decides in which currency the goods are declared, so it comes first. */
  pendingRoute?: boolean;
  /**
   * Also called for the tab that is already chosen, so the receiver must cope with an unchanged
   * mode.
   */
  onSelect(mode: Mode): void;
  /**
   * Called for both modes, whether the link offers to edit or only to view.
   */
  onView(): void;
};

/** Who declares the goods to customs: the warehouse, or the customer. */
export function ShipmentCustomsModes({ mode, status, onSelect, onView, ...props }: Props) {
  const { disabled = false, readOnly = false, joined = false, pendingRoute = false } = props;
  const text = useTexts(TEXTS);
  // Applies to the tabs only. The link leaves `readOnly` out of its own condition, because the
  // declaration of an existing shipment can still be opened.
  const isFixed = disabled || readOnly || pendingRoute;
  // Editing is offered only for the customer's own declaration while it is open to change: "SELF"
  // gives "Edit details", but "SELF" with `readOnly`, or "SYSTEM", gives "View details". While the
  // route is pending, the request to choose one takes the place of either.
  const action = mode === 'SELF' && !readOnly ? text.edit : text.view;
  return (
    <View style={[s.section, styles.row, joined && styles.joined]}>
      <View style={s.grow}>
        <Text role="heading" style={s.title}>
          {text.title}
        </Text>
        <Text style={s.muted}>{text.explanation}</Text>
        {status && <Text style={[styles.status, status === 'stale' && styles.stale]}>{text[status]}</Text>}
      </View>
      <View style={styles.right}>
        <View role="tablist" style={styles.tabs}>
          {MODES.map((each) => (
            <Pressable
              key={each}
              role="tab"
              aria-label={text.labels[each]}
              aria-selected={each === mode}
              disabled={isFixed}
              onPress={() => onSelect(each)}
              style={[styles.tab, each === mode && styles.chosen]}
            >
              <Text style={[s.smallBody, each === mode && fonts.semibold]}>{text.names[each]}</Text>
            </Pressable>
          ))}
        </View>
        <Pressable
          role="button"
          aria-label={text.title}
          aria-valuetext={pendingRoute ? text.routeFirst : action}
          disabled={disabled || pendingRoute}
          onPress={onView}
          style={styles.action}
        >
          <Text style={s.smallBody}>{pendingRoute ? text.routeFirst : action}</Text>
          {!pendingRoute && <WarehouseIcon name="smallChevron" />}
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Sets the order of the tabs. The type doesn't demand completeness, so a new mode gets no tab
 * until it is listed here.
 */
const MODES: Mode[] = ['SYSTEM', 'SELF'];

/**
 * `confirmed` and `stale` must be spelled like the values of `status`, which is used directly as
 * the key. `labels` holds the longer names read out by screen readers, `names` the short ones that
 * fit on the tabs.
 */
const TEXTS = texts({
  title: ['Customs Declaration', '海关申报'],
  explanation: ['Declare item details, quantity,\nvalue and weight.', '申报商品资料、数量、价值和重量。'],
  confirmed: ['Confirmed', '已确认'],
  stale: ['Shipment changed · Review again', '运单已变化 · 请重新核对'],
  labels: [
    { SYSTEM: 'System declaration', SELF: 'Self declaration' },
    { SYSTEM: '系统申报', SELF: '自行申报' },
  ],
  names: [
    { SYSTEM: 'System', SELF: 'Self' },
    { SYSTEM: '系统', SELF: '自行' },
  ],
  routeFirst: ['Choose a route first', '请先选择线路'],
  view: ['View details', '查看详情'],
  edit: ['Edit details', '编辑详情'],
});

/**
 * `joined`, `stale` and `chosen` override only some properties, so they must come after their base
 * style in the arrays above: the later entry wins.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  joined: { paddingBottom: 8, borderBottomWidth: 0 },
  status: { ...fonts.semibold, marginTop: 4, fontSize: 12, lineHeight: 18, color: '#377C59' },
  stale: { color: '#987200' },
  right: { alignItems: 'flex-end' },
  tabs: { padding: 2, flexDirection: 'row', borderRadius: 10, backgroundColor: colors.canvas },
  tab: { minWidth: 60, minHeight: 44, paddingHorizontal: 10, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  chosen: { backgroundColor: colors.accent },
  action: { minHeight: 44, gap: 4, flexDirection: 'row', alignItems: 'center' },
});
