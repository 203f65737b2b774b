/*
 * Shows how many items are selected, lets the customer add packaging, and starts the shipment. It
 * keeps no selection of its own: a press on a service goes out through onToggle and comes back in
 * chosen. The button calls onCreate without arguments, because the page already knows the items
 * and the packaging.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { Badge, Card } from '@/features/warehouse/parcel/parcelParts';
import { ActionButton } from '@/features/warehouse/retail/retailParts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { Choice } from '@/ui/Choice';
import { useTexts } from '@/ui/hooks/useTexts';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * The number of selected items. The page leaves the whole card out at 0, so there is no check
   * for it here.
   */
  count: number;
  /** Undefined if the shipment checkout offers them instead. */
  packaging?: RetailServiceDefinition[];
  /**
   * Service ids, not services. An id that isn't in packaging has no row here and so can't be seen
   * or removed in this card.
   */
  chosen: ReadonlySet<string>;
  /**
   * True while any command of the page runs. It blocks the create button, but the packaging can
   * still be changed.
   */
  busy: boolean;
  onToggle: (serviceId: string) => void;
  /**
   * May create the shipment at once or open the checkout. The page decides that, and the card
   * looks the same apart from the packaging.
   */
  onCreate: () => void;
};

/** Creates one shipment from the selected items. */
export function ShipmentBuilder({ count, packaging, chosen, busy, onToggle, onCreate }: Props) {
  const text = useTexts(retailFulfillmentCopy);
  // Packaging has three cases. Undefined shows that it is chosen later, an empty array shows that
  // there is none, and a filled array shows a checkbox for each service. The price of a service is
  // also the value of its checkbox, so a screen reader gets it together with the name.
  return (
    <Card>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {text.builderTitle}
        </Text>
        <Badge>{text.selectedCount(count)}</Badge>
      </View>
      <Text style={styles.body}>{text.builderBody}</Text>
      <Text role="heading" style={styles.subtitle}>
        {text.packaging}
      </Text>
      {!packaging?.length && <Text style={styles.body}>{packaging ? text.noPackaging : text.packagingLater}</Text>}
      {packaging?.map((service) => (
        <Choice
          key={service.id}
          role="checkbox"
          label={service.name}
          aria-valuetext={moneyText(service.unitPriceMinor, service.currency)}
          chosen={chosen.has(service.id)}
          onPress={() => onToggle(service.id)}
          style={styles.service}
        >
          <WarehouseCheckbox checked={chosen.has(service.id)} />
          <View style={styles.serviceTexts}>
            <Text style={styles.name}>{service.name}</Text>
            <Text style={styles.body}>{service.description}</Text>
          </View>
          <Text style={styles.name}>{moneyText(service.unitPriceMinor, service.currency)}</Text>
        </Choice>
      ))}
      <ActionButton icon="flight" label={text.createShipment} disabled={busy} onPress={onCreate} />
    </Card>
  );
}

const { ink, description } = warehouseColors;

/**
 * The texts of a service take the free width, so the price stays at the right edge and the
 * description wraps.
 */
const styles = StyleSheet.create({
  head: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  title: { flexShrink: 1, ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  subtitle: { ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  body: { ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  service: { minHeight: 48, gap: 12, flexDirection: 'row', alignItems: 'center' },
  serviceTexts: { flex: 1 },
  name: { ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
