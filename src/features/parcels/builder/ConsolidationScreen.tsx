/*
 * Lets a customer pick ready warehouse items, packing services and a destination, quotes the
 * routes for the joined parcel and creates the consolidation. Only the raw choices are held as
 * state; the selected items, the price request and the body to be sent are worked out from them on
 * each render, so they can't drift apart. Quoting follows the request by itself through the routes
 * hook, and its route id unlocks the button in the footer. Creating first prepares the selection,
 * then sends the order, and leaves the page only when both have succeeded.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ShipmentPackaging, ShippingRepository } from '@/core/contracts/shipping';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { combinedParcel } from '@/features/parcels/builder/combinedParcel';
import { useRoutes } from '@/features/parcels/builder/useRoutes';
import { FreightRouteCard, spokenRoute } from '@/features/parcels/parcelParts';
import { kilograms } from '@/core/rules/weight';
import { VelmoraButton, VelmoraCard, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { VelmoraLoading } from '@/ui/brand/status';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useKeyedCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { useLeave } from '@/ui/navigation/useLeave';
import { SwitchTrack } from '@/ui/Switch';

/**
 * The two repositories are narrowed to the methods used here, so a test can pass small objects in
 * their place.
 */
type Props = {
  /**
   * Read on the first render only, as the start value of a state. Changing it later doesn't alter
   * the selection.
   */
  initialSelectedIds?: readonly string[];
  shipping?: Pick<ShippingRepository, 'estimate' | 'createConsolidation'>;
  warehouse?: Pick<WarehouseRepository, 'list' | 'prepareSelection'>;
};

/**
 * Builds a shipment on one page. No path leads here: customers use the shipment checkout, which also asks for
 * packaging, insurance and customs.
 */
export function ConsolidationScreen({
  initialSelectedIds = [],
  shipping = mobileRepositories.shipping,
  warehouse = mobileRepositories.warehouse,
}: Props) {
  const loading = useLoad(['ready items'], async () => {
    const listed = await warehouse.list();
    return listed.filter(({ status }) => status === 'ready_to_pack');
  });
  // Until the first answer arrives, and when loading fails without data, the page works with an
  // empty list.
  const items = loading.data ?? [];
  const [chosen, setChosen] = useState<readonly string[]>(initialSelectedIds);
  const [packaging, setPackaging] = useState(NO_PACKAGING);
  // Keeps the text just as typed. The cleaned code is taken from the combined request further
  // down.
  const [destination, setDestination] = useState('US');
  const [remoteArea, setRemoteArea] = useState(false);
  const [isAskedForItems, setAskedForItems] = useState(false);
  // Ids that aren't among the ready items drop out here. With chosen ['a', 'b'] and only 'b'
  // ready, just 'b' is priced and sent, although 'a' remains in the state.
  const selected = items.filter(({ id }) => chosen.includes(id));
  const request = combinedParcel(selected, destination, remoteArea);
  // With nothing selected, the combined parcel would still be a request, of 0 g and 1 cm sides.
  // Passing undefined instead keeps it from being quoted.
  const pricing = useRoutes(shipping, selected.length > 0 ? request : undefined);
  const footerSpace = useFixedFooterSpace();

  const leave = useLeave();
  // Each entry carries the version that was loaded with the list, so the order refers to the item
  // as the customer saw it.
  const entries = selected.map(({ id, version }) => ({ id, expectedVersion: version }));
  // The country comes from the request, not from the text field, so the order names the same
  // country that was priced: 'us' typed is 'US' in both.
  const content = { items: entries, packaging, destinationCountry: request.destinationCountry, remoteArea, currency: 'USD' };
  // The key comes from the hook and belongs to the content: repeating an unchanged order sends the
  // same key again, while another item, service, country or route is another order. Anything that
  // makes an order different must therefore be part of the argument, not read from the state
  // inside.
  const creating = useKeyedCommand(async (key, wanted: typeof content & { routeCode: string }) => {
    // Must come first and be awaited. If it fails, no consolidation is requested.
    await warehouse.prepareSelection(wanted.items);
    const { consolidation } = await shipping.createConsolidation({ ...wanted, idempotencyKey: `consolidation_${key}` });
    // Needs the id from the answer, so it can't run earlier. After a failure the page stays, with
    // all choices kept for another try.
    leave({ pathname: '/parcels/[id]', params: { id: consolidation.id } });
  });

  // Stands below the hooks, since React needs the same hooks on every render. A reload with items
  // already on hand doesn't replace the page by the loading sign.
  if (loading.loading && !loading.data) return <VelmoraLoading label="Loading consolidation…" />;
  // Removes an id that is there and appends one that isn't: ['a', 'b'] becomes ['b'] after
  // pressing 'a', and ['a', 'b', 'c'] after pressing 'c'.
  const toggle = (id: string) => setChosen(chosen.includes(id) ? chosen.filter((each) => each !== id) : [...chosen, id]);
  // Prices are already loaded when the parcel changes, so this button asks for the same quotes
  // again, or points out that no item is selected.
  const compare = () => {
    setAskedForItems(selected.length === 0);
    if (selected.length > 0) pricing.compare();
  };
  // Shows one message at a time, and the order decides which: a failed creation comes before a
  // failed item list, then the missing selection, then failed quotes.
  const error = () => {
    if (creating.failure) return 'Warehouse state changed. Refresh and select the items again.';
    if (loading.error) return 'Warehouse items could not be loaded.';
    // Both conditions are needed. Without the flag the message would greet the customer before any
    // press; without the count it would stay after an item has been selected.
    if (isAskedForItems && selected.length === 0) return 'Select at least one ready warehouse item.';
    return pricing.failed ? 'Routes could not be quoted.' : undefined;
  };
  return (
    <View style={styles.page}>
      <VelmoraScreen>
        <VelmoraSubHeader />
        <Text style={styles.label}>CONSOLIDATE</Text>
        <Text role="heading" style={styles.heading}>
          Build one international parcel.
        </Text>
        <Text style={styles.muted}>Select received warehouse items, choose packing services, then compare measured routes.</Text>
        <View style={styles.notice}>
          <MaterialIcon name="info-outline" size={18} color={colors.ink} />
          <Text style={[styles.text, styles.grow]}>Only QC-ready warehouse items can be consolidated.</Text>
        </View>
        <VelmoraCard title="Eligible warehouse items">
          {items.length === 0 && <Text style={styles.muted}>No ready warehouse items are available.</Text>}
          {items.map(({ id, label, itemNo, weightGrams }) => (
            <CheckRow
              key={id}
              label={label}
              hint={`${itemNo} · ${kilograms(weightGrams)} kg`}
              badge="QC ready"
              isChosen={chosen.includes(id)}
              onPress={() => toggle(id)}
            />
          ))}
        </VelmoraCard>
        <VelmoraCard title="Packing services">
          {PACKAGING.map(([flag, label]) => (
            <CheckRow
              key={flag}
              label={label}
              hint="Applied when the warehouse measures your parcel."
              isChosen={packaging[flag]}
              onPress={() => setPackaging({ ...packaging, [flag]: !packaging[flag] })}
            />
          ))}
        </VelmoraCard>
        <VelmoraCard title="Destination and route">
          <VelmoraField
            label="DESTINATION COUNTRY CODE"
            autoCapitalize="characters"
            maxLength={2}
            value={destination}
            onChangeText={setDestination}
          />
          <Choice
            role="switch"
            label="Remote delivery area"
            chosen={remoteArea}
            onPress={() => setRemoteArea(!remoteArea)}
            style={styles.row}
          >
            <Text style={[styles.text, styles.grow]}>Remote delivery area</Text>
            <SwitchTrack on={remoteArea} />
          </Choice>
          <VelmoraButton secondary onPress={compare}>
            Compare freight routes
          </VelmoraButton>
          {pricing.routes.map((route) => (
            <Choice
              key={route.routeId}
              role="radio"
              label={`Select route ${route.routeId}`}
              aria-valuetext={spokenRoute(route)}
              chosen={route.routeId === pricing.routeId}
              disabled={!route.eligible}
              onPress={() => pricing.choose(route.routeId)}
              style={[styles.route, route.routeId === pricing.routeId && styles.chosen, !route.eligible && styles.faded]}
            >
              <FreightRouteCard route={route} />
            </Choice>
          ))}
        </VelmoraCard>
        <VelmoraFormError>{error()}</VelmoraFormError>
      </VelmoraScreen>
      <View style={[styles.footer, { paddingBottom: 12 + footerSpace }]}>
        <VelmoraButton
          disabled={!pricing.routeId || creating.busy}
          onPress={() => void creating.run({ ...content, routeCode: pricing.routeId })}
        >
          {creating.busy ? 'Creating…' : 'Create consolidation'}
        </VelmoraButton>
      </View>
    </View>
  );
}

/**
 * The hint is shown under the label and also serves as the spoken value of the row.
 */
type RowProps = { label: string; hint: string; badge?: string; isChosen: boolean; onPress(): void };

/**
 * Draws items and packing services alike. It holds no state: the parent passes the tick in and
 * changes it on a press.
 */
const CheckRow = ({ label, hint, badge, isChosen, onPress }: RowProps) => (
  <Choice role="checkbox" label={label} aria-valuetext={hint} chosen={isChosen} onPress={onPress} style={styles.row}>
    <MaterialIcon name={isChosen ? 'check-box' : 'check-box-outline-blank'} size={22} color={colors.ink} />
    <View style={styles.grow}>
      <Text numberOfLines={1} style={styles.text}>
        {label}
      </Text>
      <Text style={styles.label}>{hint}</Text>
    </View>
    {badge && <Text style={styles.label}>{badge}</Text>}
  </Choice>
);

/**
 * Names every flag, so that a toggle can copy the object and flip one of them. It is first read
 * when the screen renders, which is why it may stand below the component.
 */
const NO_PACKAGING: ShipmentPackaging = {
  removeOuterPackaging: false,
  waterproofBag: false,
  cornerProtection: false,
  reinforcedBox: false,
};

/**
 * The order here is the order on the page. The key type ties each row to a real packaging flag, so
 * a misspelled one doesn't compile.
 */
const PACKAGING: [keyof ShipmentPackaging, string][] = [
  ['removeOuterPackaging', 'Remove outer packaging'],
  ['waterproofBag', 'Waterproof bag'],
  ['cornerProtection', 'Corner protection'],
  ['reinforcedBox', 'Reinforced box'],
];

/**
 * The chosen and faded styles are listed after the route style where they are used, because later
 * entries win and must replace its border colour.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  grow: { flex: 1 },
  heading: { ...velmoraTypography.heading, color: colors.ink },
  label: { ...velmoraTypography.label, color: colors.secondary },
  text: { ...velmoraTypography.body, color: colors.ink },
  muted: { ...velmoraTypography.body, color: colors.secondary },
  notice: { padding: 12, gap: 8, flexDirection: 'row', borderRadius: velmoraRadius.xl, backgroundColor: colors.infoSoft },
  row: { minHeight: 52, gap: 10, flexDirection: 'row', alignItems: 'center' },
  route: { padding: 12, flexDirection: 'row', borderWidth: 1, borderColor: colors.border, borderRadius: velmoraRadius.lg },
  chosen: { borderColor: colors.accent, backgroundColor: colors.accentSoft },
  faded: { opacity: 0.5 },
  footer: { padding: 12, borderTopWidth: 1, borderTopColor: colors.border, backgroundColor: colors.surface },
});
