/*
 * Lets the customer set the order, the transport, the carriers and the availability in one sheet.
 * The controls all write to one draft, and each change renders the sheet again, so the button at
 * the bottom tells how many routes would be left before anything is applied. Pressing it passes
 * the whole draft to the parent. The options and the carrier tiles are drawn by two small
 * components without state, which report a press and leave the change to the sheet.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentRoute } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import {
  DEFAULT_ROUTE_FILTERS,
  filterShipmentRoutes,
  type ShipmentRouteFilters,
  shipmentRouteCarriers,
} from '@/features/shipment/routes/routeFilters';
import { routeTexts } from '@/features/shipment/routes/routeTexts';
import { Image } from '@/platform/image';
import { shipmentCarrierLogos } from '@/ui/assets/carriers';
import { Choice } from '@/ui/Choice';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';
import { SwitchTrack } from '@/ui/Switch';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * The full list and not the filtered one, so that carriers which are hidden at present can still
   * be picked and the count starts from all routes.
   */
  routes: readonly ShipmentRoute[];
  /**
   * The filters in force when the sheet opens. They are read once, as the first draft.
   */
  value: ShipmentRouteFilters;
  onClose(): void;
  /**
   * The receiver has to close the sheet as well, because the button doesn't call `onClose`.
   */
  onApply(filters: ShipmentRouteFilters): void;
};

/** Changes a copy of the filters. Closing the sheet without its button drops the copy. */
export function ShipmentRouteFilterSheet({ routes, value, onClose, onApply }: Props) {
  const text = useTexts(TEXTS);
  const { transports } = useTexts(routeTexts);
  const [draft, setDraft] = useState(value);
  // Merges into the draft of the current render. One press must therefore make all its changes in
  // a single call: a second call in the same press would start from the old draft and undo the
  // first.
  const change = (changes: Partial<ShipmentRouteFilters>) => setDraft({ ...draft, ...changes });
  // The currencies of the routes that have a price. A refused route or a quote without a currency
  // gives an empty array, which flatMap removes. USD, USD and a refused route make a size of 1 and
  // no note. USD and EUR make 2, and sorting by price then shows the note that prices are compared
  // within each currency.
  const currencies = new Set(routes.flatMap((route) => (route.eligible && route.quote.currency) || []));
  // Adds the carrier or takes it out, and the lengths tell which. From [A, B], toggling B leaves
  // [A], which is shorter, so that becomes the new list. Toggling C leaves [A, B] at its old
  // length, so C is appended.
  const toggle = (name: string) => {
    const others = draft.carriers.filter((each) => each !== name);
    change({ carriers: others.length < draft.carriers.length ? others : [...others, name] });
  };
  // 'Reset' changes just the draft, sort order included, so the list behind the sheet stays the
  // same until the other button is pressed. The count on that button comes from the same function
  // that filters the list, so the two agree. The button can also be pressed at 0, and the list
  // then shows its empty panel.
  return (
    <ShipmentSheet
      title={text.title}
      height={0.78}
      hideCloseButton
      onClose={onClose}
      footer={
        <View style={styles.row}>
          <ShipmentButton secondary onPress={() => setDraft(DEFAULT_ROUTE_FILTERS)}>
            {text.reset}
          </ShipmentButton>
          <View style={s.grow}>
            <ShipmentButton onPress={() => onApply(draft)}>
              {text.show(filterShipmentRoutes(routes, draft).length)}
            </ShipmentButton>
          </View>
        </View>
      }
    >
      <View style={styles.section}>
        <Text style={s.strong}>{text.sort}</Text>
        <View role="radiogroup" aria-label={text.sort} style={styles.row}>
          {(['recommended', 'price', 'speed'] as const).map((sort) => (
            <Option
              key={sort}
              role="radio"
              label={text.sorts[sort]}
              chosen={draft.sort === sort}
              onPress={() => change({ sort })}
            />
          ))}
        </View>
        {draft.sort === 'price' && currencies.size > 1 && <Text style={s.muted}>{text.currencies}</Text>}
      </View>
      <View style={styles.section}>
        <Text style={s.strong}>{text.transport}</Text>
        <View role="tablist" aria-label={text.transport} style={styles.row}>
          {(['all', 'express', 'air', 'ocean'] as const).map((transport) => (
            <Option
              key={transport}
              role="tab"
              label={transport === 'all' ? text.all : transports[transport]}
              chosen={draft.transport === transport}
              onPress={() => change({ transport })}
            />
          ))}
        </View>
      </View>
      <View style={styles.section}>
        <View style={s.compactFact}>
          <Text style={s.strong}>{text.carrier}</Text>
          <Text style={s.muted}>{text.severalHint}</Text>
        </View>
        <View style={styles.tiles}>
          {shipmentRouteCarriers(routes).map((name) => (
            <CarrierTile key={name} name={name} chosen={draft.carriers.includes(name)} onPress={() => toggle(name)} />
          ))}
        </View>
      </View>
      <Choice
        role="switch"
        label={text.available}
        chosen={draft.availableOnly}
        onPress={() => change({ availableOnly: !draft.availableOnly })}
        style={styles.available}
      >
        <View style={s.grow}>
          <Text style={s.strong}>{text.available}</Text>
          <Text style={s.muted}>{text.availableHint}</Text>
        </View>
        <SwitchTrack on={draft.availableOnly} />
      </Choice>
    </ShipmentSheet>
  );
}

/**
 * The role has to fit the group around the option: 'radio' inside the radiogroup, 'tab' inside the
 * tablist.
 */
type OptionProps = { role: 'radio' | 'tab'; label: string; chosen: boolean; onPress(): void };

/**
 * One choice in a row of equal widths. `role` and `onPress` reach Choice through the rest props,
 * while `label` is needed twice, as the accessible name and as the visible text.
 */
const Option = ({ label, chosen, ...props }: OptionProps) => (
  <Choice {...props} label={label} chosen={chosen} style={[styles.option, chosen && styles.chosen]}>
    <Text style={[s.smallBody, styles.centred]}>{label}</Text>
  </Choice>
);

/**
 * Several carriers can be ticked at once, therefore the tile is a checkbox and not a radio button.
 * The logo is hidden from screen readers, because the label already says the name.
 */
function CarrierTile({ name, chosen, onPress }: { name: string; chosen: boolean; onPress(): void }) {
  // Searched in lower case, so 'ABC' and 'abc' find the same logo. A carrier that isn't in the map
  // gives undefined, and its name is drawn in place of the logo.
  const logo = shipmentCarrierLogos.get(name.toLowerCase());
  return (
    <Choice role="checkbox" label={name} chosen={chosen} onPress={onPress} style={[styles.tile, chosen && styles.chosen]}>
      {logo ? (
        <Image aria-hidden source={logo} contentFit="contain" style={styles.logo} />
      ) : (
        <Text numberOfLines={1} style={s.strong}>
          {name}
        </Text>
      )}
      <Text numberOfLines={1} style={s.smallBody}>
        {name}
      </Text>
      {chosen && <Text style={[s.smallBody, styles.tick]}>✓</Text>}
    </Choice>
  );
}

/**
 * The keys in `sorts` are the values of `draft.sort`, so a new order needs a label under the same
 * key in both languages.
 */
const TEXTS = texts({
  title: ['Filter Shipping Options', '筛选运输方案'],
  sort: ['Sort by', '排序'],
  sorts: [
    { recommended: 'Default', price: 'Lowest Price', speed: 'Fastest Delivery' },
    { recommended: '默认', price: '最低价格', speed: '最快送达' },
  ],
  currencies: ['Prices are compared within each currency.', '价格按币种分别比较。'],
  transport: ['Transport', '运输方式'],
  all: ['All', '全部'],
  carrier: ['Carrier', '承运商'],
  severalHint: ['Select one or more', '可多选'],
  available: ['Available options only', '仅显示可用线路'],
  availableHint: ['Hide routes that cannot carry these items', '隐藏无法承运所选商品的线路'],
  reset: ['Reset', '重置'],
  show: [(count: number) => `Show ${count} ${count === 1 ? 'Option' : 'Options'}`, (count) => `显示 ${count} 条线路`],
});

/**
 * Three tiles fit in a row: each takes 31% and a margin of 1.1% on both sides, together 33.2%, so
 * three need 99.6%. A gap between columns would push the third tile to the next line, therefore
 * the container sets `rowGap` and no `gap`.
 */
const styles = StyleSheet.create({
  row: { gap: 8, flexDirection: 'row' },
  section: { paddingBottom: 16, gap: 10, borderBottomWidth: 1, borderBottomColor: colors.border },
  option: {
    flex: 1,
    minHeight: 44,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 8,
  },
  chosen: { borderColor: colors.accent, backgroundColor: colors.accent },
  centred: { textAlign: 'center' },
  tiles: { marginHorizontal: -4, rowGap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  tile: {
    width: '31%',
    minHeight: 68,
    marginHorizontal: '1.1%',
    padding: 8,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 8,
  },
  logo: { width: 52, height: 24 },
  tick: { position: 'absolute', top: 2, right: 6 },
  available: { minHeight: 56, gap: 12, flexDirection: 'row', alignItems: 'center' },
});
