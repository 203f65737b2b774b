/*
 * Lists the services bought with an order, each with its status, price, description and result
 * media. `ServiceList` draws the optional item and the heading, then gives every service the same
 * `records` and `onSelect`. A press on a service's row reports its id, while a press on a photo or
 * video goes to the handler that came with that service. A failed photo asks `records` to load
 * again.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { breakable, type WarehouseRecord } from '@/features/warehouse/records';
import { type PurchasedService, RecordsState, type ServiceRecords, useStatusLabel } from '@/features/warehouse/services/records';
import { ServiceMedia } from '@/features/warehouse/services/ServiceMedia';
import { snapshotText } from '@/features/warehouse/services/snapshot';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseMoney } from '@/ui/warehouse/money';
import { warehouseColors } from '@/ui/warehouse/tokens';

type Props = {
  /** Shown above its services. Not needed if the page shows the item already. */
  row?: WarehouseRecord;
  /**
   * Each entry brings its own service, optional delivery and handler for opening media. An empty
   * list shows a sentence instead.
   */
  services: PurchasedService[];
  records: ServiceRecords;
  onSelect(serviceId: string): void;
};

/**
 * The service ids are used as keys, so they must be unique within the list.
 */
export function ServiceList({ row, services, records, onSelect }: Props) {
  const text = useTexts(TEXTS);
  // a stopped service may have been refunded
  const isStopped = records.data?.some(({ status }) => status === 'CANCELLED' || status === 'PAUSED');
  // The notice under the heading speaks for the whole list: one cancelled or paused record is
  // enough to replace "Already paid" with the hint about refunds. While `records.data` is absent,
  // the list counts as paid.
  return (
    <View style={styles.list}>
      <RecordsState records={records} />
      {row && <Product row={row} />}
      <View>
        <Text style={sheet.strong}>{text.purchased(services.length)}</Text>
        <Text style={sheet.small}>{isStopped ? text.stopped : text.paid}</Text>
      </View>
      {services.length === 0 && <Text style={sheet.quiet}>{text.none}</Text>}
      {services.map((purchased) => (
        <Service key={purchased.service.id} {...purchased} records={records} onSelect={onSelect} />
      ))}
    </View>
  );
}

/**
 * An empty image address leaves out the picture, and the text then takes the full width. Long
 * titles are cut after two lines.
 */
function Product({ row: { image, title, spec, quantity } }: { row: WarehouseRecord }) {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.product}>
      {image !== '' && <Image source={resolveMediaSource(image)} contentFit="cover" style={styles.image} />}
      <View style={styles.grow}>
        <Text numberOfLines={2} style={sheet.text}>
          {breakable(title)}
        </Text>
        <Text style={sheet.small}>{`${spec} · ${text.inWarehouse(quantity)}`}</Text>
      </View>
    </View>
  );
}

/**
 * `PurchasedService` is spread into the props by the list, so a field added to that type arrives
 * here without a change to the list.
 */
type ServiceProps = PurchasedService & Pick<Props, 'records' | 'onSelect'>;

/**
 * The description and the media stand outside the pressable row, so that photos and videos can
 * have their own presses and buttons.
 */
function Service({ service, delivery, onOpenMedium, records, onSelect }: ServiceProps) {
  const language = useLanguage();
  const status = useStatusLabel(delivery, records);
  const { id, serviceName, chargedQuantity, totalPriceMinor, currency } = service;
  // This text is both shown and read aloud. A quantity of 2 with the status "Done" gives "Qty 2 ·
  // Done".
  const quantity = TEXTS[language].quantity(chargedQuantity, status);
  const price = warehouseMoney(totalPriceMinor, currency, language);
  const description = snapshotText(service, 'descriptionSnapshot');
  // The label of the row names only the service, so quantity and price are passed as its value for
  // screen readers.
  return (
    <View style={styles.service}>
      <Pressable
        role="button"
        aria-label={serviceName}
        aria-valuetext={`${quantity}, ${price}`}
        onPress={() => onSelect(id)}
        style={styles.row}
      >
        <View style={styles.grow}>
          <Text style={sheet.text}>{serviceName}</Text>
          <Text style={sheet.small}>{quantity}</Text>
        </View>
        <Text style={sheet.text}>{price}</Text>
        <WarehouseIcon name="smallChevron" opacity={1} tintColor={warehouseColors.ink} />
      </Pressable>
      {description !== '' && <Text style={sheet.quiet}>{description}</Text>}
      <ServiceMedia serviceName={serviceName} media={delivery?.media ?? []} onOpen={onOpenMedium} onRefresh={records.retry} />
    </View>
  );
}

/**
 * Entries with a function build their text from values. Both languages must take the same
 * arguments in the same order, because the caller doesn't know which one it gets.
 */
const TEXTS = texts({
  inWarehouse: [(quantity: number) => `${quantity} in warehouse`, (quantity) => `库存 ${quantity} 件`],
  purchased: [(count: number) => `Purchased with your order · ${count}`, (count) => `随订单已购 · ${count}`],
  paid: ['Already paid. Not added to this shipment bill.', '采购服务独立计费，不加入本次运单账单。'],
  stopped: [
    'Order services are separate from this shipment bill. Check your order for refunds.',
    '采购服务独立计费，不加入本次运单账单。',
  ],
  none: ['No extra services were purchased for this item.', '该商品没有已购增值服务。'],
  quantity: [
    (quantity: number, status: string) => `Qty ${quantity} · ${status}`,
    (quantity, status) => `数量 ${quantity} · ${status}`,
  ],
});

/**
 * `grow` takes the free width, which pushes the price and the chevron to the end of the row.
 */
const styles = StyleSheet.create({
  list: { gap: 12 },
  grow: { flex: 1 },
  product: { gap: 12, flexDirection: 'row' },
  image: { width: 72, height: 72, borderRadius: 6, backgroundColor: warehouseColors.canvas },
  service: { paddingBottom: 12, gap: 8, borderBottomWidth: 1, borderBottomColor: warehouseColors.border },
  row: { minHeight: 44, gap: 8, flexDirection: 'row', alignItems: 'center' },
});
