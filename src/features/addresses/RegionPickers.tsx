/*
 * Two pickers for the region part of an address. A country, or a state where the country has a
 * list, is chosen on one shared search page; a country without a list gets a plain text field
 * instead. Each picker turns its own data into rows of `name` and `value` with a `find` function.
 * The search page owns the search text, calls `find` with it while rendering, hands the chosen
 * value to the caller and then closes itself.
 */
import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { needsState } from '@/core/rules/addressNeeds';
import { texts } from '@/core/rules/texts';
import { searchCountries } from '@/features/addresses/countries';
import { filterStateProvinces, stateProvinceOptions, stateProvinceValue } from '@/features/addresses/provinces';
import { focusSoon } from '@/ui/focusSoon';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton, ShipmentField } from '@/ui/shipment/controls';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';
import { s } from '@/ui/shipment/styles';

type Frame = { presentation: 'page' | 'sheet'; onClose: () => void };

export function CountryPicker({ onChoose, ...frame }: Frame & { onChoose: (code: string) => void }) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // The code is the value of a row, so the caller gets a country code and never the name in the
  // current language.
  const find = (search: string) => searchCountries(search, language).map(({ name, code }) => ({ name, value: code }));
  return <SearchPage {...frame} title={text.country} label={text.searchCountry} find={find} onChoose={onChoose} />;
}

type StateProps = Frame & { country: string; province: string; onChange: (province: string) => void };

/** A list of states or provinces, or a text field if the country has no list. */
export function StatePicker({ country, province, onChange, ...frame }: StateProps) {
  const text = useTexts(TEXTS);
  if (stateProvinceOptions(country).length > 0) {
    // The row with the empty value lets the customer clear the province. It comes first, but only
    // while the search is empty and only if `needsState` is false for the country. As soon as one
    // letter is typed, only matching options are left.
    const find = (search: string) => [
      ...(search || needsState(country) ? [] : [{ name: text.noState, value: '' }]),
      ...filterStateProvinces(country, search).map((option) => ({ name: option[1], value: stateProvinceValue(country, option) })),
    ];
    return <SearchPage {...frame} title={text.state} label={text.searchState} find={find} onChoose={onChange} />;
  }
  // Typing reports each change at once and the button only closes the page. Leaving with Back
  // therefore keeps the typed text as well, while Back on the search page changes nothing.
  return (
    <ShipmentFormPage presentation={frame.presentation} title={text.state} backLabel={text.back} onBack={frame.onClose}>
      <View style={styles.free}>
        <ShipmentField label={text.state} maxLength={160} value={province} onChangeText={onChange} />
        <ShipmentButton onPress={frame.onClose}>{text.useState}</ShipmentButton>
      </View>
    </ShipmentFormPage>
  );
}

type SearchProps = Frame & {
  title: string;
  label: string;
  /**
   * The values within one result must differ from each other, because the list uses them as keys.
   */
  find: (search: string) => { name: string; value: string }[];
  onChoose: (value: string) => void;
};

function SearchPage({ presentation, onClose, title, label, find, onChoose }: SearchProps) {
  const text = useTexts(TEXTS);
  const [search, setSearch] = useState('');
  const field = useRef<TextInputInstance>(null);
  // Runs once after the first render, when the ref already holds the field. What `focusSoon`
  // returns goes to React as the cleanup of the effect.
  useEffect(() => focusSoon(field), []);
  const choose = (value: string) => {
    onChoose(value);
    onClose();
  };
  // `scroll={false}` leaves the scrolling to the `FlatList`, which can only skip rows off the
  // screen if no scroll view of the same direction surrounds it. `keyboardShouldPersistTaps` lets
  // the first tap on a row choose it while the keyboard is open; otherwise that tap would only
  // close the keyboard.
  return (
    <ShipmentFormPage presentation={presentation} title={title} backLabel={text.back} onBack={onClose} scroll={false}>
      <View style={styles.search}>
        <ShipmentField ref={field} label={label} autoCorrect={false} value={search} onChangeText={setSearch} />
      </View>
      <FlatList
        data={find(search)}
        keyExtractor={({ value }) => value}
        renderItem={({ item: { name, value } }) => (
          <Pressable role="button" aria-label={name} onPress={() => choose(value)} style={[s.link, styles.row]}>
            <Text style={s.body}>{name}</Text>
          </Pressable>
        )}
        initialNumToRender={14}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
      />
    </ShipmentFormPage>
  );
}

const TEXTS = texts({
  country: ['Country / region', '国家 / 地区'],
  state: ['State / province', '州 / 省'],
  searchCountry: ['Search country or region', '搜索国家或地区'],
  searchState: ['Search state or province', '搜索州或省'],
  noState: ['No state / province', '没有州 / 省'],
  useState: ['Use this state / province', '使用此州 / 省'],
  back: ['Back', '返回'],
});

const styles = StyleSheet.create({
  free: { padding: 20, gap: 16 },
  search: { paddingTop: 16, paddingHorizontal: 20, paddingBottom: 8 },
  list: { flex: 1 },
  row: { paddingHorizontal: 20 },
});
