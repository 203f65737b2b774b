/*
 * Draws the choices for highlights, sort order and platforms in the search filters. None of the
 * sections keeps a choice itself: each reads the draft and reports a press as a partial change,
 * which the owner merges and passes down again. Highlights and platforms are lists in which a
 * press adds or removes an entry, while the sort order is a single value. All of them share one
 * button, `FilterChoice`.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { SEARCH_COPY } from '@/features/search/copy';
import { SEARCH_HIGHLIGHT_OPTIONS, SEARCH_ORDER_OPTIONS, SEARCH_PLATFORM_OPTIONS } from '@/features/search/filterOptions';
import type { SearchFilters } from '@/features/search/searchFilters';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * `onChange` gets only the fields that change, so the owner must keep the others.
 */
type Props = { draft: SearchFilters; onChange(change: Partial<SearchFilters>): void };

/**
 * Any number of highlights can be chosen, including none.
 */
export function HighlightChoices({ draft: { highlights }, onChange }: Props) {
  const language = useLanguage();
  return (
    <View style={styles.choices}>
      {SEARCH_HIGHLIGHT_OPTIONS.map(({ id, label }) => (
        <FilterChoice
          key={id}
          role="checkbox"
          label={label[language]}
          chosen={highlights.includes(id)}
          onPress={() => onChange({ highlights: toggled(highlights, id) })}
        />
      ))}
    </View>
  );
}

/**
 * One order is chosen at a time, and a press on the chosen one leaves it as it is. Orders marked
 * as unavailable are shown but disabled, and the hint below is always there.
 */
export function SortChoices({ draft: { sort }, onChange }: Props) {
  const language = useLanguage();
  const text = useTexts(SEARCH_COPY);
  return (
    <>
      <View role="radiogroup" aria-label={text.sort} style={styles.choices}>
        {SEARCH_ORDER_OPTIONS.map(({ id, label, unavailable }) => (
          <FilterChoice
            key={id}
            role="radio"
            label={label[language]}
            chosen={sort === id}
            disabled={unavailable}
            onPress={() => onChange({ sort: id })}
          />
        ))}
      </View>
      <Text style={styles.hint}>{text.unsupportedSort}</Text>
    </>
  );
}

/**
 * The platforms on offer together with the state of their request, so that the choices can be
 * drawn before the answer arrives.
 */
export type PlatformList = {
  /** The codes of the platforms that can be chosen now. */
  codes: string[];
  /**
   * Adds a spinner or a retry button below the choices. The choices themselves are drawn in every
   * state.
   */
  status: 'loading' | 'ready' | 'error';
  retry(): void;
};

/**
 * An empty list of platforms means all of them. "All" is therefore marked when the list is empty,
 * and also after the last chosen platform is removed.
 */
export function PlatformChoices({ draft: { platforms }, onChange, available }: Props & { available: PlatformList }) {
  const text = useTexts(SEARCH_COPY);
  const known = SEARCH_PLATFORM_OPTIONS.map(({ code }) => code);
  // Platforms without an option of their own are offered too, with the code as the label. If only
  // `JD` were known, the codes `JD` and `NEWSHOP` would add one choice, "NEWSHOP".
  const others = available.codes.filter((code) => !known.includes(code)).map((code) => ({ code, label: code }));
  return (
    <>
      <View style={styles.choices}>
        <FilterChoice
          role="checkbox"
          label={text.all}
          chosen={platforms.length === 0}
          onPress={() => onChange({ platforms: [] })}
        />
        {[...SEARCH_PLATFORM_OPTIONS, ...others].map(({ code, label }) => (
          <FilterChoice
            key={code}
            role="checkbox"
            label={label}
            chosen={platforms.includes(code)}
            // a chosen platform that is no longer available can still be removed
            disabled={!available.codes.includes(code) && !platforms.includes(code)}
            onPress={() => onChange({ platforms: toggled(platforms, code) })}
          />
        ))}
      </View>
      {available.status === 'loading' && <ActivityIndicator color={searchColors.ink} />}
      {available.status === 'error' && (
        <Pressable role="button" onPress={available.retry} style={styles.retry}>
          <Text style={styles.retryText}>{text.retry}</Text>
        </Pressable>
      )}
    </>
  );
}

/**
 * The role tells assistive technology whether several choices can be combined or one replaces the
 * other.
 */
type ChoiceProps = {
  role: 'checkbox' | 'radio';
  label: string;
  chosen: boolean;
  disabled?: boolean;
  onPress(): void;
};

/**
 * The style for the disabled state comes last and only lowers the opacity, so a choice can look
 * both chosen and disabled.
 */
function FilterChoice({ disabled = false, ...choice }: ChoiceProps) {
  return (
    <Choice {...choice} disabled={disabled} style={[styles.choice, choice.chosen && styles.chosen, disabled && styles.disabled]}>
      <Text style={[styles.label, choice.chosen && styles.chosenLabel]}>{choice.label}</Text>
    </Choice>
  );
}

/**
 * Returns a new list and leaves the given one alone, since that belongs to the draft in the state.
 * `['a']` with `b` gives `['a', 'b']`, and with `a` it gives `[]`.
 */
const toggled = <T,>(list: T[], item: T): T[] => (list.includes(item) ? list.filter((other) => other !== item) : [...list, item]);

/**
 * Two choices of 45% fill a row and a third one wraps. They grow into the space that is left, so a
 * single last choice takes the whole row.
 */
const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: {
    flexBasis: '45%',
    flexGrow: 1,
    minHeight: 32,
    paddingVertical: 6,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: searchColors.field,
    borderRadius: 4,
    backgroundColor: searchColors.field,
  },
  chosen: { borderColor: searchColors.ink, backgroundColor: searchColors.accent },
  disabled: { opacity: 0.4 },
  label: { ...searchFonts.regular, fontSize: 12, lineHeight: 14, color: searchColors.ink, textAlign: 'center' },
  chosenLabel: { ...searchFonts.semibold },
  hint: { ...searchFonts.regular, fontSize: 10, lineHeight: 14, color: searchColors.muted },
  retry: { minHeight: 32, justifyContent: 'center' },
  retryText: { ...searchFonts.medium, fontSize: 12, lineHeight: 14, color: searchColors.ink, textDecorationLine: 'underline' },
});
