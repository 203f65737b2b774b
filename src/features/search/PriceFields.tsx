/*
 * Shows the lowest and the highest price as two text fields with a dash between them. The typed
 * text goes to the owner as it is: nothing here parses it or compares the two prices.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { SEARCH_COPY } from '@/features/search/copy';
import type { SearchFilters } from '@/features/search/searchFilters';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { draft: SearchFilters; onChange(change: Partial<SearchFilters>): void };

/**
 * Each field reports its own end of the range. Typing 9 in the first one sends `{ min: '9' }` and
 * leaves `max` to the owner.
 */
export function PriceFields({ draft, onChange }: Props) {
  const text = useTexts(SEARCH_COPY);
  return (
    <View style={styles.row}>
      <PriceField label={text.min} value={draft.min} onChangeText={(min) => onChange({ min })} />
      <Image source={searchAssets.priceDash} style={styles.dash} />
      <PriceField label={text.max} value={draft.max} onChangeText={(max) => onChange({ max })} />
    </View>
  );
}

type FieldProps = { label: string; value: string; onChangeText(text: string): void };

/**
 * The label is both the placeholder and the accessible name, which remains once the placeholder is
 * gone. `inputMode` only selects the keyboard, so pasted text can still contain letters.
 */
const PriceField = ({ label, ...field }: FieldProps) => (
  <TextInput
    aria-label={label}
    placeholder={label}
    placeholderTextColor={searchColors.placeholder}
    maxLength={12}
    inputMode="decimal"
    enterKeyHint="done"
    maxFontSizeMultiplier={1.3}
    {...field}
    style={styles.field}
  />
);

const styles = StyleSheet.create({
  row: { gap: 10, flexDirection: 'row', alignItems: 'center' },
  dash: { width: 12, height: 1 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 36,
    paddingVertical: 6,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: searchColors.placeholder,
    borderRadius: 4,
    ...searchFonts.regular,
    fontSize: 12,
    color: searchColors.ink,
  },
});
