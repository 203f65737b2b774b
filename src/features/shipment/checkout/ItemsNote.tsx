/*
 * Sums up the selected parcels below the item list and leads to the estimate and the address. The
 * estimate summary gets the ids, count and weight of the selection together with the page's
 * loader, and pressing it opens the detail that shows the full estimate. The address can be edited
 * from here until the checkout is locked.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { chosenAddress, isLocked, selectedParcels } from '@/features/shipment/checkout/checkoutState';
import { ShipmentDestinationSummary } from '@/features/shipment/checkout/ShipmentDestinationSummary';
import { costPromiseTexts } from '@/features/shipment/review/ShipmentCostPromise';
import { WarehousePackageEstimateSummary } from '@/features/warehouse/estimate/WarehousePackageEstimateSummary';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentSection } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';

/** Below the items: how large the parcel will be, and what the customer should know before they go on. */
export function ItemsNote({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  // Shares its wording with the cost promise of the review step, so that both places make the same
  // statement.
  const promise = useTexts(costPromiseTexts);
  // Everything about the parcel below derives from this one list, so ids, count and weight agree.
  // Weights are added in grams from 0: parcels of 300 and 450 give 750, and an empty selection
  // gives 0. The cost promise is left out while nothing is selected.
  const parcels = selectedParcels(state);
  return (
    <>
      <View style={styles.estimate}>
        <WarehousePackageEstimateSummary
          selection={parcels.map(({ id }) => id)}
          count={parcels.length}
          weightGrams={parcels.reduce((sum, { weightGrams }) => sum + weightGrams, 0)}
          loadEstimate={page.estimatePackage}
          onOpen={() => page.show({ detail: { of: 'estimate' } })}
        />
      </View>
      <ShipmentSection title={text.title}>
        <Text style={s.body}>{text.review}</Text>
        {parcels.length > 0 && <Text style={s.body}>{`${promise.more} ${promise.less}`}</Text>}
      </ShipmentSection>
      <ShipmentDestinationSummary
        address={chosenAddress(state)}
        disabled={isLocked(state)}
        onEdit={() => page.show({ sheet: 'address' })}
      />
    </>
  );
}

const TEXTS = texts({
  title: ['Before You Submit', '提交前确认'],
  review: [
    'Review the items and quantities in this shipment. The purchase amount is already paid. You will choose packaging, a destination, shipping and optional protection before paying the shipment charges.',
    '请核对本次运单中的商品和数量。商品货款已支付；在支付运单费用前，你还需要选择包装、目的地、运输线路和可选保障。',
  ],
});

const styles = StyleSheet.create({
  estimate: { padding: 16, borderBottomWidth: 8, borderBottomColor: '#F5F5F5' },
});
