/*
 * Lets the customer name an address with a chip or with words of their own. The parent owns the
 * label and gets each change through `onChange`; the only state here is whether the custom field
 * is open. The selected chip is worked out from that state and the label on each render.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { ShipmentAddressField } from '@/features/addresses/ShipmentAddressField';
import { velmoraColors } from '@/ui/brand/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = { value: string; onChange: (label: string) => void; disabled?: boolean };

/** The name of an address, such as "Home": one of the usual names, saved in either language, or the customer's own. */
export function ShipmentAddressLabels({ value, onChange, disabled = false }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Decided once, from the first value: "Work" and "公司" select the same chip, "Cabin" opens the
  // custom field, and an empty label selects nothing. It has to be a state of its own, because a
  // custom label may be empty or read "Home" while it is being typed, and the field must stay open
  // then.
  const [isCustom, setIsCustom] = useState(value !== '' && !PRESETS.some((preset) => isNamed(preset, value)));

  // Pressing the selected chip again clears the label. `isCustom` still has its old value in the
  // last line, so a customer who typed "Home" and then presses that chip gets it selected, not
  // cleared. A label saved as "家" counts as selected in English too, so the first press clears it.
  const choosePreset = (preset: Preset) => {
    setIsCustom(false);
    onChange(!isCustom && isNamed(preset, value) ? '' : preset[language]);
  };
  // Without the early return, a second press would erase the name that the customer typed.
  const chooseCustom = () => {
    if (isCustom) return;
    setIsCustom(true);
    onChange('');
  };

  return (
    <View style={styles.labels}>
      <Text role="heading" style={styles.heading}>
        {text.heading}
      </Text>
      <View style={styles.chips}>
        {PRESETS.map((preset) => (
          <Chip
            key={preset.en}
            label={preset[language]}
            selected={!isCustom && isNamed(preset, value)}
            disabled={disabled}
            onPress={() => choosePreset(preset)}
          />
        ))}
        <Chip label={text.custom} selected={isCustom} disabled={disabled} onPress={chooseCustom} />
      </View>
      {isCustom && (
        <ShipmentAddressField
          label={text.label}
          placeholder={text.example}
          maxLength={80}
          value={value}
          editable={!disabled}
          onChangeText={onChange}
        />
      )}
    </View>
  );
}

type ChipProps = { label: string; selected: boolean; disabled: boolean; onPress: () => void };

const Chip = ({ label, selected, disabled, onPress }: ChipProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-selected={selected}
    disabled={disabled}
    onPress={onPress}
    style={[styles.chip, selected && styles.chosen]}
  >
    <Text style={[styles.chipText, selected && styles.chosenText]}>{label}</Text>
  </Pressable>
);

/**
 * The keys `en` and `zh` must match what `useLanguage` returns. The words are also what gets
 * saved: if one is changed here, addresses saved with the old word open as custom labels.
 */
const PRESETS = [
  { en: 'Home', zh: '家' },
  { en: 'Work', zh: '公司' },
  { en: 'School', zh: '学校' },
  { en: 'Parents', zh: '父母' },
  { en: 'Friends', zh: '朋友' },
] as const;

type Preset = (typeof PRESETS)[number];

/**
 * The comparison is exact, so "home" or "Home " counts as a custom label.
 */
const isNamed = ({ en, zh }: Preset, label: string) => label === en || label === zh;

const TEXTS = texts({
  heading: ['Address label', '地址标签'],
  custom: ['Custom', '自定义'],
  label: ['Address label (optional)', '地址名称（选填）'],
  example: ['e.g. Weekend home', '例如：周末住处'],
});

const styles = StyleSheet.create({
  labels: { paddingTop: 18, gap: 12 },
  heading: { ...fonts.medium, fontSize: 14, lineHeight: 20, color: colors.ink },
  chips: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  chip: {
    minWidth: '30%',
    minHeight: 40,
    paddingHorizontal: 8,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.canvas,
    borderRadius: 8,
    backgroundColor: colors.canvas,
  },
  chosen: { borderColor: colors.accent, backgroundColor: velmoraColors.accentSoft },
  chipText: { ...fonts.regular, fontSize: 13, lineHeight: 20, color: colors.description },
  chosenText: { ...fonts.medium, color: colors.ink },
});
