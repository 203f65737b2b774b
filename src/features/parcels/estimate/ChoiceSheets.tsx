/*
 * Two sheets for the estimate form, each a searchable list that reports presses to its caller. The
 * country sheet takes a single answer and keeps its search text to itself, so the text is gone
 * once the sheet is removed. The attribute sheet takes several answers and holds neither the
 * selection nor the search text: both come in as props, and each change goes out through a
 * callback.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import type { FreightAttributeGroup, FreightCountry } from '@/core/contracts/shipping';
import { contains } from '@/features/parcels/estimate/estimateInput';
import { Choice } from '@/ui/Choice';
import { focusSoon } from '@/ui/focusSoon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton, ShipmentField } from '@/ui/shipment/controls';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';

/**
 * A choice hands over the code, not the name. It doesn't close the sheet; the caller does that.
 */
type CountryProps = { countries: readonly FreightCountry[]; onChoose(code: string): void; onClose(): void };

export function CountrySheet({ countries, onChoose, onClose }: CountryProps) {
  const [typed, setTyped] = useState('');
  const field = useRef<TextInputInstance>(null);
  // The empty list makes this run once, after the field is mounted and the ref is set. The arrow
  // returns the result of focusSoon, which React takes as the effect's cleanup.
  useEffect(() => focusSoon(field), []);
  return (
    <ShipmentSheet title="Country / region" onClose={onClose}>
      <ShipmentField ref={field} label="Search country or region" value={typed} onChangeText={setTyped} />
      {countries
        .filter(({ name, nameZh, code }) => contains(typed, name, nameZh, code))
        .map(({ code, name }) => (
          <Pressable
            key={code}
            role="button"
            testID={`freight-country-${code}`}
            aria-label={name}
            onPress={() => onChoose(code)}
            style={styles.row}
          >
            <Text style={s.body}>{name}</Text>
          </Pressable>
        ))}
    </ShipmentSheet>
  );
}

/**
 * The caller must store what onType and onChange report and pass it back, or the field and the
 * ticks won't change.
 */
type AttributeProps = {
  groups: readonly FreightAttributeGroup[];
  chosen: string[];
  typed: string;
  onType(typed: string): void;
  onChange(codes: string[]): void;
  onClose(): void;
};

/** Every press counts at once; the button only closes the sheet. */
export function AttributeSheet({ groups, chosen, typed, onType, onChange, onClose }: AttributeProps) {
  const toggle = (code: string) => {
    // A shorter list means that the code was chosen before, so one filter serves both as the test
    // and as the removal. From ['A', 'B'], pressing 'A' leaves ['B'], while pressing 'C' filters
    // nothing out and gives ['A', 'B', 'C'].
    const others = chosen.filter((each) => each !== code);
    // Hands over a new array each time and leaves the caller's array as it was.
    onChange(others.length < chosen.length ? others : [...others, code]);
  };
  // The spoken value joins the sensitive mark and the description. When both are absent, the empty
  // text becomes undefined, so no value is passed at all.
  return (
    <ShipmentSheet
      title="Product attributes"
      onClose={onClose}
      footer={
        <ShipmentButton accessibilityLabel="Confirm product attributes" onPress={onClose}>
          Confirm selection
        </ShipmentButton>
      }
    >
      <Text style={s.body}>
        Choose all applicable attributes for an estimate. Warehouse verification is required before shipment.
      </Text>
      <ShipmentField label="Search product attributes" value={typed} onChangeText={onType} />
      {groups.length === 0 && <Text style={s.muted}>No configured attributes available.</Text>}
      {groups.map((group) => (
        <View key={group.code}>
          <Text role="heading" style={s.title}>
            {group.name}
          </Text>
          {group.attributes
            .filter(({ name, code, description }) => contains(typed, name, code, description))
            .map(({ code, name, description, sensitive }) => (
              <Choice
                key={code}
                role="checkbox"
                label={name}
                aria-valuetext={[sensitive && 'Sensitive', description].filter(Boolean).join(', ') || undefined}
                chosen={chosen.includes(code)}
                onPress={() => toggle(code)}
                style={styles.row}
              >
                <View style={styles.name}>
                  <WarehouseCheckbox checked={chosen.includes(code)} />
                  <Text style={[s.body, styles.grows]}>{`${name}${sensitive ? ' · Sensitive' : ''}`}</Text>
                </View>
                {description && <Text style={s.muted}>{description}</Text>}
              </Choice>
            ))}
        </View>
      ))}
    </ShipmentSheet>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, paddingVertical: 8, justifyContent: 'center' },
  name: { gap: 10, flexDirection: 'row', alignItems: 'center' },
  grows: { flex: 1 },
});
