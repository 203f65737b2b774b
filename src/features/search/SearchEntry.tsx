/*
 * Shows the search header and, below it, either ideas or suggestions, depending on whether the
 * query is empty. The search state comes from the caller, and the header changes it through
 * `type`, `submit` and `openPhoto`. The header draws the current state, while the content below
 * uses a deferred copy, so a slow list does not hold up typing.
 */
import { useDeferredValue, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import type { mobileRepositories } from '@/backend/app/repositories';
import type { Product } from '@/core/contracts/catalog';
import type { useHomeDiscovery } from '@/features/home/useHomeDiscovery';
import { SEARCH_COPY } from '@/features/search/copy';
import { SearchIconButton } from '@/features/search/SearchIconButton';
import { SearchIdeas } from '@/features/search/SearchIdeas';
import { SearchSuggestions } from '@/features/search/SearchSuggestions';
import { searchColors, searchFonts } from '@/features/search/tokens';
import type { useSearch } from '@/features/search/useSearch';
import type { useSearchHistory } from '@/features/search/useSearchHistory';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { focusSoon } from '@/ui/focusSoon';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * Everything the ideas and suggestions need is passed in, so this screen creates no search state
 * of its own. The types are taken from the hooks and repositories and follow their changes.
 */
export type EntryProps = {
  search: ReturnType<typeof useSearch>;
  history: ReturnType<typeof useSearchHistory>;
  discovery: ReturnType<typeof useHomeDiscovery>;
  catalog: typeof mobileRepositories.catalog;
  content: typeof mobileRepositories.content;
  onOpen(product: Product): void;
};

/** The search field. Below it are suggestions for the typed text, or ideas while the field is empty. */
export function SearchEntry({ onBack, ...props }: EntryProps & { onBack(): void }) {
  const { search } = props;
  // the typed letter appears first
  const shown = useDeferredValue(search);
  // Used as the bottom margin, so that the end of the list can be scrolled into view above the
  // keyboard.
  const keyboard = useKeyboardSpace();
  // `search={shown}` must come after the spread, which also contains the current `search`. The
  // choice between ideas and suggestions uses the deferred query as well, so the component and the
  // query it gets always match.
  return (
    <>
      <Header search={search} onBack={onBack} />
      <ScrollView
        testID="search-entry"
        keyboardShouldPersistTaps="handled"
        style={{ marginBottom: keyboard }}
        contentContainerStyle={styles.content}
      >
        {shown.query === '' ? <SearchIdeas {...props} search={shown} /> : <SearchSuggestions {...props} search={shown} />}
      </ScrollView>
    </>
  );
}

/**
 * Gets the current search and not the deferred one, because a controlled field that lags behind
 * could lose letters.
 */
function Header({ search, onBack }: { search: EntryProps['search']; onBack(): void }) {
  const text = useTexts(SEARCH_COPY);
  const field = useRef<TextInputInstance>(null);
  // Runs once after the header appears. With other dependencies, a later render could take the
  // focus back.
  useEffect(() => focusSoon(field), []);
  // Clears the text by the same way as typing, then returns the focus so that the customer can go
  // on typing.
  const clear = () => {
    search.type('');
    field.current?.focus();
  };
  // The field shows `typed`, but the border and the button inside depend on `query`: the camera
  // while it is empty, otherwise the button to clear it. `submit` is wrapped in a function so that
  // it does not get the press or keyboard event as an argument.
  return (
    <View testID="search-header" style={styles.header}>
      <SearchIconButton icon={searchAssets.back} label={text.back} onPress={onBack} />
      <View style={[styles.box, search.query !== '' && styles.filledBox]}>
        <TextInput
          ref={field}
          testID="search-input"
          aria-label={text.input}
          placeholder={text.search}
          placeholderTextColor={searchColors.placeholder}
          autoCapitalize="none"
          autoCorrect={false}
          enterKeyHint="search"
          maxLength={2048}
          maxFontSizeMultiplier={1.3}
          value={search.typed}
          onChangeText={search.type}
          onSubmitEditing={() => search.submit()}
          style={styles.input}
        />
        {search.query === '' ? (
          <SearchIconButton icon={searchAssets.camera} label={text.photo} onPress={search.openPhoto} />
        ) : (
          <SearchIconButton icon={searchAssets.clear} label={text.clear} onPress={clear} />
        )}
      </View>
      <Pressable role="button" aria-label={text.submit} onPress={() => search.submit()} style={styles.submit}>
        <Image source={searchAssets.submit} style={styles.submitIcon} />
      </Pressable>
    </View>
  );
}

/**
 * Read by the styles below, so these names must be defined before them.
 */
const { accent, border, field, ink } = searchColors;

/**
 * The input is 38 high because the box of 40 has a border of 1 above and below.
 */
const styles = StyleSheet.create({
  header: { height: 54, paddingLeft: 4, paddingRight: 12, gap: 4, flexDirection: 'row', alignItems: 'center' },
  box: {
    flex: 1,
    height: 40,
    paddingLeft: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 10,
    backgroundColor: field,
  },
  filledBox: { borderColor: ink },
  input: { flex: 1, minWidth: 0, height: 38, paddingVertical: 0, ...searchFonts.regular, fontSize: 14, color: ink },
  submit: {
    width: 48,
    height: 40,
    marginLeft: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: accent,
  },
  submitIcon: { width: 24, height: 24 },
  content: { padding: 16, gap: 24 },
});
