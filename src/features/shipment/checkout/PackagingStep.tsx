/*
 * Covers the packaging part of the checkout in three components that share the same texts: a card
 * about the combined parcel, a link to the packing instructions, and the step with the packaging
 * options. All of them draw from `state` and report to the page object, so none holds a choice of
 * its own. The step shows the address first, then the progress of the quotes, and then the
 * options, which count as pending until quotes have arrived.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { chosenAddress, chosenQuote, isLocked, mustCorrect, selectedParcels } from '@/features/shipment/checkout/checkoutState';
import { QuoteStatus } from '@/features/shipment/checkout/QuoteStatus';
import { ShipmentDestinationSummary } from '@/features/shipment/checkout/ShipmentDestinationSummary';
import { ShipmentPackaging } from '@/features/shipment/packaging/ShipmentPackaging';
import { validAddress } from '@/features/shipment/rules/estimate';
import { kilograms } from '@/core/rules/weight';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentLink, ShipmentSection } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** The one parcel that the items become. It can show them. */
export function ParcelCard({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const parcels = selectedParcels(state);
  // Added in grams and converted once for display, so that no rounding happens per item. An empty
  // selection gives 0.
  const weight = parcels.reduce((sum, { weightGrams }) => sum + weightGrams, 0);
  // The card only flips this flag. The items themselves are drawn elsewhere, from the same state.
  const { areItemsOpen: isOpen } = state;
  return (
    <ShipmentSection title={text.oneParcel}>
      <Text style={s.body}>{text.contents(parcels.length, kilograms(weight))}</Text>
      <Text style={s.muted}>{text.forAll}</Text>
      <Pressable
        role="button"
        aria-label={text.viewItems}
        aria-expanded={isOpen}
        onPress={() => page.show({ areItemsOpen: !isOpen })}
        style={styles.toggle}
      >
        <Text style={[s.strong, s.grow]}>{text.viewItems}</Text>
        <MaterialIcon name={isOpen ? 'expand-less' : 'expand-more'} size={22} color={colors.ink} />
      </Pressable>
    </ShipmentSection>
  );
}

export function ParcelInstructions({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  // In a locked checkout the link still shows the instructions, but pressing it does nothing.
  const open = () => {
    if (!isLocked(state)) page.show({ sheet: 'instructions' });
  };
  return (
    <ShipmentSection>
      <ShipmentLink title={text.instructions} value={state.instructions || text.optional} onPress={open} />
      <Text style={s.muted}>{text.instructionsNote}</Text>
    </ShipmentSection>
  );
}

export function PackagingStep({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const { routes, offers, choice, quoting, quoteFailed } = state;
  // Read once, so that the summary and the check for a missing route judge the same address.
  const address = chosenAddress(state);
  // Says that there is no route only when that is a real answer: no quote is running, none has
  // failed, and the address is complete enough for `validAddress`. An empty list counts as well,
  // because `some` gives false for it. Routes that exist but are all ineligible lead to the same
  // notice, which is why its text invites the customer to continue and read the reasons.
  const hasNoRoute = !quoting && !quoteFailed && validAddress(address) && !routes.some(({ eligible }) => eligible);
  return (
    <>
      <ShipmentDestinationSummary address={address} disabled={isLocked(state)} onEdit={() => page.show({ sheet: 'address' })} />
      <QuoteStatus page={page} state={state} />
      {hasNoRoute && (
        <View style={s.notice}>
          <Text style={s.body}>{text.noRoute}</Text>
        </View>
      )}
      <ShipmentPackaging
        routes={routes}
        quote={chosenQuote(state)}
        offers={offers}
        isPending={quoting || quoteFailed}
        choice={choice}
        mustChoose={mustCorrect(state, 'packaging')}
        onChange={page.choose}
        onDetails={(detail) => page.show({ detail: { of: 'packaging', detail } })}
      />
    </>
  );
}

/**
 * `contents` is a function in both languages because the English noun depends on the count: 1
 * gives "1 item", while 0 and 2 give "0 items" and "2 items". Both take the weight as text that is
 * already converted to kilograms.
 */
const TEXTS = texts({
  oneParcel: ['1 consolidated parcel', '1 个合并包裹'],
  contents: [
    (count: number, weight: string) => `${count} ${count === 1 ? 'item' : 'items'} · Combined weight ${weight} kg`,
    (count, weight) => `${count} 件商品 · 总重量 ${weight} kg`,
  ],
  forAll: ['Packaging applies to all items in this shipment.', '包装适用于本运单中的全部商品。'],
  viewItems: ['View items & services', '查看商品和服务'],
  instructions: ['Packing instructions', '整箱打包说明'],
  optional: ['Optional', '可选'],
  instructionsNote: [
    'Instructions apply to the whole parcel. Paid services must be selected separately.',
    '说明适用于整箱，付费服务需单独选择。',
  ],
  noRoute: [
    'No shipping route is currently available for this destination and parcel. Continue to review the reasons or change the address.',
    '此地址和包裹暂无可用线路，请继续查看原因或修改收货地址。',
  ],
});

const styles = StyleSheet.create({ toggle: { minHeight: 44, flexDirection: 'row', alignItems: 'center' } });
