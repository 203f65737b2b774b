/*
 * Shows one purchased service in full: the facts about quantity, status and money, then the texts
 * stored with the service, then the result. The service itself gives the price and the texts,
 * while the optional delivery gives the status, the note and the media. Sections without text are
 * left out. `records` is shared by the loading state, the status label and the refresh of the
 * media.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { type PurchasedService, RecordsState, type ServiceRecords, useStatusLabel } from '@/features/warehouse/services/records';
import { ServiceMedia } from '@/features/warehouse/services/ServiceMedia';
import { snapshotList, snapshotText } from '@/features/warehouse/services/snapshot';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { useLanguage } from '@/ui/hooks/useTexts';
import { ShipmentFact } from '@/ui/shipment/controls';
import { warehouseMoney } from '@/ui/warehouse/money';

type Props = PurchasedService & { records: ServiceRecords };

export function ServiceDetail({ service, delivery, onOpenMedium, records }: Props) {
  const language = useLanguage();
  const text = TEXTS[language];
  // The label needs `records` as well as the delivery, which can be undefined here.
  const status = useStatusLabel(delivery, records);
  const { serviceName, chargedQuantity, totalPriceMinor, currency } = service;
  // Both texts are read from the service, so they don't depend on a delivery. They are compared
  // with an empty string below to decide whether their sections appear.
  const introduction = snapshotText(service, 'introduction');
  const requirements = snapshotText(service, 'instructions');
  // A cancelled service is labelled with its price instead of "Already paid", though the amount is
  // the same. The amount due is a fixed zero in the service's currency. The lists of what is
  // included belong to the introduction, so without an introduction they don't appear either.
  // Without a delivery, the media get an empty list and render nothing.
  return (
    <>
      <RecordsState records={records} />
      <View>
        <ShipmentFact label={text.quantity} value={String(chargedQuantity)} />
        <ShipmentFact label={text.status} value={status} />
        <ShipmentFact
          label={delivery?.status === 'CANCELLED' ? text.price : text.paid}
          value={warehouseMoney(totalPriceMinor, currency, language)}
        />
        <ShipmentFact label={text.due} value={warehouseMoney(0, currency, language)} />
      </View>
      {introduction !== '' && (
        <Section title={text.introduction} body={introduction}>
          <Entries title={text.included} entries={snapshotList(service, 'includedItems')} />
          <Entries title={text.notIncluded} entries={snapshotList(service, 'notIncludedItems')} />
        </Section>
      )}
      {requirements !== '' && <Section title={text.requirements} body={requirements} />}
      {delivery?.resultNote && <Section title={text.result} body={delivery.resultNote} />}
      <ServiceMedia serviceName={serviceName} media={delivery?.media ?? []} onOpen={onOpenMedium} onRefresh={records.retry} />
    </>
  );
}

/**
 * The children follow the body in the same section, with the same gap. A child that renders
 * `false`, such as an empty `Entries`, leaves no trace.
 */
const Section = ({ title, body, children }: { title: string; body: string; children?: React.ReactNode }) => (
  <View style={styles.section}>
    <Text role="heading" style={sheet.strong}>
      {title}
    </Text>
    <Text style={sheet.text}>{body}</Text>
    {children}
  </View>
);

/**
 * An empty list hides its title too. The index is part of the key because two entries can have the
 * same text.
 */
const Entries = ({ title, entries }: { title: string; entries: string[] }) =>
  entries.length > 0 && (
    <View>
      <Text role="heading" style={sheet.strong}>
        {title}
      </Text>
      {entries.map((entry, index) => (
        <Text key={`${index}:${entry}`} style={[sheet.text, styles.entry]}>
          {entry}
        </Text>
      ))}
    </View>
  );

/**
 * Each pair holds the English text, then the Chinese one.
 */
const TEXTS = texts({
  quantity: ['Purchased quantity', '已购数量'],
  status: ['Status', '状态'],
  paid: ['Already paid', '订单实付服务价'],
  price: ['Order service price', '订单服务价'],
  due: ['Due for this shipment', '本次发货应付'],
  introduction: ['Service Introduction', '服务介绍'],
  included: ['Included', '包含'],
  notIncluded: ['Not Included', '不包含'],
  requirements: ['Your Requirements', '已提交的服务要求'],
  result: ['Service Result', '执行结果'],
});

const styles = StyleSheet.create({
  section: { gap: 6 },
  entry: { paddingLeft: 12 },
});
