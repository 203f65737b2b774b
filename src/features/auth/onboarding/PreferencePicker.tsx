/*
 * Shows a sheet with the current choice on top, a search field, and the list of options that
 * match. Picking an available option reports its code and closes the sheet; picking another one
 * only explains why it can't be used. The selection itself belongs to the caller, while the search
 * text and the message live here and are reset on closing. The row on top and the rows of the list
 * are the same component with a different look.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, Text, TextInput, View } from 'react-native';
import { AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { AuthSheet } from '@/features/auth/kit/AuthSheet';
import { CountryFlag } from '@/features/auth/onboarding/CountryFlag';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { Choice } from '@/ui/Choice';

/**
 * An entry without `available` counts as available. Lists that support only some of their options
 * must set it to false on the others.
 */
type Entry = { code: string; name: string; callingCode?: string; description?: string; available?: boolean };

type Props = {
  visible: boolean;
  title: string;
  options: readonly Entry[];
  selected: string;
  onSelect: (code: string) => void;
  onClose: () => void;
  /** Shows flags and calling codes. */
  country?: boolean;
};

/** A searchable list of countries, languages or currencies. */
export function PreferencePicker({ visible, title, options, selected, onSelect, onClose, country = false }: Props) {
  const [query, setQuery] = useState('');
  const [notice, setNotice] = useState<string | null>(null);
  // Undefined if the selected code is not among the options; then the row on top is left out. It
  // ignores the search, so the current choice stays visible while the list shrinks.
  const current = options.find(({ code }) => code === selected);

  // Every way out goes through here. The component can stay mounted while it is invisible, so
  // without the reset the next opening would show the old search and message.
  const close = () => {
    setQuery('');
    setNotice(null);
    onClose();
  };

  // Returns early for an unavailable option: `onSelect` is not called and the sheet stays open for
  // another choice.
  const choose = ({ code, name, available = true }: Entry) => {
    // the mark keeps the sentence in order after an Arabic or Hebrew name
    if (!available) return setNotice(`\u200E${name} is not available yet. Please choose a supported option.`);
    onSelect(code);
    close();
  };

  // The row on top can be pressed too. That selects the same code again and closes the sheet.
  const row = (entry: Entry, header = false) => (
    <Row entry={entry} header={header} country={country} selected={entry.code === selected} onPress={() => choose(entry)} />
  );

  return (
    <AuthSheet visible={visible} title={title} onClose={close} height={600} footer={notice && <AuthNotice text={notice} />}>
      {current && row(current, true)}
      <View style={styles.search}>
        <AuthIcon source={authAssets.search} width={20} />
        <TextInput
          aria-label={`Search ${title}`}
          placeholder="Search"
          placeholderTextColor={authColors.muted}
          autoCorrect={false}
          value={query}
          onChangeText={(text) => {
            setQuery(text);
            // The message was about an option pressed before, so it goes away once the customer
            // searches on.
            setNotice(null);
          }}
          style={styles.input}
        />
      </View>
      <FlatList
        data={options.filter((entry) => matches(entry, query))}
        keyExtractor={({ code }) => code}
        renderItem={({ item }) => row(item)}
        getItemLayout={(_, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
        initialNumToRender={10}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        ListEmptyComponent={<Text style={styles.empty}>No results found</Text>}
        style={styles.list}
      />
    </AuthSheet>
  );
}

/**
 * `header` marks the row above the search field, which is taller and has a bolder name.
 */
type RowProps = { entry: Entry; header: boolean; country: boolean; selected: boolean; onPress: () => void };

function Row({ entry: { code, name, callingCode, description }, header, country, selected, onPress }: RowProps) {
  // Countries have no second line, since the calling code stands beside the flag. For a language
  // or currency the row on top says that it is the current choice, and the list shows the
  // description, if there is one.
  const secondLine = country ? undefined : header ? 'Current selection' : description;
  return (
    <Choice
      role="radio"
      chosen={selected}
      label={country ? `${name} ${callingCode}` : name}
      onPress={onPress}
      style={[styles.row, header && styles.header]}
    >
      {country && (
        <>
          <CountryFlag code={code} round />
          <Text maxFontSizeMultiplier={1.3} style={[styles.name, styles.callingCode, header && styles.wideCallingCode]}>
            {callingCode}
          </Text>
        </>
      )}
      <View style={styles.names}>
        <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.name, header && styles.headerName]}>
          {name}
        </Text>
        {secondLine && (
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.description}>
            {secondLine}
          </Text>
        )}
      </View>
      {selected && <AuthIcon source={authAssets.selected} width={20} />}
    </Choice>
  );
}

/**
 * Searches all fields as one text, ignoring capitals and outer spaces. An entry with the name
 * "Japan" and the code "JP" starts as "japan jp", so " JP " finds it, and so does "japan jp". An
 * empty search matches everything.
 */
const matches = ({ name, code, callingCode = '', description = '' }: Entry, query: string) =>
  [name, code, callingCode, description].join(' ').toLowerCase().includes(query.trim().toLowerCase());

/**
 * `getItemLayout` relies on this number to place rows without measuring them: row 10 starts at
 * 560. If the real rows had another height, scrolling would show gaps or the wrong rows, so the
 * style below uses the same constant.
 */
const ROW_HEIGHT = 56;

/**
 * The fixed row height is why the texts limit their growth to 1.3: name and description then need
 * 26 + 20.8 = 46.8 points and still fit into 56. The row on top may be taller, because it is not
 * part of the list.
 */
const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    paddingHorizontal: 16,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: authColors.tab,
  },
  header: { height: 68, borderBottomWidth: 0 },
  callingCode: { minWidth: 44 },
  wideCallingCode: { minWidth: 52 },
  names: { flex: 1 },
  name: { ...authFonts.regular, fontSize: 14, lineHeight: 20, color: authColors.ink, writingDirection: 'ltr' },
  headerName: { ...authFonts.medium },
  description: { ...authFonts.regular, fontSize: 12, lineHeight: 16, color: authColors.muted },
  search: {
    height: 44,
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: authColors.tab,
  },
  input: { flex: 1, minWidth: 0, padding: 0, ...authFonts.regular, fontSize: 14, color: authColors.ink },
  list: { flex: 1 },
  empty: { padding: 24, ...authFonts.regular, fontSize: 14, color: authColors.muted, textAlign: 'center' },
});
