/*
 * Shows where the shipment goes as one pressable row, or an invitation to choose an address while
 * there is none. The same lines feed the visible text and the value that a screen reader speaks,
 * so the two stay in step. The row keeps no state: the address comes in as a property, and a press
 * goes out through onEdit.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CustomerAddress } from '@/core/contracts/account';
import { displayPhoneNumber } from '@/core/rules/phone';
import { texts } from '@/core/rules/texts';
import { destinationLines } from '@/features/addresses/writtenAddress';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';

type Props = { address?: CustomerAddress; disabled?: boolean; onEdit(): void };

/** Where the shipment goes. A press opens the address book. */
export function ShipmentDestinationSummary({ address, disabled = false, onEdit }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Without an address, the hint takes the place of the destination lines, so the rendering below
  // needs no second layout.
  const lines = address ? destinationLines(address, language) : [text.choose];
  return (
    <Pressable
      role="button"
      aria-label={text.label}
      aria-valuetext={[address?.receiver || text.add, ...lines].filter(Boolean).join(', ')}
      disabled={disabled}
      onPress={onEdit}
      style={[s.section, styles.row]}
    >
      <WarehouseIcon name="location" />
      <View style={s.grow}>
        <View style={styles.person}>
          <Text style={s.strong}>{address?.receiver || text.add}</Text>
          {address && <Text style={s.muted}>{displayPhoneNumber(address.contact, address.countryCode)}</Text>}
        </View>
        {lines.filter(Boolean).map((line) => (
          <Text key={line} style={s.muted}>
            {line}
          </Text>
        ))}
      </View>
      <WarehouseIcon name="smallChevron" />
    </Pressable>
  );
}

/**
 * Can stand below the component, because the component reads it when it renders, after the module
 * has been evaluated.
 */
const TEXTS = texts({
  label: ['Shipping address', '收货地址'],
  add: ['Add a delivery address', '新增收货地址'],
  choose: ['Choose where to send your shipment', '选择本次运单的收货目的地'],
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  person: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
});
