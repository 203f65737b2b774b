/*
 * Shows the region field of an address in one of two forms: a button that opens a searchable list
 * if the country has options, or a plain text input if it has none. The caller owns the value, and
 * both forms report a new one through `onChange`. The picker itself keeps just whether the list is
 * open, and the open list keeps its search text. `needsState` decides whether the customer may
 * leave the region empty.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { needsState } from '@/core/rules/addressNeeds';
import { texts } from '@/core/rules/texts';
import {
  addressRegionName,
  filterStateProvinces,
  stateProvinceOptions,
  stateProvinceValue,
} from '@/features/addresses/provinces';
import { commerceColors as colors, commerceFonts as fonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /** The country's code, or an empty text if unknown. */
  country: string;
  /**
   * What `stateProvinceValue` gives for a picked option, or the typed text where there is no list.
   * An empty text means that nothing is chosen.
   */
  value: string;
  onChange: (province: string) => void;
  disabled?: boolean;
};

/** Lets the customer choose a state or province, or type it if the country has no list. */
export function StateProvinceField(props: Props) {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.field}>
      <Text style={styles.text}>{text.label}</Text>
      {stateProvinceOptions(props.country).length > 0 ? (
        <SearchablePicker key={props.country} {...props} />
      ) : (
        <TextInput
          aria-label={text.label}
          placeholder={text.freeHint}
          placeholderTextColor={colors.muted}
          maxLength={160}
          value={props.value}
          editable={!props.disabled}
          onChangeText={props.onChange}
          style={[styles.text, styles.box]}
        />
      )}
    </View>
  );
}

/**
 * The parent uses the country as `key`, so another country mounts a new picker. Without that, a
 * list opened for one country would stay open with the old search text for the next.
 */
function SearchablePicker({ country, value, onChange, disabled = false }: Props) {
  const text = useTexts(TEXTS);
  const [open, setOpen] = useState(false);
  // An empty name falls through to a hint, which asks for a choice where a state is needed and
  // otherwise says "if applicable". Screen readers get the same text as the button's value.
  const chosen = addressRegionName(country, value) || (needsState(country) ? text.choose : text.freeHint);
  return (
    <>
      <Pressable
        role="button"
        aria-label={text.label}
        aria-valuetext={chosen}
        aria-expanded={open}
        disabled={disabled}
        onPress={() => setOpen(!open)}
        style={styles.box}
      >
        <Text style={styles.text}>{chosen}</Text>
      </Pressable>
      {open && (
        <Options
          country={country}
          onChoose={(province) => {
            // Closing unmounts `Options` and drops its search text, so the next opening starts
            // with an empty search.
            onChange(province);
            setOpen(false);
          }}
        />
      )}
    </>
  );
}

/**
 * The "no state" row reports an empty text. It appears while the search box is empty and the
 * country doesn't need a state, so it never mixes with search results.
 */
function Options({ country, onChoose }: { country: string; onChoose: (province: string) => void }) {
  const text = useTexts(TEXTS);
  const [search, setSearch] = useState('');
  const found = filterStateProvinces(country, search);
  return (
    <View style={[styles.box, styles.panel]}>
      <TextInput
        aria-label={text.search}
        placeholder={text.searchHint}
        placeholderTextColor={colors.muted}
        autoCapitalize="none"
        value={search}
        onChangeText={setSearch}
        style={[styles.text, styles.search]}
      />
      {search === '' && !needsState(country) && (
        <Pressable role="button" onPress={() => onChoose('')} style={styles.option}>
          <Text style={styles.text}>{text.noState}</Text>
        </Pressable>
      )}
      {found.length === 0 && <Text style={styles.text}>{text.none}</Text>}
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
        {found.map((option) => (
          <Pressable
            key={option[0]}
            role="button"
            aria-label={option[1]}
            onPress={() => onChoose(stateProvinceValue(country, option))}
            style={styles.option}
          >
            <Text style={styles.text}>{`${option[1]} · ${option[0]}`}</Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The English text comes first, then the Chinese one. `freeHint` serves both the plain input and
 * the button of a picker whose state is optional.
 */
const TEXTS = texts({
  label: ['State / Province', '州 / 省'],
  choose: ['Search and select a state / province', '搜索并选择州 / 省'],
  search: ['Search state or province', '搜索州或省'],
  searchHint: ['Enter a name or code', '输入名称或代码'],
  noState: ['No state / province', '没有州 / 省'],
  none: ['No matching state / province', '未找到匹配的州 / 省'],
  freeHint: ['State / province, if applicable', '该国家如有州 / 省，请填写'],
});

/**
 * A list of 220 with rows of at least 44 shows at most five options before it scrolls.
 */
const styles = StyleSheet.create({
  field: { gap: 6 },
  text: { ...fonts.regular, fontSize: 14, lineHeight: 22, color: colors.ink },
  box: { padding: 12, borderWidth: 1, borderColor: colors.border, borderRadius: 4 },
  panel: { gap: 8 },
  search: { minHeight: 44, padding: 0 },
  list: { maxHeight: 220 },
  option: { minHeight: 44, justifyContent: 'center' },
});
