/*
 * Shows the shipments with their fees and status, and offers the payment of freight. NextStep puts
 * one unpaid shipment into a card of its own, and ShipmentList shows them all. Both use
 * PayFreight, which hands the shipment to onPay. The list leaves out the button of the shipment in
 * NextStep, so the same payment isn't offered twice.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailConsolidation } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { Card } from '@/features/warehouse/parcel/parcelParts';
import { ActionButton, MoneyRow } from '@/features/warehouse/retail/retailParts';
import { retailConsolidationStatusLabels, retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { velmoraColors } from '@/ui/brand/tokens';
import { useLanguage } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * Shared by all components that can lead to a payment, so they can pass these props on with a
 * spread.
 */
type PayProps = { shipment: RetailConsolidation; busy: boolean; onPay: (shipment: RetailConsolidation) => void };

/** Shown above the items, because nothing is shipped before the freight is paid. */
export function NextStep(props: PayProps) {
  const text = retailFulfillmentCopy[useLanguage()];
  return (
    <Card label={text.nextStepTitle} style={styles.next}>
      <Text role="heading" style={styles.title}>
        {text.nextStepTitle}
      </Text>
      <Text style={styles.body}>{text.nextStepBody}</Text>
      <PayFreight {...props} />
    </Card>
  );
}

function PayFreight({ shipment, busy, onPay }: PayProps) {
  const text = retailFulfillmentCopy[useLanguage()];
  // The button names the sum that is due: 1900 minor units in dollars give "Pay freight · $19.00".
  const amount = moneyText(shipment.payableTotalMinor, shipment.currency);
  // The whole shipment is passed on, not just its id, so the command gets the state that the
  // customer saw.
  return <ActionButton icon="payment" label={`${text.payFreight} · ${amount}`} disabled={busy} onPress={() => onPay(shipment)} />;
}

/**
 * next may be undefined, but it can't be left out, so a caller has to say which shipment already
 * has its button elsewhere.
 */
type Props = Omit<PayProps, 'shipment'> & { shipments: RetailConsolidation[]; next: RetailConsolidation | undefined };

/** The international shipments of bought items. The next one to pay has its button above the items. */
export function ShipmentList({ shipments, next, ...pay }: Props) {
  const text = retailFulfillmentCopy[useLanguage()];
  // If there is no next shipment, next?.id is undefined and equals no id, so every unpaid shipment
  // keeps its own button.
  return (
    <View style={styles.list}>
      <Text role="heading" style={styles.title}>
        {text.shipments}
      </Text>
      {shipments.map((shipment) => (
        <ShipmentCard key={shipment.id} {...pay} shipment={shipment} isNext={shipment.id === next?.id} />
      ))}
    </View>
  );
}

/**
 * The rest object still contains the shipment, because PayFreight needs it too.
 */
function ShipmentCard({ isNext, ...pay }: PayProps & { isNext: boolean }) {
  const language = useLanguage();
  const text = retailFulfillmentCopy[language];
  // The inner shipment lacks the three fields taken out here. The complete one stays in
  // pay.shipment and is what goes to the payment.
  const { status, currency, trackingNo, ...shipment } = pay.shipment;
  // An unpaid shipment gets a pay button unless it is the next one, which shows neither button nor
  // badge here. A cancelled one gets a muted text without an icon, and every other status counts
  // as paid. The total is the amount from the backend, not a sum made here. The item count is the
  // number of entries, not of pieces.
  return (
    <Card>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text style={styles.number}>{shipment.consolidationNo}</Text>
          <Text style={styles.body}>{retailConsolidationStatusLabels[language][status]}</Text>
        </View>
        <Text style={styles.body}>{text.itemCount(shipment.items.length)}</Text>
      </View>
      <MoneyRow label={text.packagingFee} value={moneyText(shipment.packagingFeeTotalMinor, currency)} />
      <MoneyRow label={text.freightFee} value={moneyText(shipment.freightFeeTotalMinor, currency)} />
      <MoneyRow strong label={text.total} value={moneyText(shipment.payableTotalMinor, currency)} />
      {trackingNo && (
        <Text selectable style={styles.body}>
          {`${text.tracking}: `}
          <Text style={styles.number}>{trackingNo}</Text>
        </Text>
      )}
      {status === 'awaiting_freight_payment' ? (
        !isNext && <PayFreight {...pay} />
      ) : (
        <View style={styles.badge}>
          {status !== 'cancelled' && <MaterialIcon name="verified" size={16} color={warehouseColors.success} />}
          <Text style={[styles.badgeText, status === 'cancelled' && styles.cancelled]}>
            {status === 'cancelled' ? text.cancelled : text.paid}
          </Text>
        </View>
      )}
    </Card>
  );
}

const { ink, muted, description, success } = warehouseColors;

/**
 * The badge text is green by default, so the cancelled style has to follow it in the array to turn
 * it grey.
 */
const styles = StyleSheet.create({
  next: { backgroundColor: velmoraColors.accentSoft },
  list: { gap: 12 },
  title: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  body: { ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  head: { gap: 12, flexDirection: 'row', justifyContent: 'space-between' },
  texts: { flex: 1 },
  number: { ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  badge: { gap: 4, flexDirection: 'row', alignItems: 'center' },
  badgeText: { ...warehouseFonts.semibold, fontSize: 13, lineHeight: 18, color: success },
  cancelled: { color: muted },
});
